namespace Varnholt;

sealed class ESRotaryStickViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("EG_Guide")] public Node EG_Guide;
}

/// <summary>Brings the hand harvester to where the player is looking, when that is far from its place.</summary>
sealed class ESRotaryStick : Widget<ESRotaryStickViewComponent> { public Node? target; }

static class ESRotaryStickSystem
{
    /// <summary>The harvester is out of sight if the camera is so much higher, or a little higher and off to a side.</summary>
    const float FarUp = 16, Up = 2, Aside = 5;

    [Update]
    public static void ESRotaryStickUpdateSystem(ESRotaryStick self)
    {
        if (!self.target.IsLive()) { self.SetActive(false); return; }
        var camera = CameraHelper.GetCurrentPosition(self.DomainScene());
        float up = camera.Y - self.target.WorldPosition.Y;
        self.SetActive(up > FarUp || up > Up && MathF.Abs(camera.X) > Aside);
    }

    /// <summary>It acts as soon as it is touched: the finger goes on with the harvester in hand.</summary>
    [Bound] public static void RegisterUIEvent(this ESRotaryStick self) => self.View.E_Button.Pressed += self.OnClick;

    static RotaryStickComponent Hub(this ESRotaryStick self) =>
        WorldHelper.GetCurrentWorld(self.DomainScene()).GetComponent<RotaryStickComponent>();

    public static void ShowWindow(this ESRotaryStick self) =>
        self.target = self.Hub().manualRotaryStick?.GetComponent<RotaryStickView>()?.templateObjTransform;

    static void OnClick(this ESRotaryStick self)
    {
        AudioHelper.Click();
        var harvester = self.Hub().GetComponent<ManualFollowViewComponent>();
        harvester.ManualFollow();
        if (Global.Instance.Stage.Pointer.Fingers is [var finger, ..]) harvester.ManualFollowViewComponentOnFingerMove(finger);
    }
}
