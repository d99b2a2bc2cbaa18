namespace Varnholt;

/// <summary>A gate: closed until the farm is far enough, then open for good. Its owner says what that means.</summary>
[SaveTag(1006)]
sealed class WrapFeatureComponent : Entity, IAwake<int>, ISerializeToEntity
{
    [SaveMember(1), RefersTo<TbFeature>] public int configId;
    [SaveMember] public bool active;
    public DocFeature DocData => Config.TbFeature.Get(configId);
}

/// <summary>A gate has opened.</summary>
struct FeatureOpenEvent;

static class WrapFeatureComponentFactory
{
    public static WrapFeatureComponent NewChild(Entity owner, int configId) => owner.AddChild<WrapFeatureComponent, int>(configId);
    public static WrapFeatureComponent NewComponent(Entity owner, int configId) => owner.AddComponent<WrapFeatureComponent, int>(configId);
}

static class WrapFeatureComponentSystem
{
    [Awake] public static void WrapFeatureComponentAwakeSystem(WrapFeatureComponent self, int configId) => self.configId = configId;

    public static bool IsActivate(this WrapFeatureComponent self) => self.active;

    public static bool CanActivate(this WrapFeatureComponent self, int id, int value) => !self.active && self.DocData.Opens(id, value);

    /// <summary>In the player's words, what opens it: "Opens at grape level 6".</summary>
    public static string GetOpener(this WrapFeatureComponent self)
    {
        var gate = self.DocData;
        return gate.Type == EFeatureUnlockType.ProducerLevel && gate.ActiveId != 0
            ? GetOpener(gate.ActiveId, gate.ActiveValue)
            : L10NHelper.Text(TextKey.GateLand);
    }

    public static string GetOpener(int line, int level) => Crop(line) is { } crop
        ? L10NHelper.Text(level > 1 ? TextKey.GateLevel : TextKey.GateBed, crop, level)
        : L10NHelper.Text(TextKey.GateLand);

    /// <summary>What grows there, as it is called within a sentence.</summary>
    public static string? Crop(int line) =>
        Config.TbItem.GetOrDefault(Config.TbProductionLine.Get(line).ItemId) is { } item ? L10NHelper.Within(item.ItemName) : null;

    /// <summary>True if it opened just now: then the owner starts what lies behind it.</summary>
    public static bool Activate(this WrapFeatureComponent self, int id, int value)
    {
        if (!self.CanActivate(id, value)) return false;
        self.active = true;
        self.Publish(new FeatureOpenEvent());
        return true;
    }
}
