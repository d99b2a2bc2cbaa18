namespace Varnholt;

/// <summary>The yard of the power: the box, the coil, and the button that switches it all on.</summary>
sealed class ElectricityComponentView : Entity, IAwake
{
    public ElectricityComponent data;
    [Bind("电箱")] public Node box;
    [Bind("电箱/电箱模型")] public Node electricalBox;
    [Bind("电箱/3DCanvas")] public Node boxCanvas;
    [Bind("电箱/3DCanvas/E_Button")] public Button boxButton;
    [Bind("电箱/3DCanvas/EG_Guide")] public Node openGuide;
    [Bind("电箱/3DCanvas/ES_ElectricalBoxBuilding")] public ESElectricalBoxBuilding esElectricalBoxBuilding;
    [Bind("3DCanvas/ES_FreeBtn")] public ESFreeBtn unlockBtn;
    [Bind("3DCanvas/EG_Guide")] public Node unlockGuide;
    public BeginnerGuideFingerView? unlockFinger, openFinger;
    /// <summary>The player was led to the button. Once a visit is enough.</summary>
    public bool hasLed;
}

static class ElectricityComponentViewSystem
{
    [Load]
    public static async Task Load(this ElectricityComponentView self, Node area)
    {
        self.data = self.GetParent<ElectricityComponent>();
        self.boxButton.AddListener(self.OnClick);
        self.unlockBtn.AddListener(self.OnUnlock);
        self.esElectricalBoxBuilding.data = self.data;
        await Views.Add<SolarEnergyComponentView>(self.data.Solar, area.Child("太阳能发电"));
        await Views.Add<GeneratorComponentView>(self.data.Generator, area.Child("发电机"));
        self.Refresh();
    }

    public static void Refresh(this ElectricityComponentView self)
    {
        var power = self.data;
        bool built = power.IsAvailable(), building = power.IsBuilding();
        if (built && self.esElectricalBoxBuilding.View.uiTransform.Active) AudioHelper.Play(SoundKey.Build);
        self.unlockBtn.SetActive(power.CanUnlock());
        self.box.Active = power.isUnlock;
        self.electricalBox.Active = built;
        self.boxCanvas.Active = built || building;
        self.boxButton.SetActive(built);
        self.esElectricalBoxBuilding.SetActive(building);
        power.Solar.GetComponent<SolarEnergyComponentView>()?.Refresh();
        power.Generator.GetComponent<GeneratorComponentView>()?.Refresh();
        self.RefreshGuide();
        self.Lead().Forget();
    }

    static void RefreshGuide(this ElectricityComponentView self)
    {
        bool open = self.data.IsAvailable() && !self.HasReached(GameStatsType.HasClickElectricity);
        GuideFinger.Show(self, ref self.unlockFinger, self.data.CanUnlock(), EBeginnerGuideFingerType.UI3D, self.unlockGuide);
        GuideFinger.Show(self, ref self.openFinger, open, EBeginnerGuideFingerType.UI3D, self.openGuide);
    }

    /// <summary>
    /// The button lies at the edge of the farm, where nobody looks: the farm glides there once, when the player is free to look.
    /// </summary>
    static async Task Lead(this ElectricityComponentView self)
    {
        if (self.hasLed || !self.data.CanUnlock()) return;
        self.hasLed = true;
        await self.DomainScene().GetComponent<UIComponent>().Turn(typeof(ElectricityComponentView));
        if (self.data.CanUnlock()) CameraHelper.MoveTo(self.DomainScene(), self.unlockBtn.View.uiTransform);
    }

    static void OnUnlock(this ElectricityComponentView self)
    {
        AudioHelper.Click();
        self.data.Unlock();
    }

    static void OnClick(this ElectricityComponentView self)
    {
        AudioHelper.Click();
        UIHelper.Show<UIElectricPower>();
        self.Reach(GameStatsType.HasClickElectricity);
        self.RefreshGuide();
    }

    // ---------- what happens

    static ElectricityComponentView? Of(EntityScene scene) =>
        CurrentFarm.View(scene)?.data?.GetComponent<ElectricityComponent>().GetComponent<ElectricityComponentView>();

    [Event]
    public static void ElectricityComponentUnlockEventViewRefresh(EntityScene scene, ElectricityComponentUnlockEvent a) =>
        a.data.GetComponent<ElectricityComponentView>()?.Refresh();

    [Refresh] public static void GemRefreshEventElectricityRefreshView(EntityScene scene, GemRefreshEvent a) => Of(scene)?.Refresh();
}

sealed class ESElectricalBoxBuildingViewComponent : ViewComponent
{
    [Bind("ES_ProgressBar")] public ESProgressBar ESProgressBar;
    [Bind("E_ProgressText")] public Label E_ProgressText;
}

/// <summary>How far the building of the box is.</summary>
sealed class ESElectricalBoxBuilding : Widget<ESElectricalBoxBuildingViewComponent>
{
    public ElectricityComponent data;
    public long shownTime = -1;
}

static class ESElectricalBoxBuildingSystem
{
    [Update]
    public static void ESElectricalBoxBuildingUpdateSystem(ESElectricalBoxBuilding self)
    {
        if (self.data?.Box is not { actionTimer.restTime: var rest and > 0 } build || rest == self.shownTime
            || !self.View.uiTransform.Active) return;
        self.shownTime = rest;
        self.View.ESProgressBar.SetFillAmount(1 - rest / (float)build.DocData.CostTime, anim: true);
        self.View.E_ProgressText.Text = TimeFormat.MinuteSecondFormat(rest / 1000);
    }
}
