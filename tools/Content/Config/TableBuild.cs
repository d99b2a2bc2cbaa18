using Varnholt.Engine;

namespace Varnholt.Content;

/// <summary>The tables and texts: read from their sources, checked, and written as the game loads them.</summary>
static class TableBuild
{
    public static void Run(string content, Mistakes mistakes)
    {
        try
        {
            var sources = new ConfigSources(Sources.Folder);
            var unbuilt = new Unbuilt(Sources.Folder);
            foreach (var fault in ConfigCheck.Faults(new(sources.ToTables(), AssetStore.Load(content, half: true), unbuilt.Templates)))
                mistakes.Add(new ContentError(Path.Combine(Sources.Folder, "config", fault.Table + ".tsv"), 1, fault.ToString()).Message);
            unbuilt.LeaveOut(sources);
            Write(content, sources);
        }
        catch (ConfigSourceError e) { throw new ContentError(e.File, e.Line, e.What); }
    }

    static void Write(string content, ConfigSources sources)
    {
        string folder = Path.Combine(content, "config");
        Directory.CreateDirectory(folder);
        var kept = new HashSet<string>();
        foreach (var (name, bytes) in sources.Files())
        {
            string file = Path.Combine(folder, name + ".bytes");
            kept.Add(file);
            if (!File.Exists(file) || !File.ReadAllBytes(file).AsSpan().SequenceEqual(bytes)) Files.Write(file, bytes);
        }
        Files.Keep(folder, kept);
    }
}
