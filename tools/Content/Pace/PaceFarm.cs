namespace Varnholt.Content;

/// <summary>A bed as the pace sees it.</summary>
sealed class PaceBed(DocProducer row)
{
    public readonly DocProducer Row = row;
    public int Level, Star;
    public int Line => Row.ProductionLineId;
    public bool Bought => Level > 0;
}

/// <summary>The farm in numbers: what has been bought, and what that really earns in a second of play.</summary>
sealed class PaceFarm
{
    /// <summary>Seconds between two passes of the player's harvester over a bed, for each open lap: the hand is also busy elsewhere.</summary>
    const double HandPass = 8;
    /// <summary>The share of a lap for which a railway car's spray lies over a bed.</summary>
    const double OverBed = 0.046;

    public readonly Tables Tables;
    public readonly PaceBed[] Beds;
    public readonly HashSet<int> Gates = [], Research = [];
    public readonly Dictionary<int, int> Lab = [];
    /// <summary>Levels of what gems buy.</summary>
    public readonly Dictionary<string, int> Upgrades = [];
    /// <summary>Advanced research whose work on the farm is finished, such as the laying of the track.</summary>
    public readonly HashSet<int> Done = [];
    public int Laps = 1, Region = 1, Stars, Sprinkler, HarvestArms, Workers, CarsBought, HarvestersBought, MoneyThrows;
    double luck;

    public PaceFarm(Tables tables)
    {
        Tables = tables;
        Beds = [.. tables.TbProducer.DataList.Select(row => new PaceBed(row))];
    }

    /// <summary>Goes on with what somebody has played.</summary>
    public void Take(World farm)
    {
        var (lines, hub) = (farm.GetComponent<ProductionLineComponent>(), farm.GetComponent<RotaryStickComponent>());
        (Laps, Region, Sprinkler, HarvestArms) = (lines.nowUnlockLaps, farm.GetComponent<RegionComponent>().region, hub.sprinkleLevel, hub.harvestLevel);
        foreach (var bed in Beds)
        {
            var plot = lines.GetProducer(bed.Row.Id)!;
            if (!plot.IsUnlock()) continue;
            (bed.Level, bed.Star) = (plot.GetLevel(), plot.GetStar());
            Stars += bed.Star;
            Check(bed);
        }
    }

    public IEnumerable<PaceBed> Working => Beds.Where(bed => bed.Bought);

    public double ResearchSum(ResearchItemType type, int condition = 0) =>
        Research.Select(id => Tables.TbResearchItem[id]).Where(item => item.Type == type && item.Condition == condition).Sum(item => item.AddValue);

    public double LabSum(AdvancedResearchItemType type) =>
        Lab.Sum(level => Tables.TbAdvancedResearchItem[level.Key] is { } item && item.Type == type ? item.AddValue * level.Value : 0);

    // Research gives cars too, one for each of its levels.
    public int Cars => CarsBought + (int)LabSum(AdvancedResearchItemType.UnlockTrainSprinkle);
    public int Harvesters => HarvestersBought + (int)LabSum(AdvancedResearchItemType.UnlockTrainHarvest);

    public double DiceChance => Beds.Count(bed => bed.Row.InLap == 6 && !bed.Bought) / 10.0;

    public int MaxLevel => Tables.TbProductionLineConfig.LapUnlockMaxLevel[Math.Min(Laps, 3) - 1];

    /// <summary>The money that a fruit brings.</summary>
    public double Fruit(PaceBed bed, int level) =>
        Tables.TbCommonConfig.FruitIncome(bed.Row.Floor, level) * Tables.TbProductionLineConfig.LapUnlockProducerIncomeMul[bed.Row.InLap - 1]
        * (1 + ResearchSum(ResearchItemType.ProductionLinePrice, Math.Min(bed.Line, 20))) * (1 + LabSum(AdvancedResearchItemType.TotalIncome));

    public double SprinklerTurn => Tables.TbSprinkleConfig.SprinkleTimeBase - ResearchSum(ResearchItemType.RotarySprinkleRotateTimeReduce);
    public int SprinklerArms => 1 + Sprinkler / 10;
    public double SprinklerWater =>
        Tables.TbSprinkleConfig.SprinkleWaterBase + Tables.TbSprinkleConfig.AddWaterCountLevel * Sprinkler + ResearchSum(ResearchItemType.RotarySprinkleWaterCountAdd);
    double TrainLap => Tables.TbTrainConfig.BaseDuration / Tables.TbTrainConfig.BaseSpeed;
    double CarWater => Tables.TbTrainConfig.BaseSprinkleValue + Tables.TbTrainConfig.SprinkleAddValuePreLevel + LabSum(AdvancedResearchItemType.AddTrainSprinkleWater);

