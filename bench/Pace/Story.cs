using Varnholt.Player;

namespace Varnholt.Bench;

/// <summary>What a later visit found and left behind.</summary>
/// <param name="Steps">How often something was bought, claimed or opened.</param>
/// <param name="Flowers">Whole ones: a card tells of each.</param>
/// <param name="Belongings">The beds, machines, steps of research and pages of the collection among it.</param>
/// <param name="Untouched">What the farm earns if nobody touches it, as a part of what playing earns.</param>
readonly record struct Visit(double Income, double Money, double Gems, int Beds, int Steps, int Belongings, int Flowers, int Quest,
    double Untouched);

/// <summary>What there is to tell of one newcomer's time with the game.</summary>
sealed class Story
{
    public string Who { get; init; } = "";
    public int Seed { get; init; }
    /// <summary>The minute of play at which something was met for the first time.</summary>
    public Dictionary<string, double> Moments { get; init; } = [];
    public List<QuestEntry> Quests { get; init; } = [];
    /// <summary>The part of the quests that had been done when they were asked.</summary>
    public double DoneBefore => Quests.Count(quest => quest.DoneBefore >= 0) / (double)Quests.Count;
    public List<string> Troubles { get; init; } = [];
    /// <summary>Seconds in which nothing was bought, claimed or opened.</summary>
    public double LongestWait { get; init; }
    public double FromAdvertisements { get; init; }
    public double FromAbsences { get; init; }
    /// <summary>What the best advertisement of each kind paid on the first day, in minutes of work.</summary>
    public Dictionary<string, double> Advertisements { get; init; } = [];
    /// <summary>
    /// Every ten minutes: what playing earns in a second, and how much more the game takes for the income in which it
    /// counts rewards.
    /// </summary>
    public List<double> Work { get; init; } = [];
    public List<double> Overstated { get; init; } = [];
    /// <summary>The visits of all further days, one after the other.</summary>
    public List<Visit> Visits { get; init; } = [];
    /// <summary>How often a flower among the weeds came in between.</summary>
    public int Flowers { get; init; }
    /// <summary>How many seconds of income the beds of each ring cost, in the middle.</summary>
    public Dictionary<int, double> Saved { get; init; } = [];
    public double Speed { get; init; }

    /// <summary>The newcomers of the measurements. The calm one mostly watches, and is away in between.</summary>
    public static readonly Dictionary<string, Habits> Newcomers = new() { ["careful"] = Habits.Careful, ["curious"] = Habits.Curious,
        ["calm"] = Habits.Calm, ["keen"] = Habits.Keen };

    /// <summary>
    /// Seconds away before each visit of a later day, the minutes of play that a visit takes, and those in which the
    /// player then only looks on.
    /// </summary>
    public static readonly int[] Breaks = [36000, 14400, 14400, 14400];
    public const double VisitMinutes = 10, WatchMinutes = 2;
    public static int VisitsADay => Breaks.Length;

