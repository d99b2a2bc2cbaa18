namespace Varnholt;

/// <summary>Lines, beds, laps, gates and the first steps.</summary>
static class FarmRules
{
    public static IEnumerable<ConfigFault> Faults(Tables t) => Lines(t).Concat(Beds(t)).Concat(Gates(t)).Concat(Growth(t)).Concat(Guide(t));

    static IEnumerable<ConfigFault> Lines(Tables t)
    {
        var chain = new HashSet<int>();
        for (int id = t.TbWorld[1].ProductionLineId; id != 0; id = t.TbProductionLine[id].NextId) chain.Add(id);
        foreach (var line in t.TbProductionLine.DataList)
        {
            if (!chain.Contains(line.Id))
                yield return new("TbProductionLine", line.Id, "NextId", "the world's chain of lines never comes here");
            // The dice walk over ten lines that they find by these numbers.
            if (line.Region == FarmRegion.Dice != line.Id is >= 21 and <= 30)
                yield return new("TbProductionLine", line.Id, "Region", "lines 21 to 30, and no others, are region 3");
            // Only lines of later regions have a button for choosing a seed.
            if (line.ItemId == 0 && line.Region == FarmRegion.Hub)
                yield return new("TbProductionLine", line.Id, "ItemId", "lines of region 1 have a crop: nobody can choose one there");
            for (int bed = line.FirstChildId; bed != 0; bed = t.TbProducer[bed].NextId)
                if (t.TbProducer[bed].ProductionLineId != line.Id)
                    yield return new("TbProducer", bed, "ProductionLineId", $"line {line.Id} counts this bed as its own");
        }
        for (int region = FarmRegion.Hub; region <= FarmRegion.Dice; region++)
            if (t.TbProductionLine.DataList.All(line => line.Region != region))
                yield return new("TbProductionLine", "", "Region", $"region {region} has no line, which the income needs");
    }

    static IEnumerable<ConfigFault> Beds(Tables t)
    {
        // The n-th bed won with the dice takes the prices of row 51 + n.
        if (t.TbProducer.DataList.Length != 60) yield return new("TbProducer", "", "", "the farm has 60 beds");
        foreach (var bed in t.TbProducer.DataList)
            if (bed.InLap == 6 != (t.TbProductionLine[bed.ProductionLineId].Region == FarmRegion.Dice))
                yield return new("TbProducer", bed.Id, "InLap", "the sixth lap is the dice ring");
    }

    static IEnumerable<ConfigFault> Gates(Tables t)
    {
        var laps = t.TbProductionLineConfig;
        if (laps.SecondLapLevel > laps.LapUnlockMaxLevel[0])
            yield return new("TbProductionLineConfig", "", "SecondLapLevel", "is out of reach with one lap");
        if (laps.ThirdLapLevel > laps.LapUnlockMaxLevel[1])
            yield return new("TbProductionLineConfig", "", "ThirdLapLevel", "is out of reach with two laps");
        foreach (var gate in t.TbFeature.DataList)
        {
            bool byRegion = gate.Id == t.TbDiceConfig.DiceFeatureId || gate.Id == t.TbCashierCounterConfig.PassingCarFeatureId;
            if (byRegion != (gate.Type == EFeatureUnlockType.RegionUnlock) && gate.Id != t.TbBusinessConfig.BusinessmanFeatureId)
                yield return new("TbFeature", gate.Id, "Type",
                    "dice and passing car open with a region, everything else with a bed's level");
            else if (byRegion
                ? gate.ActiveId != 1 || gate.ActiveValue > 3
                : gate.ActiveId > t.TbProductionLine.DataList.Length || gate.ActiveValue > laps.LapUnlockMaxLevel[2])
                yield return new("TbFeature", gate.Id, "ActiveValue", "is never reached");
        }
        var (track, dice) = (t.TbRegion[FarmRegion.Track], t.TbRegion[FarmRegion.Dice]);
        if (track.UnlockId != 0) yield return new("TbRegion", track.Id, "UnlockId", "only the plow opens the second region");
        if (dice.UnlockId is 0 or > 20 || dice.UnlockLevel > laps.LapUnlockMaxLevel[2])
            yield return new("TbRegion", dice.Id, "UnlockId", "lines 1 to 20 lead to the last region, by a level that they reach");
    }

    static IEnumerable<ConfigFault> Growth(Tables t)
    {
        // Seven pictures are a plant's first level, one more for each star, and one.
        int levels = 0;
        foreach (var star in t.TbProducerStar.DataList)
        {
            levels += star.StarInterval;
            if (levels <= t.TbProductionLineConfig.LapUnlockMaxLevel[2] != star.Star < 5)
                yield return new("TbProducerStar", star.Star, "StarInterval",
                    "a bed earns five stars up to its top level, no more and no less");
        }
        foreach (var item in t.TbItem.DataList.Where(item => item.ItemEffectType == ItemEffectType.NeedWater
            && item.WaterNeed.Min() * (1 - item.ItemEffectValue) < 1))
            yield return new("TbItem", item.Id, "ItemEffectValue", "leaves no need for water, and so an endless income");
        if (t.TbSprinkleLevel.DataList.Length < t.TbSprinkleConfig.MaxLevel)
            yield return new("TbSprinkleLevel", "", "", $"needs {t.TbSprinkleConfig.MaxLevel} rows, as TbSprinkleConfig.MaxLevel says");
        if (t.TbHarvestLevel.DataList.Length < t.TbHarvestConfig.MaxLevel)
            yield return new("TbHarvestLevel", "", "", $"needs {t.TbHarvestConfig.MaxLevel} rows, as TbHarvestConfig.MaxLevel says");
        if (t.TbFlowerSell.DataList.Any(sale => sale.Cost > t.TbProducerConfig.FlowerMaxCount))
            yield return new("TbFlowerSell", "", "Cost", "the basket never holds so many flowers");
    }

    /// <summary>The numbers of the tutorial's steps in their order; 0 is its end.</summary>
    static readonly int[] steps = [1, 2, 3, 4, 5, 6, 15, 7, 8, 9, 10, 11, 12, 13, 0];

    static IEnumerable<ConfigFault> Guide(Tables t)
    {
        foreach (var (id, next) in steps.Zip(steps.Skip(1)))
            if (t.TbGuide.GetOrDefault(id) is not { } step || step.NextId != next)
                yield return new("TbGuide", id, "NextId", $"step {id} is followed by {next}");
            else if (step.LoadId != 0 && Array.IndexOf(steps, step.LoadId) > Array.IndexOf(steps, id))
                yield return new("TbGuide", id, "LoadId", "a restart would leave out steps that others build on");
        var (common, world) = (t.TbCommonConfig, t.TbWorld[1]);
        double left = common.OriginMoney - Math.Round(world.UnlockCost * Math.Pow(10, world.UnlockCostUnit));
        if (left < 0) yield return new("TbWorld", 1, "UnlockCost", "a new player cannot pay it, and sees nothing");
        // Step 12 waits for the first upgrade, with nothing else to earn money by.
        double fruit = common.FruitIncome(t.TbProducer[1].Floor, 1) * t.TbProductionLineConfig.LapUnlockProducerIncomeMul[0];
        double price = common.LevelUpCost(t.TbProducer[1].Floor, 1), money = left + fruit;
        if (price > money)
            yield return new("TbCommonConfig", "", "BaseUpgradeCostMul",
                $"the first upgrade costs {price}, and the tutorial leaves only {money:0.#} to pay it");
    }
}
