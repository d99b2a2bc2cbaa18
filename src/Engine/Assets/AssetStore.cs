namespace Varnholt.Engine;

/// <summary>Everything that the game loads by key: the file's name without its ending.</summary>
public sealed class AssetStore
{
    readonly Dictionary<string, Sprite> sprites = [];

    public AssetStore() => Templates = new Templates(this);

    public Templates Templates { get; }

    public void Add(Sprite sprite) => sprites[sprite.Key] = sprite;

    public Sprite Sprite(string key, object? user = null) =>
        sprites.TryGetValue(key, out var sprite) ? sprite : throw new KeyNotFoundException($"there is no picture '{key}'{(user == null ? "" : $", which {user} asks for")}");

    public bool HasSprite(string key) => sprites.ContainsKey(key);
}
