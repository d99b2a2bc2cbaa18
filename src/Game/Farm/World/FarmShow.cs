namespace Varnholt;

/// <summary>
/// What the farm shows by itself: a star, a new ring of beds. One thing comes after the other; the interface fades meanwhile, and
/// afterwards the player goes on where he was, with the card that was open.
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
    /// <summary>The beds whose card, in the farm or in a window, will come back.</summary>
    Producer? card, window;
    /// <summary>Its new star comes into the card's row then.</summary>
    public Producer? Earned { get; set; }

    /// <summary>Nothing else is to catch the eye.</summary>
    public bool IsOn => !running.IsCompleted;

    /// <summary>Takes its turn. Meanwhile nothing can be pressed.</summary>
    public Task Add(EntityScene scene, Func<FarmShow, Task> part)
    {
        coming.Enqueue(part);
        return running.IsCompleted ? running = Run(scene) : running;
    }

    /// <summary>The farm remains as the camera is led to see it, without a card before it: there is something new to look at.</summary>
    public void StayHere()
    {
        home = (camera.Target, camera.TargetSize);
        card = window = null;
    }

    async Task Run(EntityScene scene)
    {
        var windows = scene.GetComponent<UIComponent>();
        await windows.ShowWindow<UIBlack>();
        var panel = scene.UpgradePanel()!;
        (camera, Earned) = (CameraHelper.Camera(scene), null);
        home = (camera.Target, camera.TargetSize);
        (card, window) = (panel.lastProducer, UIHelper.Visible<UIProducerUpgrade>()?.View.ESProducerUpgradeInfo.data);
        try
        {
            await UIChangeAlpha(0);
            panel.Hide();
            windows.HideWindow<UIProducerUpgrade>();
            while (coming.TryDequeue(out var part))
            {
                try { await part(this); }
                catch (Exception e) { Log.Error(e); }      // the others are no less due: a plant grows by its star
            }
        }
        finally
        {
            camera.MoveTo(home.Place);
            camera.MoveToSize(home.Size);
            windows.HideWindow<UIBlack>();
            if (card != null) panel.Show(card).Forget();
            if (window != null) UIHelper.Show<UIProducerUpgrade>(window);
            if (card != null && card == Earned) panel.esProducerUpgradeInfo.View.ESStarBar.Earn(card.GetStar());
            await UIChangeAlpha(1);
        }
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
