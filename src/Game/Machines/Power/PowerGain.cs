namespace Varnholt;

/// <summary>More power that gems buy.</summary>
/// <param name="Source">The generator for its next level, or the solar panels.</param>
/// <param name="Panels">The level whose panels get better; 0 for anything new.</param>
readonly record struct PowerOffer(Entity Source, int Kilowatts, CurrencyInfo Price, int Panels = 0);

/// <summary>What power is worth: how fast machines run in the long run, and what the farm earns more when they are faster.</summary>
static class PowerGain
{
    /// <summary>Nobody notices machines that are slower by less.</summary>
    internal const float Enough = .97f;
    /// <summary>The part of the further water that is drunk: beds have had enough now and then.</summary>
    const double Drunk = .7;

    /// <summary>How fast machines run on the average.</summary>
    /// <param name="more">With so many kilowatts more.</param>
    public static float GetUsualSpeed(this ElectricityComponent self, int more = 0) =>
        self is { isUnlock: true, demand: { } demand } ? demand.GetSpeed(self.GetSpawnValue() + more) : 1;

    /// <summary>With so much power. They rest in turns, so any demand between that of the restless ones and that of all is as likely.</summary>
    static float GetSpeed(this PowerDemand demand, float supply)
    {
        float most = demand.FullKilowatts, least = demand.SteadyKilowatts;
        if (supply >= most) return 1;
        if (least == most) return supply / most;
        float slow = Math.Max(supply, least);      // from there on they slow down
        return (slow - least + supply * MathF.Log(most / slow)) / (most - least);
    }

    /// <summary>Percent by which machines are slower for want of power. Where that is too little to call for more, it is told all the same.</summary>
    public static int GetDelay(this ElectricityComponent self) => GetDelay(self.GetUsualSpeed());
    static int GetDelay(float speed) => (int)MathF.Round((1 - speed) * 100);

    /// <summary>What all draw together. Where there is not so much: the power with which none is slower that anybody could tell, as they rest in turns. It changes only with what there is on the farm, not from moment to moment.</summary>
    public static int GetNeeded(this ElectricityComponent self)
    {
        int needed = self.demand?.FullKilowatts ?? 0;
        if (self.GetSpawnValue() >= needed) return needed;
        while (needed > 1 && GetDelay(self.demand!.GetSpeed(needed - 1)) == 0) needed--;
        return needed;
    }

    /// <summary>How many times as much the farm earns with so many kilowatts more. The sprinkler in its middle needs none.</summary>
    static double EarnsTimes(this ElectricityComponent self, int more)
    {
        var (prices, farm) = (NumericalCalculationComponent.Instance, self.GetParent<World>());
        double all = prices.GetBearable(farm, lasting: true), hub = prices.GetPickedIncome(farm, FarmRegion.Hub, farm.GetComponent<RotaryStickComponent>().GetLastingWater(), lasting: true);
        return all <= 0 ? 1 : 1 + Drunk * (1 - hub / all) * (self.GetUsualSpeed(more) / self.GetUsualSpeed() - 1);
    }

    /// <summary>What it would earn more in a second.</summary>
    public static double GetGain(this ElectricityComponent self, int more) => (self.EarnsTimes(more) - 1) * NumericalCalculationComponent.Instance.GetLastingIncome();

    /// <summary>They have been bought: what they bring is told at once, and measured later.</summary>
    public static void Expect(this ElectricityComponent self, int more) => self.GetParent<World>().GetComponent<Earnings>().Expect(self.EarnsTimes(more));

    /// <summary>What calls for the player; null if no machine is slow.</summary>
    public static PowerOffer? GetBestOffer(this ElectricityComponent self) => self.IsShort() ? self.FindCheapest() : null;

    /// <summary>What brings most for each gem, also where too little is missing to call for it; null if nothing is.</summary>
    public static PowerOffer? FindCheapest(this ElectricityComponent self) =>
        self.GetDelay() == 0 || self.GetOffers().ToList() is not { Count: > 0 } offers ? null : offers.MaxBy(offer => (self.GetUsualSpeed(offer.Kilowatts) - self.GetUsualSpeed()) / offer.Price.value);

    public static IEnumerable<PowerOffer> GetOffers(this ElectricityComponent self)
    {
        var (generator, roof) = (self.Generator, self.Solar);
        if (generator.CanLevelUp()) yield return new(generator, Config.TbElectricityConfig.GeneratorPreLevelValue, generator.GetLevelUpCost());
        if (roof.BigFruitEnough()) yield return new(roof, roof.GetRaise(roof.curUpgradeLevel), roof.GetRaisePrice(), roof.curUpgradeLevel);
        if (roof.CanUnlockChild()) yield return new(roof, SolarEnergyComponentSystem.NewPanel.SpawnValue, roof.GetUnlockCurrencyInfo());
    }
}
