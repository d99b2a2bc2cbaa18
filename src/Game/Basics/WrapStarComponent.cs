namespace Varnholt;

/// <summary>One star for each run of upgrades; how many a run takes is set by the owner, also again after a load.</summary>
[SaveTag(1009)]
sealed class WrapStarComponent : Entity, IAwake, ISerializeToEntity
{
    [SaveMember(1), RefersTo<TbProducerStar>] public int star;
    [SaveMember] public int starProgress;
    public int interval;
}

static class WrapStarComponentSystem
{
    public static void SetStarInterval(this WrapStarComponent self, int interval) => self.interval = interval;
    public static int GetStarInterval(this WrapStarComponent self) => self.interval;
    public static float GetProgressInInterval(this WrapStarComponent self) => self.starProgress / (float)self.interval;

    /// <summary>Counts an upgrade; true if it earned a star.</summary>
    public static bool AddStar(this WrapStarComponent self)
    {
        if (++self.starProgress < self.interval) return false;
        self.star++;
        self.starProgress = 0;
        return true;
    }

    /// <summary>Back to no star. The level that everything starts with counts as the first upgrade.</summary>
    public static void Reset(this WrapStarComponent self) => (self.star, self.starProgress) = (0, 1);
}
