namespace Varnholt;

/// <summary>
/// The second way to assets: they are asked for by address and given back, and a template that nobody uses any more leaves the
/// memory. The game is the same either way; <see cref="Surroundings.UseAddressed"/> chooses.
/// </summary>
sealed class AddressedAssetComponent : Entity, IAwake, IDestroy
{
    /// <summary>Of templates that somebody keeps ready. An instance holds its own template.</summary>
    public readonly Dictionary<AssetHandleKey, AssetHandle> handles = [];
    /// <summary>What stands beside the farm.</summary>
    public readonly Dictionary<AssetHandleKey, Node> sceneHandles = [];
}

/// <summary>Who asked for an asset, and its address.</summary>
readonly record struct AssetHandleKey(long item1, string item2);

/// <summary>Stands on what was made by address: the hold on the template ends with the instance, however that ends.</summary>
sealed class ManagedAsset : Component
{
    public required AssetHandle Handle { get; init; }
    protected override void OnDestroy() => Handle.Release();
}

static class AddressedAssetComponentSystem
{
    static AssetStore Assets => Global.Instance.Stage.Assets;

    [Destroy]
    public static void AddressedAssetComponentDestroySystem(AddressedAssetComponent self)
    {
        foreach (var handle in self.handles.Values) handle.Release();
    }

    /// <summary>Keeps a template ready for its owner until he releases it. To ask again gives the same hold.</summary>
    public static AssetHandle LoadAsset(this AddressedAssetComponent self, long id, string address)
    {
        var key = new AssetHandleKey(id, address);
        if (!self.handles.TryGetValue(key, out var handle)) self.handles.Add(key, handle = Assets.Templates.Load(address));
        return handle;
    }

    /// <summary>Other owners of the same template keep theirs.</summary>
    public static void Release(this AddressedAssetComponent self, long id, string address)
    {
        if (self.handles.Remove(new(id, address), out var handle)) handle.Release();
    }

    /// <summary>Null without an address.</summary>
    public static Node? Instantiate(this AddressedAssetComponent self, string address, Node parent)
    {
        if (string.IsNullOrEmpty(address)) return null;
        var handle = Assets.Templates.Load(address);
        var made = handle.Make(parent);
        made.Add(new ManagedAsset { Handle = handle });
        return made;
    }

    /// <summary>Ends an instance; what came from elsewhere is left alone.</summary>
    public static void ReleaseInstance(this AddressedAssetComponent self, Node? instance)
    {
        if (instance is { IsDestroyed: false } && instance.Get<ManagedAsset>() != null) instance.Destroy();
    }

    /// <summary>Puts a whole scene beside the farm, once for each owner.</summary>
    public static Task<Node> LoadSceneAsync(this AddressedAssetComponent self, long id, string address)
    {
        var key = new AssetHandleKey(id, address);
        if (self.sceneHandles.ContainsKey(key)) throw new InvalidOperationException($"{id} has loaded the scene '{address}' already");
        var scene = self.Instantiate(address, Global.Instance.Stage.Root)
            ?? throw new ArgumentException("a scene needs an address", nameof(address));
        self.sceneHandles.Add(key, scene);
        return Task.FromResult(scene);
    }

    public static Task UnloadSceneAsync(this AddressedAssetComponent self, long id, string address)
    {
        if (self.sceneHandles.Remove(new(id, address), out var scene)) self.ReleaseInstance(scene);
        return Task.CompletedTask;
    }

    /// <summary>Hands over the contents of every file with that label, to be used at once: nobody keeps them.</summary>
    public static void LoadAssets(this AddressedAssetComponent self, string label, Action<List<byte[]>> use)
    {
        string folder = AssetLabelManagement.FolderOf(label);
        use([.. Assets.Keys(folder).Select(key => File.ReadAllBytes(Assets.FileOf(folder, key)))]);
    }
}
