namespace Varnholt;

/// <summary>The generator, how much is wanted of it, and the places where workers charge and wait.</summary>
[DrawnAs("FarmPower")]
sealed class GeneratorComponentView : Entity, IAwake
{
    public GeneratorComponent data;
    public Node templateTransform;
    [Bind("Generator")] public Figure powerAnimator;
    /// <summary>Its exhaust.</summary>
    [Bind("Smoke")] public Node smoke;
    [Bind("输电线")] public Animator supplyAnimator;
    [Bind("输电线/鼓起")] public Node supply;
    [Bind("3DCanvas/E_UpgradeBtn")] public Button upgradeBtn;
    /// <summary>The next level can be paid, and is of use.</summary>
    [Bind("3DCanvas/Sign/Words/Icon")] public Node upgradeIcon;
    [Bind("3DCanvas/升级面板位置")] public Node upgradeTransform;
    [Bind("3DCanvas/EG_Guide")] public Node upgradeGuide;
    [Bind("3DCanvas/Sign/Words/E_OverLoadText")] public Label overLoadText;
    [Bind("3DCanvas/Sign/Words/E_GeneratingText")] public Label generatingText;
    [Bind("3DCanvas/Sign/Words/E_BasicText")] public Label basicText;
    /// <summary>Says from afar that it is too much.</summary>
    [Bind("3DCanvas/E_Load")] public Node overLoadBar;
    [Bind("3DCanvas/ES_ProgressBar")] public ESProgressBar chargeProgressBar;
    [Bind("3DCanvas/ES_ProgressBar/E_ProgressText")] public Label progressText;
    [Bind("充电位置")] public Node chargeTransform;
    /// <summary>Where those wait who want to charge, and whether somebody stands there.</summary>
    public readonly Dictionary<Node, bool> employeeWaitTransforms = [], droneWaitTransforms = [];
    public BeginnerGuideFingerView? beginnerGuideFingerView;
    public int shownSeconds = -1;
}

static class GeneratorComponentViewSystem
{
    [Load]
    public static void Load(this GeneratorComponentView self, Node generator)
    {
        self.data = self.GetParent<GeneratorComponent>();
        self.templateTransform = generator;
        self.upgradeBtn.AddListener(self.OnUpgrade);
        foreach (var place in generator.Child("员工充电等待位置").Children) self.employeeWaitTransforms.Add(place, false);
        foreach (var place in generator.Child("无人机充电等待位置").Children) self.droneWaitTransforms.Add(place, false);
        self.Refresh();
    }

    // ---------- showing

    public static void Refresh(this GeneratorComponentView self)
    {
        self.templateTransform.Active = self.data.isUnlock;
        self.RefreshValue();
        self.RefreshGuide();
    }

    /// <summary>Idle, running or overloaded: then the current hardly gets through.</summary>
    public static void RefreshValue(this GeneratorComponentView self)
    {
        var power = self.data.GetParent<ElectricityComponent>();
        float part = power.GetUsePercent();
        self.upgradeIcon.Active = power.IsShort() && self.data.CanLevelUpCost();
        string text = PowerText.Percent(part);
        (Label, bool)[] texts = [(self.overLoadText, part > 1), (self.generatingText, part is > 0 and <= 1), (self.basicText, part == 0)];
        foreach (var (label, shown) in texts)
        {
            label.Text = text;
            label.SetActive(shown);
        }
        self.overLoadBar.Active = part > 1;
        self.supply.Active = self.smoke.Active = part > 0;
        self.supplyAnimator.Speed = part > 1 ? 1 / part : 1;
        string state = part > 1 ? StateKey.OverLoad : part > 0 ? StateKey.Start : StateKey.Idle;
        if (self.powerAnimator.Animator.State == state) return;
        self.powerAnimator.Play(state);
        if (part > 1 && self.IsSeen()) AudioHelper.Play(SoundKey.Overload);
    }

    static bool IsSeen(this GeneratorComponentView self) =>
        self.templateTransform.Shown && WorldHelper.GetCurrentWorld(self.DomainScene()).isShow
            && self.templateTransform.Stage.View.FarmInSight.Contains(self.templateTransform.WorldPosition);

    /// <summary>A hand shows the way there until the player has been.</summary>
    static void RefreshGuide(this GeneratorComponentView self)
    {
        bool wanted = self.data.isUnlock && !self.HasReached(GameStatsType.HasClickGeneratorUpgrade);
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, wanted, EBeginnerGuideFingerType.UI3D, self.upgradeGuide);
    }

    static void OnUpgrade(this GeneratorComponentView self)
    {
        AudioHelper.Click();
        if (UIHelper.Visible<UIGeneratorUpgrade>() != null) UIHelper.Hide<UIGeneratorUpgrade>();
        else UIHelper.Show<UIGeneratorUpgrade>();
        self.Reach(GameStatsType.HasClickGeneratorUpgrade);
        self.RefreshGuide();
    }

    [Event]
    public static void ElectricityComponentRefreshUsageValueEventGeneratorRefresh(
        EntityScene scene, ElectricityComponentRefreshUsageValueEvent a) =>
        a.data.Generator.GetComponent<GeneratorComponentView>()?.RefreshValue();

    [Refresh]
    public static void GemRefreshEventGeneratorRefresh(EntityScene scene, GemRefreshEvent a) =>
        ElectricityHelper.GetComponent(scene).Generator.GetComponent<GeneratorComponentView>()?.Refresh();

    // ---------- charging

    [Update]
    public static void GeneratorComponentViewUpdateSystem(GeneratorComponentView self)
    {
        if (self.data is not { isUnlock: true }) return;
        self.data.Charge(TimeScaleComponent.Instance.deltaTime);
        self.RefreshCharge();
    }

    static void RefreshCharge(this GeneratorComponentView self)
    {
        self.chargeProgressBar.SetActive(self.data.curBattery is { usage: true });
        if (self.data.curBattery is not { usage: true } battery) return;
        self.chargeProgressBar.SetFillAmount(battery.GetPercent(), anim: false);
        int seconds = (int)MathF.Ceiling(battery.GetTime());
        if (seconds == self.shownSeconds) return;
        self.shownSeconds = seconds;
        self.progressText.Text = TimeFormat.MinuteSecondFormat(seconds);
    }

    /// <summary>The charging place, if this battery may come to it.</summary>
    public static Node? GetTarget(this GeneratorComponentView self, Battery battery) =>
        self.data.Claim(battery) ? self.chargeTransform : null;

    public static Node? GetEmployeeChargeWaitTransform(this GeneratorComponentView self) => Take(self.employeeWaitTransforms);
    public static Node? GetDroneChargeWaitTransform(this GeneratorComponentView self) => Take(self.droneWaitTransforms);
    public static void CancelEmployeeWait(this GeneratorComponentView self, Node? place) => Leave(self.employeeWaitTransforms, place);
    public static void CancelDroneWait(this GeneratorComponentView self, Node? place) => Leave(self.droneWaitTransforms, place);

    static Node? Take(Dictionary<Node, bool> places)
    {
        foreach (var (place, taken) in places)
        {
            if (taken) continue;
            places[place] = true;
            return place;
        }
        return null;
    }

    static void Leave(Dictionary<Node, bool> places, Node? place)
    {
        if (place != null) places[place] = false;
    }
}
