namespace Varnholt;

/// <summary>
/// A gift on its way over the screen: from side to side, with a rest at each, until it is pressed or has to go on. It keeps to the
/// sky below the counters, where there is little else to press, and behind all buttons and cards.
/// </summary>
sealed class FlyingObjectView : Entity, IAwake, IDestroy
{
    public Node templateObjTransform;
    public BeginnerGuideFingerView? beginnerGuideFingerView;
    /// <summary>Ends the flight that goes on and all that follows from it.</summary>
    public CancellationTokenSource flight = new();
    public bool onTheLeft;
}

static class FlyingObjectViewSystem
{
    const float Entry = 2, Gather = 1;
    /// <summary>The part of the screen's width at which a gift rests, and how far outside it waits.</summary>
    const float Side = .27f, Outside = 250;
    /// <summary>How far below the screen's upper edge it may rest, and how much higher the wind lifts it in between.</summary>
    static readonly float[] heights = [275, 290, 305];
    const float Lift = 40;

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
        self.templateObjTransform = await AssetManagementHelper.InstantiateAsync(self, Gift(self).DocData.PrefabPath,
            Global.Instance.uiNormalRoot);
        self.templateObjTransform.SiblingIndex = 0;
        self.templateObjTransform.Child("Gift/Button").Get<Button>()!.AddListener(self.OnFlyButton);
        self.templateObjTransform.Position = Away(left: true);
        self.RefreshGuide();
        self.FlyAbout().Forget();
    }

    /// <summary>A place in the sky of the window as it is now.</summary>
    /// <param name="part">Of its width.</param>
    static Vector2 InSky(float part)
    {
        var size = Global.Instance.Stage.View.CanvasSize;
        return new((part - .5f) * size.X, size.Y / 2 - RandomGenerator.RandomArray(heights));
    }

    static Vector2 Away(bool left) => left ? InSky(0) - new Vector2(Outside, 0) : InSky(1) + new Vector2(Outside, 0);

    static async Task FlyAbout(this FlyingObjectView self)
    {
        var until = self.flight.Token;
        double leaves = Global.Instance.Stage.Seconds + Rules.FlyingObjectTotalTime;
        bool InTime() => Global.Instance.Stage.Seconds < leaves;

        await self.Move(self.NextPoint(), Entry, until);
        while (!until.IsCancellationRequested && InTime())
        {
            await self.Drift(self.NextPoint(), until);
            if (!until.IsCancellationRequested && InTime())
                await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync((int)Rules.FlyingObjectWaitTime * 1000, until);
        }
        if (until.IsCancellationRequested) return;
        await self.Move(InSky(.5f), Gather, until);
        if (!until.IsCancellationRequested)
            await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync((int)Rules.FlyingObjectWaitTime * 1000, until);
        if (!until.IsCancellationRequested) await self.Drift(Away(self.onTheLeft), until);
        if (until.IsCancellationRequested) return;
        Gift(self).AddTemp();
        self.Dispose();
    }

    /// <summary>On the other side.</summary>
    static Vector2 NextPoint(this FlyingObjectView self)
    {
        self.onTheLeft = !self.onTheLeft;
        return InSky(self.onTheLeft ? Side : 1 - Side);
    }

    static Task Move(this FlyingObjectView self, Vector2 to, float seconds, CancellationToken until) =>
        Wait(self.templateObjTransform.MoveLocalTo(to, seconds, Ease.InOutQuad), seconds, until);

    /// <summary>In a light arc, as the wind takes it.</summary>
    static Task Drift(this FlyingObjectView self, Vector2 to, CancellationToken until)
    {
        var from = self.templateObjTransform.Position;
        Vector2[] way = [from, Vector2.Lerp(from, to, .5f) + new Vector2(0, Lift), to];
        return Wait(self.templateObjTransform.MoveAlong(way, Rules.FlyingObjectMoveDuration, Ease.InOutQuad),
            Rules.FlyingObjectMoveDuration, until);
    }

    static async Task Wait(Tween tween, float seconds, CancellationToken until)
    {
        await TimeScaleComponent.Instance.ScaleTimerComponent.WaitAsync(seconds * 1000, until);
        if (until.IsCancellationRequested) tween.Kill();
    }

    static void OnFlyButton(this FlyingObjectView self)
    {
        AudioHelper.Click();
        self.Reach(GameStatsType.HasClickFlyingObjectBtn);
        UIHelper.Show<UIFlyingObjectGift>(Gift(self));
        self.Dispose();
    }

    /// <summary>A finger points to it until the player has pressed one.</summary>
    static void RefreshGuide(this FlyingObjectView self) => GuideFinger.Show(self, ref self.beginnerGuideFingerView,
        !self.HasReached(GameStatsType.HasClickFlyingObjectBtn), EBeginnerGuideFingerType.UI,
        self.templateObjTransform.Child("Gift/Button/E_Guide"));
}
