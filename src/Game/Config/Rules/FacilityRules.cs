namespace Varnholt;

/// <summary>Power, water, railway, workers and visitors.</summary>
static class FacilityRules
{
    public static IEnumerable<ConfigFault> Faults(Tables t) => Machines(t).Concat(Railway(t)).Concat(Visitors(t)).Concat(Wheel(t));

    static IEnumerable<ConfigFault> Machines(Tables t)
    {
        var power = t.TbElectricityConfig;
        if (power.GeneratorFirstSpawnValue < power.CultivatorsUsage)
            yield return new("TbElectricityConfig", "", "CultivatorsUsage",
                "the plow comes first and needs more than the generator's first level gives");
        foreach (int work in (int[])[t.TbTrainConfig.AvailableId, power.ElectricalBoxAvailableId])
            if (t.TbAvailable[work].CostTime < 1000)
                yield return new("TbAvailable", work, "CostTime", "is so short that nobody is told of the end");
        for (int level = 1; level <= 4; level++)
            if (t.TbSolarEnergyLevel[level].NextId != (level < 4 ? level + 1 : 0))
                yield return new("TbSolarEnergyLevel", level, "NextId", "each level leads to the next");
    }

    static IEnumerable<ConfigFault> Railway(Tables t)
    {
        var train = t.TbTrainConfig;
        int least = train.BaseWaterMaxValue, most = least + train.AddWaterMaxValuePreLevel * train.AddWaterMaxValueMaxLevel;
        if ((int)(train.TrainAddWaterPreSecond * least) < 1)
            yield return new("TbTrainConfig", "", "TrainAddWaterPreSecond",
                "is less than one unit of water a second: the train never leaves");
        if ((int)(train.TrainAddWaterPreSecond * most) > t.TbBigWaterTankConfig.BaseWaterMaxValue)
            yield return new("TbTrainConfig", "", "TrainAddWaterPreSecond", "is more than the water tower holds");
        double use = 2
            * (train.BaseSprinkleValue + train.SprinkleAddValuePreLevel), supply =
            t.TbBigWaterTankConfig.BaseAddWaterValue / t.TbBigWaterTankConfig.BaseAddWaterDuration;
        if (supply < 0.7 * use)
            yield return new("TbBigWaterTankConfig", "", "BaseAddWaterValue",
                $"fills {supply:0} a second, while the first two cars take {use:0}: the train mostly stands");
        if (t.TbTrainSprinkleParticle.DataList.Length != train.SprinkleMaxLevel)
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
        if (t.TbCashierCounterConfig.PassingCarMaxDuration <= t.TbCashierCounterConfig.PassingCarMinDuration)
            yield return new("TbCashierCounterConfig", "", "PassingCarMaxDuration", "must be above the least");
        if (t.TbBusinessConfig.BusinessmanFruitMaxCount <= t.TbBusinessConfig.BusinessmanFruitMinCount)
            yield return new("TbBusinessConfig", "", "BusinessmanFruitMaxCount", "must be above the least");
        if (t.TbCrowConfig.CrowCountRange[0] == t.TbCrowConfig.CrowCountRange[1])
            yield return new("TbCrowConfig", "", "CrowCountRange", "the second number is not reached: it must be above the first");
        foreach (var ticket in t.TbTransactionTicket.DataList)
            if (ticket.MoneyReward <= ticket.Count)
                yield return new("TbTransactionTicket", ticket.Id, "MoneyReward",
                    "an order must pay more than its fruits bring at the cart");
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
        if (t.TbTurntableConfig.DailyFreeTimes > t.TbTurntableConfig.DailyMaxTimes)
            yield return new("TbTurntableConfig", "", "DailyFreeTimes", "is more than there are spins a day");
        var fields = t.TbTurntableReward[t.TbTurntableConfig.LuckyTurntableId];
        if (fields.Rewards.Length != 6) yield return new("TbTurntableReward", fields.Id, "Rewards", "the wheel has six fields");
        if (fields.Rewards.Any(field => field.Weight == 0))
            yield return new("TbTurntableReward", fields.Id, "Rewards", "every field must be possible");
        if (!double.IsFinite(t.TbDiceConfig.BaseDiceMoneyCost * Math.Pow(t.TbDiceConfig.DiceMoneyCostMul, 100)))
            yield return new("TbDiceConfig", "", "DiceMoneyCostMul", "the hundredth throw costs more than a number can hold");
    }
}
