namespace Varnholt.Engine;

/// <summary>The text files of one kind, such as clips or effects, each read when it is first asked for.</summary>
public sealed class TextFiles<T>(AssetStore assets, string kind, Func<string, string, string, T> read)
{
    readonly Dictionary<string, T> files = [];
    readonly Dictionary<string, string> held = [];

    /// <summary>Reads all of them now. What they say is still only understood when it is asked for.</summary>
    internal void Hold()
    {
        foreach (string key in assets.Keys(kind)) held[key] = File.ReadAllText(assets.FileOf(kind, key));
    }

    public T Get(string key)
    {
        if (files.TryGetValue(key, out var file)) return file;
        string path = assets.FileOf(kind, key);
        return files[key] = read(key, Path.GetFileName(path), held.GetValueOrDefault(key) ?? File.ReadAllText(path));
    }

    public T Add(string key, string text) => files[key] = read(key, key, text);
}
