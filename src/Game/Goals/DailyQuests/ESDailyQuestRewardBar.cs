namespace Varnholt;

sealed class ESDailyQuestRewardBarViewComponent : ViewComponent
{
    [Bind("Panel/ES_DailyQuestRewardItem1")] public ESDailyQuestRewardItem ESDailyQuestRewardItem1;
    [Bind("Panel/ES_DailyQuestRewardItem2")] public ESDailyQuestRewardItem ESDailyQuestRewardItem2;
    [Bind("Panel/ES_ProgressBar")] public ESProgressBar ESProgressBar;
    [Bind("Panel/EG_Currency/E_ProgressText")] public Label E_ProgressText;
    [Bind("Panel/EG_Currency/E_Icon")] public Image E_Icon;
    [Bind("Panel/E_Button")] public Button E_Button;
    /// <summary>The points that it adds.</summary>
    [Bind("Panel/E_Button/Sum/E_More")] public Label E_More;
    [Bind("Panel/E_Button/ES_AdMark")] public ESAdMark ESAdMark;
    [Bind("Panel/E_TimeText")] public Label E_TimeText;
}

/// <summary>The points of a set on the way to its chests, and how long it still lasts.</summary>
sealed class ESDailyQuestRewardBar : Widget<ESDailyQuestRewardBarViewComponent>
{
    public DailyQuestType dailyQuestType;
    /// <summary>The seconds that the countdown shows.</summary>
    public int shownSeconds;
}

static class ESDailyQuestRewardBarSystem
{
    static DailyQuestComponent Quests(Entity self) => self.DomainScene().GetComponent<DailyQuestComponent>();

    [Bound]
    public static void RegisterUIEvent(this ESDailyQuestRewardBar self)
    {
        self.View.E_Button.AddListener(self.OnAd);
        self.View.E_More.Text = $"+{Config.TbQuestConfig.DailyQuestCurrencyReward}";
    }

    /// <summary>Decides for good whose points it shows.</summary>
    public static void Show(this ESDailyQuestRewardBar self, DailyQuestType type)
    {
        self.dailyQuestType = type;
        var chests = Quests(self).rewardList.FindAll(chest => chest.DocData.DailyQuestType == type);
        (self.View.ESDailyQuestRewardItem1.data, self.View.ESDailyQuestRewardItem2.data) = (chests[0], chests[1]);
    }

    public static void Refresh(this ESDailyQuestRewardBar self)
    {
        var view = self.View;
        int full = view.ESDailyQuestRewardItem2.data.DocData.Count;
        // there are more to be had than the last chest needs
        int points = Math.Min(full, Quests(self).GetCurrentCount(self.dailyQuestType));
        view.E_ProgressText.Text = TextFormat.TwoVarSplash($"{points}", $"{full}");
        view.ESProgressBar.SetFillAmount(points / (float)full, anim: true);
        view.ESDailyQuestRewardItem1.Refresh();
        view.ESDailyQuestRewardItem2.Refresh();
        view.E_Button.SetActive(Quests(self).CanShowAdReward(self.dailyQuestType));
        self.shownSeconds = -1;
        self.RefreshTime();
    }

    public static void RefreshTime(this ESDailyQuestRewardBar self)
    {
        var left = TimeFunction.GetMidnight.AddDays(self.dailyQuestType == DailyQuestType.Daily ? 1 : DaysToMonday)
            - TimeHelper.DateTimeNow;
        if ((int)left.TotalSeconds == self.shownSeconds) return;
        self.shownSeconds = (int)left.TotalSeconds;
        self.View.E_TimeText.SetTextL10N(self.dailyQuestType == DailyQuestType.Daily
            ? TimeFormat.HourMinuteSecondFormat(self.shownSeconds)
            : L10NHelper.Text(TextKey.DailyDays, left.Days, left.Hours));
    }

    /// <summary>On a Monday to the next one.</summary>
    static int DaysToMonday => 7 - ((int)TimeFunction.GetMidnight.DayOfWeek + 6) % 7;

    static void OnAd(this ESDailyQuestRewardBar self)
    {
        AudioHelper.Click();
        AdHelper.ShowRewarded(Config.TbAdEventConfig.DailyQuestCurrencyAdReward, Config.TbDesignEventConfig.DailyQuestCurrencyAd,
            Quests(self).GetAdReward);
    }
}

sealed class ESDailyQuestRewardItemViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_Icon")] public Image E_Icon;
    /// <summary>What is in it, until it can be opened.</summary>
    [Bind("E_Reward")] public Label E_Reward;
    [Bind("E_FinishIcon")] public Image E_FinishIcon;
}

/// <summary>A chest: closed, to be opened, or open.</summary>
sealed class ESDailyQuestRewardItem : Widget<ESDailyQuestRewardItemViewComponent> { public DailyQuestReward data; }

static class ESDailyQuestRewardItemSystem
{
    [Bound] public static void RegisterUIEvent(this ESDailyQuestRewardItem self) => self.View.E_Button.AddListener(self.OnGet);

    public static void Refresh(this ESDailyQuestRewardItem self)
    {
        self.View.E_Button.SetActive(self.data.CanFinish());
        self.View.E_Icon.SetActive(!self.data.isFinish);
        self.View.E_Reward.SetActive(!self.data.isFinish && !self.data.CanFinish());
        self.View.E_Reward.Text = $"<sprite name={self.data.DocData.Reward.Image}>{self.data.DocData.Reward.Count}";
        self.View.E_FinishIcon.SetActive(self.data.isFinish);
    }

    static void OnGet(this ESDailyQuestRewardItem self)
    {
        if (!self.data.Finish()) return;
        AudioHelper.Money();
        UIUtil.FlyReward(self.DomainScene(), self.View.E_Button.Node.Box!.Middle, self.data.DocData.Reward, typeof(UIDailyQuest));
    }
}
