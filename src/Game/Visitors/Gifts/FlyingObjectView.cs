namespace Varnholt;

/// <summary>
/// A gift on its way over the screen: it comes from afar, drifts to and fro with a rest at each end until it is pressed, or leaves
/// for there again. It keeps to the sky below the counters and the income and between the round buttons, and to its side if a price or something else to press lies in between.
/// </summary>
sealed class FlyingObjectView : Entity, IAwake, IDestroy
{
    public Node templateObjTransform;
    public BeginnerGuideFingerView? beginnerGuideFingerView;
    /// <summary>Ends the flight that goes on and all that follows from it.</summary>
    public CancellationTokenSource flight = new();
    public bool onTheLeft;
    /// <summary>Seconds for which the player could have pressed it: a window makes it wait.</summary>
    public float offered;
}

static class FlyingObjectViewSystem
{
    const float Entry = 2, Exit = 3;
    /// <summary>Who presses so soon after it has set out, where it hung, had it in view when his hand did.</summary>
    const float Late = 3;
    /// <summary>How far from the middle it rests, clear of the round buttons in the narrowest window.</summary>
    const float Side = 290;
    /// <summary>Its size when it is first seen, and last.</summary>
    const float Afar = .15f;
    /// <summary>With the sign below it.</summary>
    static readonly Vector2 extent = new(220, 230);
    /// <summary>How far below the screen's upper edge it may rest, and how much higher the wind lifts it in between.</summary>
    static readonly float[] heights = [268, 275, 282];
    const float Lift = 12;

    static TbCommonConfig Rules => Config.TbCommonConfig;
    static FlyingObject Gift(FlyingObjectView self) => self.GetParent<FlyingObject>();

    [Destroy]
    public static void FlyingObjectViewDestroySystem(FlyingObjectView self)
    {
        self.flight.Cancel();
        AssetManagementHelper.ReleaseInstance(self.templateObjTransform);
    }

    public static async Task Load(this FlyingObjectView self)
    {
        self.templateObjTransform = await AssetManagementHelper.InstantiateAsync(self, Gift(self).DocData.PrefabPath, Global.Instance.uiNormalRoot);
        self.templateObjTransform.SiblingIndex = 0;
        self.templateObjTransform.Child("Gift/Button").Get<Button>()!.AddListener(self.OnFlyButton);
        self.templateObjTransform.Child("Gift/Button/E_Sign").Get<Label>()!.Text = Brings(Gift(self));
        var cost = self.templateObjTransform.Child("Gift/Button/ES_AdMark");
        if (Gift(self).CostsAd()) Binder.Widget<ESAdMark>(self, cost);
        else cost.Active = false;
        self.onTheLeft = IsFree(-Side, -Side) || !IsFree(Side, Side);
        self.templateObjTransform.Position = InSky(self.Here());
        self.templateObjTransform.Scale = new(Afar);
        self.FlyAbout().Forget();
        self.PointAt().Forget();
    }

    static string Brings(FlyingObject gift) => gift.Type switch
    {
        EFlyingObjectType.FreeMoney => L10NHelper.Text("gift/money/sign"),
        EFlyingObjectType.AutomaticCollection => L10NHelper.Text("gift/collect/sign"),
        _ => L10NHelper.Text("gift/speed/sign", gift.DocData.RewardValue),
    };

    /// <summary>A place in the sky of the window as it is now, so far from its middle.</summary>
    static Vector2 InSky(float x) => new(x, Global.Instance.Stage.View.CanvasSize.Y / 2 - RandomGenerator.RandomArray(heights));

    static float Here(this FlyingObjectView self) => self.onTheLeft ? -Side : Side;

    /// <summary>On its way it covers nothing that is to be read or pressed on the farm.</summary>
    static bool IsFree(float from, float to)
    {
        var (stage, view) = (Global.Instance.Stage, Global.Instance.Stage.View);
        var way = Area.Around(new((from + to) / 2, view.CanvasSize.Y / 2 - heights[1]), extent + new Vector2(MathF.Abs(to - from), 0));
        return !stage.Covered.Hides(way.Through(view.FarmToWindow.Inverse() * view.CanvasToWindow));
    }

