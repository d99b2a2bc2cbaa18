namespace Varnholt;

// Saved types without a part in the game. Their tags and members are taken, so that a save which holds one can be read.

[SaveTag(7050)] sealed class FlowerTempAddRandom : Entity, ISerializeToEntity { [SaveMember(0)] public float tempAddFlowerRandom; }
[SaveTag(7051)] sealed class GreenhouseComponent : Entity, ISerializeToEntity;
[SaveTag(7052)] sealed class Greenhouse : Entity, ISerializeToEntity { [SaveMember(0)] public int configId; }

[SaveTag(7053)]
sealed class GreenhouseSlot : Entity, ISerializeToEntity
{
    [SaveMember(0)] public int configId;
    [SaveMember(1)] public int itemId;
    [SaveMember] public int star;
    [SaveMember] public int water;
}

[SaveTag(7054)]
sealed class GreenhouseWaterComponent : Entity, ISerializeToEntity
{
    [SaveMember(0)] public int water;
    [SaveMember(1)] public bool hasGetWater;
}

[SaveTag(7055)] sealed class CustomerComponent : Entity, ISerializeToEntity;
[SaveTag(7056)] sealed class GreenhouseDailyQuestComponent : Entity, ISerializeToEntity;

[SaveTag(7057)]
sealed class GreenhouseDailyQuest : Entity, ISerializeToEntity
{
    [SaveMember(1)] public int configId;
    [SaveMember] public bool isFinish;
    [SaveMember] public double progress;
    [SaveMember] public double totalProgress;
    [SaveMember] public int level;
}

/// <summary>Lies in every save; the money in play is that of <see cref="PlayerInfoComponent"/>.</summary>
[SaveTag(2002), PartOf<Save>(4)]
sealed class CurrencyComponent : Entity, IAwake
{
    [SaveMember] public double money;
}

static class CurrencyComponentSystem
{
    [Awake] public static void CurrencyComponentAwakeSystem(CurrencyComponent self) => self.money = ConfigTablesComponent.Instance.tables.TbCommonConfig.OriginMoney;
}
