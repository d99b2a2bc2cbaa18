namespace Varnholt;

/// <summary>
/// Finds its owner's children by the config id they stand for, in the order in which they came. Only its first id is
/// saved.
/// </summary>
[SaveTag(1004)]
sealed class ConfigIdChildDictComponent : Entity, IAwake, IDeserialize, ISerializeToEntity
{
    [SaveMember(1)] public int firstConfigId;
    public readonly Dictionary<int, Entity> dict = [];
    /// <summary>The member that the owner works with, such as the world on screen.</summary>
    public Entity? current;
}

static class ConfigIdChildDictComponentSystem
{
    [Deserialize]
    public static void ConfigIdChildDictComponentDeserializeSystem(ConfigIdChildDictComponent self)
    {
        foreach (var child in self.Parent.Children.Values) self.AddToDict(child);
    }

    public static T AddToDict<T>(this ConfigIdChildDictComponent self, Entity parent, int configId) where T : Entity, IAwake<int>
    {
        var child = parent.AddChild<T, int>(configId);
        if (child.GetComponent<ConfigIdComponent>() == null) child.AddComponent<ConfigIdComponent, int>(configId);
        self.AddToDict(child);
        return child;
    }

    /// <summary>Its owner gets the children that it does not have yet: a farm begun long ago those that have been written since.</summary>
    public static void AddMissing<T>(this ConfigIdChildDictComponent self, IEnumerable<int> configIds) where T : Entity, IAwake<int>
    {
        foreach (int id in configIds) if (self.Get(id) == null) self.AddToDict<T>(self.Parent, id);
    }

    public static void AddToDict(this ConfigIdChildDictComponent self, Entity child)
    {
        if (child.GetComponent<ConfigIdComponent>() is { } id) self.dict.Add(id.configId, child);
    }

    public static void Remove(this ConfigIdChildDictComponent self, int configId)
    {
        if (self.dict.Remove(configId, out var member)) member.Dispose();
    }

    public static Entity? Get(this ConfigIdChildDictComponent self, int configId) => self.dict.GetValueOrDefault(configId);

    public static Entity? GetPre(this ConfigIdChildDictComponent self, int configId) =>
        self.Get(self.dict[configId].GetComponent<ConfigIdComponent>().preConfigId);

    public static Entity? GetNext(this ConfigIdChildDictComponent self, int configId) =>
        self.Get(configId) is { } member ? self.Get(member.GetComponent<ConfigIdComponent>().nextConfigId) : null;

    public static Entity? GetFirst(this ConfigIdChildDictComponent self) => self.Get(self.firstConfigId);
    public static void SetFirstConfigId(this ConfigIdChildDictComponent self, int id) => self.firstConfigId = id;
    public static Entity? GetCurrent(this ConfigIdChildDictComponent self) => self.current;
    public static void SetCurrent(this ConfigIdChildDictComponent self, Entity? member) => self.current = member;
    public static int GetValueCount(this ConfigIdChildDictComponent self) => self.dict.Count;

    // ---------- along the chain from the member that is worked with

    public static Entity? GetCurrentPre(this ConfigIdChildDictComponent self) => self.GetPre(self.current!.GetConfigId());
    public static Entity? GetCurrentNext(this ConfigIdChildDictComponent self) => self.GetNext(self.current!.GetConfigId());
    public static void SetPreAsCurrent(this ConfigIdChildDictComponent self) => self.current = self.GetCurrentPre();
    public static void SetNextAsCurrent(this ConfigIdChildDictComponent self) => self.current = self.GetCurrentNext();
}

/// <summary>The unlocked members of the index it hangs on. Made anew after each load.</summary>
sealed class ConfigIdUnlockChildDictComponent : Entity, IAwake
{
    public int latestUnlockConfigId;
    public readonly List<Entity> list = [];
    public readonly Dictionary<int, Entity> dict = [];
}

static class ConfigIdUnlockChildDictComponentSystem
{
    [Awake]
    public static void ConfigIdUnlockChildDictComponentAwakeSystem(ConfigIdUnlockChildDictComponent self)
    {
        foreach (var member in self.Index().dict.Values) self.AddToDict(member);
    }

    internal static ConfigIdChildDictComponent Index(this ConfigIdUnlockChildDictComponent self) =>
        self.GetParent<ConfigIdChildDictComponent>();

    public static void AddToDict(this ConfigIdUnlockChildDictComponent self, Entity member)
    {
        if (!member.GetComponent<WrapUnlockComponent>().isUnlock) return;
        self.list.Add(member);
        self.latestUnlockConfigId = member.GetConfigId();
        self.dict.Add(self.latestUnlockConfigId, member);
    }

    public static Entity? GetChild(this ConfigIdUnlockChildDictComponent self, int configId) => self.dict.GetValueOrDefault(configId);
    public static Entity? GetLastUnlockChild(this ConfigIdUnlockChildDictComponent self) => self.GetChild(self.latestUnlockConfigId);

    /// <summary>Whether the one before it in the chain is unlocked; the first one has none before it.</summary>
    public static bool IsPreUnlock(this ConfigIdUnlockChildDictComponent self, int configId) =>
        self.Index().GetPre(configId) is not { } pre || pre.GetComponent<WrapUnlockComponent>().isUnlock;

    public static Entity? GetNextUnlockChild(this ConfigIdUnlockChildDictComponent self) => self.Index().GetNext(self.latestUnlockConfigId);
    public static bool IsAllUnlock(this ConfigIdUnlockChildDictComponent self) => self.list.Count == self.Index().GetValueCount();
}

/// <summary>An index that is never saved, for members that come and go.</summary>
sealed class ConfigIdChildDictNotSerializeComponent : Entity, IAwake
{
    public ConfigIdChildDictComponent configIdChildDictComponent;
}

static class ConfigIdChildDictNotSerializeComponentSystem
{
    [Awake]
    public static void ConfigIdChildDictNotSerializeComponentAwakeSystem(ConfigIdChildDictNotSerializeComponent self) =>
        self.configIdChildDictComponent = self.AddChild<ConfigIdChildDictComponent>();

    public static T AddToDict<T>(this ConfigIdChildDictNotSerializeComponent self, Entity parent,
        int configId) where T : Entity, IAwake<int> =>
        self.configIdChildDictComponent.AddToDict<T>(parent, configId);

    public static void Remove(this ConfigIdChildDictNotSerializeComponent self, int configId) =>
        self.configIdChildDictComponent.Remove(configId);
    public static Entity? Get(this ConfigIdChildDictNotSerializeComponent self, int configId) =>
        self.configIdChildDictComponent.Get(configId);
    public static int GetValueCount(this ConfigIdChildDictNotSerializeComponent self) => self.configIdChildDictComponent.GetValueCount();
    public static bool ContainsKey(this ConfigIdChildDictNotSerializeComponent self, int configId) => self.Get(configId) != null;
}
