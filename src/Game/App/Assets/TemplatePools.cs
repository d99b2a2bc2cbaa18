namespace Varnholt;

/// <summary>Stands on what came from a pool and belongs there.</summary>
sealed class MonoPoolObject : Component
{
    public required TemplatePool Pool { get; init; }
    /// <summary>Waits to be used again.</summary>
    public bool IsPooled { get; set; }
}

/// <summary>
/// Instances of one template that are used again and again. Scale, angle, alpha and texts stay as the last user left
/// them.
/// </summary>
/// <param name="root">What idle instances wait under.</param>
/// <param name="make">Makes a new one under a parent.</param>
sealed class TemplatePool(Node root, Func<Node, Node> make)
{
    readonly Stack<MonoPoolObject> idle = new();

    public Node Fetch(Node parent)
    {
        while (idle.TryPop(out var used))
        {
            if (used.Node.IsDestroyed) continue;
            used.IsPooled = false;
            used.Node.SetParent(parent);
            used.Node.Active = true;
            return used.Node;
        }
        var instance = make(parent);
        instance.Add(new MonoPoolObject { Pool = this });
        return instance;
    }

    public static void Recycle(Node instance)
    {
        if (instance.IsDestroyed) return;
        var marker = instance.Get<MonoPoolObject>()
            ?? throw new ArgumentException($"{instance.Path} came from no pool: destroy it instead");
        if (!marker.IsPooled) marker.Pool.Take(marker);      // a second return would hand it to two users
    }

    void Take(MonoPoolObject marker)
    {
        if (root.IsDestroyed)      // the game is closing
        {
            marker.Node.Destroy();
            return;
        }
        marker.IsPooled = true;
        marker.Node.Active = false;
        marker.Node.SetParent(root);
        idle.Push(marker);
    }
}

/// <summary>The scene's pools, one for each key: for money texts, particles, list items and all else that comes and goes.</summary>
sealed class TemplatePoolContainer : Entity, IAwake, IDestroy
{
    public Node poolRoot;
    public readonly Dictionary<string, TemplatePool> pools = [];
}

static class TemplatePoolContainerSystem
{
    [Awake]
    public static void TemplatePoolContainerAwakeSystem(TemplatePoolContainer self) =>
        self.poolRoot = new Node("Pool", Global.Instance.Stage.Root) { Position = new(0, 1000) };

    [Destroy] public static void TemplatePoolContainerDestroySystem(TemplatePoolContainer self) => self.poolRoot.Destroy();

    /// <summary>An instance at the parent's pivot: place it afterwards.</summary>
    public static Task<Node> FetchAsync(this TemplatePoolContainer self, string key, Node? parent)
    {
        if (!self.pools.TryGetValue(key, out var pool))
            self.pools[key] = pool = new(self.poolRoot, under => AssetManagementHelper.Instantiate(self, key, under));
        var instance = pool.Fetch(parent ?? self.poolRoot);
        instance.Position = Vector2.Zero;
        return Task.FromResult(instance);
    }

    public static void Recycle(this TemplatePoolContainer self, Node instance) => TemplatePool.Recycle(instance);
}
