namespace Varnholt.Engine;

/// <summary>The files of assets/clips, each read when it is first asked for.</summary>
public sealed class ClipStore(AssetStore assets)
{
    readonly Dictionary<string, ClipFile> files = [];

    public ClipFile Get(string key)
    {
        if (files.TryGetValue(key, out var file)) return file;
        string path = assets.FileOf("clips", key);
        return files[key] = ClipFile.Read(key, Path.GetFileName(path), File.ReadAllText(path));
    }

    public ClipFile Add(string key, string text) => files[key] = ClipFile.Read(key, key, text);
}
