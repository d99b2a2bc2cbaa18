namespace Varnholt;

sealed class UILuckyTurntableViewComponent : ViewComponent
{
    const string Wheel = "EG_Content/Panel/EG_Turntable";

    [Bind("EG_Content/Panel/ES_CloseBtn")] public ESCloseBtn ESCloseBtn;
    [Bind("EG_Content/Panel/ES_GetBtn")] public ESGetBtn ESGetBtn;
    [Bind("EG_Content/Panel/ES_AdBtn")] public ESAdBtn ESAdBtn;
    [Bind("EG_Content/Panel/Foot/Spins")] public Node Spins;
    [Bind("EG_Content/Panel/Foot/Spins/E_CountText")] public Label E_CountText;
    [Bind(Wheel)] public Node EG_Turntable;
    [Bind(Wheel + "/EG_TurntableItemList")] public Node EG_TurntableItemList;
    [Bind(Wheel + "/E_Highlight")] public Image E_Highlight;
    [Bind(Wheel + "/E_Pointer")] public Image E_Pointer;
}

/// <summary>The lucky wheel. What a spin wins is drawn before it turns and paid after the light over its field has flickered.</summary>
sealed class UILuckyTurntable : WindowModel<UILuckyTurntableViewComponent>
{
    /// <summary>From the press to the payment: no button does anything meanwhile.</summary>
    public bool isRunning;
    public ESLuckyChooseItem[] list;
    /// <summary>Degrees from one field to the next.</summary>
    public int rewardAngle;
}

[AUIEvent(typeof(UILuckyTurntable), "UI_LuckyTurntable")]
sealed class UILuckyTurntableEventHandler : AUIEventHandler<UILuckyTurntable>
{
    protected override void RegisterUIEvent(UILuckyTurntable self)
    {
        self.list = [.. self.View.EG_TurntableItemList.Children.Select(cell => Binder.Widget<ESLuckyChooseItem>(self, cell))];
        self.View.ESGetBtn.AddListener(self.OnStartTurn);
        self.View.ESAdBtn.AddListener(self.OnAdStartTurn);
        self.View.ESCloseBtn.View.E_CloseButton.SetListener(self.HideWindow);
    }

    protected override void Show(UILuckyTurntable self, Entity? contextData)
    {
        var wheel = self.Wheel().GetComponent<LuckyTurntable>();
        var rewards = wheel.DocData.Rewards;
        wheel.OfferPrizes();
        self.rewardAngle = 360 / rewards.Length;
        for (int i = 0; i < self.list.Length; i++)
        {
            self.list[i].SetActive(i < rewards.Length);
            if (i >= rewards.Length) continue;
            self.list[i].View.uiTransform.Rotation = i * self.rewardAngle;
            self.list[i].Load(rewards[i].Reward, wheel.income);
        }
        self.StandAt(self.View.EG_TurntableItemList.Rotation);
        self.Refresh();
    }
}

static class UILuckyTurntableSystem
{
    const int FlyingIcons = 15;
    /// <summary>A hand that gives it a swing draws it back first: so many degrees, in so many seconds.</summary>
    const float DrawsBack = 10, DrawingBack = .15f;

    internal static TurntableComponent Wheel(this UILuckyTurntable self) => self.DomainScene().GetComponent<TurntableComponent>();

    internal static void Refresh(this UILuckyTurntable self)
    {
        var (view, wheel) = (self.View, self.Wheel());
        view.Spins.Active = wheel.HasTimes();
        view.ESGetBtn.SetActive(wheel.HasTimes() && wheel.IsFree());
        view.ESAdBtn.SetActive(wheel.HasTimes() && !wheel.IsFree());
        view.E_CountText.Text = TextFormat.TwoVarSplash($"{wheel.DailyMaxTimes - wheel.dailyTimes}", $"{wheel.DailyMaxTimes}");
        foreach (var button in (Button[])[view.ESGetBtn.View.E_GetButton, view.ESAdBtn.View.E_AdButton, view.ESCloseBtn.View.E_CloseButton])
            button.Interactable = !self.isRunning;
    }

    internal static void OnStartTurn(this UILuckyTurntable self)
    {
        AudioHelper.Click();
        self.StartTurn();
    }

    internal static void OnAdStartTurn(this UILuckyTurntable self)
    {
        AudioHelper.Click();
        AdHelper.ShowRewarded(Config.TbAdEventConfig.TurntableAdReward, Config.TbDesignEventConfig.TurntableAd, self.StartTurn);
    }

