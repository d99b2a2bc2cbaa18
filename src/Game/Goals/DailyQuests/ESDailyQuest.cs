namespace Varnholt;

sealed class ESDailyQuestViewComponent : ViewComponent { [Bind("E_ScrollView")] public ListView E_ScrollView; }

/// <summary>The quests of a set.</summary>
sealed class ESDailyQuest : Widget<ESDailyQuestViewComponent>
{
    public DailyQuestType dailyQuestType;
    /// <summary>In the order in which they are shown. It stays while the player looks, so that nothing jumps away from the mouse.</summary>
    public DailyQuest[] list = [];
}

static class ESDailyQuestSystem
{
    [Bound]
    public static void RegisterUIEvent(this ESDailyQuest self) => self.View.E_ScrollView.SetRows<Scroll_ItemDailyQuest>(self,
        row =>
        {
            row.ESGetBtn.AddListener(() => self.OnGet(row));
            row.ESWayBtn.AddListener(() => self.OnWay(row.data));
        },
        row => row.RefreshInScrollView(self.list[row.index]));

    /// <summary>One press takes all that wait.</summary>
    static void OnGet(this ESDailyQuest self, Scroll_ItemDailyQuest pressed)
    {
        var done = self.list.Where(static quest => quest.Finish()).ToList();
        if (done.Count == 0) return;
        Prize.Show(self.DomainScene(), pressed.uiTransform.Box!.Middle, RewardHelper.Sum(done.Select(static quest => quest.DocData.Reward)));
        foreach (var quest in done)
            (self.Children.Values.OfType<Scroll_ItemDailyQuest>().FirstOrDefault(row => row.uiTransform.Active && row.data == quest) ?? pressed).FlyReward(quest);
    }

    static void OnWay(this ESDailyQuest self, DailyQuest quest)
    {
        AudioHelper.Click();
        var scene = self.DomainScene();
        scene.GetComponent<UIComponent>().UncoverFarm();
        QuestWay.Find(scene, quest.DocData.Type)?.Invoke();
    }

    /// <summary>What can be claimed comes first, then what can be done, then what still has to open, and last what has been claimed.</summary>
    public static void Refresh(this ESDailyQuest self)
    {
        self.list = [.. self.DomainScene().GetComponent<DailyQuestComponent>().list
            .Where(quest => quest.DocData.DailyQuestType == self.dailyQuestType && quest.IsInReach())
            .OrderBy(quest => quest.isFinish ? 3 : quest.IsMax() ? 0 : quest.ClosedGate() == null ? 1 : 2)];
        self.View.E_ScrollView.Show(self.list.Length);
    }

    [Update]
    public static void ESDailyQuestUpdateSystem(ESDailyQuest self)
    {
        if (!self.View.uiTransform.Shown) return;
        foreach (var child in self.Children.Values) if (child is Scroll_ItemDailyQuest { data.DocData.Type: QuestType.Package or QuestType.HarvestGrass } row) row.RefreshObstacle();
    }

    public static void RefreshQuest(this ESDailyQuest self, DailyQuest quest)
    {
        foreach (var child in self.Children.Values) if (child is Scroll_ItemDailyQuest row && row.data == quest) row.Refresh();
    }
}

[DrawnAs("Item_DailyQuest")]
sealed class Scroll_ItemDailyQuest : ScrollItem
{
    [Bind("Panel/E_Picture")] public Image E_Picture;
    [Bind("Panel/MiddleArea/E_Desc")] public Label E_Desc;
    [Bind("Panel/ES_ProgressBar")] public ESProgressBar ESProgressBar;
    [Bind("Panel/E_ProgressText")] public Label E_ProgressText;
    [Bind("Panel/EG_Reward/ES_DailyQuestReward1")] public ESDailyQuestReward ESDailyQuestReward1;
    [Bind("Panel/EG_Reward/ES_DailyQuestReward2")] public ESDailyQuestReward ESDailyQuestReward2;
    [Bind("Panel/ES_GetBtn")] public ESGetBtn ESGetBtn;
    /// <summary>Leads to where it is done.</summary>
    [Bind("Panel/ES_WayBtn")] public ESGetBtn ESWayBtn;
    /// <summary>Stands there where no way leads on: time has to pass.</summary>
    [Bind("Panel/ES_GrayGetBtn")] public ESGrayGetBtn ESGrayGetBtn;
    [Bind("Panel/EG_Finish")] public Node EG_Finish;
    [Bind("Panel/EG_Closed")] public Node EG_Closed;
    [Bind("Panel/EG_Closed/E_Reason")] public Image E_Reason;
    [Bind("Panel/EG_Closed/E_Opener")] public Label E_Opener;
    public DailyQuest data;
}

