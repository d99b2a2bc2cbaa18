/*
 * Lists what the simulated player could buy at this moment, each with its price, its gain in
 * income a second and the action that buys it. Offers joins one generator for each part of the
 * farm, and each checks its own gates, limits and next table row. PaceRun chooses among the
 * offers, pays and then calls Buy, which changes only the farm and takes no money. Costs and gains
 * hold for the farm as it was when listed, so the list must be made again after each change.
 */
using static Varnholt.AdvancedResearchItemType;
using static Varnholt.CurrencyType;

namespace Varnholt.Content;

/// <summary>Something for sale, and how much more the farm earns with it in a second.</summary>
sealed record PaceOffer(string Name, CurrencyType Currency, double Cost, double Gain, Action Buy)
{
    /// <summary>Opens something new when it is bought.</summary>
    public bool Milestone { get; init; }
}

/// <summary>Everything that a player could buy now, with money or gems.</summary>
sealed class PaceShop(PaceFarm farm)
{
    readonly Tables tables = farm.Tables;

    /// <summary>
    /// The parts run only while the result is enumerated, and some change the farm for a moment to
    /// measure a gain. Enumerate it to the end before changing the farm, as PaceRun does by copying
    /// it into a list.
    /// </summary>
    public IEnumerable<PaceOffer> Offers() => Beds().Concat(Sprinkler()).Concat(Research()).Concat(Lab()).Concat(Railway()).Concat(Workers()).Concat(Dice()).Concat(Power());

    /// <summary>Finds out what something is worth by having it for a moment.</summary>
    PaceOffer New(string name, CurrencyType currency, double cost, Action buy, Action giveBack) =>
        new(name, currency, cost, farm.GainOf(buy, giveBack), buy) { Milestone = true };

    IEnumerable<PaceOffer> Beds()
    {
        var laps = tables.TbProductionLineConfig;
        foreach (var bed in farm.Beds)
        {
            // InLap counts from 1, the price factors of the laps from 0.
            int lap = bed.Row.InLap - 1;
            if (bed.Bought && bed.Level < farm.MaxLevel)
            {
                // Only the next level is offered. Its gain is the bed's rate of fruits times the
                // rise in the value of one fruit.
                double cost = tables.TbCommonConfig.LevelUpCost(bed.Row.Floor, bed.Level) * laps.LapUnlockProducerUpgradeMul[lap];
                double gain = farm.Fruits(bed) * (farm.Fruit(bed, bed.Level + 1) - farm.Fruit(bed, bed.Level));
                yield return new($"bed {bed.Row.Id}", Money, cost, gain, () => farm.LevelUp(bed));
            }
            // With three laps open, indexes 0 to 2 pass. The cap of 5 keeps out the beds with
            // InLap 6, which come from the dice and are never sold here. A bed also needs its
            // predecessor bought, where PreId 0 means none; ids start at 1, hence the - 1.
            if (!bed.Bought && lap < Math.Min(farm.Laps, 5) && (bed.Row.PreId == 0 || farm.Beds[bed.Row.PreId - 1].Bought))
            {
                double cost = tables.TbCommonConfig.UnlockCost(bed.Row.Floor) * laps.LapUnlockProducerUnlockMul[lap];
                yield return new($"new bed {bed.Row.Id}", Money, cost, farm.Fruits(bed) * farm.Fruit(bed, 1), () => farm.LevelUp(bed)) { Milestone = true };
            }
        }
    }

    IEnumerable<PaceOffer> Sprinkler()
    {
        // A pass less to the next fruit takes several levels: a player looks further than one.
        double Gain(int levels) => farm.GainOf(() => farm.Sprinkler += levels, () => farm.Sprinkler -= levels) / levels;
        // The price is for one level, but the gain is the best average over one to four. If one
        // level brings nothing and three together bring 6 a second, the level is rated at 2 or
        // more.
        if (tables.TbSprinkleLevel.GetOrDefault(farm.Sprinkler + 1) is { } level)
            yield return new("sprinkler", Money, level.LevelUpCost, Enumerable.Range(1, 4).Max(Gain), () => farm.Sprinkler++);

        var harvest = tables.TbHarvestConfig;
        // The first arm and every later one open with different gates.
        bool allowed = farm.Gates.Contains(farm.HarvestArms == 0 ? harvest.HarvestUnlockFeatureId : harvest.HarvestAddLengthUnlockFeatureId);
        if (allowed && tables.TbHarvestLevel.GetOrDefault(farm.HarvestArms + 1) is { } arm)
            yield return New("harvest arm", Money, arm.Cost, () => farm.HarvestArms++, () => farm.HarvestArms--);
    }

    /// <summary>The four cheapest that are offered at a time.</summary>
    IEnumerable<PaceOffer> Research()
    {
        if (!farm.Gates.Contains(tables.TbResearchConfig.ResearchFeatureId)) return [];
        int line = farm.Working.Max(bed => bed.Line);
        // The sort reads all items before the first offer is made, so adding and removing research
        // while gains are measured cannot disturb the filter.
        return tables.TbResearchItem.DataList.Where(item => !farm.Research.Contains(item.Id) && item.Condition <= line).OrderBy(item => item.Cost).Take(4)
            .Select(item => New($"research {item.Id}", Money, item.Cost, () => farm.Research.Add(item.Id), () => farm.Research.Remove(item.Id)));
    }

