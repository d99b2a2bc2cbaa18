namespace Varnholt.Player;

/// <summary>A farm as a player has it after days, made at once: for measuring, for photographs, and to try what comes late.</summary>
static class GrownFarm
{
    /// <summary>All beds of so many rings planted, and the machines that water and harvest them.</summary>
    public static void Grow(GameHost game, int rings)
    {
        const int stars = 5;
        var scene = game.Scene;
        var world = WorldHelper.GetCurrentWorld(scene);
        var (lines, hub, purse) = (world.GetComponent<ProductionLineComponent>(), world.GetComponent<RotaryStickComponent>(),
            scene.GetComponent<PlayerInfoComponent>());
        world.UnlockAllProductionLine();
        world.UnlockFirstChild();
        scene.GetComponent<GuideComponent>().FinishAllGuide();
        world.GetComponent<CashierCounterComponent>().UnlockFirst();
        Open(world, rings);

        purse.Money = 1e60;
        for (int level = rings * 20; level > 0; level--) hub.AddSprinkleLevel();
        for (int lengths = rings - 1; lengths > 0; lengths--) hub.AddHarvestLength();
        var beds = lines.producerDic.Values.Where(bed => bed.IsInLap()).OrderBy(bed => bed.GetConfigId()).ToList();
        foreach (var bed in beds) bed.UnlockFree(bed.GetProductionLine.Plots());
        Wait(game, Config.TbProducerConfig.ProducerFramingTime + 2);
        foreach (var bed in beds)
        {
            var line = bed.GetProductionLine;
            if (bed.DocItem == null) line.SetItem(11 + line.GetConfigId() % 12);
            if (!bed.IsManualAvailable()) bed.ManualAvailable();
            // Levels on the last lines open what comes next.
            if (line.GetConfigId() >= Config.TbProductionLineConfig.SecondLapId && rings < 6) continue;
            while (bed.GetStar() < stars && bed.LevelUp()) { }
        }
        if (rings > 3) BuildRailway(world);
        if (rings == 6) Staff(scene, world);
        for (int steps = 0; steps <= stars; steps++)
        {
            foreach (var bed in beds) if (!bed.PlantIsMaxLevel()) bed.AddWater(bed.GetMaxNeedWater()).Forget();
            Wait(game, Config.TbProducerConfig.AddWaterTime + .2f);
        }
        // Whoever has come this far needs no fingers, and has claimed what there was to claim.
        foreach (var milestone in Enum.GetValues<GameStatsType>()) scene.GetComponent<GameStatsComponent>().SetBool(milestone);
        while (QuestHelper.GetCurQuest(scene) is { } quest && quest.CanFinish()) QuestHelper.GetQuestReward(scene, quest.configId);
        (purse.Money, purse.Gem, purse.AdCount) = (Math.Pow(10, 3 + rings * 3) * 1.234, 120, 3);
        scene.GetComponent<UIComponent>().UncoverFarm();      // planting and new arms are told
        Wait(game, 5);
    }

    static void Open(World world, int rings)
    {
        var (lines, region) = (world.GetComponent<ProductionLineComponent>(), world.GetComponent<RegionComponent>());
        while (lines.nowUnlockLaps < Math.Min(rings, 3)) lines.AddLap();
        if (rings < 4) return;
        var plow = region.GetComponent<CultivatorsComponent>();
        plow.Unlock();
        while (lines.nowUnlockLaps < Math.Min(rings, 5) && !plow.IsFinish()) plow.NextProgress();
        if (rings == 6) region.UnlockRegion();
    }

    /// <summary>The tower, and a train with all that research and the shop of the railway have.</summary>
    static void BuildRailway(World world)
    {
        var (tower, train) = (world.GetComponent<BigWaterTankComponent>(), world.GetComponent<TrainComponent>());
        tower.Unlock();
        tower.water = tower.GetWaterMaxValue();
        train.Unlock();
        train.FinishAvailable();
        train.UnlockTrain();
        train.Sprinklers.UnlockSprinkle();
        train.Harvesters.UnlockHarvest();
        while (train.Sprinklers.CanUnlockSprinkle()) train.Sprinklers.UnlockSprinkleSelf();
        for (int car = 1; car < train.Sprinklers.list.Count; car++)
            for (int level = 0; level < car * 2; level++) train.Sprinklers.list[car].LevelUp();
    }

    /// <summary>What the lab still has, and all who work there: power, drones and workers, slides, some giant crops.</summary>
    static void Staff(EntityScene scene, World world)
    {
        scene.GetComponent<PlayerInfoComponent>().Gem = 10_000;
        var (workers, power) = (world.GetComponent<EmployeeComponent>(), world.GetComponent<ElectricityComponent>());
        while (workers.CanUnlock()) workers.UnlockChild().Forget();
        power.Unlock();
        power.UnlockElectricalBox();
        power.Box.Available();
        foreach (var step in AdvancedResearchHelper.GetComponent(scene).mainList)
            while (step.LevelUp() || step.branchItem?.LevelUp() == true) { }
        while (power.Solar.UnlockChild()) { }
        foreach (var bed in world.GetComponent<ProductionLineComponent>().producerDic.Values)
        {
            if (bed.DocData.InLap == 6 && bed.GetComponent<SprinkleSliderComponent>() is var slides)
                while (slides.list.Count < Config.TbSprinkleSliderConfig.SprinkleSliderMaxCount) slides.AddSprinkleSlider();
            if (bed.DocData.Id is 2 or 34 or 55) bed.GetProductionLine.GetComponent<BigFruit>().Unlock();
        }
    }

    static void Wait(GameHost game, float seconds)
    {
        for (float waited = 0; waited < seconds; waited += .05f) game.Frame(.05f);
    }

    /// <summary>Writes such a farm into a file that the game opens with --save.</summary>
    public static void Save(int rings, string file)
    {
        var files = new MemoryFileStore();
        using (var game = Start(files))
        {
            Grow(game, rings);
        }
        File.WriteAllBytes(file, files.ReadFarm());
    }

    /// <summary>The same with the farm that a newcomer has after so many minutes: nothing on it came by another way than play.</summary>
    public static void Live(double minutes, int seed, string file)
    {
        var files = new MemoryFileStore();
        using (var play = new Playthrough(AssetStore.Load(AssetStore.FindFolder(), half: true), seed, files))
        {
            if (play.Play(_ => play.Minute >= minutes, minutes + 1) is { } trouble) Console.WriteLine(trouble);
        }
        File.WriteAllBytes(file, files.ReadFarm());
    }

    public static GameHost Start(IFileStore? files = null)
    {
        var game = new GameHost(new()
        {
            Assets = AssetStore.Load(AssetStore.FindFolder(), half: true), Files = files ?? new MemoryFileStore(), Seed = 1,
            Clock = new SteppedClock(DateTimeOffset.Now),
        });
        try { game.Enter(); }
        catch
        {
            game.Dispose();
            throw;
        }
        return game;
    }
}
