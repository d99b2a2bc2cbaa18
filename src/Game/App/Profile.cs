namespace Varnholt;

/// <summary>When the game was last saved, in seconds since 1970: the pay for an absence counts from there.</summary>
[SaveTag(2001), PartOf<Save>(2)]
sealed class RoleComponent : Entity, IAwake, ISerializeToEntity
{
    [SaveMember] public long lastLoginTime;
}

static class RoleComponentSystem
{
    [Awake] public static void RoleComponentAwakeSystem(RoleComponent self) => self.RefreshLastLoginTime();

    /// <param name="unpaid">Seconds of an absence that the player has not been paid for: it is not over yet.</param>
    public static void RefreshLastLoginTime(this RoleComponent self, long unpaid = 0) =>
        self.lastLoginTime = TimeHelper.ClientNowSeconds - unpaid;
}

/// <summary>
/// The player's switches. The language is chosen before there is a save; its two fields only fill their place in the
/// save.
/// </summary>
[SaveTag(9007), PartOf<Save>(3)]
sealed class SettingComponent : Entity, IAwake, ISerializeToEntity
{
    [SaveMember] public bool musicOn = true;
    [SaveMember] public bool soundOn = true;
    [SaveMember] public bool vibrationOn = true;
    [SaveMember] public int languageType;
    [SaveMember] public bool hasSetSystemLanguage;
}

static class SettingComponentSystem
{
    [Awake] public static void SettingComponentAwakeSystem(SettingComponent self) => self.languageType = (int)LanguageType.En;
}

/// <summary>Holds the gate behind which the game asks, once, how it is liked.</summary>
[SaveTag(9003), PartOf<Save>(12)]
sealed class RateComponent : Entity, IAwake, IDeserialize, ISerializeToEntity
{
    [SaveMember(1)] public WrapFeatureComponent featureComponent;
}

static class RateComponentSystem
{
    [Awake]
    public static void RateComponentAwakeSystem(RateComponent self) =>
        self.featureComponent = WrapFeatureComponentFactory.NewChild(self,
        ConfigTablesComponent.Instance.tables.TbRateConfig.RateFeatureId);

    /// <summary>The gate is read twice; the one in the tree is saved again, so it is the one to work with.</summary>
    [Deserialize]
    public static void RateComponentDeserializeSystem(RateComponent self) =>
        self.featureComponent = self.Children.Values.OfType<WrapFeatureComponent>().LastOrDefault() ?? self.featureComponent;
}
