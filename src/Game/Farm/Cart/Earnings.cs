namespace Varnholt;

/// <summary>
/// What the farm really earns. The main screen names what all its beds could bear; those that wait for water or for hands bring
/// less. Whatever is given away is counted in what arrives.
/// </summary>
[SaveTag(7061), PartOf<World>(26)]
sealed class Earnings : Entity, IAwake, ISerializeToEntity
{
    /// <summary>What was sold at the carts, and what the main screen named meanwhile. The longer ago, the less of it is left in these sums.</summary>
    [SaveMember(0), Within(0)] public double came;
    [SaveMember(1), Within(0)] public double named;
    public float seconds;
}

static class EarningsSystem
{
    /// <summary>Seconds after which a third of a sale is left in the sums: long enough for the turns of trains and batteries.</summary>
    const float Memory = 300;
    /// <summary>The part that arrives on a farm of which nothing is known yet.</summary>
    const double Usual = .5;
    /// <summary>It is told in such parts: what a window offers must not change before it is claimed.</summary>
    const double Step = .05;

    /// <summary>
    /// What arrives in a second, whoever harvests it. It follows levels, double income and whatever else changes prices at once:
    /// only the part that arrives is measured.
    /// </summary>
    public static double GetRealIncomeInSecond(this NumericalCalculationComponent self)
    {
        var world = WorldHelper.GetCurrentWorld(self.DomainScene());
        var earnings = world.GetComponent<Earnings>();
        double part = earnings.named > 0 ? earnings.came / earnings.named : Usual;
        return Math.Clamp(Math.Round(part / Step) * Step, Step, 1) * self.GetTotalIncomeInSecondPerWorld(world);
    }

    [Event] public static void CashierCounterSaleEventCount(EntityScene scene, CashierCounterSaleEvent a) => WorldHelper.GetCurrentWorld(scene).GetComponent<Earnings>().came += a.money;

    [Update]
    public static void EarningsUpdateSystem(Earnings self)
    {
        self.seconds += TimeScaleComponent.Instance.deltaTime;
        if (self.seconds < 1) return;
        double income = NumericalCalculationComponent.Instance.GetTotalIncomeInSecondPerWorld(self.GetParent<World>());
        if (self.named == 0) (self.came, self.named) = (Usual * income * Memory, income * Memory);
        float left = MathF.Exp(-self.seconds / Memory);
        (self.came, self.named) = (self.came * left, self.named * left + income * self.seconds);
        self.seconds = 0;
    }
}
