namespace Varnholt;

/// <summary>Flowers and petals that the player found among the weeds.</summary>
[SaveTag(7010), PartOf<World>(13)]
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

static class FlowerComponentSystem
{
    [Awake] public static void FlowerComponentAwakeSystem(FlowerComponent self) => WrapRepeatedRestTimerFactory.NewComponent(self);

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

    /// <summary>A chance as players read it, without the stray digits of single precision.</summary>
    public static string Percent(float chance) => $"{MathF.Max(0, chance) * 100:G6}%";

    /// <summary>A petal is found, and flies into the basket.</summary>
    /// <param name="from">On the screen.</param>
    public static void AddPetal(EntityScene scene, Vector2 from)
    {
        GetComponent(scene).AddPetal();
        Fly(scene, from, ResourcesPathWrap.PetalSprite);
    }

    /// <summary>The same with a whole flower. A full basket takes none.</summary>
    public static void AddFlower(EntityScene scene, Vector2 from)
    {
        var flowers = GetComponent(scene);
        if (flowers.IsMax()) return;
        flowers.AddCount();
        Fly(scene, from, ResourcesPathWrap.FlowerSprite);
    }

    static void Fly(EntityScene scene, Vector2 from, string sprite)
    {
        if (UIHelper.Get<UIMain>() is { } main) UIUtil.ShowParticle(scene, typeof(UIMain), from, main.View.ESFlowerBtn.View.uiTransform, 1, sprite, new(1, 1), "飞花瓣").Forget();
    }
}
