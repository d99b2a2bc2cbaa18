namespace Varnholt.Content;

/// <summary>Something for sale, and how much more the farm earns with it in a second.</summary>
sealed record PaceOffer(string Name, CurrencyType Currency, double Cost, double Gain, Action Buy)
{
    /// <summary>Opens something new when it is bought.</summary>
    public bool Milestone { get; init; }
}

/// <summary>Everything that a player could buy now, with money or gems.</summary>
static class PaceShop
{
    public static IEnumerable<PaceOffer> Offers(PaceFarm farm) =>
        Beds(farm).Concat(Sprinkler(farm)).Concat(Research(farm)).Concat(Lab(farm)).Concat(Railway(farm)).Concat(Workers(farm)).Concat(Dice(farm)).Concat(Power(farm));

    static IEnumerable<PaceOffer> Beds(PaceFarm farm)
    {
        var common = farm.Tables.TbCommonConfig;
        var laps = farm.Tables.TbProductionLineConfig;
        foreach (var bed in farm.Beds)
        {
            int lap = bed.Row.InLap - 1;
            if (bed.Bought && bed.Level < farm.MaxLevel)
            {
                double cost = common.LevelUpCost(bed.Row.Floor, bed.Level) * laps.LapUnlockProducerUpgradeMul[lap];
                double gain = farm.Fruits(bed) * (farm.Fruit(bed, bed.Level + 1) - farm.Fruit(bed, bed.Level));
                yield return new($"bed {bed.Row.Id}", CurrencyType.Money, cost, gain, () => LevelUp(farm, bed));
            }
            if (!bed.Bought && lap < Math.Min(farm.Laps, 5) && (bed.Row.PreId == 0 || farm.Beds[bed.Row.PreId - 1].Bought))
            {
                double cost = common.UnlockCost(bed.Row.Floor) * laps.LapUnlockProducerUnlockMul[lap];
                yield return new($"new bed {bed.Row.Id}", CurrencyType.Money, cost, farm.Fruits(bed) * farm.Fruit(bed, 1), () => LevelUp(farm, bed)) { Milestone = true };
            }
        }
    }

    static void LevelUp(PaceFarm farm, PaceBed bed)
    {
        bed.Level++;
        int due = 0;
        for (int star = 0; star <= bed.Star; star++) due += farm.Tables.TbProducerStar[star].StarInterval;
        if (bed.Level >= due) { bed.Star++; farm.Stars++; }
        farm.Check(bed);
    }

    static IEnumerable<PaceOffer> Sprinkler(PaceFarm farm)
    {
        // A pass less to the next fruit takes several levels: a player looks further than one.
        if (farm.Sprinkler < farm.Tables.TbSprinkleConfig.MaxLevel)
            yield return new("sprinkler", CurrencyType.Money, farm.Tables.TbSprinkleLevel[farm.Sprinkler + 1].LevelUpCost,
                Enumerable.Range(1, 4).Max(levels => farm.GainOf(() => farm.Sprinkler += levels, () => farm.Sprinkler -= levels) / levels), () => farm.Sprinkler++);
        bool arms = farm.Gates.Contains(farm.Tables.TbHarvestConfig.HarvestUnlockFeatureId), longer = farm.Gates.Contains(farm.Tables.TbHarvestConfig.HarvestAddLengthUnlockFeatureId);
        if (farm.HarvestArms < farm.Tables.TbHarvestConfig.MaxLevel && arms && (farm.HarvestArms == 0 || longer))
            yield return new("harvest arm", CurrencyType.Money, farm.Tables.TbHarvestLevel[farm.HarvestArms + 1].Cost, farm.GainOf(() => farm.HarvestArms++, () => farm.HarvestArms--), () => farm.HarvestArms++) { Milestone = true };
    }

    /// <summary>The four cheapest that are offered at a time.</summary>
    static IEnumerable<PaceOffer> Research(PaceFarm farm)
    {
        if (!farm.Gates.Contains(farm.Tables.TbResearchConfig.ResearchFeatureId)) return [];
        int line = farm.Working.Max(bed => bed.Line);
        return farm.Tables.TbResearchItem.DataList.Where(item => !farm.Research.Contains(item.Id) && item.Condition <= line).OrderBy(item => item.Cost).Take(4)
            .Select(item => new PaceOffer($"research {item.Id}", CurrencyType.Money, item.Cost, farm.GainOf(() => farm.Research.Add(item.Id), () => farm.Research.Remove(item.Id)), () => farm.Research.Add(item.Id)) { Milestone = true });
    }

