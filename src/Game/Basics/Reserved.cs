namespace Varnholt;

// Saved types without a part in the game. Their tags and members are taken, so that a save which holds one can be read.

[SaveTag(7050)] sealed class FlowerTempAddRandom : Entity, ISerializeToEntity { [SaveMember(0)] public float tempAddFlowerRandom; }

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
