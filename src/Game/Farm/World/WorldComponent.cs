namespace Varnholt;

/// <summary>All worlds. The game has one.</summary>
[SaveTag(6001), PartOf<Save>(10), Holds(typeof(ConfigIdChildDictComponent))]
sealed class WorldComponent : Entity, IAwake, IDeserialize, ISerializeToEntity;

static class WorldComponentSystem
{
    [Awake]
    public static void WorldComponentAwakeSystem(WorldComponent self)
    {
        var index = self.AddComponent<ConfigIdChildDictComponent>();
        index.SetFirstConfigId(Config.TbCommonConfig.FirstWorldId);
        index.AddComponent<ConfigIdUnlockChildDictComponent>();
        foreach (var row in Config.TbWorld.DataList) index.AddToDict<World>(self, row.Id);
        self.GetFirstChild()!.Unlock(self);
        self.SetFirstAsCurrent();
    }

    [Deserialize]
    public static void WorldComponentDeserializeSystem(WorldComponent self)
    {
        self.GetChildDict().SetFirstConfigId(Config.TbCommonConfig.FirstWorldId);
        self.GetChildDict().AddComponent<ConfigIdUnlockChildDictComponent>();
        self.SetFirstAsCurrent();
    }

    public static ConfigIdChildDictComponent GetChildDict(this WorldComponent self) => self.GetComponent<ConfigIdChildDictComponent>();
    public static ConfigIdUnlockChildDictComponent GetUnlockChildDict(this WorldComponent self) =>
        self.GetChildDict().GetComponent<ConfigIdUnlockChildDictComponent>();
    public static World? GetCurrent(this WorldComponent self) => self.GetChildDict().GetCurrent() as World;
    public static World? GetFirstChild(this WorldComponent self) => self.GetChildDict().GetFirst() as World;
    public static World? GetChild(this WorldComponent self, int configId) => self.GetChildDict().Get(configId) as World;
    public static void SetFirstAsCurrent(this WorldComponent self) => self.GetChildDict().SetCurrent(self.GetFirstChild());

    // ---------- for a game with several

    public static World? GetCurrentPre(this WorldComponent self) => self.GetChildDict().GetCurrentPre() as World;
    public static World? GetCurrentNext(this WorldComponent self) => self.GetChildDict().GetCurrentNext() as World;
    public static void SetPreAsCurrent(this WorldComponent self) => self.GetChildDict().SetPreAsCurrent();
    public static void SetNextAsCurrent(this WorldComponent self) => self.GetChildDict().SetNextAsCurrent();
    public static World? GetLastUnlockChild(this WorldComponent self) => self.GetUnlockChildDict().GetLastUnlockChild() as World;
    public static World? GetNextUnlockChild(this WorldComponent self) => self.GetUnlockChildDict().GetNextUnlockChild() as World;
    public static void SetLastUnlockAsCurrent(this WorldComponent self) => self.GetChildDict().SetCurrent(self.GetLastUnlockChild());
}