static class Scroll_ItemDailyQuestSystem
{
    public static void RefreshInScrollView(this Scroll_ItemDailyQuest self, DailyQuest quest)
    {
        self.data = quest;
        var row = quest.DocData;
        self.E_Picture.Sprite = self.uiTransform.Stage.Assets.Sprite($"quest_{row.Type}", self);
        self.ESDailyQuestReward1.SetValue(row.CurrencyCount);
        self.ESDailyQuestReward2.SetValue(row.Reward.Count);
        self.ESGrayGetBtn.PointAt(self.E_ProgressText.Node);
        self.Refresh();
    }

    public static void Refresh(this Scroll_ItemDailyQuest self)
    {
        var quest = self.data;
        self.E_Desc.SetTextByKey(quest.DocData.Info, NumberUnitConversion.Price(quest.totalProgress, quest.progress));      // the sum of coins: others name their number themselves
        self.ESGetBtn.SetActive(quest.CanFinish());
        self.EG_Finish.SetActive(quest.isFinish);
        self.RefreshObstacle();
        self.ESProgressBar.SetFillAmount(quest.GetProgressPercentage(), anim: false);
        self.E_ProgressText.Text = quest.IsMax() && quest.DocData.Type != QuestType.SellFlower && QuestHelper.IsUsedUp(self.DomainScene(), quest.DocData.Type) ? L10NHelper.Text("daily/none-left")      // it may have counted as done
            : quest.DocData.Type == QuestType.Income ? NumberUnitConversion.Towards(quest.progress, quest.totalProgress)
            : TextFormat.TwoVarSplash(Amount(quest, quest.progress), Amount(quest, quest.totalProgress));
    }

    /// <summary>The merchant comes, or a weed, while the player looks.</summary>
    public static void RefreshObstacle(this Scroll_ItemDailyQuest self)
    {
        string? obstacle = self.data.GetObstacle();
        self.EG_Closed.SetActive(obstacle != null);
        self.E_Opener.Text = obstacle ?? "";
        bool leads = obstacle == null && !self.data.IsMax() && QuestWay.Find(self.DomainScene(), self.data.DocData.Type) != null;
        self.ESWayBtn.SetActive(leads);
        self.ESGrayGetBtn.SetActive(!leads && !self.data.IsMax());
        if (obstacle != null) self.E_Reason.Sprite = self.uiTransform.Stage.Assets.Sprite(self.data.ClosedGate() != null ? "icon_lock" : "T_时间", self);      // what only takes time is not locked
    }

    static string Amount(DailyQuest quest, double amount) => quest.DocData.Type == QuestType.GameTime ? TimeFormat.MinuteSecondFormat(amount) : $"{amount}";

    const int Points = 10;

    internal static void FlyReward(this Scroll_ItemDailyQuest self, DailyQuest quest)
    {
        var (scene, row, from) = (self.DomainScene(), quest.DocData, self.ESGetBtn.View.uiTransform.Box!.Middle);
        UIUtil.FlyReward(scene, from, row.Reward, typeof(UIDailyQuest));
        if (UIHelper.Visible<UIDailyQuest>() is { } window)
            UIUtil.ShowParticle(scene, typeof(UIDailyQuest), from, window.BarOf(row.DailyQuestType).View.E_Icon.Node, Points, ResourcesPathWrap.DailyQuestCurrency, new(1, 1)).Forget();
    }
}

sealed class ESDailyQuestRewardViewComponent : ViewComponent { [Bind("E_Text")] public Label E_Text; }

/// <summary>One of the things that a quest pays; away if it pays nothing of that.</summary>
sealed class ESDailyQuestReward : Widget<ESDailyQuestRewardViewComponent>;

static class ESDailyQuestRewardSystem
{
    public static void SetValue(this ESDailyQuestReward self, int value)
    {
        self.SetActive(value > 0);
        self.View.E_Text.Text = $"{value}";
    }
}
