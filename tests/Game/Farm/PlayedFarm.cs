using Varnholt.Player;

namespace Varnholt.Tests;

/// <summary>A running game on a clock of its own, with calls for what a player does. Ends with an error if the game logged one.</summary>
sealed class PlayedFarm : IDisposable
{
    readonly Action<string, string> output = LogPrinter.Output;
    readonly List<string> errors = [];
    public readonly GameHost Game;
    public readonly IFileStore Files;
    public readonly SteppedClock Clock;
    public readonly Hand Hand;

    /// <param name="tutorial">Without it the player is free from the start, and nothing has been unlocked for that.</param>
    /// <param name="news">Windows that come by themselves do so; else they wait for ever, since they would cover what a
    /// test wants to press.</param>
    public PlayedFarm(IFileStore? files = null, int seed = 1, DateTimeOffset? now = null, bool tutorial = false, bool news = false)
    {
        LogPrinter.Output = (level, message) => { if (level == "error") errors.Add(message); };
        Files = files ?? new MemoryFileStore();
        Clock = new(now ?? new(2026, 5, 4, 12, 0, 0, TimeSpan.Zero));
        Game = new(new() { Assets = TestContent.Assets, Files = Files, Clock = Clock, Seed = seed });
        try { Game.Enter(); }
        catch
        {
            Game.Dispose();      // the next game on this thread must not find it
            throw;
        }
        Hand = new(Game);
        if (!tutorial) LeaveTutorial();
        if (!news) Scene.GetComponent<UIComponent>().calm = float.NegativeInfinity;
    }

    /// <summary>One that a newcomer has played for so many days: 2, 4, 12 or 18.</summary>
    public static PlayedFarm AfterDays(int days) => new(SaveAfterDays(days));
    public static IFileStore SaveAfterDays(int days) =>
        SavedFarm.Store(File.ReadAllBytes(Path.Combine(AppContext.BaseDirectory, $"day{days}.data")));

    void LeaveTutorial()
    {
        var guide = Scene.GetComponent<GuideComponent>();
        if (guide.IsFinish()) return;
        guide.curId = 0;
        guide.CheckFinish();
        guide.Publish(new GuideExecuteEvent { data = guide });
    }

    public EntityScene Scene => Game.Scene;
    public World World => WorldHelper.GetCurrentWorld(Scene);
    public ProductionLineComponent Lines => World.GetComponent<ProductionLineComponent>();
    public RotaryStickComponent Hub => World.GetComponent<RotaryStickComponent>();
    public PlayerInfoComponent Wallet => Scene.GetComponent<PlayerInfoComponent>();
    public Producer Plot(int id) => Lines.GetProducer(id)!;

    public PlayedFarm Wait(double seconds)
    {
        Hand.Wait(seconds);
        return this;
    }

    /// <summary>The first tap of a new game: all lines are open and the first plot is being built.</summary>
    public PlayedFarm Begin()
    {
        World.UnlockAllProductionLine();
        World.UnlockFirstChild();
        return Wait(Config.TbProducerConfig.ProducerFramingTime + 1);
    }

    /// <summary>Buys and plants a plot, whatever it costs.</summary>
    public Producer Plant(int id)
    {
        var plot = Plot(id);
        if (!plot.IsUnlock()) Assert.True(plot.UnlockFree(plot.GetProductionLine.Plots()));
        if (!plot.IsAvailable()) Wait(Config.TbProducerConfig.ProducerFramingTime + 1);
        if (plot.DocItem == null) plot.GetProductionLine.SetItem(11);
        if (!plot.IsManualAvailable()) plot.ManualAvailable();
        UIHelper.Hide<UINewProducerUnlock>();
        return plot;
    }

    /// <summary>Takes all that multiplies the income for minutes.</summary>
    public void Boost()
    {
        double income = NumericalCalculationComponent.Instance.GetTotalIncomeInSecond();
        Scene.GetComponent<SideBarAdComponent>().GetChild(ESideBarAdType.DoubleIncome)!.ClaimAdReward();
        Scene.GetComponent<FlyingObjectComponent>().GetChild(EFlyingObjectType.Speed)!.Claim(free: true, default);
        foreach (var boost in new[] { ESpecialAdType.DoublingDown, ESpecialAdType.AddSprinklers })
            World.GetComponent<SpecialAdComponent>().GetChild(boost)!.ClaimReward();
        Assert.True(income == 0 || NumericalCalculationComponent.Instance.GetTotalIncomeInSecond() >= 8 * income);
    }

    /// <summary>Opens so many rings of beds and lets the farm show them.</summary>
    public void OpenRings(int count)
    {
        while (Lines.nowUnlockLaps < count) Lines.AddLap();
        Wait(6);
    }

    /// <summary>As much water as the plant still needs for its next step, and the time that its water bar takes to fill.</summary>
    public void Grow(Producer plot)
    {
        plot.AddWater(Math.Max(0, plot.GetMaxNeedWater() - plot.nowWaterCount)).Forget();
        Wait(Config.TbProducerConfig.AddWaterTime + .2f);
    }

    /// <param name="with">An arm of the sprinkler, or what the player drags.</param>
    public void Harvester(Entity over, bool comes = true, RotaryStick? with = null) =>
        EntityEventSystem.Instance.Publish(Scene,
        new MonoTrigger2DHarvestEvent { checkerId = over.InstanceId, triggerId = with?.InstanceId ?? 0, enter = comes });

    /// <summary>
    /// Presses a button where the player would, so that whatever lies over it gets in the way, and as soon as the player has seen it.
    /// </summary>
    public void Click(Control button)
    {
        for (int waits = 0; !Game.Stage.Pointer.Hears(button.Node.Box!.MiddleInWindow) && waits < 10; waits++) Wait(.1);
        Assert.Equal(button.Node, Game.Stage.Pointer.NodeAt(button.Node.Box!.MiddleInWindow));
        Hand.Press(button);
    }

    /// <summary>Presses whatever lies there, and waits until another press is no hasty second one.</summary>
    public void Press(Vector2 pixel)
    {
        Hand.Press(pixel);
        Wait(.4);
    }

    public void Press(Control control) => Press(control.Node.Box!.MiddleInWindow);

    /// <summary>Takes hold of the farm in one place and lets go in another.</summary>
    public void Drag(Vector2 from, Vector2 to) => Hand.Drag(from, to);

    public void Dispose()
    {
        // What the game writes must keep the rules of its own saved classes, or the next start would doubt it.
        var bytes = SaveSerializeHelper.Serialize(Scene.GetComponent<SaveComponent>().GetCurrent()!);
        errors.AddRange(SaveCheck.Mend(SaveSerializeHelper.Deserialize<Save>(bytes)!));
        Game.Dispose();
        LogPrinter.Output = output;
        Assert.True(errors.Count == 0, string.Join("\n", errors));
    }
}
