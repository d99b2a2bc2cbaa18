namespace Varnholt;

sealed class ESQuestBarViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_Way")] public Button E_Way;
    [Bind("E_FinishBg")] public Image E_FinishBg;
    [Bind("ES_ProgressBar")] public ESProgressBar ESProgressBar;
    [Bind("E_QuestName")] public Label E_QuestName;
    [Bind("E_QuestCommIcon")] public Image E_QuestCommIcon;
    [Bind("E_QuestFruitIcon")] public Image E_QuestFruitIcon;
    [Bind("E_ProgressText")] public Label E_ProgressText;
    [Bind("E_RewardGrid/E_RewardIcon")] public Image E_RewardIcon;
    [Bind("E_RewardGrid/E_RewardNum")] public Label E_RewardNum;
    [Bind("EG_Guide")] public Node EG_Guide;
}

/// <summary>The strip with the current main quest. It leads to where that is done, and claims its reward then.</summary>
sealed class ESQuestBar : Widget<ESQuestBarViewComponent>
{
    public Quest? quest;
    public BeginnerGuideFingerView? finger;
    /// <summary>Points to where the quest is done.</summary>
    public BeginnerGuideFingerView? way;
}

static class ESQuestBarSystem
{
    [Bound]
    public static void RegisterUIEvent(this ESQuestBar self)
    {
        self.View.E_Button.AddListener(self.ClickFinish);
        self.View.E_Way.AddListener(self.Press);
    }

    /// <summary>Claims the reward, or leads to where that is earned.</summary>
    static void Press(this ESQuestBar self)
    {
        if (self.quest!.CanFinish()) { self.ClickFinish(); return; }
        AudioHelper.Click();
        QuestWay.Show(self);
    }

    [Redraw]
    public static void Refresh(this ESQuestBar self)
    {
        self.quest = QuestHelper.GetCurQuest(self.DomainScene());
        self.SetActive(self.quest != null);
        if (self.quest is not { DocData: { } row } quest) return;

        var view = self.View;
        var crop = CropOf(quest, row);
        view.E_QuestName.SetTextByKey(row.Info, crop == null ? [] : [L10NHelper.Text(crop.ItemName)]);
        view.E_QuestFruitIcon.SetActive(crop != null);
        view.E_QuestCommIcon.SetActive(crop == null);
        if (crop != null) view.E_QuestFruitIcon.Sprite = self.Sprite(crop.BigSpritePath);
        else view.E_QuestCommIcon.Sprite = self.Sprite(row.RewardIcon);
        view.E_RewardIcon.Sprite = self.Sprite(row.Reward.Image);
        view.E_RewardNum.Text = NumberUnitConversion.ToUnit(row.Reward.Count);
        self.RefreshCount();
    }

    static Sprite Sprite(this ESQuestBar self, string key) => self.View.uiTransform.Stage.Assets.Sprite(key, self);

    static DocItem? CropOf(Quest quest, DocQuest row) => row.Type switch
    {
        QuestType.HarvestFruit => Config.TbItem.GetOrDefault(quest.param),
        QuestType.Upgrade or QuestType.Unlock => ProducerHelper.GetProducer(quest.DomainScene(), quest.param)?.DocItem,
        _ => null,
    };

    public static void RefreshCount(this ESQuestBar self)
    {
        if (self.quest is not { DocData: { } row } quest) return;
        var (view, done) = (self.View, quest.CanFinish());
        view.ESProgressBar.SetFillAmount((float)(quest.progress / row.Count), anim: true);
        view.E_ProgressText.Text = row.Type == QuestType.Income ? NumberUnitConversion.Towards(quest.progress, row.Count)
            : TextFormat.TwoVarSplash($"{quest.progress}", $"{row.Count}");
        view.ESProgressBar.SetActive(!done);
        view.E_ProgressText.SetActive(!done);
        view.E_FinishBg.SetActive(done);
        view.E_Button.SetActive(done);
        self.RefreshGuide();
    }

    /// <summary>A finger shows how to claim, until the player has done it once.</summary>
    static void RefreshGuide(this ESQuestBar self)
    {
        bool wanted = self.quest?.CanFinish() == true && !self.HasReached(GameStatsType.HasFinishQuest);
        GuideFinger.Show(self, ref self.finger, wanted, EBeginnerGuideFingerType.UI, self.View.EG_Guide);
    }

    /// <summary>
    /// The strip has turned to the next quest, and <see cref="OnFinish"/> has run, when a claim returns. Each pays what it has promised.
    /// </summary>
    static void ClickFinish(this ESQuestBar self)
    {
        if (self.quest is not { } quest || !quest.CanFinish()) return;
        QuestHelper.GetQuestReward(self.DomainScene(), quest.configId);
        self.FlyReward(quest, self.View.E_Button.Node);
    }

    public static void OnFinish(this ESQuestBar self, Quest quest)
    {
        AudioHelper.Money();
        self.Reach(GameStatsType.HasFinishQuest);
        self.FlyReward(quest, self.View.ESProgressBar.View.uiTransform);
        self.RefreshGuide();
    }

    static void FlyReward(this ESQuestBar self, Quest quest, Node from) =>
        UIUtil.FlyReward(self.DomainScene(), from.Box!.Middle, quest.DocData!.Reward);

    [Event]
    public static void QuestFeatureActivateEventUIMainRefresh(EntityScene scene, QuestAvailableEvent a) =>
        MainScreen.Refresh<ESQuestBar>();
    [Event]
    public static void QuestAddProgressEventUIMainRefresh(EntityScene scene, QuestAddProgressEvent a) =>
        UIHelper.Get<UIMain>()?.View.ESQuestBar.RefreshCount();

    [Event]
    public static void QuestFinishEventUIMainRefresh(EntityScene scene, QuestFinishEvent a)
    {
        MainScreen.Refresh<ESQuestBar>();
        UIHelper.Get<UIMain>()?.View.ESQuestBar.OnFinish(a.data);
    }
}
