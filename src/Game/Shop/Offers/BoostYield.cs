namespace Varnholt;

/// <summary>What boosts bring in on this farm until they end.</summary>
static class BoostYield
{
    /// <summary>
    /// Nobody gives a ticket for less than the farm earns in so many seconds: such a boost is not offered, and no such gift sent. What was once
    /// offered stays until it is half as good: buttons must not come and go.
    /// </summary>
    const double Least = 30, Stays = .5;

    static NumericalCalculationComponent Prices => NumericalCalculationComponent.Instance;

    public static double GetYield(this SideBarAd self) => (self.DocData.RewardValue - 1) * Prices.GetRealIncomeInSecond() * self.DocData.RewardDuration;

    public static double GetYield(this SpecialAd self)
    {
        var (farm, row) = (self.GetParent<SpecialAdComponent>().GetParent<World>(), self.DocData);
        var hub = farm.GetComponent<RotaryStickComponent>();
        float water = hub.GetValuePreSecond();
        double gain = row.Type switch
        {
            ESpecialAdType.DoublingDown => Prices.GetWaterGain(farm, FarmRegion.Hub, water, water * row.RewardValue),
            ESpecialAdType.AddSprinklers => Prices.GetWaterGain(farm, FarmRegion.Hub, water, water + water / Math.Max(1, hub.rotaryStickSprinkle.Count)),
            _ => farm.GetComponent<ProductionLineComponent>().AllLines().Where(static line => line.DocItem != null && !line.IsUnlockBigFruit())
                .SelectMany(static line => line.UnlockedPlots()).Where(ProducerSystem.IsManualAvailable).Sum(bed => Prices.GetShowerGain(bed, row.RewardValue / Fertilizer.Interval)),
        };
        return EarningsSystem.During(self.DomainScene(), row.RewardDuration, gain);
    }

    /// <summary>Of a gift that speeds the sprinkler up; null where it helps with something else.</summary>
    public static double? GetYield(this FlyingObject self)
    {
        if (self.Type != EFlyingObjectType.Speed) return null;
        var farm = WorldHelper.GetCurrentWorld(self.DomainScene());
        var hub = farm.GetComponent<RotaryStickComponent>();
        float water = hub.GetValuePreSecond();
        return EarningsSystem.During(self.DomainScene(), self.DocData.RewardDuration, Prices.GetWaterGain(farm, FarmRegion.Hub, water, water * hub.GetFaster(self.DocData.RewardValue)));
    }

    public static bool IsWorthwhile(this SpecialAd self) => IsWorthwhile(self.GetYield(), self.stands);
    public static bool IsWorthwhile(this FlyingObject self) => self.GetYield() is not { } yield || IsWorthwhile(yield, self.underWay);

    /// <param name="stands">It is offered already.</param>
    static bool IsWorthwhile(double yield, bool stands) => yield >= (stands ? Stays : 1) * Least * Prices.GetRealIncomeInSecond();
}
