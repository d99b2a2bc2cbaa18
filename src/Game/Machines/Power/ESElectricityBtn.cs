namespace Varnholt;

sealed class ESElectricityBtnViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_Image1")] public Image E_Image1;
    [Bind("E_Image2")] public Image E_Image2;
    [Bind("E_Image3")] public Image E_Image3;
    [Bind("E_Image4")] public Image E_Image4;
    [Bind("EG_Guide")] public Node EG_Guide;
}

/// <summary>Leads to the solar panels when the farm lacks power and there is something to do; its picture is that of the level that waits.</summary>
sealed class ESElectricityBtn : Widget<ESElectricityBtnViewComponent>, IFollowsWallet { public BeginnerGuideFingerView? beginnerGuideFingerView; }

static class ESElectricityBtnSystem
{
    [Bound] public static void RegisterUIEvent(this ESElectricityBtn self) => self.View.E_Button.AddListener(self.OnClick);

    static SolarEnergyComponent Roof(this ESElectricityBtn self) => ElectricityHelper.GetComponent(self.DomainScene()).Solar;

    [Redraw]
    public static void Refresh(this ESElectricityBtn self)
    {
        var (view, roof) = (self.View, self.Roof());
        bool canPay = roof.CanLevelUpCost(), shown = roof.Urges() && (canPay || roof.CanUnlockCost() || roof.CanStartLevelUp());
        int level = canPay ? roof.curUpgradeLevel : 1;
        self.SetActive(shown);
        Image[] levels = [view.E_Image1, view.E_Image2, view.E_Image3, view.E_Image4];
        for (int i = 0; i < levels.Length; i++) levels[i].SetActive(level == i + 1);
        bool hint = shown && !self.DomainScene().GetComponent<GameStatsComponent>().GetBool(GameStatsType.HasGoElectricity);
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, hint, EBeginnerGuideFingerType.UI, view.EG_Guide);
    }

    /// <summary>Goes to the panels and opens their window; if all there is to do is to buy the next one, a hand points at its price.</summary>
    static void OnClick(this ESElectricityBtn self)
    {
        AudioHelper.Click();
        var (scene, roof) = (self.DomainScene(), self.Roof());
        bool upgrades = roof.CanLevelUpCost() || roof.CanStartLevelUp();
        if ((upgrades ? roof.list[0] : roof.Next())?.GetComponent<SolarEnergyView>() is not { } view) return;
        if (upgrades)
        {
            CameraHelper.LeadTo(scene, view.templateTransform);
            UIHelper.Show<UISolarPanelUpgrade>();
        }
        else QuestWay.Lead(UIHelper.Get<UIMain>()!.View.ESQuestBar, view.unlockGuild);
        scene.GetComponent<GameStatsComponent>().SetBool(GameStatsType.HasGoElectricity);
        self.Refresh();
    }
}
