namespace Varnholt.Desktop;

/// <summary>
/// What the player has chosen; at first Chinese on a Chinese computer, else English. It is also for what is said where
/// the game's own texts are not read yet.
/// </summary>
static class Language
{
    public static LanguageType Current { get; set; } = Start.LastLanguage ?? (IsChinese() ? LanguageType.Cn : LanguageType.En);

    /// <summary>Looks for <c>--language</c> on the command line, before anything else there can be wrong and is told in it.</summary>
    public static void Choose(string[] words)
    {
        int at = Array.IndexOf(words, "--language");
        if (at < 0 || at + 1 == words.Length) return;
        Current = words[at + 1] switch
        {
            "cn" => LanguageType.Cn,
            "en" => LanguageType.En,
            var wish => throw new ArgumentException(Say($"--language is cn or en, not '{wish}'", $"--language 只能是 cn 或 en，不能是“{wish}”")),
        };
    }

    public static string Say(string english, string chinese) => Current == LanguageType.Cn ? chinese : english;

    static bool IsChinese()
    {
        string? name = null;
        if (OperatingSystem.IsLinux()) foreach (string variable in (string[])["LC_ALL", "LC_MESSAGES", "LANG"])
            if (name is null or "") name = Environment.GetEnvironmentVariable(variable);
        // Elsewhere a program that was started with a double click has no such variables.
        return (OperatingSystem.IsLinux() ? name : Sdl.PreferredLanguage)?.StartsWith("zh", StringComparison.OrdinalIgnoreCase) ?? false;
    }
}
