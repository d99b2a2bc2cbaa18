namespace Varnholt;

/// <summary>
/// Files in the player's data folder. A file is written beside the old one, read back and swapped in, and the old one is
/// kept: whenever the program or the computer dies, one of the two is whole.
/// </summary>
sealed class DiskFileStore(string folder) : IFileStore
{
    public string Folder => folder;

    string Current(string name) => Path.Combine(folder, name);
    string Previous(string name) => Current(name) + ".previous";
    string Unfinished(string name) => Current(name) + ".new";

    public bool Exists(string name) => File.Exists(Current(name)) || File.Exists(Previous(name));

    public byte[] Read(string name) => File.ReadAllBytes(Newest(name));
    public IEnumerable<byte[]> ReadAll(string name) => new[] { Current(name), Previous(name) }.Where(File.Exists).Select(File.ReadAllBytes);

    /// <summary>The current file is missing for a moment of each swap; the previous one is the last complete write then.</summary>
    string Newest(string name) => File.Exists(Current(name)) ? Current(name) : Previous(name);

    public void Write(string name, byte[] content)
    {
        Directory.CreateDirectory(folder);
        using (var file = new FileStream(Unfinished(name), FileMode.Create, FileAccess.Write, FileShare.None))
        {
            file.Write(content);
            file.Flush(flushToDisk: true);
        }
        if (!File.ReadAllBytes(Unfinished(name)).AsSpan().SequenceEqual(content))
            throw new IOException($"the disk gave back other bytes than {name} was written with");
        if (File.Exists(Current(name))) File.Move(Current(name), Previous(name), overwrite: true);
        File.Move(Unfinished(name), Current(name));
    }

    public void SetAside(string name)
    {
        int number = 1;
        string aside;
        do aside = $"{Current(name)}.damaged{number++}"; while (File.Exists(aside));
        File.Move(Newest(name), aside);
    }
}
