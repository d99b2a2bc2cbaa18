namespace Varnholt;

// Small parts of many windows. What they show is decided by those who hold them.

sealed class ESCloseBtnViewComponent : ViewComponent { [Bind("E_CloseButton")] public Button E_CloseButton; }
/// <summary>Closes the window it belongs to.</summary>
sealed class ESCloseBtn : Widget<ESCloseBtnViewComponent>;

static class ESCloseBtnSystem
{
    [Bound] public static void RegisterUIEvent(this ESCloseBtn self) => self.View.E_CloseButton.AddListener(self.OnClose);

    static void OnClose(this ESCloseBtn self)
    {
        AudioHelper.Click();
        Entity owner = self;
        while (owner is not UIWindow) owner = owner.Parent;
        self.DomainScene().GetComponent<UIComponent>().HideWindow(((UIWindow)owner).WindowId);
    }
}

sealed class ESGetBtnViewComponent : ViewComponent
{
    [Bind("E_GetButton")] public Button E_GetButton;
    [Bind("E_GetButton/E_GetText")] public Label E_GetText;
}
sealed class ESGetBtn : Widget<ESGetBtnViewComponent>;
sealed class ESGrayGetBtn : Widget<ESGetBtnViewComponent>;

sealed class ESGreatBtnViewComponent : ViewComponent
{
    [Bind("E_GreatButton")] public Button E_GreatButton;
    [Bind("E_GreatButton/E_GreatText")] public Label E_GreatText;
}
sealed class ESGreatBtn : Widget<ESGreatBtnViewComponent>;

sealed class ESFreeBtnViewComponent : ViewComponent
{
    [Bind("E_FreeButton")] public Button E_FreeButton;
    [Bind("E_FreeButton/E_FreeText")] public Label E_FreeText;
}
sealed class ESFreeBtn : Widget<ESFreeBtnViewComponent>;

sealed class ESMaxBtnViewComponent : ViewComponent { [Bind("E_MaxButton")] public Image E_MaxButton; }
/// <summary>Says that there is no higher level.</summary>
sealed class ESMaxBtn : Widget<ESMaxBtnViewComponent>;

sealed class ESCanNotUnlockBtnViewComponent : ViewComponent
{
    [Bind("E_CanNotUnlockButton")] public Button E_CanNotUnlockButton;
    [Bind("E_CanNotUnlockButton/E_Text")] public Label E_Text;
}
/// <summary>A lock. It says what opens it.</summary>
sealed class ESCanNotUnlockBtn : Widget<ESCanNotUnlockBtnViewComponent>;

sealed class ESResetBtnViewComponent : ViewComponent
{
    [Bind("E_RestButton")] public Button E_RestButton;
    [Bind("E_RestButton/E_ResetText")] public Label E_ResetText;
}
/// <summary>Lets something begin anew.</summary>
sealed class ESResetBtn : Widget<ESResetBtnViewComponent>;

sealed class ESResetConditionViewComponent : ViewComponent
{
    [Bind("E_Count")] public Label E_Count;
    [Bind("E_Text")] public Label E_Text;
    [Bind("E_Icon")] public Image E_Icon;
}
/// <summary>What has to be there before something can begin anew, and how much of it there is.</summary>
sealed class ESResetCondition : Widget<ESResetConditionViewComponent>;

static class ESCanNotUnlockBtnSystem
{
    [Bound] public static void RegisterUIEvent(this ESCanNotUnlockBtn self) => self.View.E_CanNotUnlockButton.AddListener(self.OnPress);

    public static void SetGate(this ESCanNotUnlockBtn self, string opener)
    {
        self.View.E_Text.SetActive(true);
        self.View.E_Text.Text = opener;
    }

    /// <summary>Nothing opens, but the eye is led to the reason.</summary>
    static void OnPress(this ESCanNotUnlockBtn self)
    {
        AudioHelper.Click();
        UIUtil.Jump(self.View.E_Text.Node);
    }
}

sealed class ESLevelTextViewComponent : ViewComponent { [Bind("E_LevelText")] public Label E_LevelText; }
sealed class ESLevelText : Widget<ESLevelTextViewComponent>;

sealed class ESTimeTextViewComponent : ViewComponent { [Bind("E_TimeText")] public Label E_TimeText; }
sealed class ESTimeText : Widget<ESTimeTextViewComponent>;

sealed class ESTimeImgViewComponent : ViewComponent
{
    [Bind("ES_TimeText")] public ESTimeText ESTimeText;
    [Bind("E_TimeIcon")] public Image E_TimeIcon;
}
sealed class ESTimeImg : Widget<ESTimeImgViewComponent>;

static class CommonWidgetSystem
{
    public static void SetActive(this Widget self, bool active) => self.Bound.uiTransform.SetActive(active);

    /// <summary>Makes this the one thing that a click does.</summary>
    public static void AddListener(this ESGetBtn self, Action action) => self.View.E_GetButton.SetListener(action);
    public static void AddListener(this ESGreatBtn self, Action action) => self.View.E_GreatButton.SetListener(action);
    public static void AddListener(this ESFreeBtn self, Action action) => self.View.E_FreeButton.SetListener(action);
    public static void AddListener(this ESResetBtn self, Action action) => self.View.E_RestButton.SetListener(action);

