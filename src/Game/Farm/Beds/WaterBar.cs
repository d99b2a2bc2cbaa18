namespace Varnholt;

/// <summary>
/// The bar over a plant. Water only counts once the bar has shown it: the plant grows when the bar has run full, so this
/// runs with every game, seen or not.
/// </summary>
sealed class WaterBar
{
    readonly Image filling;
    readonly Vector2 size;
    Tween? tween;
    CancellationTokenSource? run;
    /// <summary>The filling that it is on its way to; below 0 while it rests.</summary>
    float goal = -1;

    public WaterBar(Node node)
    {
        (Node, size) = (node, node.Scale);
        filling = node.Child("E_ProgressBg/E_Progress").Get<Image>()!;
        filling.Fill = 0;
        node.Active = false;
    }

    public Node Node { get; }

    public void Empty() => filling.Fill = 0;

    /// <summary>
    /// Runs to a new filling. A newer watering takes the bar over where it stands; one that changes nothing leaves it alone,
    /// or sprinklers in a row would put off the growth for ever.
    /// </summary>
    /// <param name="grows">Lets the plant grow if it has drunk enough, and says whether it has.</param>
    /// <param name="stays">For how many milliseconds the bar is still seen if it has not.</param>
    public async Task Run(float part, Func<bool> grows, float stays)
    {
        if (part == goal) return;
        run?.Cancel();
        tween?.Kill();
        var own = run = new CancellationTokenSource();
        goal = part;
        Node.Active = true;
        Node.Scale = size;

        float from = filling.Fill, seconds = Math.Max(0, Config.TbProducerConfig.AddWaterTime * (part - from));
        tween = Node.Stage.Tweens.Start(Node, seconds, t => filling.Fill = from + (part - from) * t);
        if (!await Wait(seconds * 1000 + 50, own)) return;
        goal = -1;
        if (!grows() && !await Wait(stays, own)) return;
        Close(own).Forget();
    }

    async Task Close(CancellationTokenSource own)
    {
        tween = Node.ScaleTo(Vector2.Zero, .5f);
        if (await Wait(500, own)) Node.Active = false;
    }

    /// <summary>False if something else has taken over meanwhile.</summary>
    static async Task<bool> Wait(float milliseconds, CancellationTokenSource own)
    {
        await TimeScaleComponent.Instance.ScaleTimerComponent.WaitAsync(milliseconds, own.Token);
        return !own.IsCancellationRequested;
    }
}