    /// <summary>Seconds between two waterings of a bed, and how much each of them brings.</summary>
    (double Every, double Water) Watering(int region) => region switch
    {
        1 => (SprinklerTurn / SprinklerArms, SprinklerWater),
        2 => Cars == 0 ? (600, 60) : (TrainLap / Cars / 0.8, CarWater * Math.Max(1, OverBed * TrainLap / 0.6)),
        _ => (Tables.TbSprinkleSliderLevel[1].Duration / 2, Tables.TbSprinkleSliderLevel[1].Water)
    };

    double HarvestEvery(PaceBed bed)
    {
        if (bed.Row.InLap > 3) return Harvesters > 0 && bed.Row.InLap < 6 ? TrainLap / Harvesters : 60;
        int arms = Enumerable.Range(0, (HarvestArms + 2) / 3).Count(arm => Math.Min(3, HarvestArms - 3 * arm) >= bed.Row.InLap);
        return arms > 0 ? Tables.TbHarvestConfig.HarvestBaseRotateTime / arms : HandPass * Math.Min(Laps, 3);
    }

    /// <summary>
    /// Fruits a second. A plant grows at most one level with each watering, however much water it brings, and waits for its
    /// harvest once it bears as many fruits as it has stars, and one.
    /// </summary>
    public double Fruits(PaceBed bed)
    {
        var (every, water) = Watering(Tables.TbProductionLine[bed.Line].Region);
        double harvest = HarvestEvery(bed), need = Tables.TbItem[Math.Min(bed.Line, 22)].WaterNeed[bed.Row.InLap - 1];
        double first = 0, grown = 0, fruits = 0;
        for (int star = 0; star <= bed.Star && grown < harvest; star++)
        {
            double time = Math.Ceiling(need * Tables.TbItemConfig.WaterNeedLevelMul[star] / water) * every;
            if (star == 0) first = time;
            fruits += Math.Min(1, (harvest - grown) / time);
            grown += time;
        }
        // The harvester meets the plant anywhere between two fruits: half a one is lost on the average.
        return Math.Max(1 / (first + harvest / 2), (fruits - 0.5) / harvest);
    }

    public double Income(PaceBed bed) => Fruits(bed) * Fruit(bed, bed.Level);

    /// <summary>What the farm really earns in a second.</summary>
    public double RealIncome => Working.Sum(Income);

    /// <summary>What the game takes for the income when it sizes rewards: it counts all water, also that which a plant cannot take.</summary>
    public double StatedIncome => Working.Sum(bed =>
    {
        int region = Tables.TbProductionLine[bed.Line].Region;
        double water = region switch
        {
            1 => SprinklerWater / SprinklerTurn * SprinklerArms,
            2 => Cars * CarWater / TrainLap,
            _ => 2 * Tables.TbSprinkleSliderLevel[1].Water / Tables.TbSprinkleSliderLevel[1].Duration
        };
        return Fruit(bed, bed.Level) * water / Tables.TbItem[Math.Min(bed.Line, 22)].WaterNeed[bed.Row.InLap - 1];
    });

    /// <summary>How much more the farm would earn with something.</summary>
    public double GainOf(Action with, Action without)
    {
        double before = RealIncome;
        with();
        double gain = RealIncome - before;
        without();
        return gain;
    }

    public void LevelUp(PaceBed bed)
    {
        bed.Level++;
        if (bed.Level >= Tables.TbProducerStar.DataList.Take(bed.Star + 1).Sum(star => star.StarInterval))
        {
            bed.Star++;
            Stars++;
        }
        Check(bed);
    }

    /// <summary>Two dice go round ten beds: the more of them are won, the rarer a new one.</summary>
    public void Throw()
    {
        luck += DiceChance;
        if (luck < 1 || Beds.FirstOrDefault(bed => bed.Row.InLap == 6 && !bed.Bought) is not { } won) return;
        luck--;
        LevelUp(won);
    }

    /// <summary>What a bed's new level opens: gates, laps, the last region.</summary>
    void Check(PaceBed bed)
    {
        foreach (var gate in Tables.TbFeature.DataList)
            if (gate.Type == EFeatureUnlockType.RegionUnlock ? Region >= gate.ActiveValue : bed.Line >= gate.ActiveId && bed.Level >= gate.ActiveValue)
                Gates.Add(gate.Id);
        var laps = Tables.TbProductionLineConfig;
        if (Laps == 1 && bed.Line >= laps.SecondLapId && bed.Level >= laps.SecondLapLevel) Laps = 2;
        else if (Laps == 2 && bed.Line >= laps.ThirdLapId && bed.Level >= laps.ThirdLapLevel) Laps = 3;
        var last = Tables.TbRegion[3];
        if (Region == 2 && (bed.Line > last.UnlockId || bed.Line == last.UnlockId && bed.Level >= last.UnlockLevel))
        {
            Region = 3;
            Laps = 6;
            Check(bed);
        }
    }
}
