namespace Varnholt;

sealed class UIAchievementViewComponent : ViewComponent
{
    [Bind("Panel/Bg/E_LoopVerticalScrollView")] public ListView E_LoopVerticalScrollView;
    [Bind("Panel/ES_CloseBtn")] public ESCloseBtn ESCloseBtn;
    /// <summary>Comes with the last cup, and leads on.</summary>
    [Bind("Panel/E_Next")] public Button E_Next;
    [Bind("Panel/E_Next/E_NextText")] public Label E_NextText;
}

/// <summary>The shelf with the cups that the farm has earned and those still to come.</summary>
sealed class UIAchievement : WindowModel<UIAchievementViewComponent>;

[AUIEvent(typeof(UIAchievement), "UI_Achievement")]
sealed class UIAchievementEventHandler : AUIEventHandler<UIAchievement>
{
    protected override void RegisterUIEvent(UIAchievement self) => self.View.E_LoopVerticalScrollView.SetRows<Scroll_ItemAchievementInfo>(self,
        row => row.ESGetBtn.AddListener(() => self.OnGet(row)),
        row => row.RefreshInScrollView(AchievementHelper.GetComponent(self.DomainScene()).childList[row.index]));

    protected override void Show(UIAchievement self, Entity? contextData)
    {
        self.View.E_LoopVerticalScrollView.Show(AchievementHelper.GetComponent(self.DomainScene()).childList.Count);
        self.PointOn();
    }
}

static class UIAchievementSystem
{
    internal static void PointOn(this UIAchievement self)
    {
        self.View.E_Next.Node.Active = AchievementHelper.GetComponent(self.DomainScene()).childList.TrueForAll(AchievementSystem.IsMax);
        if (self.View.E_Next.Node.Active) self.View.E_NextText.Text = $"{L10NHelper.Text("achievement/all")}\n{Advice.PointOn(self.DomainScene(), self.View.E_Next)}".TrimEnd();
    }

    /// <summary>One press takes all that wait.</summary>
    internal static void OnGet(this UIAchievement self, Scroll_ItemAchievementInfo pressed)
    {
        var waiting = AchievementHelper.GetComponent(self.DomainScene()).childList.Where(AchievementSystem.CanLevelUp).ToList();
        if (waiting.Count == 0) return;
        Prize.ShowIncome(self.DomainScene(), pressed.uiTransform.Box!.Middle, waiting.Sum(AchievementSystem.GetGain));
        foreach (var award in waiting)
            if (award.LevelUp()) self.Children.Values.OfType<Scroll_ItemAchievementInfo>().FirstOrDefault(row => row.uiTransform.Active && row.achievement == award)?.Celebrate();
        self.PointOn();
    }
}

[DrawnAs("Item_AchievementInfo")]
sealed class Scroll_ItemAchievementInfo : ScrollItem
{
    [Bind("Bg/E_Icon")] public Image E_Icon;
    [Bind("Bg/E_RewardText")] public Label E_RewardText;
    [Bind("Bg/E_DescText")] public Label E_DescText;
    [Bind("Bg/ES_ProgressBar")] public ESProgressBar ESProgressBar;
    [Bind("Bg/E_Prize")] public Image E_Prize;
    [Bind("Bg/ES_GetBtn")] public ESGetBtn ESGetBtn;
    [Bind("Bg/ES_GrayGetBtn")] public ESGrayGetBtn ESGrayGetBtn;
    [Bind("Bg/Best")] public BestMark best;
    public Achievement achievement;
}

static class Scroll_ItemAchievementInfoSystem
{
    public static void RefreshInScrollView(this Scroll_ItemAchievementInfo self, Achievement achievement)
    {
        self.achievement = achievement;
        var (row, wanted) = (achievement.DocData, achievement.GetAchievementPoint());
        self.E_Icon.Sprite = self.uiTransform.Stage.Assets.Sprite($"achievement_{row.Id}", self);
        self.E_RewardText.SetTextByKey(row.Title);
        self.RefreshDesc();
        double earned = Math.Min(achievement.totalAchievementPoint, wanted);
        self.ESProgressBar.SetFillAmount((float)(earned / wanted), anim: true);
        self.ESProgressBar.SetText(NumberUnitConversion.Towards(earned, wanted));
        self.ESGrayGetBtn.PointAt(self.ESProgressBar.View.uiTransform);
        self.RefreshBtn();
    }

    /// <summary>Once it is earned nothing has to be collected any more: it tells what it brings.</summary>
    static void RefreshDesc(this Scroll_ItemAchievementInfo self)
    {
        string gain = RichTextHelper.PerSecond(self.achievement.GetGain());
        self.E_DescText.Text = self.achievement.IsMax() ? L10NHelper.Text("gift/earns", gain) : self.achievement.IsUnlock() ? gain : L10NHelper.Text(self.achievement.DocData.Desc, NumberUnitConversion.ToUnit(self.achievement.GetRest()));
    }

    static void RefreshBtn(this Scroll_ItemAchievementInfo self)
    {
        self.E_Prize.SetActive(self.achievement.IsMax());
        self.ESGetBtn.SetActive(self.achievement.CanLevelUp());
        self.best.Show(self.achievement.CanLevelUp() && BargainsSystem.IsBest(self.achievement));
        self.ESGrayGetBtn.SetActive(!self.achievement.IsUnlock());
    }

    internal static void Celebrate(this Scroll_ItemAchievementInfo self)
    {
        self.RefreshDesc();
        self.RefreshBtn();
        UIUtil.Jump(self.E_Prize.Node);
    }
}
