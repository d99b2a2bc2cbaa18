namespace Varnholt;

/// <summary>A gift on its way over the screen: from side to side, with a rest at each, until it is pressed or has to go on.</summary>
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
    const float Entry = 2, Gather = 1, Below = 200;
    /// <summary>Parts of the screen's width and height at which a gift rests.</summary>
    const float Side = 1 / 4.5f;
    static readonly float[] heights = [Side, .5f, 1 - Side];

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
        self.templateObjTransform.Child("Gift/Button").Get<Button>()!.AddListener(self.OnFlyButton);
        self.templateObjTransform.Position = Corner(left: true);
        self.RefreshGuide();
        self.FlyAbout().Forget();
    }

    /// <summary>Of the window as it is now, in units of its canvas.</summary>
    static Vector2 OnScreen(float x, float y) => Global.Instance.Stage.View.CanvasSize * new Vector2(x - .5f, y - .5f);
    static Vector2 Corner(bool left) => OnScreen(left ? 0 : 1, 0) - new Vector2(0, Below);

    static async Task FlyAbout(this FlyingObjectView self)
    {
        var until = self.flight.Token;
        double leaves = Global.Instance.Stage.Seconds + Rules.FlyingObjectTotalTime;
        bool InTime() => Global.Instance.Stage.Seconds < leaves;

        await self.Move(self.NextPoint(), Entry, until);
        while (!until.IsCancellationRequested && InTime())
        {
            await self.Drift(self.NextPoint(), until);
            if (!until.IsCancellationRequested && InTime()) await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync((int)Rules.FlyingObjectWaitTime * 1000, until);
        }
        if (until.IsCancellationRequested) return;
        await self.Move(Vector2.Zero, Gather, until);
        if (!until.IsCancellationRequested) await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync((int)Rules.FlyingObjectWaitTime * 1000, until);
        if (!until.IsCancellationRequested) await self.Drift(Corner(self.onTheLeft), until);
        if (until.IsCancellationRequested) return;
        Gift(self).AddTemp();
        self.Dispose();
    }

    /// <summary>On the other side, at any height.</summary>
    static Vector2 NextPoint(this FlyingObjectView self)
    {
        self.onTheLeft = !self.onTheLeft;
        return OnScreen(self.onTheLeft ? Side : 1 - Side, RandomGenerator.RandomArray(heights));
    }

    static Task Move(this FlyingObjectView self, Vector2 to, float seconds, CancellationToken until) =>
        Wait(self.templateObjTransform.MoveLocalTo(to, seconds, Ease.InOutQuad), seconds, until);

    /// <summary>In a light arc, as the wind takes it.</summary>
    static Task Drift(this FlyingObjectView self, Vector2 to, CancellationToken until)
    {
        var from = self.templateObjTransform.Position;
        float height = from.Y * 1.2f;
        var way = new Vector2((to.X - from.X) / 5, 0);
        Vector2 At(int step) => new Vector2(from.X, height) + step * way;
        return Wait(self.templateObjTransform.MoveAlong([from, At(1), At(2), At(3), to], Rules.FlyingObjectMoveDuration, Ease.InOutQuad), Rules.FlyingObjectMoveDuration, until);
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

    /// <summary>A finger points to it until the player has pressed one.</summary>
    static void RefreshGuide(this FlyingObjectView self) => GuideFinger.Show(self, ref self.beginnerGuideFingerView,
        !self.DomainScene().GetComponent<GameStatsComponent>().GetBool(GameStatsType.HasClickFlyingObjectBtn), EBeginnerGuideFingerType.UI, self.templateObjTransform.Child("Gift/Button/E_Guide"));
}
