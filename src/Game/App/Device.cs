namespace Varnholt;

/// <summary>The window has lost the focus (false), or the game goes on after time in which it stood still (true).</summary>
struct AppFocusEvent { public bool isFocus; }

struct AppPauseEvent { public bool isPause; }

/// <summary>Hands on what the computer does to the program.</summary>
sealed class DeviceControl : Component
{
    public Action<bool>? OnFocus, OnPause;
}

sealed class DeviceViewComponent : Entity, IAwake, IDestroy
{
    public DeviceControl deviceControl;
}

static class DeviceViewComponentSystem
{
    [Awake]
    public static void DeviceViewComponentAwakeSystem(DeviceViewComponent self)
    {
        self.deviceControl = Global.Instance.deviceControl;
        self.deviceControl.OnFocus += OnApplicationFocus;
        self.deviceControl.OnPause += OnApplicationPause;
    }

    [Destroy]
    public static void DeviceViewComponentDestroySystem(DeviceViewComponent self)
    {
        self.deviceControl.OnFocus -= OnApplicationFocus;
        self.deviceControl.OnPause -= OnApplicationPause;
    }

    public static void OnApplicationFocus(bool hasFocus) =>
        EntityEventSystem.Instance.Publish(Root.Instance.EntityScene, new AppFocusEvent { isFocus = hasFocus });

    public static void OnApplicationPause(bool pauseStatus) =>
        EntityEventSystem.Instance.Publish(Root.Instance.EntityScene, new AppPauseEvent { isPause = pauseStatus });
}
