using System.Diagnostics;

namespace Varnholt.Player;

/// <summary>A newcomer's first time with the game, from an empty farm until a goal is reached, and what there is to tell about it.</summary>
sealed class FirstHour : IDisposable
{
    /// <summary>Seconds in which nothing was bought, claimed or opened, after which the player counts as stuck.</summary>
    const double Stuck = 300;

    readonly Action<string, string> output = Log.Output;
    readonly Stopwatch clock = Stopwatch.StartNew();
    readonly HashSet<string> seen = [];
    (int Levels, int Quest) last;
    double lastStep, lastMoney;

    public readonly GameHost Game;
    public readonly Newcomer Player;
    public readonly List<(double Minute, string What)> Diary = [];
    /// <summary>Minutes at which something was bought or claimed, and the seconds without anything before them.</summary>
    public readonly List<(double Minute, double Seconds)> Waits = [];
    public readonly List<string> Errors = [];

    public FirstHour(AssetStore assets, int seed, IFileStore? files = null, LanguageType language = LanguageType.En)
    {
        Log.Output = (level, message) => { if (level == "error") Errors.Add(message); };
        Game = new(new() { Assets = assets, Files = files ?? new MemoryFileStore(), Seed = seed, Language = language, Clock = new SteppedClock(new(2026, 5, 4, 12, 0, 0, TimeSpan.Zero)) });
        Game.Enter();
        Player = new(Game, seed);
    }

    public double Minute => Game.Stage.Seconds / 60;
    /// <summary>How many times faster than a real player.</summary>
    public double Speed => Game.Stage.Seconds / clock.Elapsed.TotalSeconds;
    public World Farm => WorldHelper.GetCurrentWorld(Game.Scene);
    public PlayerInfoComponent Wallet => Game.Scene.GetComponent<PlayerInfoComponent>();
    /// <summary>All money that has come in.</summary>
    public double Earned { get; private set; }
    /// <summary>What the game itself takes for the farm's income in a second.</summary>
    public double StatedIncome => NumericalCalculationComponent.Instance.GetTotalIncomeInSecond();
    public int Rings => Farm.GetComponent<ProductionLineComponent>().nowUnlockLaps;

    /// <summary>The number of the present quest; 0 before there is one.</summary>
    public int Quest => QuestHelper.GetCurQuest(Game.Scene)?.configId ?? 0;

    /// <summary>When something of the diary happened; infinite if it has not.</summary>
    public double MinuteOf(string what) => Diary.Where(moment => moment.What == what).Select(moment => moment.Minute).FirstOrDefault(double.PositiveInfinity);
    public double LongestWait(double untilMinute) => Waits.Where(wait => wait.Minute <= untilMinute).Select(wait => wait.Seconds).DefaultIfEmpty().Max();

    /// <summary>Plays on until the goal or for so many minutes.</summary>
    /// <returns>Null if the goal was reached; else why not, with what was on the screen.</returns>
    public string? Play(Func<FirstHour, bool> goal, double minutes)
    {
        while (!goal(this))
        {
            Player.Turn();
            Note();
            if (Errors.Count > 0) return $"an error after {Minute:0.0} minutes: {Errors[0]}\nThe player's last act was to {Player.Did}";
            if (Game.Stage.Seconds - lastStep > Stuck) return $"stuck for {Stuck / 60:0} minutes\n{Screen()}";
            if (Minute > minutes) return $"not there after {minutes:0} minutes\n{Screen()}";
        }
        return null;
    }

    /// <summary>What a player would tell of the last moments.</summary>
    void Note()
    {
        var plots = Farm.GetComponent<ProductionLineComponent>().producerDic.Values;
        var hub = Farm.GetComponent<RotaryStickComponent>();
        var quest = QuestHelper.GetCurQuest(Game.Scene);
        int beds = plots.Count(plot => plot.IsUnlock());
        var now = (plots.Where(plot => plot.IsUnlock()).Sum(plot => plot.GetLevel() + 1) + hub.sprinkleLevel + hub.harvestLevel, quest?.configId ?? 0);
        if (now != last)
        {
            if (lastStep > 0) Waits.Add((Minute, Game.Stage.Seconds - lastStep));
            (last, lastStep) = (now, Game.Stage.Seconds);
        }
        Earned += Math.Max(0, Wallet.Money - lastMoney);
        lastMoney = Wallet.Money;
        Tell($"{beds} beds");
        Tell($"ring {Rings}");
        if (hub.isUnlock) Tell($"sprinkler level {hub.sprinkleLevel / 5 * 5}");
        if (quest != null) Tell($"quest {quest.configId}: {L10NHelper.Text(quest.DocData!.Info)}");
        if (Game.Scene.GetComponent<GuideComponent>().GetCurGuide() is { } step) Tell($"tutorial {(GuideStep)step.Id}");
        foreach (var window in Game.Scene.GetComponent<UIComponent>().visibleWindowsDic.Keys) Tell(window.Name);
    }

    void Tell(string what)
    {
        if (seen.Add(what)) Diary.Add((Minute, what));
    }

    /// <summary>Everything that somebody needs who was not there.</summary>
    public string Screen()
    {
        var sight = Sight.Of(Game.Stage);
        var hand = new Hand(Game);
        return $"""
            after {Minute:0.0} minutes with {NumberUnitConversion.ToUnit(Wallet.Money)} money, {Wallet.Gem} gems and {Rings} rings; the player's last act was to {Player.Did}
            windows: {string.Join(", ", Game.Scene.GetComponent<UIComponent>().visibleWindowsDic.Keys.Select(window => window.Name))}
            texts: {string.Join(" | ", sight.Texts)}
            buttons in reach: {string.Join(", ", sight.Buttons.Where(hand.Reaches).Select(button => button.Node.Path))}
            """;
    }

    public void Dispose()
    {
        Game.Dispose();
        Log.Output = output;
    }
}
