namespace Varnholt;

/// <summary>Power, water, railway, workers and visitors.</summary>
static class FacilityRules
{
    public static IEnumerable<ConfigFault> Faults(Tables t) => Machines(t).Concat(Railway(t)).Concat(Visitors(t)).Concat(Wheel(t));

    static IEnumerable<ConfigFault> Machines(Tables t)
    {
        for (int level = 1; level <= 4; level++)
            if (t.TbSolarEnergyLevel[level].NextId != (level < 4 ? level + 1 : 0))
                yield return new("TbSolarEnergyLevel", level, "NextId", "each level leads to the next");
    }

    static IEnumerable<ConfigFault> Railway(Tables t)
    {
        var train = t.TbTrainConfig;
        if ((int)(train.TrainAddWaterPreSecond * train.BaseWaterMaxValue) < 1)
            yield return new("TbTrainConfig", "", "TrainAddWaterPreSecond",
                "is less than one unit of water a second: the train never leaves");
        if (t.TbTrainSprinkleParticle.DataList.Length < train.SprinkleMaxLevel)
            yield return new("TbTrainSprinkleParticle", "", "",
                $"needs {train.SprinkleMaxLevel} rows, as TbTrainConfig.SprinkleMaxLevel says");

        int Researched(AdvancedResearchItemType type) =>
            t.TbAdvancedResearchItem.DataList.Where(item => item.Type == type).Sum(item => item.MaxLevel);
        int sprinklers = t.TbTrainSprinkle.DataList.Length + Researched(AdvancedResearchItemType.UnlockTrainSprinkle);
        int harvesters = t.TbTrainHarvest.DataList.Length + Researched(AdvancedResearchItemType.UnlockTrainHarvest);
        if (t.TbTrainSprinkleLevel.DataList.Length < sprinklers)
            yield return new("TbTrainSprinkleLevel", "", "", $"has no prices for all {sprinklers} cars");
        if (15 * sprinklers + 30 * harvesters >= 345)
            yield return new("TbTrainSprinkle", "", "",
                $"{sprinklers} sprinkler and {harvesters} harvester cars meet the locomotive from behind");
    }

    static IEnumerable<ConfigFault> Visitors(Tables t)
    {
        if (t.TbCashierCounterConfig.PassingCarMaxDuration < t.TbCashierCounterConfig.PassingCarMinDuration)
            yield return new("TbCashierCounterConfig", "", "PassingCarMaxDuration", "is below the least");
        if (t.TbBusinessConfig.BusinessmanFruitMaxCount < t.TbBusinessConfig.BusinessmanFruitMinCount)
            yield return new("TbBusinessConfig", "", "BusinessmanFruitMaxCount", "is below the least");
        foreach (var level in t.TbPopularityLevel.DataList)
            if (level.NeedExp == 0 != (level.NextId == 0))
                yield return new("TbPopularityLevel", level.Id, "NeedExp", "every level but the last needs experience for the next");
        foreach (var gift in t.TbFlyingObject.DataList)
        {
            if (gift.Id != (int)gift.Type)
                yield return new("TbFlyingObject", gift.Id, "Type", "gifts are found by their type: it must have the row's number");
            if (gift.RewardDuration > 0 == (gift.Type == EFlyingObjectType.FreeMoney))
                yield return new("TbFlyingObject", gift.Id, "RewardDuration", "money takes no time, the others do");
        }
    }

    static IEnumerable<ConfigFault> Wheel(Tables t)
    {
        var fields = t.TbTurntableReward[t.TbTurntableConfig.LuckyTurntableId];
        if (t.TbTurntableConfig.RotationMaxTime < t.TbTurntableConfig.RotationMinTime)
            yield return new("TbTurntableConfig", "", "RotationMaxTime", "is below the least");
        if (fields.Rewards.Length > 6) yield return new("TbTurntableReward", fields.Id, "Rewards", "the wheel has room for six fields");
        if (fields.Rewards.All(field => field.Weight == 0))
            yield return new("TbTurntableReward", fields.Id, "Rewards", "no field can be won");
        if (!double.IsFinite(t.TbDiceConfig.BaseDiceMoneyCost * Math.Pow(t.TbDiceConfig.DiceMoneyCostMul, 100)))
            yield return new("TbDiceConfig", "", "DiceMoneyCostMul", "the hundredth throw costs more than a number can hold");
    }
}
