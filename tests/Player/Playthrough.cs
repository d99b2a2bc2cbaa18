using System.Diagnostics;

namespace Varnholt.Player;

/// <summary>
/// A newcomer's time with the game, from an empty farm on and over any number of sittings, and what there is to tell
/// about it.
/// </summary>
sealed class Playthrough : IDisposable
{
    /// <summary>Seconds in which nothing was bought, claimed or opened, after which the player counts as stuck.</summary>
    const double Stuck = 300;
    /// <summary>So the log tells what the player sees one for.</summary>
    const string Advertisement = "advertisement for ";

    readonly Action<string, string> output = LogPrinter.Output;
    readonly Stopwatch clock = Stopwatch.StartNew();
    readonly SteppedClock wallClock = new(new(2026, 5, 4, 12, 0, 0, TimeSpan.Zero));
    readonly Func<GameHost> open;
    readonly Habits habits;
    readonly int seed;
    readonly HashSet<string> seen = [];
    (int Levels, int Quest, int Seen, int Belongings) last;
    double earlier, lastStep, spent = Keen.Begins;
    (int Flowers, int Petals)? found;

    public GameHost Game { get; private set; }
    public Newcomer Player { get; private set; }
    public readonly List<(double Minute, string What)> Diary = [];
    /// <summary>Minutes at which something was bought, claimed or opened, and the seconds without anything before them.</summary>
    public readonly List<(double Minute, double Seconds)> Waits = [];
    /// <summary>How many seconds of income each new bed cost, and its ring.</summary>
    public readonly List<(int Ring, double Seconds)> Saved = [];
    readonly HashSet<int> bought = [];
    public readonly List<string> Errors = [];
    public readonly Takings Takings = new();
    public readonly QuestDiary Quests = new();
    /// <summary>How often a flower or petal among the weeds came in between.</summary>
    public int Flowers { get; private set; }

    public Playthrough(AssetStore assets, int seed, IFileStore? files = null, LanguageType language = LanguageType.En,
        Habits? habits = null, bool addressed = false)
    {
        (this.seed, this.habits) = (seed, habits ?? Habits.Curious);
        LogPrinter.Output = (level, message) =>
        {
            if (level == "error") Errors.Add(message);
            else if (message.StartsWith(Advertisement, StringComparison.Ordinal)) Takings.Advertised = message[Advertisement.Length..];
        };
        files ??= new MemoryFileStore();
        open = () => new(new() { Assets = assets, Files = files, Seed = seed + (int)earlier, Language = language, Clock = wallClock,
            UseAddressed = addressed });
        (Game, Player) = Open();
    }

    (GameHost Game, Newcomer Player) Open()
    {
        var game = open();
        game.Enter();
        Takings.Begin(game);
        return (game, new(game, seed + (int)earlier, habits, () => Takings.Look(game, Seconds)));
    }

    /// <summary>Closes the game and comes back after a while.</summary>
    public void Leave(double seconds)
    {
        earlier = Seconds;
        Game.Dispose();
        wallClock.Advance(seconds);
        (Game, Player) = Open();
    }

    /// <summary>Of play; what the player was away does not count.</summary>
    public double Seconds => earlier + Game.Stage.Seconds;
    public double Minute => Seconds / 60;
    /// <summary>How many times faster than a real player.</summary>
    public double Speed => Seconds / clock.Elapsed.TotalSeconds;
    public World Farm => WorldHelper.GetCurrentWorld(Game.Scene);
    public PlayerInfoComponent Wallet => Game.Scene.GetComponent<PlayerInfoComponent>();
    /// <summary>What the game itself takes for the farm's income in a second.</summary>
    public double StatedIncome => NumericalCalculationComponent.Instance.GetTotalIncomeInSecond();
    public int Rings => Farm.GetComponent<ProductionLineComponent>().nowUnlockLaps;

    /// <summary>
    /// What a visit is remembered for: beds and their slides, giant crops, machines, steps of research, workers, full
    /// pages of the collection.
    /// </summary>
    public int Belongings => Beds.Select(bed => bed.GetProductionLine).Distinct().Count(line => line.IsUnlockBigFruit())
        + Farm.GetComponent<TrainComponent>().Sprinklers.list.Count + Farm.GetComponent<TrainComponent>().Harvesters.list.Count
        + Farm.GetComponent<ElectricityComponent>().Solar.list.Sum(panel => panel.curLevel)
        + Beds.Where(bed => bed.IsUnlock()).Sum(bed => 1 + (bed.GetComponent<SprinkleSliderComponent>()?.list.Count ?? 0))
        + ResearchHelper.GetFinishCount(Game.Scene) + Lab.mainList.Sum(item => item.GetLevel() + (item.branchItem?.GetLevel() ?? 0))
        + Farm.GetComponent<EmployeeComponent>().employees.Count
        + Farm.GetComponent<IllustratedComponent>().typeList.Count(page => page.TrueForAll(entry => entry.hasGetReward));
    AdvancedResearchComponent Lab => Farm.GetComponent<AdvancedResearchComponent>();
    public IEnumerable<Producer> Beds => Farm.GetComponent<ProductionLineComponent>().producerDic.Values;

