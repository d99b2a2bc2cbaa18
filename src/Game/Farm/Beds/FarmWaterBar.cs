namespace Varnholt;

sealed class FarmWaterBarViewComponent : ViewComponent { [Bind("E_ProgressBg/E_Progress")] public Image E_Progress; }

/// <summary>
/// The bar over a plant. Water only counts once the bar has shown it: the plant grows when the bar has run full, so this
/// runs with every game, seen or not.
/// </summary>
sealed class FarmWaterBar : Widget<FarmWaterBarViewComponent>
{
    public Node Node => View.uiTransform;
    public Vector2 size;
    public Tween? tween;
    /// <summary>Of the filling that is under way; a newer one ends it.</summary>
    public CancellationTokenSource? run;
    /// <summary>The filling that it is on its way to; below 0 while it rests.</summary>
    public float goal = -1;
}

static class FarmWaterBarSystem
{
    [Bound]
    public static void FarmWaterBarBoundSystem(FarmWaterBar self)
    {
        self.size = self.Node.Scale;
        self.Empty();
        self.Node.Active = false;
    }

    public static void Empty(this FarmWaterBar self)
    {
        self.tween?.Kill();      // after a slow frame it would fill it once more
        self.View.E_Progress.Fill = 0;
    }

    /// <summary>
    /// Runs to a new filling. A newer watering takes the bar over where it stands; one that changes nothing leaves it alone,
    /// or sprinklers in a row would put off the growth for ever.
    /// </summary>
    /// <param name="grows">Lets the plant grow if it has drunk enough, and says whether it has. Without it the bar tells
    /// how far a dead plant has come back.</param>
    /// <param name="stays">For how many milliseconds the bar is still seen if it has not.</param>
    public static async Task Run(this FarmWaterBar self, float part, Func<bool>? grows, float stays)
    {
        part = Math.Min(part, 1);      // the soil may hold more than the plant drinks now
        if (part == self.goal) return;
        self.Stop();
        var own = self.run = new CancellationTokenSource();
        self.goal = part;
        self.Node.Active = true;
        self.Node.Scale = self.size;

        var filling = self.View.E_Progress;
        float from = filling.Fill, seconds = Math.Max(0, Config.TbProducerConfig.AddWaterTime * (part - from));
        self.tween = self.Node.Stage.Tweens.Start(self.Node, seconds, t => filling.Fill = from + (part - from) * t);
        if (!await Wait(seconds * 1000 + 50, own)) return;
        self.goal = -1;
        if (grows?.Invoke() != true && !await Wait(stays, own)) return;
        if (!own.IsCancellationRequested) self.Close(own).Forget();      // else the plant drinks on
    }

    static async Task Close(this FarmWaterBar self, CancellationTokenSource own)
    {
        self.tween = self.Node.ScaleTo(Vector2.Zero, .5f);
        if (await Wait(500, own)) self.Node.Active = false;
    }

    /// <summary>What it showed is gone.</summary>
    public static void Hide(this FarmWaterBar self)
    {
        self.Stop();
        self.Empty();
        self.Node.Active = false;
    }

    static void Stop(this FarmWaterBar self)
    {
        self.run?.Cancel();
        self.tween?.Kill();
        self.goal = -1;
    }

    /// <summary>False if something else has taken over meanwhile.</summary>
    static async Task<bool> Wait(float milliseconds, CancellationTokenSource own)
    {
        await TimeScaleComponent.Instance.ScaleTimerComponent.WaitAsync(milliseconds, own.Token);
        return !own.IsCancellationRequested;
    }
}
