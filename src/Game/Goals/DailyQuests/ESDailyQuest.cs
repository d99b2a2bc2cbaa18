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
        row => row.ESGetBtn.AddListener(row.OnGet),
        row => row.RefreshInScrollView(self.list[row.index]));

    /// <summary>What can be claimed comes first, and last what has been claimed.</summary>
    public static void Refresh(this ESDailyQuest self)
    {
        self.list = [.. self.DomainScene().GetComponent<DailyQuestComponent>().list
            .Where(quest => quest.DocData.DailyQuestType == self.dailyQuestType && quest.IsAsked())
            .OrderBy(static quest => quest.isFinish ? 2 : quest.IsMax() ? 0 : 1)];
        self.View.E_ScrollView.Show(self.list.Length);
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
    [Bind("Panel/ES_GrayGetBtn")] public ESGrayGetBtn ESGrayGetBtn;
    [Bind("Panel/EG_Finish")] public Node EG_Finish;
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
        // the sum of coins: others name their number themselves
        self.E_Desc.SetTextByKey(quest.DocData.Info, NumberUnitConversion.Price(quest.totalProgress, quest.progress));
        self.ESGetBtn.SetActive(quest.CanFinish());
        self.ESGrayGetBtn.SetActive(!quest.IsMax());
        self.EG_Finish.SetActive(quest.isFinish);
        self.ESProgressBar.SetFillAmount(quest.GetProgressPercentage(), anim: false);
        self.E_ProgressText.Text = quest.DocData.Type == QuestType.Income ? NumberUnitConversion.Towards(quest.progress,
            quest.totalProgress)
            : TextFormat.TwoVarSplash(Amount(quest, quest.progress), Amount(quest, quest.totalProgress));
    }

    static string Amount(DailyQuest quest, double amount) =>
        quest.DocData.Type == QuestType.GameTime ? TimeFormat.MinuteSecondFormat(amount) : $"{amount}";

    const int Points = 10;

    internal static void OnGet(this Scroll_ItemDailyQuest self)
    {
        if (!self.data.Finish()) return;
        AudioHelper.Money();
        var (scene, row, from) = (self.DomainScene(), self.data.DocData, self.ESGetBtn.View.uiTransform.Box!.Middle);
        UIUtil.FlyReward(scene, from, row.Reward, typeof(UIDailyQuest));
        if (row.CurrencyCount > 0 && UIHelper.Visible<UIDailyQuest>() is { } window)
            UIUtil.ShowParticle(scene, typeof(UIDailyQuest), from, window.BarOf(row.DailyQuestType).View.E_Icon.Node, Points,
                ResourcesPathWrap.DailyQuestCurrency, new(1, 1)).Forget();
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