    [Update]
    public static void FlyingObjectViewUpdateSystem(FlyingObjectView self)
    {
        var windows = self.DomainScene().GetComponent<UIComponent>();
        if (!windows.IsFarmCovered()) self.offered += Global.Instance.Stage.FrameSeconds;
        if (self.templateObjTransform != null) windows.FadeBehind(self.templateObjTransform);
    }

    static async Task FlyAbout(this FlyingObjectView self)
    {
        var until = self.flight.Token;
        var windows = self.DomainScene().GetComponent<UIComponent>();
        bool InTime() => self.offered < Rules.FlyingObjectTotalTime || windows.IsFarmCovered();

        while (!until.IsCancellationRequested && UIHelper.Visible<UINote>() != null) await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync(500, until);      // it would hide the gift
        await Wait(self.templateObjTransform.ScaleTo(Vector2.One, Entry, Ease.OutQuad), Entry, until);
        while (!until.IsCancellationRequested && InTime())
        {
            if (IsFree(-Side, Side)) await self.Drift(until);
            if (!until.IsCancellationRequested && InTime()) await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync((int)Rules.FlyingObjectWaitTime * 1000, until);
        }
        if (until.IsCancellationRequested) return;
        Global.Instance.Stage.Pointer.Miss(self.templateObjTransform.Child("Gift/Button"), Late, () => { if (!self.IsDisposed) self.OnFlyButton(); });
        await Wait(self.templateObjTransform.ScaleTo(new(Afar), Exit, Ease.InQuad), Exit, until);
        if (until.IsCancellationRequested) return;
        Gift(self).AddTemp();
        self.Dispose();
    }

    /// <summary>To the other side in a light arc, as the wind takes it.</summary>
    static Task Drift(this FlyingObjectView self, CancellationToken until)
    {
        self.onTheLeft = !self.onTheLeft;
        var (from, to) = (self.templateObjTransform.Position, InSky(self.Here()));
        Vector2[] way = [from, Vector2.Lerp(from, to, .5f) + new Vector2(0, Lift), to];
        return Wait(self.templateObjTransform.MoveAlong(way, Rules.FlyingObjectMoveDuration, Ease.InOutQuad), Rules.FlyingObjectMoveDuration, until);
    }

    static async Task Wait(Tween tween, float seconds, CancellationToken until)
    {
        await TimeScaleComponent.Instance.ScaleTimerComponent.WaitAsync(seconds * 1000, until);
        if (until.IsCancellationRequested) tween.Kill();
    }

    static void OnFlyButton(this FlyingObjectView self)
    {
        AudioHelper.Click();
        self.DomainScene().GetComponent<GameStatsComponent>().SetBool(GameStatsType.HasClickFlyingObjectBtn);
        UIHelper.Show<UIFlyingObjectGift>(Gift(self));
        self.Dispose();
    }

    /// <summary>Seconds for which the finger points: it hides what lies below.</summary>
    const float Points = 7;

    /// <summary>A finger shows that it can be pressed, until the player has pressed one.</summary>
    static async Task PointAt(this FlyingObjectView self)
    {
        if (self.DomainScene().GetComponent<GameStatsComponent>().GetBool(GameStatsType.HasClickFlyingObjectBtn)) return;
        var until = self.flight.Token;
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, wanted: true, EBeginnerGuideFingerType.UI, self.templateObjTransform.Child("Gift/Button/E_Guide"));
        await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync((int)(Points * 1000), until);
        if (!until.IsCancellationRequested) GuideFinger.Show(self, ref self.beginnerGuideFingerView, wanted: false, EBeginnerGuideFingerType.UI, self.templateObjTransform);
    }
}
