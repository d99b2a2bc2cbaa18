namespace Varnholt;

/// <summary>Where a pointing finger is shown: on a screen canvas or in the farm.</summary>
enum EBeginnerGuideFingerType { UI, UI3D }

/// <summary>
/// A finger that taps where the player should. Whoever wants one adds it to an entity of its own and disposes it when it
/// is no longer needed.
/// </summary>
sealed class BeginnerGuideFingerView : Entity, IAwake, IDestroy
{
    public Node? templateObj;
    public bool inFarm;
}

/// <summary>All fingers that are wanted. Two that point at once would say nothing, so one of them is shown.</summary>
sealed class PointingHands : Entity, IAwake
{
    public readonly List<BeginnerGuideFingerView> wanted = [];
    public BeginnerGuideFingerView? points;
}

/// <summary>An arrow that points to where a thing of the farm should go, with a trail of dots that leads from one to the other.</summary>
[DrawnAs("GuideArrow")]
sealed class BeginnerGuideArrowView : Entity, IAwake, IDestroy
{
    public Node? templateObj;
    [Bind("Trail")] public Node dots;
    /// <summary>Shows that the owner is to be dragged there, again and again.</summary>
    [Bind("Dragging/Hand")] public Node hand;
    public double since;
    public Vector2 target;
    public Node? owner;
}

static class BeginnerGuideFingerViewSystem
{
    [Destroy]
    public static void BeginnerGuideFingerViewDestroySystem(BeginnerGuideFingerView self)
    {
        self.DomainScene().GetComponent<PointingHands>()?.wanted.Remove(self);
        AssetManagementHelper.ReleaseInstance(self.templateObj);
    }

    /// <summary>In the farm it is as large over small beds as over large ones, also while what it points at pops up.</summary>
    [LateUpdate]
    public static void KeepSize(this BeginnerGuideFingerView self)
    {
        if (!self.inFarm || self.templateObj is not { IsDestroyed: false, Parent: { } parent }) return;
        var scale = parent.World.Scale;
        if (scale.X != 0 && scale.Y != 0) self.templateObj.Scale = Vector2.One / scale;
    }

    /// <param name="isIgnoreParent">After a second the finger moves from the parent to the foremost layer of windows.</param>
    public static async Task Load(this BeginnerGuideFingerView self, EBeginnerGuideFingerType type, Node parent,
        bool isIgnoreParent = false)
    {
        string key = type == EBeginnerGuideFingerType.UI ? ResourcesPathWrap.GuideUI : ResourcesPathWrap.GuideUIThreeD;
        self.inFarm = type == EBeginnerGuideFingerType.UI3D;
        var made = self.templateObj = await AssetManagementHelper.InstantiateAsync(self, key, parent);
        made.Active = false;
        self.DomainScene().AddOrGetComponent<PointingHands>().wanted.Add(self);
        self.KeepSize();
        if (isIgnoreParent)
        {
            await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync(1000);
            if (made.IsLive()) made.SetParent(Global.Instance.uiOtherRoot, keepWorld: true);
        }
    }
}

static class PointingHandsSystem
{
    public static bool IsHandPointing(this EntityScene scene) => scene.GetComponent<PointingHands>()?.points != null;

    /// <summary>
    /// The newest one points, for it belongs to what has just happened. One that cannot be followed now leaves it to
    /// others.
    /// </summary>
    [Update]
    public static void PointingHandsUpdateSystem(PointingHands self)
    {
        var windows = self.DomainScene().GetComponent<UIComponent>();
        bool covered = windows.IsFarmCovered();
        BeginnerGuideFingerView? points = null;
        foreach (var finger in self.wanted)
        {
            if (finger.templateObj is not { IsDestroyed: false, Parent: { Shown: true } place }) continue;
            if (covered ? windows.IsOverFarm(place) : !finger.inFarm || place.Stage.View.FarmInSight.Contains(place.WorldPosition))
                points = finger;
        }
        self.points = points;
        foreach (var finger in self.wanted) if (finger.templateObj is { IsDestroyed: false } hand) hand.Active = finger == points;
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
    [Destroy]
    public static void BeginnerGuideArrowViewDestroySystem(BeginnerGuideArrowView self) =>
        AssetManagementHelper.ReleaseInstance(self.templateObj);

    [LateUpdate]
    public static void BeginnerGuideArrowViewLateUpdateSystem(BeginnerGuideArrowView self)
    {
        if (!self.owner.IsLive() || !self.templateObj.IsLive()) return;
        self.templateObj.Active = true;
        var at = self.owner.WorldPosition;
        var way = self.target - at;
        float length = way.Length(), reach = MathF.Max(0, length - BeforeTarget);
        way = length > 1e-5f ? way / length : Vector2.Zero;
        self.templateObj.WorldPosition = at + way * reach;
        self.templateObj.WorldRotation = MathF.Atan2(way.Y, way.X) * (180 / MathF.PI) - 90;
        self.templateObj.Scale = Vector2.One / self.owner.World.Scale;      // the harvester swells in the hand
        self.LayDots(reach * 100);
        self.DragAlong(at);
    }

    /// <summary>In seconds: what the hand takes for the way, and until it sets out again.</summary>
    const float DragSeconds = 1.5f, DragEvery = 2.2f;

    /// <summary>Another hand that points says what comes first. The arrow stays.</summary>
    static void DragAlong(this BeginnerGuideArrowView self, Vector2 from)
    {
        self.hand.Active = !self.DomainScene().IsHandPointing();
        float part = MathF.Min(1, (float)((self.hand.Stage.Seconds - self.since) % DragEvery) / DragSeconds);
        self.hand.WorldPosition = Vector2.Lerp(from, self.target, part * part * (3 - 2 * part));
        self.hand.WorldRotation = 0;
    }

    /// <summary>In units of the farm: the arrow's tip touches what it points to.</summary>
    const float BeforeTarget = 1;
    /// <summary>In units of a canvas: from dot to dot, what the owner and the arrow cover, and how far the dots run in a second.</summary>
    const float Step = 48, UnderOwner = 100, UnderArrow = 64, Speed = 80;

    static void LayDots(this BeginnerGuideArrowView self, float reach)
    {
        float run = (float)(self.dots.Stage.Seconds * Speed % Step);
        for (int i = 0; i < self.dots.Children.Count; i++)
        {
            var dot = self.dots.Children[i];
            float fromOwner = UnderOwner + i * Step + run;
            dot.Active = fromOwner < reach - UnderArrow;
            dot.Position = new(0, fromOwner - reach);
        }
    }

    public static async Task Load(this BeginnerGuideArrowView self, Node owner, Vector2 target)
    {
        (self.owner, self.target, self.since) = (owner, target, owner.Stage.Seconds);
        self.templateObj = await AssetManagementHelper.InstantiateAsync(self, ResourcesPathWrap.GuideArrow, owner);
        Binder.Bind(self, self.templateObj);
    }
}