    /// <summary>The number of the present quest; 0 before there is one.</summary>
    public int Quest => QuestHelper.GetCurQuest(Game.Scene)?.configId ?? 0;

    public double LongestWait(double untilMinute) =>
        Waits.Where(wait => wait.Minute <= untilMinute).Select(wait => wait.Seconds).DefaultIfEmpty().Max();

    /// <summary>Plays on until the goal or for so many minutes.</summary>
    /// <returns>Null if the goal was reached; else why not, with what was on the screen.</returns>
    public string? Play(Func<Playthrough, bool> goal, double minutes)
    {
        while (!goal(this))
        {
            Turn();
            if (Errors.Count > 0) return $"an error after {Minute:0.0} minutes: {Errors[0]}\nThe player's last act was to {Player.Did}";
            if (IsStuck) return $"stuck for {Stuck / 60:0} minutes\n{Screen()}";
            if (Minute > minutes) return $"not there after {minutes:0} minutes\n{Screen()}";
        }
        return null;
    }

    public bool IsStuck => Seconds - lastStep > Stuck;

    /// <summary>One thing that the player does, and a breath.</summary>
    public void Turn()
    {
        if (Game.Stage.Seconds > habits.Sitting.Plays) Leave(habits.Sitting.Away);
        Player.Turn();
        if (habits.Reckons && Seconds > spent + Keen.Every)
        {
            Keen.Spend(Game);
            spent = Seconds;
        }
        Note();
    }

    /// <summary>Only looks on. Returns what the farm earns in a second, in the cart or already paid.</summary>
    public double Watch(double seconds)
    {
        double Held() => Wallet.money + Farm.GetComponent<CashierCounterComponent>().list.Sum(cart => cart.saleMoney);
        double before = Held();
        new Hand(Game).Wait(seconds);
        return (Held() - before) / seconds;
    }

    /// <summary>What a player would tell of the last moments.</summary>
    void Note()
    {
        var plots = Farm.GetComponent<ProductionLineComponent>().producerDic.Values;
        var hub = Farm.GetComponent<RotaryStickComponent>();
        Quests.Look(Game.Scene, Minute);
        Tell($"{plots.Count(plot => plot.IsUnlock())} beds");
        foreach (var bed in plots)
            if (bed.IsUnlock() && bought.Add(bed.DocData.Id))
                Saved.Add((bed.DocData.InLap, bed.GetUnlockCost().doubleValue / StatedIncome));
        Tell($"ring {Rings}");
        if (plots.Any(plot => plot.GetStar() > 0)) Tell("star");
        if (hub.isUnlock) Tell($"sprinkler level {hub.sprinkleLevel / 5 * 5}");
        if (FarmBonus.DoubleIncome(Game.Scene) > 1) Tell("double income");
        var basket = Farm.GetComponent<FlowerComponent>();
        var finds = (basket.totalCount, basket.petalCount);
        if (found is { } before && finds != before)
        {
            Flowers += finds.totalCount - before.Flowers;
            Tell("flower");
        }
        found = finds;
        if (hub.harvestLevel > 0) Tell($"harvest arm {hub.harvestLevel}");
        if (Quests.Entries is [.., { Claimed: null } quest]) Tell($"quest {quest.Id}: {quest.Text}");
        if (Game.Scene.GetComponent<GuideComponent>().GetCurGuide() is { } step) Tell($"tutorial {(GuideStep)step.Id}");
        foreach (var window in Game.Scene.GetComponent<UIComponent>().visibleWindowsDic.Keys) Tell(window.Name);

        var now = (plots.Where(plot => plot.IsUnlock()).Sum(plot => plot.GetLevel() + 1) + hub.sprinkleLevel + hub.harvestLevel, Quest,
            seen.Count, Belongings);
        if (now == last) return;
        if (lastStep > 0) Waits.Add((Minute, Seconds - lastStep));
        (last, lastStep) = (now, Seconds);
    }

    public void Tell(string what)
    {
        if (seen.Add(what)) Diary.Add((Minute, what));
    }

    /// <summary>Everything that somebody needs who was not there.</summary>
    public string Screen()
    {
        var sight = Sight.Of(Game.Stage);
        var hand = new Hand(Game);
        return $"""
            after {Minute:0.0} minutes with {NumberUnitConversion.ToUnit(Wallet.Money)} money, {Wallet.Gem} gems and {Rings} rings
            the player's last acts: {string.Join("; ", Player.LastActs)}
            windows: {string.Join(", ", Game.Scene.GetComponent<UIComponent>().visibleWindowsDic.Keys.Select(window => window.Name))}
            texts: {string.Join(" | ", sight.Texts)}
            buttons in reach: {string.Join(", ", sight.Buttons.Where(hand.Reaches).Select(button => button.Node.Path))}
            """;
    }

    public void Dispose()
    {
        Game.Dispose();
        LogPrinter.Output = output;
    }
}
