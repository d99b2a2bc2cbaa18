namespace Varnholt;

sealed class ESElectricityBtnViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_Image1")] public Image E_Image1;
    [Bind("E_Image2")] public Image E_Image2;
    [Bind("E_Image3")] public Image E_Image3;
    [Bind("E_Image4")] public Image E_Image4;
    [Bind("E_RedDot")] public Image E_RedDot;
    [Bind("EG_Guide")] public Node EG_Guide;
}

/// <summary>Leads to the solar panels when there is something to do; its picture is that of the level that waits.</summary>
sealed class ESElectricityBtn : Widget<ESElectricityBtnViewComponent>, IFollowsWallet
{
    public BeginnerGuideFingerView? beginnerGuideFingerView;
}

static class ESElectricityBtnSystem
{
    [Bound] public static void RegisterUIEvent(this ESElectricityBtn self) => self.View.E_Button.AddListener(self.OnClick);

    static SolarEnergyComponent Roof(this ESElectricityBtn self) => ElectricityHelper.GetComponent(self.DomainScene()).Solar;

    [Redraw]
    public static void Refresh(this ESElectricityBtn self)
    {
        var (view, roof) = (self.View, self.Roof());
        bool canPay = roof.CanLevelUpCost(), shown = canPay || roof.CanUnlockCost() || roof.CanStartLevelUp();
        int level = canPay ? roof.curUpgradeLevel : 1;
        self.SetActive(shown);
        Image[] levels = [view.E_Image1, view.E_Image2, view.E_Image3, view.E_Image4];
        for (int i = 0; i < levels.Length; i++) levels[i].SetActive(level == i + 1);
        view.E_RedDot.SetActive(canPay && roof.GetParent<ElectricityComponent>().IsShort());
        bool hint = shown && !self.HasReached(GameStatsType.HasGoElectricity);
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, hint, EBeginnerGuideFingerType.UI, view.EG_Guide);
    }

    static void OnClick(this ESElectricityBtn self)
    {
        AudioHelper.Click();
        var (scene, roof) = (self.DomainScene(), self.Roof());
        var panel = roof.CanLevelUpCost() ? roof.First(roof.curUpgradeLevel)
            : roof.Next() ?? roof.dict.Values.LastOrDefault(level => level.Count > 0)?[0];
        if (panel?.GetComponent<SolarEnergyView>() is not { } view) return;
        CameraHelper.MoveTo(scene, view.templateTransform);
        self.Reach(GameStatsType.HasGoElectricity);
        self.Refresh();
    }
}
