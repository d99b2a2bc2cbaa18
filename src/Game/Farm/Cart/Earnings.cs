namespace Varnholt;

/// <summary>
/// What the farm really earns. Its beds could bear more, if all of them always had water and hands; the part of it that
/// arrives is measured. Whatever is promised, given away or shown as income is counted in what arrives.
/// </summary>
[SaveTag(7061), PartOf<World>(26)]
sealed class Earnings : Entity, IAwake, ISerializeToEntity
{
    /// <summary>The part that arrived at the carts in the last minutes. It begins with what is usual.</summary>
    [SaveMember(0), Within(0)] public double part = .5;
    /// <summary>The same as it is told: it keeps still while little changes, for numbers must not tremble, nor offers change before they are claimed.</summary>
    public double told;
    /// <summary>What all the beds could bear in a second. It follows slowly, as fruits need time to grow and to be carried.</summary>
    public double expected;
    public float seconds;
}

static class EarningsSystem
{
    /// <summary>Seconds after which a third of a sale still counts: long enough for the turns of trains and batteries.</summary>
    const float Memory = 300;
    /// <summary>Seconds until fruits of a better bed arrive.</summary>
    const float Harvest = 60;
    const double Still = .05;

    /// <summary>
    /// What arrives in a second, whoever harvests it. It follows levels, double income and whatever else changes prices at once:
    /// only the part that arrives is measured.
    /// </summary>
    public static double GetRealIncomeInSecond(this NumericalCalculationComponent self)
    {
        var world = WorldHelper.GetCurrentWorld(self.DomainScene());
        return Arriving(world, self.GetTotalIncomeInSecondPerWorld(world));
    }

    /// <summary>What of an income that beds could bear will arrive.</summary>
    public static double Arriving(World world, double income)
    {
        var self = world.GetComponent<Earnings>();
        if (Math.Abs(self.part - self.told) > Still || self.told == 0) self.told = self.part;
        return Math.Clamp(self.told, Still, 1) * income;
    }

    /// <summary>What a bed that is bought now would add to that.</summary>
    public static double GetBedGain(this NumericalCalculationComponent self, Producer plot) => Arriving(plot.GetWorld, self.GetIncomeInSecond(plot));

    /// <summary>What a bed's next level would.</summary>
    public static double GetLevelGain(this NumericalCalculationComponent self, Producer plot) => self.GetBedGain(plot) * NumericalCalculationComponentProducerSystem.GetLevelStep(plot);

    /// <summary>What another amount of water a second would add to it, in one region.</summary>
    public static double GetWaterGain(this NumericalCalculationComponent self, World world, int region, float now, float then) =>
        Arriving(world, self.GetRegionIncome(world, region, then) - self.GetRegionIncome(world, region, now));

    /// <summary>Less will be lost from now on. It is told at once, and measured later.</summary>
    public static void Expect(this Earnings self, double part)
    {
        self.part += part;
        self.told += part;
    }

    [Event]
    public static void CashierCounterSaleEventCount(EntityScene scene, CashierCounterSaleEvent a)
    {
        if (WorldHelper.GetCurrentWorld(scene).GetComponent<Earnings>() is { expected: > 0 } earnings) earnings.part += a.money / earnings.expected / Memory;
    }

    [Update]
    public static void EarningsUpdateSystem(Earnings self)
    {
        self.seconds += TimeScaleComponent.Instance.deltaTime;
        if (self.seconds < 1) return;
        double now = NumericalCalculationComponent.Instance.GetTotalIncomeInSecondPerWorld(self.GetParent<World>());
        if (self.expected > 0) self.part *= MathF.Exp(-self.seconds / Memory);
        self.expected = self.expected > 0 ? now + (self.expected - now) * MathF.Exp(-self.seconds / Harvest) : now;
        self.seconds = 0;
    }
}
