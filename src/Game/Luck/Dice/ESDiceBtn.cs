namespace Varnholt;

sealed class ESDiceBtnViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("EG_Guide")] public Node EG_Guide;
}

/// <summary>The way to the dice, as long as none are in the air.</summary>
sealed class ESDiceBtn : Widget<ESDiceBtnViewComponent> { public BeginnerGuideFingerView? beginnerGuideFingerView; }

static class ESDiceBtnSystem
{
    [Bound] public static void RegisterUIEvent(this ESDiceBtn self) => self.View.E_Button.AddListener(self.OnClick);

    [Redraw]
    public static void Refresh(this ESDiceBtn self)
    {
        var (scene, dice) = (self.DomainScene(), DiceHelper.GetComponent(self.DomainScene()));
        self.SetActive(dice.CanThrow() && dice.HasPrizes());
        bool hint = AdvancedResearchHelper.GetComponent(scene).IsActive()
            && !scene.GetComponent<GameStatsComponent>().GetBool(GameStatsType.HasClickDice);
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, hint, EBeginnerGuideFingerType.UI, self.View.EG_Guide);
    }

    static void OnClick(this ESDiceBtn self)
    {
        AudioHelper.Click();
        self.DomainScene().GetComponent<GameStatsComponent>().SetBool(GameStatsType.HasClickDice);
        self.Refresh();
        UIHelper.Show<UILuckyDice>();
    }

    [Event(1)] public static void DiceUnlockEventRefreshView(EntityScene scene, DiceUnlockEvent a) => MainScreen.Refresh<ESDiceBtn>();
    [Event(1)]
    public static void DiceRollStartEventRefreshButton(EntityScene scene, DiceRollStartEvent a) => MainScreen.Refresh<ESDiceBtn>();
    [Event] public static void DiceRollEndEventRefreshButton(EntityScene scene, DiceRollEndEvent a) => MainScreen.Refresh<ESDiceBtn>();
}
