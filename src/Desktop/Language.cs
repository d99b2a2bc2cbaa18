using System.Runtime.InteropServices;

namespace Varnholt.Desktop;

/// <summary>Chinese on a Chinese computer, else English.</summary>
static class Language
{
    const int Chinese = 4;

    [DllImport("kernel32")] static extern ushort GetUserDefaultUILanguage();

    public static LanguageType Choose(string? wish) => wish switch
    {
        "cn" => LanguageType.Cn,
        "en" => LanguageType.En,
        _ => IsChinese() ? LanguageType.Cn : LanguageType.En,
    };

    static bool IsChinese()
    {
        if (OperatingSystem.IsWindows()) return (GetUserDefaultUILanguage() & 0x3FF) == Chinese;
        string? name = null;
        foreach (string variable in (string[])["LC_ALL", "LC_MESSAGES", "LANG"])
            if (name is null or "") name = Environment.GetEnvironmentVariable(variable);
        return name?.StartsWith("zh", StringComparison.OrdinalIgnoreCase) ?? false;
    }
}
