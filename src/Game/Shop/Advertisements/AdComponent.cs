namespace Varnholt;

/// <summary>Which advertisements the player has bought off.</summary>
[SaveTag(3001)]
sealed class AdComponent : Entity, IAwake, IDeserialize, ISerializeToEntity
{
    public static AdComponent Instance = null!;
    [SaveMember(1)] public bool isRemoveInterstitial;
    [SaveMember] public bool isRemoveReward;
}

sealed class AdComponentAwakeSystem : AwakeSystem<AdComponent>
{
    protected override void Awake(AdComponent self) => AdComponent.Instance = self;
}

sealed class AdComponentDeserializeSystem : DeserializeSystem<AdComponent>
{
    protected override void Deserialize(AdComponent self) => AdComponent.Instance = self;
}

static class AdComponentSystem
{
    public static bool IsRewardAdEnable(this AdComponent self) => !self.isRemoveReward;
    public static bool IsInterstitialAdEnable(this AdComponent self) => !self.isRemoveInterstitial;
}