    static void StartTurn(this UILuckyTurntable self)
    {
        if (self.isRunning || !self.Wheel().HasTimes()) return;
        int field = self.Wheel().Spin();
        self.isRunning = true;
        self.Refresh();
        MainScreen.Refresh<ESSlewingBtn>();

        var config = Config.TbTurntableConfig;
        float seconds = RandomGenerator.RandFloat(config.RotationMinTime, config.RotationMaxTime, 1000);
        UIUtil.HoldCounters(DrawingBack + seconds, secret: true);
        float at = self.View.EG_TurntableItemList.Rotation;
        self.View.EG_Turntable.Stage.Tweens.Start(self.View.EG_TurntableItemList, DrawingBack, t => self.StandAt(at + DrawsBack * t))
            .Then(() => self.Turn(config.ExtraTurnCount * 360 + field * self.rewardAngle, seconds).Then(() => self.Flicker().Forget()));
    }

    /// <summary>Turns the ring clockwise until the field at that angle lies under the pointer.</summary>
    static Tween Turn(this UILuckyTurntable self, int degrees, float seconds)
    {
        var (ring, pointer) = (self.View.EG_TurntableItemList, self.View.E_Pointer.Node);
        float from = ring.Rotation % 360;      // the last spin left it turns away, and this one would have no way to go
        float Pegs() => -ring.Rotation / self.rewardAngle + .5f;      // that have passed: they stand between the fields
        int passed = (int)Pegs();
        return ring.Stage.Tweens.Start(ring, seconds, t =>
        {
            self.StandAt(from + (-degrees - from) * t);
            float pegs = Pegs();
            pointer.Rotation = MathF.Max(0, pegs - MathF.Floor(pegs) - .8f) * 80;      // each pushes it aside until it snaps back
            if ((int)pegs == passed) return;
            passed = (int)pegs;
            AudioHelper.Play(SoundKey.Tick);
        }, Ease.OutCirc);
    }

    /// <summary>Turns the ring there, and in it the prizes back, so that they can be read all the way round.</summary>
    internal static void StandAt(this UILuckyTurntable self, float angle)
    {
        self.View.EG_TurntableItemList.Rotation = angle;
        foreach (var field in self.list) field.View.Prize.Rotation = -angle - field.View.uiTransform.Rotation;
    }

    static async Task Flicker(this UILuckyTurntable self)
    {
        var (scene, wheel, config) = (self.DomainScene(), self.Wheel(), Config.TbTurntableConfig);
        var timers = TimeScaleComponent.Instance.UnscaleTimerComponent;
        int interval = (int)(config.FlickerIntervalTime * 1000);
        var won = wheel.GetComponent<LuckyTurntable>().reward!.Reward;
        if (won is { Type: TurntableRewardType.Money or TurntableRewardType.Diamond, Count: > 0 })
        {
            AudioHelper.Play(SoundKey.Win);
            UIUtil.FlyCurrency(scene, self.View.EG_Turntable.Box!.Middle, FlyingIcons,
                won.Type == TurntableRewardType.Money ? CurrencyType.Money : CurrencyType.Gem, typeof(UILuckyTurntable));
        }
        for (int toggles = 0; toggles < config.FlickerCount * 2; toggles++)
        {
            await timers.WaitAsync(interval);
            self.View.E_Highlight.SetActive(toggles % 2 == 0);
        }
        wheel.PayReward();
        self.isRunning = false;
        self.Refresh();
    }

    internal static void HideWindow(this UILuckyTurntable self)
    {
        if (self.isRunning) return;
        AudioHelper.Click();
        UIHelper.Get<UIMain>()?.View.ESTurnTableTipBtn.Start();
        UIHelper.Hide<UILuckyTurntable>();
    }

    /// <summary>At midnight the next spin is free again, also for those who have the wheel before them.</summary>
    [Event]
    public static void ResetDailyTimesEventUILuckyTurntableRefresh(EntityScene scene, TurntableResetDailyTimesEvent a) =>
        UIHelper.Visible<UILuckyTurntable>()?.Refresh();
}

sealed class ESLuckyChooseItemViewComponent : ViewComponent
{
    [Bind("Prize")] public Node Prize;
    [Bind("E_ItemIcon")] public Image E_ItemIcon;
    [Bind("E_ItemText")] public Label E_ItemText;
}

/// <summary>A field of the wheel.</summary>
sealed class ESLuckyChooseItem : Widget<ESLuckyChooseItemViewComponent>;

static class ESLuckyChooseItemSystem
{
    public static void Load(this ESLuckyChooseItem self, DocTurntableReward reward, double income)
    {
        var (icon, text) = (self.View.E_ItemIcon, self.View.E_ItemText);
        icon.Sprite = icon.Stage.Assets.Sprite(reward.SpritePath, self);
        (text.FontSize, text.Text) = (reward.Type == TurntableRewardType.Money ? 45 : 55, Amount(reward, income));
    }

    static string Amount(DocTurntableReward reward, double income) =>
        reward.Type == TurntableRewardType.Money ? NumberUnitConversion.ToUnit(income * reward.Count) : $"{reward.Count}";
}
