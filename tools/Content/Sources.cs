namespace Varnholt.Content;

/// <summary>Where the sources of the content lie.</summary>
static class Sources
{
    /// <summary>The assets folder of the checkout that the command is given in, else of the one that the tool was built in.</summary>
    public static string Folder { get; } = Above(Environment.CurrentDirectory) ?? Above(AppContext.BaseDirectory)
        ?? throw new ContentError("assets", 1, "there is no assets folder here or above");

    public static string Art => Path.Combine(Folder, "art");

    static string? Above(string folder)
    {
        for (string? at = folder; at != null; at = Path.GetDirectoryName(at))
            if (File.Exists(Path.Combine(at, "assets", "art", "palette.svg"))) return Path.Combine(at, "assets");
        return null;
    }
}
