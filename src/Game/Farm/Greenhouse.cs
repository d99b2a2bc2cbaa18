namespace Varnholt;

// A house under glass whose slots grow seeds for customers. No farm has one yet: this is what saves may hold, and how it is found.

[SaveTag(7051)] sealed class GreenhouseComponent : Entity, IAwake, ISerializeToEntity;
[SaveTag(7052)] sealed class Greenhouse : Entity, IAwake, ISerializeToEntity { [SaveMember(0)] public int configId; }

[SaveTag(7053)]
sealed class GreenhouseSlot : Entity, IAwake, ISerializeToEntity
{
    [SaveMember(0)] public int configId;
    [SaveMember(1)] public int itemId;
    [SaveMember] public int star;
    [SaveMember] public int water;

    public DocItem? DocItem => Config.TbItem.GetOrDefault(itemId);
}

[SaveTag(7054)]
sealed class GreenhouseWaterComponent : Entity, ISerializeToEntity
{
    [SaveMember(0)] public int water;
    [SaveMember(1)] public bool hasGetWater;
}

[SaveTag(7055)] sealed class CustomerComponent : Entity, IAwake, ISerializeToEntity { public readonly List<Customer> list = []; }

/// <summary>Comes for one kind of fruit. A closed game forgets him.</summary>
sealed class Customer : Entity, IAwake
{
    public int itemId;
    public bool canFinish;

    public DocItem DocItem => Config.TbItem.Get(itemId);
}

[SaveTag(7056)]
sealed class GreenhouseDailyQuestComponent : Entity, IAwake, ISerializeToEntity
{
    public readonly List<GreenhouseDailyQuest> list = [];
}

[SaveTag(7057)]
sealed class GreenhouseDailyQuest : Entity, ISerializeToEntity
{
    [SaveMember(1)] public int configId;
    [SaveMember] public bool isFinish;
    [SaveMember] public double progress;
    [SaveMember] public double totalProgress;
    [SaveMember] public int level;
}

static class GreenhouseHelper
{
    /// <summary>That of the farm on screen, if it has one.</summary>
    public static GreenhouseComponent? GetGreenhouseComponent(EntityScene scene) =>
        WorldHelper.GetCurrentWorld(scene).GetComponent<GreenhouseComponent>();
}

static class CustomerHelper
{
    public static CustomerComponent GetComponent(EntityScene scene) =>
        GreenhouseHelper.GetGreenhouseComponent(scene)!.GetComponent<CustomerComponent>();
}

static class GreenhouseDailyQuestHelper
{
    public static GreenhouseDailyQuestComponent GetComponent(EntityScene scene) =>
        GreenhouseHelper.GetGreenhouseComponent(scene)!.GetComponent<GreenhouseDailyQuestComponent>();
}
