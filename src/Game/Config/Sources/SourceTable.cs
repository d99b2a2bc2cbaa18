namespace Varnholt;

readonly record struct SourceCell(string File, int Line, string Text)
{
    public ConfigSourceError Error(string what) => new(File, Line, what);
}

/// <summary>
/// Reads text tables: cells parted by tabs, names in the first line. # stands before a remark, which may be a line or the name of a
/// whole column.
/// </summary>
static class SourceTable
{
    /// <summary>The cells of each row by their column's name.</summary>
    public static List<Dictionary<string, SourceCell>> Read(string file)
    {
        var rows = new List<Dictionary<string, SourceCell>>();
        string[]? names = null;
        foreach (var (line, cells) in Lines(file))
        {
            if (names == null) { names = cells; continue; }
            if (cells.Length > names.Length)
                throw new ConfigSourceError(file, line, $"there are {cells.Length} cells for {names.Length} names");
            var row = new Dictionary<string, SourceCell>();
            for (int i = 0; i < names.Length; i++)
                if (!names[i].StartsWith('#') && !row.TryAdd(names[i], new(file, line, i < cells.Length ? cells[i] : "")))
                    throw new ConfigSourceError(file, 1, $"the column {names[i]} stands here twice");
            rows.Add(row);
        }
        return rows;
    }

    /// <summary>A table of one record has a line for each field: its name, its value and, if it helps, a remark.</summary>
    public static Dictionary<string, SourceCell> ReadOne(string file)
    {
        var row = new Dictionary<string, SourceCell>();
        foreach (var (line, cells) in Lines(file))
            if (!row.TryAdd(cells[0], new(file, line, cells.Length > 1 ? cells[1] : "")))
                throw new ConfigSourceError(file, line, $"{cells[0]} stands here twice");
        return row;
    }

    static IEnumerable<(int Line, string[] Cells)> Lines(string file)
    {
        if (!File.Exists(file)) throw new ConfigSourceError(file, 1, "this table is missing");
        int line = 0;
        foreach (string text in File.ReadLines(file))
        {
            line++;
            if (text.Trim() != "" && !text.StartsWith('#')) yield return (line, [.. text.Split('\t').Select(c => c.Trim())]);
        }
    }
}
