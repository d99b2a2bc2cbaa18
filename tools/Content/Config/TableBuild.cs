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
            var unbuilt = new Unbuilt(Path.Combine(Sources.Folder, "config", "Unbuilt.tsv"));
            foreach (var fault in ConfigCheck.Faults(new(sources.ToTables(), AssetStore.Load(content, half: true), unbuilt.Templates)))
                mistakes.Add(new ContentError(Path.Combine(Sources.Folder, "config", fault.Table + ".tsv"), 1, fault.ToString()).Message);
            unbuilt.LeaveOut(sources);
            string file = Path.Combine(content, "config", TablePack.Name + ".bytes");
            Directory.CreateDirectory(Path.GetDirectoryName(file)!);
            Files.Write(file, TablePack.Write(sources.Files()));
            Files.Keep(Path.GetDirectoryName(file)!, new HashSet<string> { file });
        }
        catch (ConfigSourceError e) { throw new ContentError(e.File, e.Line, e.What); }
    }
}
