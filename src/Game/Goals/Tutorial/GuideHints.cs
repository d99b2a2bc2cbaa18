namespace Varnholt;

/// <summary>Where a pointing finger is shown: on a screen canvas or in the farm.</summary>
enum EBeginnerGuideFingerType { UI, UI3D }

/// <summary>A finger that taps where the player should. Whoever wants one adds it to an entity of its own and disposes it when it is no longer needed.</summary>
sealed class BeginnerGuideFingerView : Entity, IAwake, IDestroy
{
    public Node? templateObj;
    public bool inFarm;
}

/// <summary>An arrow beside a thing in the farm that points to where it should go.</summary>
sealed class BeginnerGuideArrowView : Entity, IAwake, IDestroy
{
    public Node? templateObj;
    public Vector2 target;
    public Node? owner;
    /// <summary>Between the owner and the arrow.</summary>
    public float distance;
}

static class BeginnerGuideFingerViewSystem
{
    [Destroy] public static void BeginnerGuideFingerViewDestroySystem(BeginnerGuideFingerView self) => AssetManagementHelper.ReleaseInstance(self.templateObj);

    [Update]
    public static void BeginnerGuideFingerViewUpdateSystem(BeginnerGuideFingerView self)
    {
        if (self.inFarm) self.KeepSize();
    }

    /// <summary>In the farm it is as large over small beds as over large ones, also while what it points at pops up.</summary>
    internal static void KeepSize(this BeginnerGuideFingerView self)
    {
        if (self.templateObj is not { IsDestroyed: false, Parent: { } parent }) return;
        var scale = parent.World.Scale;
        if (scale.X != 0 && scale.Y != 0) self.templateObj.Scale = Vector2.One / scale;
    }

    /// <param name="isIgnoreParent">After a second the finger moves from the parent to the foremost layer of windows.</param>
    public static async Task Load(this BeginnerGuideFingerView self, EBeginnerGuideFingerType type, Node parent, bool isIgnoreParent = false)
    {
        string key = type == EBeginnerGuideFingerType.UI ? ResourcesPathWrap.GuideUI : ResourcesPathWrap.GuideUIThreeD;
        self.inFarm = type == EBeginnerGuideFingerType.UI3D;
        var made = self.templateObj = await AssetManagementHelper.InstantiateAsync(self.DomainScene(), key, parent);
        if (self.inFarm) self.KeepSize();
        else if (isIgnoreParent)
        {
            made.Active = false;
            await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync(1000);
            if (!made.IsLive()) return;
            made.SetParent(Global.Instance.uiOtherRoot, keepWorld: true);
            made.Active = true;
        }
    }
}

static class GuideFinger
{
    /// <summary>Shows a finger of the owner as long as it is wanted.</summary>
    public static void Show(Entity owner, ref BeginnerGuideFingerView? finger, bool wanted, EBeginnerGuideFingerType type, Node at)
    {
        if (wanted == (finger != null)) return;
        finger?.Dispose();
        finger = null;
        if (!wanted) return;
        finger = owner.AddChild<BeginnerGuideFingerView>();
        finger.Load(type, at).Forget();
    }
}

static class BeginnerGuideArrowViewSystem
{
    [Destroy] public static void BeginnerGuideArrowViewDestroySystem(BeginnerGuideArrowView self) => AssetManagementHelper.ReleaseInstance(self.templateObj);

    [Update]
    public static void BeginnerGuideArrowViewUpdateSystem(BeginnerGuideArrowView self)
    {
        if (!self.owner.IsLive() || !self.templateObj.IsLive()) return;
        var at = self.owner.WorldPosition;
        var way = self.target - at;
        way = way.Length() > 1e-5f ? Vector2.Normalize(way) : Vector2.Zero;
        self.templateObj.WorldPosition = at + way * self.distance;
        self.templateObj.WorldRotation = MathF.Atan2(way.Y, way.X) * (180 / MathF.PI) - 90;
    }

    public static async Task Load(this BeginnerGuideArrowView self, Node owner, Vector2 target, float distance)
    {
        (self.owner, self.target, self.distance) = (owner, target, distance);
        self.templateObj = await AssetManagementHelper.InstantiateAsync(self.DomainScene(), ResourcesPathWrap.GuideArrow, owner);
    }
}
