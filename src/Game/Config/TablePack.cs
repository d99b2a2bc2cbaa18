namespace Varnholt;

/// <summary>All table files in one, since opening eighty small files takes longer than reading them.</summary>
static class TablePack
{
    /// <summary>The asset's key.</summary>
    public const string Name = "tables";

    public static byte[] Write(IReadOnlyDictionary<string, byte[]> files)
    {
        var pack = new ConfigByteWriter();
        pack.WriteInt(files.Count);
        foreach (var (name, bytes) in files)
        {
            pack.WriteString(name);
            pack.WriteBytes(bytes);
        }
        return pack.ToArray();
    }

    public static TableLoader Open(byte[] pack)
    {
        var reader = new ConfigByteReader(pack);
        var files = new Dictionary<string, ConfigByteReader>();
        for (int count = reader.ReadCount(); count > 0; count--) files.Add(reader.ReadString(), new(reader.ReadBytes()));
        return files.GetValueOrDefault;
    }
}
