namespace Varnholt;

/// <summary>
/// What the farm shows by itself: a star, a new ring of beds. One thing comes after the other; the interface fades meanwhile, and
/// afterwards the player goes on where he was. A card over the farm does not come back: his next press is for what he has just seen there.
/// </summary>
sealed class FarmShow
{
    readonly Queue<Func<FarmShow, Task>> coming = [];
    Task running = Task.CompletedTask;

    FarmCamera camera = null!;
    /// <summary>How the player will have the farm afterwards.</summary>
    (Vector2 Place, float Size) home;
    /// <summary>How much of the farm the player saw before, however many things are shown one after the other.</summary>
    public float SizeBefore => home.Size;

    /// <summary>Nothing else is to catch the eye.</summary>
    public bool IsOn => !running.IsCompleted;

    /// <summary>Takes its turn. Meanwhile nothing can be pressed.</summary>
    public Task Add(EntityScene scene, Func<FarmShow, Task> part)
    {
        coming.Enqueue(part);
        return running.IsCompleted ? running = Run(scene) : running;
    }

    /// <summary>Seconds without a press before what comes by itself begins, and from one look at the hand to the next.</summary>
    const float Rest = 1, Moment = .1f;

    /// <summary>
    /// The same for what comes by itself: a hand that is on its way to a button gets there first, and a window is left first.
    /// </summary>
    public async Task AddInTurn(EntityScene scene, Func<FarmShow, Task> part)
    {
        while (!IsOn && (Global.Instance.Stage.Pointer.Unpressed < Rest || scene.GetComponent<UIComponent>().IsFarmCovered()))
        {
            await Wait(Moment);
            if (scene.IsDisposed) return;
        }
        await Add(scene, part);
    }

    /// <summary>The farm remains as the camera is led to see it: there is something new to look at.</summary>
    public void StayHere() => home = (camera.Target, camera.TargetSize);

    async Task Run(EntityScene scene)
    {
        var windows = scene.GetComponent<UIComponent>();
        await windows.ShowWindow<UIBlack>();
        camera = CameraHelper.Camera(scene);
        home = (camera.Target, camera.TargetSize);
        try
        {
            await UIChangeAlpha(0);
            scene.UpgradePanel()!.Hide();
            while (coming.TryDequeue(out var part))
            {
                try { await part(this); }
                catch (Exception e) { LogPrinter.Error(e); }      // the others are no less due: a plant grows by its star
            }
        }
        finally
        {
            camera.MoveTo(home.Place, home.Size);
            windows.HideWindow<UIBlack>();
            await UIChangeAlpha(1);
        }
        if (coming.Count > 0) await Run(scene);      // he could press again while the interface came back
    }

    internal static Task Wait(float seconds) => TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync(seconds * 1000);

    static async Task UIChangeAlpha(float value)
    {
        const float seconds = .5f;
        var fade = Global.Instance.uiNormalRoot.GetOrAdd<Fade>();
        float from = fade.Alpha;
        fade.Stage.Tweens.Start(fade.Node, seconds, t => fade.Alpha = from + (value - from) * t);
        await Wait(seconds);
    }
}
