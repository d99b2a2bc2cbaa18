namespace Varnholt;

/// <summary>The folder that the game keeps its files in.</summary>
interface IFileStore
{
    bool Exists(string name);
    byte[] Read(string name);
    /// <summary>Replaces the file whole or not at all, whatever happens meanwhile.</summary>
    void Write(string name, byte[] content);
    /// <summary>Keeps a file that is no good under another name. The one before it, if there is one, takes its place.</summary>
    void SetAside(string name);
}

/// <summary>Files that live as long as their store, for tests and runs that leave nothing behind.</summary>
sealed class MemoryFileStore : IFileStore
{
    readonly Dictionary<string, byte[]> files = [];

    public bool Exists(string name) => files.ContainsKey(name);
    public byte[] Read(string name) => files.TryGetValue(name, out var content) ? [.. content] : throw new FileNotFoundException($"there is no file '{name}'");
    public void Write(string name, byte[] content) => files[name] = [.. content];
    public void SetAside(string name) { files.Remove(name, out var content); files[$"{name}.damaged"] = content!; }
}
