namespace Varnholt;

/// <summary>The plow at its work, which goes on as long as there is a picture of it, seen or not.</summary>
[DrawnAs("FarmPlow")]
sealed class CultivatorsComponentView : Entity, IAwake
{
    public CultivatorsComponent data;
    /// <summary>The plow, there as long as it has work.</summary>
    [Bind("耕地机")] public Node carTransform;
    public PlowedGround animator;
    /// <summary>The states of its stages.</summary>
    public readonly List<string> anims = ["World1-1", "World1-2"];
}

static class CultivatorsComponentViewSystem
{
    [Load]
    public static void Load(this CultivatorsComponentView self, Node plow)
    {
        self.data = self.GetParent<CultivatorsComponent>();
        self.animator = self.data.Parent.GetComponent<RegionComponentView>().animator;
        self.Refresh();
    }

    [Update]
    public static void CultivatorsComponentViewUpdateSystem(CultivatorsComponentView self)
    {
        if (self.data is not { } plow || !plow.CanStart()) return;
        plow.Work(TimeScaleComponent.Instance.deltaTime);
        self.Start();
    }

    public static void Refresh(this CultivatorsComponentView self) => self.carTransform.Active = self.data.CanStart();

    /// <summary>Shows the plow where its work is.</summary>
    public static void Start(this CultivatorsComponentView self)
    {
        int stage = self.data.region - 1;
        if (stage < self.anims.Count)
            self.animator.Play(self.anims[stage],
                Math.Min(1, (self.data.progress + self.data.progressCount) / CultivatorsComponentSystem.RunsPerStage));
    }

    [Event]
    public static void CultivatorsUnlockEventRefreshView(EntityScene scene, CultivatorsUnlockEvent a) =>
        a.data.GetComponent<CultivatorsComponentView>()?.Refresh();
    [Event]
    public static void CultivatorsStartEventRefreshView(EntityScene scene, CultivatorsStartEvent a) =>
        a.data.GetComponent<CultivatorsComponentView>()?.Start();
    [Event]
    public static void CultivatorsFinishEventRefreshView(EntityScene scene, CultivatorsFinishEvent a) =>
        a.data.GetComponent<CultivatorsComponentView>()?.Refresh();
}
