namespace Varnholt;

/// <summary>Which advertisements the player has bought off.</summary>
[SaveTag(3001), PartOf<Save>(7)]
sealed class AdComponent : Entity, IAwake, IDeserialize, ISerializeToEntity
{
    public static AdComponent Instance => Root.Instance.EntityScene.GetComponent<AdComponent>();
    [SaveMember(1)] public bool isRemoveInterstitial;
    [SaveMember] public bool isRemoveReward;
    /// <summary>A bit for each card of a neighbour that has been seen since all were.</summary>
    public long seenCards;
}

static class AdComponentSystem
{
    [Awake] public static void AdComponentAwakeSystem(AdComponent self) => Parts.AddMissing(self);
    [Deserialize] public static void AdComponentDeserializeSystem(AdComponent self) => Parts.AddMissing(self);

    /// <summary>Draws one of so many cards: none comes again before all others have been seen.</summary>
    public static int DrawCard(this AdComponent self, int count)
    {
        int card = RandomGenerator.RandomArray([.. Enumerable.Range(0, count).Where(card => (self.seenCards >> card & 1) == 0)]);
        self.seenCards |= 1L << card;
        if (self.seenCards == (1L << count) - 1) self.seenCards = 1L << card;
        return card;
    }

    public static bool IsRewardAdEnable(this AdComponent self) => !self.isRemoveReward;
    public static bool IsInterstitialAdEnable(this AdComponent self) => !self.isRemoveInterstitial;
}