    public static void SetText(this ESGetBtn self, string text) => self.View.E_GetText.Text = text;
    /// <summary>Pressed too early, it says so and points at what is missing.</summary>
    public static void PointAt(this ESGrayGetBtn self, Node missing)
    {
        self.View.E_GetText.SetTextByKey(TextKey.CommonGet);
        self.View.E_GetButton.SetListener(() =>
        {
            AudioHelper.Click();
            self.View.E_GetText.SetTextByKey(TextKey.CommonNotYet);
            UIUtil.Jump(missing);
        });
    }

    public static void SetText(this ESGetBtn self, double money) =>
        self.SetText(RichTextHelper.GetMoneyFormat(NumberUnitConversion.ToUnit(money)));
    public static void SetText(this ESLevelText self, int level) =>
        self.View.E_LevelText.Text = string.Format(TextFormat.levelFormat2, level);
    public static void SetText(this ESResetCondition self, int count, int needed) =>
        self.View.E_Count.Text = $"({TextFormat.TwoVarSplash($"{count}", $"{needed}")})";
    public static void SetText(this ESTimeText self, ETimeFormatType type, double seconds) =>
        self.View.E_TimeText.Text = TimeFormat.Translate(type, seconds) ?? "";
    public static void SetText(this ESTimeImg self, ETimeFormatType type, double seconds) => self.View.ESTimeText.SetText(type, seconds);
}

sealed class ESProgressBarViewComponent : ViewComponent
{
    [Bind("E_ProgressBg/E_Progress")] public Image E_Progress;
    [Bind("E_ProgressBg/E_Progress_Max")] public Image E_Progress_Max;
    [Bind("E_Text")] public Label E_Text;
}
sealed class ESProgressBar : Widget<ESProgressBarViewComponent> { public Tween? filling; }

static class ESProgressBarSystem
{
    /// <summary>A bar grows visibly and shrinks at once. Full, it shows its mark.</summary>
    public static void SetFillAmount(this ESProgressBar self, float part, bool anim)
    {
        self.filling?.Kill();
        var bar = self.View.E_Progress;
        float from = bar.Fill;
        if (!anim || part <= from) Fill(1);
        else self.filling = bar.Stage.Tweens.Start(bar.Node, .5f, Fill, Ease.Linear);

        void Fill(float t)
        {
            bar.Fill = from + (part - from) * t;
            self.View.E_Progress_Max.SetActive(t >= 1 && part >= 1);
        }
    }

    public static void SetText(this ESProgressBar self, string text) => self.View.E_Text.Text = text;
    public static void SetImage(this ESProgressBar self, string key) =>
        self.View.E_Progress.Sprite = self.View.E_Progress.Stage.Assets.Sprite(key, self);
}

sealed class ESStarBarViewComponent : ViewComponent { [Bind("EG_StarGroup")] public Node EG_StarGroup; }
sealed class ESStarBar : Widget<ESStarBarViewComponent>;

static class ESStarBarSystem
{
    /// <summary>Lights the first so many slots.</summary>
    public static void Refresh_NowStar(this ESStarBar self, int star)
    {
        var slots = self.View.EG_StarGroup.Children;
        for (int i = 0; i < slots.Count; i++) slots[i].Children[0].Active = i < star;
    }
}

sealed class ESGetItemViewComponent : ViewComponent
{
    [Bind("E_Icon")] public Image E_Icon;
    [Bind("E_Packet")] public Node E_Packet;
    [Bind("E_Packet/E_BigIcon")] public Image E_BigIcon;
    [Bind("E_Count")] public Label E_Count;
}
/// <summary>A reward with its amount.</summary>
sealed class ESGetItem : Widget<ESGetItemViewComponent>;

static class ESGetItemSystem
{
    public static void Load(this ESGetItem self, ItemCount item)
    {
        bool isSeed = item.rewardType == ERewardType.Prop;
        self.View.E_Packet.Active = isSeed;
        self.View.E_Icon.SetActive(!isSeed);
        var icon = isSeed ? self.View.E_BigIcon : self.View.E_Icon;
        icon.Sprite = icon.Stage.Assets.Sprite(item.rewardType switch
        {
            ERewardType.Money => PictureKey.TradeMarket_Money,
            ERewardType.Gem => PictureKey.TradeMarket_GoldenTicket,
            ERewardType.AdTicket => PictureKey.Store_AdTicket,
            ERewardType.Exp => PictureKey.TradeMarket_Exp,
            _ => item.sprite ?? Config.TbItem.Get(item.itemId).BigSpritePath,
        }, self);
        self.View.E_Count.SetActive(item.sprite == null);      // there is only one of it
        self.View.E_Count.Text = item.rewardType == ERewardType.Money ? NumberUnitConversion.ToUnit(item.count) : $"{item.count}";
    }
}
