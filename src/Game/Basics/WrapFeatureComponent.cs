namespace Varnholt;

/// <summary>A gate: closed until the farm is far enough, then open for good. Its owner says what that means.</summary>
[SaveTag(1006)]
sealed class WrapFeatureComponent : Entity, IAwake<int>, ISerializeToEntity
{
    [SaveMember(1), RefersTo<TbFeature>] public int configId;
    [SaveMember] public bool active;
    public DocFeature DocData => Config.TbFeature.Get(configId);
}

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

    /// <summary>In the player's words, the next thing that he has to do for it, and can: "Get the grape bed to level 6".</summary>
    public static string GetOpener(this WrapFeatureComponent self) => self.FindOpener().Words;

    /// <summary>The same, and the line where it is done; 0 if there is none yet.</summary>
    public static (string Words, int Line) FindOpener(this WrapFeatureComponent self)
    {
        var gate = self.DocData;
        var (line, level) = (gate.ActiveId, gate.ActiveValue);
        if (gate.Type != EFeatureUnlockType.ProducerLevel || line == 0 || Crop(line) is not { } crop) return (L10NHelper.Text("gate/land"), 0);
        var lines = WorldHelper.GetCurrentWorld(self.DomainScene()).GetComponent<ProductionLineComponent>();
        if (level == 1)
        {
            var missing = lines.GetChild(line)!.GetForemost().WithThoseBefore().ToList();
            return (missing.Count > 1 ? L10NHelper.Text("gate/beds", missing.Count) : L10NHelper.Text("gate/bought", crop), missing[^1].GetProductionLine.DocData.Id);
        }
        if (level <= lines.GetNowMaxLevel()) return (L10NHelper.Text("gate/level", crop, level), line);
        return lines.GetRingOpener() is var (opener, ring) ? (L10NHelper.Text("gate/ring", Crop(opener)!, ring), opener) : (L10NHelper.Text("gate/land"), 0);
    }

    /// <summary>What grows there, as it is called within a sentence.</summary>
    public static string? Crop(int line) => Config.TbItem.GetOrDefault(Config.TbProductionLine.Get(line).ItemId) is { } item ? L10NHelper.Within(item.ItemName) : null;

    /// <summary>True if it opened just now: then the owner starts what lies behind it.</summary>
    public static bool Activate(this WrapFeatureComponent self, int id, int value)
    {
        if (!self.CanActivate(id, value)) return false;
        return self.active = true;
    }
}
