namespace Varnholt;

/// <summary>
/// What the farm really earns. The main screen names what all its beds could bear; those that wait for water or for hands bring
/// less. Whatever is given away is counted in what arrives.
/// </summary>
[SaveTag(7061), PartOf<World>(26)]
sealed class Earnings : Entity, IAwake, ISerializeToEntity
{
    /// <summary>The part of the named income that arrived at the carts in the last minutes. It begins with what is usual.</summary>
    [SaveMember(0), Within(0)] public double part = .5;
    /// <summary>What the main screen named at the last look, in a second.</summary>
    public double named;
    public float seconds;
}

static class EarningsSystem
{
    /// <summary>Seconds after which a third of a sale still counts: long enough for the turns of trains and batteries.</summary>
    const float Memory = 300;
    /// <summary>It is told in such parts: what a window offers must not change before it is claimed.</summary>
    const double Step = .05;

    /// <summary>
    /// What arrives in a second, whoever harvests it. It follows levels, double income and whatever else changes prices at once:
    /// only the part that arrives is measured.
    /// </summary>
    public static double GetRealIncomeInSecond(this NumericalCalculationComponent self)
    {
        var world = WorldHelper.GetCurrentWorld(self.DomainScene());
        double part = Math.Round(world.GetComponent<Earnings>().part / Step) * Step;
        return Math.Clamp(part, Step, 1) * self.GetTotalIncomeInSecondPerWorld(world);
    }

    [Event]
    public static void CashierCounterSaleEventCount(EntityScene scene, CashierCounterSaleEvent a)
    {
        if (WorldHelper.GetCurrentWorld(scene).GetComponent<Earnings>() is { named: > 0 } earnings) earnings.part += a.money / earnings.named / Memory;
    }

    [Update]
    public static void EarningsUpdateSystem(Earnings self)
    {
        self.seconds += TimeScaleComponent.Instance.deltaTime;
        if (self.seconds < 1) return;
        if (self.named > 0) self.part *= MathF.Exp(-self.seconds / Memory);
        self.named = NumericalCalculationComponent.Instance.GetTotalIncomeInSecondPerWorld(self.GetParent<World>());
        self.seconds = 0;
    }
}
