namespace Varnholt;

/// <summary>Which advertisements the player has bought off.</summary>
[SaveTag(3001)]
sealed class AdComponent : Entity, IAwake, IDeserialize, ISerializeToEntity
{
    public static AdComponent Instance = null!;
    [SaveMember(1)] public bool isRemoveInterstitial;
    [SaveMember] public bool isRemoveReward;
}

static class AdComponentSystem
{
    [Awake] public static void AdComponentAwakeSystem(AdComponent self) => AdComponent.Instance = self;
    [Deserialize] public static void AdComponentDeserializeSystem(AdComponent self) => AdComponent.Instance = self;

    public static bool IsRewardAdEnable(this AdComponent self) => !self.isRemoveReward;
    public static bool IsInterstitialAdEnable(this AdComponent self) => !self.isRemoveInterstitial;
}
