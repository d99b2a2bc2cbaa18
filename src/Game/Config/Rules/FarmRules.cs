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
            if (line.ItemId == 0 != (line.Region != FarmRegion.Hub))
                yield return new("TbProductionLine", line.Id, "ItemId",
                    "lines of region 1 have a crop, the others take theirs from the bag");
            if (t.TbAvailable[line.AvailableId].CostTime != 0)
                yield return new("TbProductionLine", line.Id, "AvailableId", "lines are not built, so their build takes no time");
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
        int build = t.TbProducerConfig.ProducerFramingTime * 1000;
        foreach (var bed in t.TbProducer.DataList)
        {
            if (t.TbAvailable[bed.AvailableId].CostTime != build)
                yield return new("TbProducer", bed.Id, "AvailableId",
                    $"the build must take as long as TbProducerConfig.ProducerFramingTime, {build} ms");
            if (bed.InLap == 6 != (t.TbProductionLine[bed.ProductionLineId].Region == FarmRegion.Dice))
                yield return new("TbProducer", bed.Id, "InLap", "the sixth lap is the dice ring");
        }
        foreach (var work in t.TbAvailable.DataList.Where(work => work.Cost < work.CostReduce * (work.CostTime / 60000)))
            yield return new("TbAvailable", work.Id, "Cost", "falls below nothing before the work is done");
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
                : gate.ActiveId > 20 || gate.ActiveValue > laps.LapUnlockMaxLevel[2])
                yield return new("TbFeature", gate.Id, "ActiveValue", "is never reached");
        }
        var (track, dice) = (t.TbRegion[FarmRegion.Track], t.TbRegion[FarmRegion.Dice]);
        if (track.UnlockId != 0) yield return new("TbRegion", track.Id, "UnlockId", "only the plow opens the second region");
        if (dice.UnlockId != 20)
            yield return new("TbRegion", dice.Id, "UnlockId",
                "any bed of a later line would open the last region at once: name the last line of the second, 20");
        if (dice.UnlockLevel > laps.LapUnlockMaxLevel[2]) yield return new("TbRegion", dice.Id, "UnlockLevel", "is never reached");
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
        var effects = t.TbItem.DataList.Where(item => item.ItemType == ItemType.Special).Select(item => item.ItemEffectType).ToHashSet();
        foreach (var effect in Enum.GetValues<ItemEffectType>())
            if (effect != ItemEffectType.None && !effects.Contains(effect))
                yield return new("TbItem", "", "ItemEffectType", $"no special seed has the effect {effect}");
        foreach (var line in t.TbProductionLine.DataList.Where(line => line.ItemId != 0 && t.TbItem[line.ItemId].ItemType != ItemType.None))
            yield return new("TbItem", line.ItemId, "ItemType",
                $"grows on line {line.Id} from the start and would be handed out as a seed too");
        float saved = t.TbResearchItem.DataList.Where(item => item.Type == ResearchItemType.RotarySprinkleRotateTimeReduce)
            .Sum(item => item.AddValue);
        if (saved > t.TbSprinkleConfig.SprinkleTimeBase * 0.7)
            yield return new("TbSprinkleConfig", "", "SprinkleTimeBase", "research takes more than 70 % of a turn away");
        if (t.TbSprinkleLevel.DataList.Length != t.TbSprinkleConfig.MaxLevel)
            yield return new("TbSprinkleLevel", "", "", $"needs {t.TbSprinkleConfig.MaxLevel} rows, as TbSprinkleConfig.MaxLevel says");
        if (t.TbHarvestLevel.DataList.Length != t.TbHarvestConfig.MaxLevel)
            yield return new("TbHarvestLevel", "", "", $"needs {t.TbHarvestConfig.MaxLevel} rows, as TbHarvestConfig.MaxLevel says");
        if (t.TbFlowerSell.DataList.Any(sale => sale.Cost > t.TbProducerConfig.FlowerMaxCount))
            yield return new("TbFlowerSell", "", "Cost", "the basket never holds so many flowers");
        if (t.TbFlowerSell.DataList.Zip(t.TbFlowerSell.DataList.Skip(1)).Any(pair => pair.Second.Cost < pair.First.Cost))
            yield return new("TbFlowerSell", "", "Cost", "the cheapest offer stands first");
    }

    /// <summary>
    /// The steps' numbers, what follows each, and where a restart goes on so that nobody waits for what has happened
    /// already.
    /// </summary>
    static readonly (int Id, int Next, int Load)[] steps =
    [
        (1, 2, 1), (2, 3, 2), (3, 4, 3), (4, 5, 4), (5, 6, 5), (6, 15, 6), (15, 7, 15),
        (7, 8, 7), (8, 9, 8), (9, 10, 8), (10, 11, 8), (11, 12, 8), (12, 13, 12), (13, 0, 13)
    ];

    static IEnumerable<ConfigFault> Guide(Tables t)
    {
        foreach (var (id, next, load) in steps)
            if (t.TbGuide.GetOrDefault(id) is not { } step || step.NextId != next || step.LoadId != load)
                yield return new("TbGuide", id, "", $"is followed by {next} and goes on at {load} after a restart");
        var common = t.TbCommonConfig;
        // Step 12 waits for the first upgrade, with nothing else to earn money by.
        double price = common.LevelUpCost(t.TbProducer[1].Floor, 1), money = common.OriginMoney
            + common.FruitIncome(t.TbProducer[1].Floor, 1);
        if (price > money)
            yield return new("TbCommonConfig", "", "BaseUpgradeCostMul",
                $"the first upgrade costs {price}, and the tutorial leaves only {money:0.#} to pay it");
    }
}
