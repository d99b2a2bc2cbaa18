namespace Varnholt;

/// <summary>Flowers and petals that the player found among the weeds.</summary>
[SaveTag(7010)]
sealed class FlowerComponent : Entity, IAwake, ISerializeToEntity
{
    [SaveMember(0)] public int count;
    [SaveMember(1)] public int totalCount;
    [SaveMember] public int petalCount;
    /// <summary>Petals since the last whole flower: each makes the next one likelier.</summary>
    [SaveMember] public int petalGetCount;
    [SaveMember] public float addFlowerRandom;
    [SaveMember] public float tempAddFlowerRandom;
    [SaveMember] public int flowerAddRandomAdCount;
    /// <summary>A find is being shown; until that is over no other flower can be picked.</summary>
    public bool getting;
    /// <summary>The last draw gave a whole flower.</summary>
    public bool isFlower;
}

sealed class FlowerComponentAwakeSystem : AwakeSystem<FlowerComponent>
{
    protected override void Awake(FlowerComponent self) => WrapRepeatedRestTimerFactory.NewComponent(self);
}

static class FlowerComponentSystem
{
    const int PetalsPerFlower = 5;

    public static float GetBaseFlowerRandom(this FlowerComponent self) =>
        Config.TbProducerConfig.BaseGetFlowerRandom + FarmBonus.AdvancedResearch(self.DomainScene(), AdvancedResearchItemType.GetFlowerRandom);

    public static float GetAddFlowerRandom(this FlowerComponent self) => Config.TbProducerConfig.GetFlowerMulPreCount * self.petalGetCount;

    /// <summary>How likely the next find is a whole flower.</summary>
    public static float GetFlowerRandom(this FlowerComponent self) => self.GetBaseFlowerRandom() + self.GetAddFlowerRandom();

    public static bool IsMax(this FlowerComponent self) => self.count >= Config.TbProducerConfig.FlowerMaxCount;

    /// <summary>Draws for petal or flower; false while an earlier find is still being shown. A full basket takes nothing more.</summary>
    public static bool GetFlower(this FlowerComponent self, Producer producer)
    {
        if (self.IsMax()) return true;
        if (self.getting) return false;
        self.getting = true;
        self.isFlower = RandomGenerator.RandFloat01() < self.GetFlowerRandom();
        if (self.isFlower) self.petalGetCount = 0;
        self.Publish(new GetFlowerEvent { data = self, producer = producer });
        return true;
    }

    public static void AddPetal(this FlowerComponent self)
    {
        self.petalGetCount++;
        self.ChangePetal(1);
        if (self.petalCount < PetalsPerFlower) return;
        self.ChangePetal(-PetalsPerFlower);
        self.AddCount();
    }

    public static void AddCount(this FlowerComponent self)
    {
        self.totalCount++;
        self.ChangeFlower(1);
        self.Publish(new FlowerAddEvent { data = self });
    }

    static void ChangePetal(this FlowerComponent self, int change)
    {
        self.petalCount += change;
        self.Publish(new FlowerChangeEvent { data = self });
    }

    public static void ChangeFlower(this FlowerComponent self, int change)
    {
        self.count += change;
        self.Publish(new FlowerChangeEvent { data = self });
    }
}

static class FlowerHelper
{
    public static FlowerComponent GetComponent(EntityScene scene) => WorldHelper.GetCurrentWorld(scene).GetComponent<FlowerComponent>();
}