    static IEnumerable<PaceOffer> Lab(PaceFarm farm)
    {
        if (!farm.Gates.Contains(farm.Tables.TbResearchConfig.AdvancedResearchFeatureId)) yield break;
        foreach (var item in farm.Tables.TbAdvancedResearchItem.DataList)
        {
            int level = farm.Lab.GetValueOrDefault(item.Id);
            bool open = item.Condition == 0 || farm.Lab.GetValueOrDefault(item.Condition) == farm.Tables.TbAdvancedResearchItem[item.Condition].MaxLevel;
            if (!open || level == item.MaxLevel || item.NeedCompleteId != 0 && !farm.Done.Contains(item.NeedCompleteId)) continue;
            yield return new($"lab {item.Type}", item.CostType, item.CostType == CurrencyType.Gem ? item.CostGem : item.Cost, farm.GainOf(() => farm.Lab[item.Id] = level + 1, () => farm.Lab[item.Id] = level),
                () => farm.Lab[item.Id] = level + 1) { Milestone = true };
        }
    }

    static IEnumerable<PaceOffer> Railway(PaceFarm farm)
    {
        if (farm.Cars == 0) yield break;
        if (farm.Tables.TbTrainSprinkle.GetOrDefault(farm.CarsBought + 1) is { } car && car.CurrencyType != CurrencyType.Ad)
            yield return new("sprinkler car", car.CurrencyType, car.CostValue, farm.GainOf(() => farm.CarsBought++, () => farm.CarsBought--), () => farm.CarsBought++) { Milestone = true };
        if (farm.Harvesters > 0 && farm.Tables.TbTrainHarvest.GetOrDefault(farm.HarvestersBought + 1) is { } harvester)
            yield return new("harvester car", harvester.CurrencyType, harvester.CostValue, farm.GainOf(() => farm.HarvestersBought++, () => farm.HarvestersBought--), () => farm.HarvestersBought++) { Milestone = true };
    }

    static IEnumerable<PaceOffer> Workers(PaceFarm farm)
    {
        if (farm.Gates.Contains(farm.Tables.TbProducerConfig.EmployeeFeatureId) && farm.Tables.TbEmployee.GetOrDefault(farm.Workers + 1) is { } worker)
            yield return new("worker", CurrencyType.Money, worker.IsAd ? 0 : worker.Cost, farm.RealIncome * 0.05, () => farm.Workers++) { Milestone = true };
    }

    static IEnumerable<PaceOffer> Dice(PaceFarm farm)
    {
        var dice = farm.Tables.TbDiceConfig;
        if (!farm.Gates.Contains(dice.DiceFeatureId)) yield break;
        double cost = dice.BaseDiceMoneyCost * Math.Pow(dice.DiceMoneyCostMul, farm.MoneyThrows);
        double gain = farm.Beds.Where(bed => bed.Row.InLap == 6 && !bed.Bought).Select(bed => farm.Fruits(bed) * farm.Fruit(bed, 1) * farm.DiceChance).FirstOrDefault();
        yield return new("dice", CurrencyType.Money, cost, gain, () => { farm.MoneyThrows++; Throw(farm); }) { Milestone = farm.DiceChance > 0 };
        yield return new("dice", CurrencyType.Gem, dice.DiceGemCost, gain, () => Throw(farm));
    }

    /// <summary>Two dice go round ten beds: the more of them are won, the rarer a new one.</summary>
    static void Throw(PaceFarm farm)
    {
        farm.Luck += farm.DiceChance;
        if (farm.Luck < 1 || farm.Beds.FirstOrDefault(bed => bed.Row.InLap == 6 && !bed.Bought) is not { } won) return;
        farm.Luck--;
        LevelUp(farm, won);
    }

    /// <summary>What only gems buy: more power, more water for the railway, and boxes of seeds when nothing else is left.</summary>
    static IEnumerable<PaceOffer> Power(PaceFarm farm)
    {
        PaceOffer Gems(string name, double cost) => new(name, CurrencyType.Gem, cost, 0, () => farm.Upgrades[name] = farm.Upgrades.GetValueOrDefault(name) + 1);
        int Level(string name) => farm.Upgrades.GetValueOrDefault(name);

        var power = farm.Tables.TbElectricityConfig;
        if (farm.Workers > 0 && Level("generator") < power.GeneratorMaxLevel - 1)
            yield return Gems("generator", power.GeneratorFirstLevelCost + power.GeneratorPreAddLevelCost * Level("generator"));
        var tank = farm.Tables.TbBigWaterTankConfig;
        int levels = tank.AddWaterValueMaxLevel + tank.ReduceAddWaterDurationMaxLevel + tank.AddWaterMaxValueMaxLevel;
        if (farm.LabSum(AdvancedResearchItemType.UnlockWaterTank) > 0 && Level("tower") < levels)
            yield return Gems("tower", tank.BaseCost + tank.PreLevelAddCost * (Level("tower") / 3));
        if (farm.LabSum(AdvancedResearchItemType.UnlockSolarEnergy) > 0 && Level("solar") < power.SolarEnergyMaxCount * 4)
            yield return Gems("solar", farm.Tables.TbSolarEnergyLevel[Level("solar") / power.SolarEnergyMaxCount + 1].CostValue);
        if (farm.Gates.Contains(farm.Tables.TbSeedStoreConfig.SeedStoreFeatureId)) yield return Gems("seeds", farm.Tables.TbSeedStoreConfig.BlindBoxOneCost);
    }
}
