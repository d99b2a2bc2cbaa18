using System.Runtime.InteropServices;

namespace Varnholt.Desktop;

/// <summary>Chinese on a Chinese computer, else English; also for what is said where the game's own texts are not read yet.</summary>
static class Language
{
    const int Chinese = 4;

    [DllImport("kernel32")] static extern ushort GetUserDefaultUILanguage();

    public static LanguageType Current { get; private set; } = IsChinese() ? LanguageType.Cn : LanguageType.En;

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
        if (OperatingSystem.IsWindows()) return (GetUserDefaultUILanguage() & 0x3FF) == Chinese;
        string? name = null;
        foreach (string variable in (string[])["LC_ALL", "LC_MESSAGES", "LANG"])
            if (name is null or "") name = Environment.GetEnvironmentVariable(variable);
        return name?.StartsWith("zh", StringComparison.OrdinalIgnoreCase) ?? false;
    }
}
