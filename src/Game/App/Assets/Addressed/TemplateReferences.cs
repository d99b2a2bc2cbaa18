namespace Varnholt;

/// <summary>A template that a scene object brings along, with what was made of it.</summary>
/// <param name="value">The template's address.</param>
sealed class AssetRefTemplate(string value)
{
    readonly List<Node> _instanceList = [];
    AssetHandle? asset;

    /// <summary>Reads the template before it is needed.</summary>
    public void LoadAsset() => asset ??= Global.Instance.Stage.Assets.Templates.Load(value);

    public Node Instantiate(Node parent)
    {
        LoadAsset();
        var made = asset!.Make(parent);
        _instanceList.Add(made);
        return made;
    }

    public void ReleaseInstance(Node instance)
    {
        if (_instanceList.Remove(instance)) instance.Destroy();
    }

    /// <summary>Ends its instances and lets the template go.</summary>
    public void Clear()
    {
        foreach (var instance in _instanceList) instance.Destroy();
        _instanceList.Clear();
        asset?.Release();
        asset = null;
    }
}

/// <summary>Templates that a scene object brings along under names of its own, so that its users need not know which they are.</summary>
class TemplateRefContainer : Component
{
    public Dictionary<string, AssetRefTemplate> childDict { get; init; } = [];

    public void Load()
    {
        foreach (var child in childDict.Values) child.LoadAsset();
    }

    public Node Instantiate(string key) => childDict[key].Instantiate(Node);
    public void ReleaseInstance(string key, Node instance) => childDict[key].ReleaseInstance(instance);

    protected override void OnDestroy()
    {
        foreach (var child in childDict.Values) child.Clear();
    }
}

/// <summary>The same for what comes and goes: instances wait under the object to be used again.</summary>
sealed class TemplateRefPool : TemplateRefContainer
{
    readonly Dictionary<string, TemplatePool> pools = [];

    public Node Fetch(string key, Node parent)
    {
        if (!pools.TryGetValue(key, out var pool)) pools[key] = pool = new(Node, childDict[key].Instantiate);
        return pool.Fetch(parent);
    }

    public static void Recycle(Node instance) => TemplatePool.Recycle(instance);
}
