namespace Varnholt;

sealed class UIMainViewComponent : ViewComponent
{
    const string Menu = "Panel/EG_BottomGroup/", Menu2 = "Panel/EG_LefButtomGroup/", Left = "Panel/EG_LeftGroup/",
        Right = "Panel/EG_Right/EG_RightGroup", Common = Right + "/EG_CommonBar", Tips = "Panel/EG_Right/EG_SidebarInfoGroup";

    [Bind("Panel")] public Node Panel;
    [Bind(Menu + "ES_ResearchBtn")] public ESResearchBtn ESResearchBtn;
    [Bind(Menu + "ES_Illustrated")] public ESIllustrated ESIllustrated;
    [Bind(Menu2 + "ES_AchievementBtn")] public ESAchievementBtn ESAchievementBtn;
    [Bind(Menu2 + "ES_SeedStore")] public ESSeedStore ESSeedStore;
    [Bind(Menu2 + "ES_Bag")] public ESBag ESBag;
    [Bind(Menu2 + "ES_AdvancedResearch")] public ESAdvancedResearch ESAdvancedResearch;

    [Bind(Left + "EG_Trade/ES_MarketBtn")] public ESMarketBtn ESMarketBtn;
    [Bind(Left + "EG_Trade/ES_BusinessBtn")] public ESBusinessBtn ESBusinessBtn;
    [Bind(Left + "ES_ElectricityBtn")] public ESElectricityBtn ESElectricityBtn;
    [Bind(Left + "ES_DailyQuestBtn")] public ESDailyQuestBtn ESDailyQuestBtn;
    [Bind(Left + "ES_RemoveAd")] public ESRemoveAd ESRemoveAd;
    [Bind(Left + "ES_FlyingObjectCountDownAutoSell")] public ESFlyingObjectCountDown ESFlyingObjectCountDownAutoSell;
    [Bind(Left + "ES_FlyingObjectCountDownAdvancedPipe")] public ESFlyingObjectCountDown ESFlyingObjectCountDownAdvancedPipe;

    [Bind(Right)] public Node EG_RightGroup;
    [Bind(Right + "/ES_SideBarAdDoubleIncome")] public ESSideBarAd ESSideBarAdDoubleIncome;
    [Bind(Right + "/ES_SpecialAd1")] public ESSpecialAd ESSpecialAd1;
    [Bind(Right + "/ES_SpecialAd2")] public ESSpecialAd ESSpecialAd2;
    [Bind(Right + "/ES_SpecialAd3")] public ESSpecialAd ESSpecialAd3;
    [Bind(Common)] public Node EG_CommonBar;
    [Bind(Common + "/ES_SlewingBtn")] public ESSlewingBtn ESSlewingBtn;
    [Bind(Common + "/ES_PiggyBankBtn")] public ESPiggyBankBtn ESPiggyBankBtn;
    [Bind(Common + "/ES_FlowerBtn")] public ESFlowerBtn ESFlowerBtn;
    [Bind(Common + "/ES_Employee")] public ESEmployee ESEmployee;
    [Bind(Common + "/ES_DiceBtn")] public ESDiceBtn ESDiceBtn;

    [Bind(Tips)] public Node EG_SidebarInfoGroup;
    [Bind(Tips + "/ES_ResearchTipBtn")] public ESResearchTipBtn ESResearchTipBtn;
    [Bind(Tips + "/ES_TurnTableTipBtn")] public ESTurnTableTipBtn ESTurnTableTipBtn;

    [Bind("Panel/ES_RotaryStick")] public ESRotaryStick ESRotaryStick;
    [Bind("Panel/ES_QuestBar")] public ESQuestBar ESQuestBar;
}

/// <summary>
/// All that lies over the farm, from the entry to the end. A button is hidden until its feature shows it.
/// Their features say what they show; the window passes on when to look again.
/// </summary>
sealed class UIMain : WindowModel<UIMainViewComponent>
{
    /// <summary>The offers at the side that go with their farm.</summary>
    public readonly List<ESSideBarInformation> esSideBarInformationList = [];
    /// <summary>Where the quest lies in a tall window.</summary>
    public Vector2 overMenu;
}

[AUIEvent(typeof(UIMain), "UI_Main")]
sealed class UIMainEventHandler : AUIEventHandler<UIMain>
{
    public override UIWindowType WindowType => UIWindowType.Normal;

    protected override void RegisterUIEvent(UIMain self)
    {
        var quest = self.View.ESQuestBar.View.uiTransform;
        self.overMenu = quest.Box!.Offset;
        foreach (var widget in self.View.Children.Values.OfType<Widget>()) widget.Bound.uiTransform.Add<Foreground>();
    }

    protected override void Show(UIMain self, Entity? contextData)
    {
        UIHelper.Show<UICurrencyBar>();
        self.View.ESRotaryStick.ShowWindow();
        self.Refresh();
    }
}

static class UIMainSystem
{
    /// <summary>Width to height from which on a window has room for the quest and the menu side by side.</summary>
    const float Wide = 1.16f;

    public static bool IsWide(Point window) => window.X >= Wide * window.Y;

    /// <summary>The quest lies over the menu or, in a wide window, before it.</summary>
    [Update]
    public static void UIMainUpdateSystem(UIMain self)
    {
        var quest = self.View.ESQuestBar.View.uiTransform;
        bool wide = IsWide(quest.Stage.View.Window);
        if (quest.Box!.Floats != wide) return;
        quest.Box.Floats = !wide;
        quest.Box.Offset = self.overMenu;
    }

    public static void Refresh(this UIMain self)
    {
        foreach (var widget in self.View.Children.Values) EntityEventSystem.Instance.Redraw(widget);
        self.RefreshRightContent();
    }

    /// <summary>Groups without a button leave no gap.</summary>
    internal static void RefreshRightContent(this UIMain self)
    {
        foreach (var group in (Node[])[self.View.EG_CommonBar, self.View.EG_RightGroup])
            group.Active = group.Children.Any(child => child.Active);
    }
}

/// <summary>Marks a widget of the main screen that tells what can be paid: it is drawn anew when the wallet has changed.</summary>
interface IFollowsWallet;

/// <summary>The way from a feature to its buttons on the main screen.</summary>
static class MainScreen
{
    /// <summary>
    /// Shows the widgets of this type anew. Nothing happens before the main screen is there: it looks at everything when
    /// it opens.
    /// </summary>
    public static void Refresh<T>()
    {
        if (UIHelper.Get<UIMain>() is not { } main) return;
        foreach (var widget in main.View.Children.Values) if (widget is T) EntityEventSystem.Instance.Redraw(widget);
        main.RefreshRightContent();
    }

    [Refresh] public static void MoneyRefreshEventEventUIMainRefresh(EntityScene scene, MoneyRefreshEvent a) => Refresh<IFollowsWallet>();
    [Refresh] public static void GemRefreshEventEventUIMainRefresh(EntityScene scene, GemRefreshEvent a) => Refresh<IFollowsWallet>();
    /// <summary>A ticket more or less, or no more advertisements: that changes what many buttons ask for.</summary>
    [Refresh]
    public static void AdCountRefreshEventUIMainRefresh(EntityScene scene, AdCountRefreshEvent a) => UIHelper.Get<UIMain>()?.Refresh();
}