    /// <summary>Plays the first day and so many further ones.</summary>
    /// <param name="evening">Is told the number of each day when its last visit is over.</param>
    public static Story Of(string who, int seed, double minutes, int furtherDays, IFileStore? files = null, Action<int>? evening = null)
    {
        using var play = new Playthrough(AssetStore.Load(AssetStore.FindFolder(), half: true), seed, files, habits: Newcomers[who]);
        var gates = Config.TbFeature.DataList.ToList();

        var (work, overstated) = (new List<double>(), new List<double>());
        string? stuck = null;
        // After the first day nobody waits for long: there is something else to do until the next visit.
        void PlayUntil(double minute, bool waits = true)
        {
            while (play.Minute < minute && !(waits && stuck != null))
            {
                play.Turn();
                if (waits && play.IsStuck) stuck = $"stuck {play.Screen()}";
                gates.RemoveAll(gate =>
                {
                    if (!IsOpen(gate, play.Farm)) return false;
                    play.Tell($"gate {gate.Id}");
                    return true;
                });
                if (play.Minute < 10 * (work.Count + 1)) continue;
                work.Add(play.Takings.WorkInASecond);
                overstated.Add(play.StatedIncome / Math.Max(1, work[^1]));
            }
        }

        PlayUntil(minutes);
        evening?.Invoke(1);
        var visits = new List<Visit>();
        foreach (int away in Enumerable.Repeat(Breaks, furtherDays).SelectMany(day => day))
        {
            play.Leave(away);
            int belongings = play.Belongings, steps = play.Waits.Count, flowers = play.Flowers;
            PlayUntil(play.Minute + VisitMinutes, waits: false);
            if (play.Waits.Count == steps) stuck ??= $"nothing to be had in a whole visit {play.Screen()}";
            double busy = play.Takings.WorkInASecond;
            visits.Add(new(busy, play.Wallet.money, play.Wallet.Gem, play.Beds.Count(bed => bed.IsUnlock()), play.Waits.Count - steps,
                play.Belongings - belongings, play.Flowers - flowers, play.Quest, play.Watch(WatchMinutes * 60) / Math.Max(1, busy)));
            if (visits.Count % VisitsADay == 0) evening?.Invoke(1 + visits.Count / VisitsADay);
        }

        var takings = play.Takings;
        return new()
        {
            Who = who, Seed = seed, Moments = play.Diary.ToDictionary(moment => moment.What, moment => moment.Minute),
                Quests = play.Quests.Entries,
            Troubles = [.. play.Errors, .. play.Player.Complaints, .. stuck == null ? [] : new[] { stuck }],
            LongestWait = play.LongestWait(minutes), Visits = visits, Flowers = play.Flowers - visits.Sum(visit => visit.Flowers),
                Speed = play.Speed, Work = work, Overstated = overstated,
            Advertisements = takings.Advertisements.Where(ad => ad.Minute <= minutes).GroupBy(ad => ad.For)
                .ToDictionary(kind => kind.Key, kind => kind.Max(ad => ad.Worth)),
            Saved = play.Saved.GroupBy(bed => bed.Ring)
                .ToDictionary(ring => ring.Key, ring => ring.Select(bed => bed.Seconds).Order().ElementAt(ring.Count() / 2)),
            FromAdvertisements = takings.FromAdvertisements / takings.Total, FromAbsences = takings.FromAbsences / takings.Total,
        };
    }

    /// <summary>Writes the farm that a newcomer has after so many days of visits into a file.</summary>
    public static void Save(string who, int seed, int days, string file)
    {
        var files = new MemoryFileStore();
        foreach (string trouble in Of(who, seed, PaceThing.FirstDay, days - 1, files).Troubles) Console.WriteLine(trouble);
        File.WriteAllBytes(file, files.ReadFarm());
    }

    /// <summary>Writes the farms that a newcomer leaves in the evenings of these days into a folder.</summary>
    public static void SaveEvenings(string who, int seed, string folder, IReadOnlyCollection<int> days)
    {
        Directory.CreateDirectory(folder);
        var files = new MemoryFileStore();
        var story = Of(who, seed, PaceThing.FirstDay, days.Max() - 1, files, day =>
        {
            GameHost.Current!.Focus(false);      // which saves
            if (days.Contains(day)) File.WriteAllBytes(Path.Combine(folder, $"{who}{seed}-day{day}.data"), files.ReadFarm());
        });
        Console.WriteLine(string.Join('\n', story.Moments.Select(moment => $"{moment.Value:0} {moment.Key}")));
        Console.WriteLine(string.Join('\n', story.Saved.Select(ring => $"ring {ring.Key}: a bed costs {ring.Value:0} s of income")));
        var done = story.Quests.Where(quest => quest.DoneBefore >= 0).Select(quest => quest.Id);
        Console.WriteLine($"{100 * story.DoneBefore:0} % of the quests were done before they were asked: {string.Join(' ', done)}");
    }

    static bool IsOpen(DocFeature gate, World farm) => gate.Type == EFeatureUnlockType.RegionUnlock
        ? gate.Opens(farm.DocData.Id, farm.GetComponent<RegionComponent>().region)
        : farm.GetComponent<ProductionLineComponent>().producerDic.Values.Any(bed => bed.IsManualAvailable()
        && gate.Opens(bed.GetProductionLine.DocData.Id, bed.GetLevel()));
}
