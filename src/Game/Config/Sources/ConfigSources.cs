using System.Reflection;
using System.Runtime.CompilerServices;

namespace Varnholt;

/// <summary>All tables as the text files in assets/config and assets/texts tell them, before they become the game's files.</summary>
sealed class ConfigSources
{
    readonly Dictionary<string, List<ConfigRecord>> tables = [];

    /// <param name="assets">The folder that holds config and texts.</param>
    public ConfigSources(string assets)
    {
        string config = Path.Combine(assets, "config");
        foreach (var field in Tables.Fields) tables.Add(field.Name, Read(field, Path.Combine(config, field.Name + ".tsv"), assets));
        foreach (string file in Directory.EnumerateFiles(config, "Tb*.tsv"))
            if (!tables.ContainsKey(Path.GetFileNameWithoutExtension(file)))
                throw new ConfigSourceError(file, 1, "there is no table of this name");
    }

    static List<ConfigRecord> Read(FieldInfo table, string file, string assets)
    {
        bool used = !table.FieldType.IsDefined(typeof(UnusedAttribute));
        if (!used && File.Exists(file)) throw new ConfigSourceError(file, 1, "no code reads this table: it would be ignored");
        if (table.FieldType == typeof(TbL10N)) return Texts(Path.Combine(assets, "texts"));
        if (!table.FieldType.IsSubclassOf(typeof(MapTable)))
            return [RecordSource.Record(table.FieldType, used ? SourceTable.ReadOne(file) : [])];
        return used ? [.. SourceTable.Read(file).SelectMany(row => RecordSource.Records(RecordType(table), row))] : [];
    }

    /// <summary>The bytes of each file by its name.</summary>
    public Dictionary<string, byte[]> Files() => tables.ToDictionary(table => Tables.AssetName(table.Key), table =>
    {
        var writer = new ConfigByteWriter();
        writer.WriteInt(table.Value.Count);
        foreach (var record in table.Value) RecordSchema.Of(record.GetType()).Write(writer, record);
        return writer.ToArray();
    });

    public Tables ToTables() => new(TablePack.Open(TablePack.Write(Files())));

    static Type RecordType(FieldInfo table) => ((MapTable)RuntimeHelpers.GetUninitializedObject(table.FieldType)).RecordType;

    /// <summary>Any number of files, a text on each line: key, English, Chinese. \n starts a new line.</summary>
    static List<ConfigRecord> Texts(string folder)
    {
        var texts = new List<ConfigRecord>();
        var places = new Dictionary<string, SourceCell>();
        foreach (string file in Directory.EnumerateFiles(folder, "*.tsv").Order(StringComparer.Ordinal))
            foreach (var row in SourceTable.Read(file))
            {
                if (!row.TryGetValue("Key", out var key))
                    throw new ConfigSourceError(file, 1, "the first line has to name the columns: Key, TextEn, TextCn");
                if (!places.TryAdd(key.Text, key)) throw key.Error($"the text '{key.Text}' stands in {places[key.Text].File} already");
                var lines = row.ToDictionary(cell => cell.Key, cell => cell.Value with { Text = cell.Value.Text.Replace("\\n", "\n") });
                texts.Add(RecordSource.Record(typeof(DocL10N), lines));
            }
        return texts;
    }
}
