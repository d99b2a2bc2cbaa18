using System.Globalization;
using System.Text.RegularExpressions;

namespace Varnholt;

/// <summary>Words that name a number of the tables name the right one: whoever tunes that would not think of them.</summary>
static partial class ToldNumbers
{
    public static IEnumerable<ConfigFault> Faults(Tables t)
    {
        foreach (var (key, number) in All(t))
            if (t.TbL10N.GetOrDefault(key) is { } text && !(Names(text.TextEn, number) && Names(text.TextCn, number)))
                yield return new("TbL10N", key, "", $"names another number than {number}, which the tables have");
    }

    static IEnumerable<(string Key, string Number)> All(Tables t)
    {
        foreach (var quest in t.TbQuest.DataList) yield return (quest.Info, quest.Type == QuestType.Income ? Money(t, quest.Count) : Plain(quest.Count));
        foreach (var quest in t.TbDailyQuest.DataList)
            if (quest.Type != QuestType.Income) yield return (quest.Info, Plain(quest.Type == QuestType.GameTime ? quest.Count / 60 : quest.Count));
        double times = 1;
        foreach (var award in t.TbAchievement.DataList) yield return (award.Title, Plain(times += award.RewardValue));
        foreach (var gift in t.TbAdvancedResearchItem.DataList)
            if (gift.IsGift) yield return (gift.Title, Plain(gift.AddValue));
        yield return ("farm/track_faster", Plain(1 + t.TbTrainConfig.AvailableSpeedUp));
        yield return ("store/off", Plain(100 - 10.0 * t.TbSeedStoreConfig.BlindBoxTenCost / t.TbSeedStoreConfig.BlindBoxOneCost));
    }

    static string Plain(double number) => number.ToString("0.##", CultureInfo.InvariantCulture);

    /// <summary>As the game writes it, with the letters for thousands.</summary>
    static string Money(Tables t, double sum)
    {
        int thousands = (int)Math.Floor(Math.Log10(sum) / 3 + 1e-9);
        return Plain(sum / Math.Pow(1000, thousands)) + (thousands > 0 ? t.TbNumberUnit[thousands - 1].Symbol : "");
    }

    /// <summary>Or no number at all.</summary>
    static bool Names(string text, string number) => Numbers().Matches(text) is var told && (told.Count == 0 || told.Any(one => one.Value == number));

    /// <summary>Not the places where the game puts something in.</summary>
    [GeneratedRegex(@"(?<![\d{.])\d+(\.\d+)?[A-Za-z]*")] private static partial Regex Numbers();
}
