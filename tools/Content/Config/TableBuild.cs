using Varnholt.Engine;

namespace Varnholt.Content;

/// <summary>The tables and texts: read from their sources, checked, and written as the game loads them.</summary>
static class TableBuild
{
    public static void Run(string content, Mistakes mistakes)
    {
        var sources = new ConfigSources(Sources.Folder);
        foreach (var fault in ConfigCheck.Faults(new(sources.ToTables(), AssetStore.Load(content, half: true))))
            mistakes.Add(Place(fault).Message);
        string file = Path.Combine(content, "config", TablePack.Name + ".bytes");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        Files.Write(file, TablePack.Write(sources.Files()));
        Files.Keep(Path.GetDirectoryName(file)!, new HashSet<string> { file });
    }

    /// <summary>The line that begins with the row's key or, in a table of one record, with the field's name.</summary>
    static ContentError Place(ConfigFault fault)
    {
        string config = Path.Combine(Sources.Folder, "config", fault.Table + ".tsv"), begin = fault.Key is ""
            ? fault.Field
            : fault.Key.ToString()!;
        foreach (string file in fault.Table == nameof(TbL10N) ? Directory.GetFiles(Path.Combine(Sources.Folder, "texts")) : [config])
        {
            int line = Array.FindIndex(File.ReadAllLines(file), text => RecordSource.Items(text.Split('\t')[0]).Contains(begin));
            if (line >= 0) return new ContentError(file, line + 1, fault.ToString());
        }
        return new ContentError(config, 1, fault.ToString());
    }
}