    IEnumerable<PaceOffer> Lab()
    {
        if (!farm.Gates.Contains(tables.TbResearchConfig.AdvancedResearchFeatureId)) yield break;
        foreach (var item in tables.TbAdvancedResearchItem.DataList)
        {
            int level = farm.Lab.GetValueOrDefault(item.Id);
            // Condition is the id of another item that must have reached its highest level; 0
            // means no condition.
            bool open = item.Condition == 0 || farm.Lab.GetValueOrDefault(item.Condition) == tables.TbAdvancedResearchItem[item.Condition].MaxLevel;
            // NeedCompleteId asks for more than buying: PaceRun adds an item to Done only after
            // its work has run its full time. Buying sets a fixed level, so pressing an outdated
            // offer twice would raise it once. Giving back may leave an entry with level 0, so an
            // entry in Lab does not prove that the item is owned.
            if (open && level < item.MaxLevel && (item.NeedCompleteId == 0 || farm.Done.Contains(item.NeedCompleteId)))
                yield return New($"lab {item.Type}", item.CostType, item.CostType == Gem ? item.CostGem : item.Cost, () => farm.Lab[item.Id] = level + 1, () => farm.Lab[item.Id] = level);
        }
    }

    /// <summary>
    /// Further cars are offered only once the farm has one of that kind. The number bought so far,
    /// plus one, is the row of the next.
    /// </summary>
    IEnumerable<PaceOffer> Railway()
    {
        if (farm.Cars > 0 && tables.TbTrainSprinkle.GetOrDefault(farm.CarsBought + 1) is { } car && car.CurrencyType != Ad)
            yield return New("sprinkler car", car.CurrencyType, car.CostValue, () => farm.CarsBought++, () => farm.CarsBought--);
        if (farm.Harvesters > 0 && tables.TbTrainHarvest.GetOrDefault(farm.HarvestersBought + 1) is { } harvester)
            yield return New("harvester car", harvester.CurrencyType, harvester.CostValue, () => farm.HarvestersBought++, () => farm.HarvestersBought--);
    }

    IEnumerable<PaceOffer> Workers()
    {
        // The gain is assumed, not measured: 5 % of the present income, so 10 a second at 200. A
        // worker paid with an ad costs nothing here.
        if (farm.Gates.Contains(tables.TbProducerConfig.EmployeeFeatureId) && tables.TbEmployee.GetOrDefault(farm.Workers + 1) is { } worker)
            yield return new("worker", Money, worker.IsAd ? 0 : worker.Cost, farm.RealIncome * 0.05, () => farm.Workers++) { Milestone = true };
    }

    IEnumerable<PaceOffer> Dice()
    {
        var dice = tables.TbDiceConfig;
        if (!farm.Gates.Contains(dice.DiceFeatureId)) yield break;
        // Only throws paid with money raise the price: with a base of 100 and a factor of 1.5, the
        // third costs 225.
        double cost = dice.BaseDiceMoneyCost * Math.Pow(dice.DiceMoneyCostMul, farm.MoneyThrows);
        // The expected gain of a throw: the income of the next bed not yet won, times the chance
        // to win it. It is 0 once all are won, and the money offer is then no milestone.
        double gain = farm.Beds.Where(bed => bed.Row.InLap == 6 && !bed.Bought).Select(bed => farm.Fruits(bed) * farm.Fruit(bed, 1) * farm.DiceChance).FirstOrDefault();
        yield return new("dice", Money, cost, gain, () => { farm.MoneyThrows++; farm.Throw(); }) { Milestone = gain > 0 };
        yield return new("dice", Gem, dice.DiceGemCost, gain, farm.Throw);
    }

    /// <summary>What only gems buy: more power, more water for the railway, and boxes of seeds when nothing else is left.</summary>
    IEnumerable<PaceOffer> Power()
    {
        // The name is the key in Upgrades as well as the label of the offer, so it must match the
        // one given to Level. The gain is 0, which puts these behind gem offers that are
        // milestones or earn something.
        PaceOffer Gems(string name, double cost) => new(name, Gem, cost, 0, () => farm.Upgrades[name] = farm.Upgrades.GetValueOrDefault(name) + 1);
        int Level(string name) => farm.Upgrades.GetValueOrDefault(name);

        var power = tables.TbElectricityConfig;
        // Level counts purchases, so the generator starts on its first level and can be bought one
        // time fewer than it has levels.
        if (farm.Workers > 0 && Level("generator") < power.GeneratorMaxLevel - 1)
            yield return Gems("generator", power.GeneratorFirstLevelCost + power.GeneratorPreAddLevelCost * Level("generator"));
        // The tower's three upgrades share one count. The price goes up after every third
        // purchase: 0 to 2 cost the base, 3 to 5 one step more.
        var tower = tables.TbBigWaterTankConfig;
        int levels = tower.AddWaterValueMaxLevel + tower.ReduceAddWaterDurationMaxLevel + tower.AddWaterMaxValueMaxLevel;
        if (farm.LabSum(UnlockWaterTank) > 0 && Level("tower") < levels)
            yield return Gems("tower", tower.BaseCost + tower.PreLevelAddCost * (Level("tower") / 3));
        // Every panel gets one level before any gets the next, up to four. With 6 panels,
        // purchases 0 to 5 take their price from row 1 and 6 to 11 from row 2.
        if (farm.LabSum(UnlockSolarEnergy) > 0 && Level("solar") < power.SolarEnergyMaxCount * 4)
            yield return Gems("solar", tables.TbSolarEnergyLevel[Level("solar") / power.SolarEnergyMaxCount + 1].CostValue);
        // Has no limit, so once its gate is open there is always something to spend gems on.
        if (farm.Gates.Contains(tables.TbSeedStoreConfig.SeedStoreFeatureId)) yield return Gems("seeds", tables.TbSeedStoreConfig.BlindBoxOneCost);
    }
}
