using System.Text.Json;
using Varnholt.Player;

namespace Varnholt.Bench;

/// <summary>What there is to tell of one newcomer's time with the game.</summary>
sealed class Story
{
    public string Who { get; init; } = "";
    public int Seed { get; init; }
    /// <summary>The minute of play at which something was met for the first time.</summary>
    public Dictionary<string, double> Moments { get; init; } = [];
    public List<QuestEntry> Quests { get; init; } = [];
    public List<string> Troubles { get; init; } = [];
    /// <summary>Seconds in which nothing was bought, claimed or opened.</summary>
    public double LongestWait { get; init; }
    public double FromAdvertisements { get; init; }
    public double FromAbsences { get; init; }
    /// <summary>What the best advertisement of each kind paid, in minutes of work.</summary>
    public Dictionary<string, double> Advertisements { get; init; } = [];
    /// <summary>Every ten minutes: what playing earns in a second, and how much more the game takes for the income in which it counts rewards.</summary>
    public List<double> Work { get; init; } = [];
    public List<double> Overstated { get; init; } = [];
    /// <summary>How often a flower among the weeds came in between.</summary>
    public int Flowers { get; init; }
    /// <summary>What the farm earns in the end if nobody touches it, as a part of what playing earns.</summary>
    public double Untouched { get; init; }
    public double Speed { get; init; }

    /// <summary>The newcomers of the measurements. The last one mostly watches, and is away in between.</summary>
    public static readonly Dictionary<string, Habits> Newcomers = new() { ["careful"] = Habits.Careful, ["curious"] = Habits.Curious, ["calm"] = Habits.Calm };

    /// <summary>Seconds away before each visit of a later day, and the minutes that a visit takes.</summary>
    static readonly int[] breaks = [36000, 14400, 14400, 14400];
    const double Visit = 10;

    /// <summary>Plays the first day and so many further ones, and prints the story: what a new process of the measurement does.</summary>
    public static void Play(string who, int seed, double minutes, int furtherDays)
    {
        using var play = new Playthrough(AssetStore.Load(AssetStore.FindFolder(), half: true), seed, habits: Newcomers[who]);
        var gates = Config.TbFeature.DataList.ToList();

        var (work, overstated) = (new List<double>(), new List<double>());
        string? stuck = null;
        void PlayUntil(double minute)
        {
            while (play.Minute < minute && stuck == null)
            {
                play.Turn();
                if (play.IsStuck) stuck = $"stuck {play.Screen()}";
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
        foreach (int away in Enumerable.Repeat(breaks, furtherDays).SelectMany(day => day))
        {
            play.Leave(away);
            PlayUntil(minutes += Visit);
        }

        var takings = play.Takings;
        double busy = takings.WorkInASecond;
        Console.WriteLine(JsonSerializer.Serialize(new Story
        {
            Who = who, Seed = seed, Moments = play.Diary.ToDictionary(moment => moment.What, moment => moment.Minute), Quests = play.Quests.Entries,
            Troubles = [.. play.Errors, .. play.Player.Complaints, .. stuck == null ? [] : new[] { stuck }],
            LongestWait = play.LongestWait(minutes), Flowers = play.Flowers, Speed = play.Speed, Work = work, Overstated = overstated,
            Advertisements = takings.Advertisements.GroupBy(ad => ad.For).ToDictionary(kind => kind.Key, kind => kind.Max(ad => ad.Worth)),
            FromAdvertisements = takings.FromAdvertisements / takings.Total, FromAbsences = takings.FromAbsences / takings.Total,
            Untouched = busy > 0 ? play.Watch(120) / busy : 0,
        }));
    }

    static bool IsOpen(DocFeature gate, World farm) => gate.Type == EFeatureUnlockType.RegionUnlock
        ? gate.Opens(farm.DocData.Id, farm.GetComponent<RegionComponent>().region)
        : farm.GetComponent<ProductionLineComponent>().producerDic.Values.Any(bed => bed.IsManualAvailable() && gate.Opens(bed.GetProductionLine.DocData.Id, bed.GetLevel()));
}
