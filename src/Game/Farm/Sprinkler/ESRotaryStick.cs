namespace Varnholt;

sealed class ESRotaryStickViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("EG_Guide")] public Node EG_Guide;
}

/// <summary>Brings the hand harvester to where the player is looking, when that is far from its place.</summary>
sealed class ESRotaryStick : Widget<ESRotaryStickViewComponent>
{
    public Node? target;
    /// <summary>Seconds for which its place has not been seen.</summary>
    public float away;
}

static class ESRotaryStickSystem
{
    /// <summary>Seconds: a farm that only glides past needs no second harvester.</summary>
    const float Patience = 1;

    [Update]
    public static void ESRotaryStickUpdateSystem(ESRotaryStick self)
    {
        if (!self.target.IsLive()) { self.SetActive(false); return; }
        var (view, place) = (Global.Instance.Stage.View, self.target.WorldPosition);
        bool seen = view.Position.Y <= place.Y || view.FarmInSight.Contains(place) && !Global.Instance.Stage.Covered.Touches(Area.Around(place, Vector2.One));
        seen |= UIHelper.Visible<UITrainUpgrade>() != null;      // it takes the farm along with the train: nobody is harvesting
        self.away = seen ? 0 : self.away + TimeScaleComponent.Instance.deltaTime;
        self.SetActive(self.away > Patience);
    }

    /// <summary>It acts as soon as it is touched: the finger goes on with the harvester in hand.</summary>
    [Bound] public static void RegisterUIEvent(this ESRotaryStick self) => self.View.E_Button.Pressed += self.OnClick;

    static RotaryStickComponent Hub(this ESRotaryStick self) => WorldHelper.GetCurrentWorld(self.DomainScene()).GetComponent<RotaryStickComponent>();

    public static void ShowWindow(this ESRotaryStick self) => self.target = self.Hub().manualRotaryStick?.GetComponent<RotaryStickView>()?.templateObjTransform;

    static void OnClick(this ESRotaryStick self)
    {
        AudioHelper.Click();
        var harvester = self.Hub().GetComponent<ManualFollowViewComponent>();
        harvester.ManualFollow(harvester.templeteTransform.WorldPosition);
        if (Global.Instance.Stage.Pointer.Fingers is [var finger, ..]) harvester.ManualFollowViewComponentOnFingerMove(finger);
    }
}
