namespace Varnholt;

/// <summary>The plots of a line, which are bought one after another.</summary>
[SaveTag(6061), Holds(typeof(ConfigIdChildDictComponent))]
sealed class ProducerComponent : Entity, IAwake<int>, IDeserialize, ISerializeToEntity;

/// <summary>The first plot of a line waits to be planted.</summary>
struct UnlockFirstProducer { public Producer data; }

static class ProducerComponentSystem
{
    [Awake]
    public static void ProducerComponentAwakeSystem(ProducerComponent self, int firstConfigId)
    {
        self.AddComponent<ConfigIdChildDictComponent>().AddComponent<ConfigIdUnlockChildDictComponent>();
        self.AddNew(firstConfigId);
    }

    [Deserialize]
    public static void ProducerComponentDeserializeSystem(ProducerComponent self)
    {
        self.AddNew(self.GetParent<ProductionLine>().DocData.FirstChildId);
        self.GetChildDict().AddComponent<ConfigIdUnlockChildDictComponent>();
    }

    /// <summary>Also a farm begun long ago gets the plots that have been written since.</summary>
    static void AddNew(this ProducerComponent self, int firstConfigId)
    {
        var index = self.GetChildDict();
        index.SetFirstConfigId(firstConfigId);
        for (var row = Config.TbProducer.GetOrDefault(firstConfigId); row != null; row = Config.TbProducer.GetOrDefault(row.NextId))
            if (index.Get(row.Id) == null) index.AddToDict<Producer>(self, row.Id);
    }

    public static ConfigIdChildDictComponent GetChildDict(this ProducerComponent self) => self.GetComponent<ConfigIdChildDictComponent>();
    public static ConfigIdUnlockChildDictComponent GetUnlockChildDict(this ProducerComponent self) =>
        self.GetChildDict().GetComponent<ConfigIdUnlockChildDictComponent>();
    public static Producer? GetFirstChild(this ProducerComponent self) => self.GetChildDict().GetFirst() as Producer;
    public static Producer? GetChild(this ProducerComponent self, int configId) => self.GetChildDict().Get(configId) as Producer;
    public static Producer? GetLastUnlockChild(this ProducerComponent self) => self.GetUnlockChildDict().GetLastUnlockChild() as Producer;
    public static Producer? GetNextUnlockChild(this ProducerComponent self) => self.GetUnlockChildDict().GetNextUnlockChild() as Producer;

    public static bool CanUnlockChild(this ProducerComponent self, int configId) =>
        self.GetUnlockChildDict().IsPreUnlock(configId) && self.GetChild(configId)!.CanUnlock();

    public static bool UnlockChild(this ProducerComponent self, int configId) =>
        self.CanUnlockChild(configId) && self.GetChild(configId)!.Unlock(self);

    public static void UnlockFirstChild(this ProducerComponent self)
    {
        var first = self.GetFirstChild()!;
        if (self.UnlockChild(first.GetConfigId())) self.Publish(new UnlockFirstProducer { data = first });
    }

    /// <summary>Announces the first plot again while it waits to be planted.</summary>
    public static void CheckFirstChildManual(this ProducerComponent self)
    {
        if (self.GetFirstChild() is { } first && first.IsUnlock() && first.IsAvailable() && !first.IsManualAvailable())
            self.Publish(new UnlockFirstProducer { data = first });
    }
}
