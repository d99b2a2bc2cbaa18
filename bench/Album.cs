using Varnholt.Player;

namespace Varnholt.Bench;

/// <summary>Photographs of a newcomer's first hour: every minute, and whenever there was something new a moment ago.</summary>
static class Album
{
    /// <summary>Seconds until a new window or finger stands where it should.</summary>
    const double Settled = 1;

    public static void Make(string folder, int seed, double minutes, bool chinese = false)
    {
        Directory.CreateDirectory(folder);
        using var hour = new Playthrough(AssetStore.Load(AssetStore.FindFolder(), half: true), seed,
            language: chinese ? LanguageType.Cn : LanguageType.En);
        using var photographer = new Photographer(hour.Game.Stage);

        int moments = 0, minute = 1;
        string? trouble = hour.Play(_ =>
        {
            bool isNew = hour.Diary.Count > moments;
            if (isNew || hour.Minute >= minute)
            {
                string what = isNew ? string.Join(", ", hour.Diary.Skip(moments).Select(moment => moment.What)) : $"minute {minute}";
                (moments, minute) = (hour.Diary.Count, (int)hour.Minute + 1);
                new Hand(hour.Game).Wait(Settled);
                Photograph($"{hour.Minute:00.0} {string.Concat(what.Split(Path.GetInvalidFileNameChars()))}");
            }
            return hour.Minute >= minutes;
        }, minutes + 1);
        foreach (string complaint in hour.Player.Complaints) Console.WriteLine(complaint);
        if (trouble == null) return;
        Photograph("the end");
        Console.WriteLine(trouble);

        void Photograph(string name) => photographer.Take(Path.Combine(folder, $"{name}.png"));
    }
}
