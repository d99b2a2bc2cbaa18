namespace Varnholt;

/// <summary>Rewards that fly over the screen.</summary>
static class UIUtil
{
    /// <summary>Seconds until the first and the last one arrive.</summary>
    static readonly Span flight = new(.6f, 1.4f);
    /// <summary>How far points burst apart before they fly on.</summary>
    const float Scatter = 120;

    /// <summary>The place on the screen, in units of its canvases, that lies before a place of the farm.</summary>
    public static Vector2 BeforeFarm(Vector2 farm) => Global.Instance.Stage.View.FarmToCanvas(farm);

    /// <summary>Coins, gems or tickets fly to their counter, which begins to count when they land.</summary>
    /// <param name="start">On the screen, as <see cref="Box.Middle"/> and <see cref="BeforeFarm"/> tell it.</param>
    /// <param name="window">Before which they fly; without one they fly before the farm, behind all that can be pressed.</param>
    public static void FlyCurrency(EntityScene scene, Vector2 start, int number, CurrencyType type, Type? window = null, float size = 1)
    {
        if (UIHelper.Get<UICurrencyBar>() is not { } bar) return;
        var (place, count) = bar.View.ESCurrencyBar.CounterOf(type);
        RunningNumber.On(count).Expect(flight.From);
        string sprite = type switch
        {
            CurrencyType.Gem => ResourcesPathWrap.GemSpritePath,
            CurrencyType.Ad => ResourcesPathWrap.AdSpritePath,
            _ => ResourcesPathWrap.MoneySpritePath,
        };
        ShowParticle(scene, window, start, place.Node, number, sprite, flight, size: size).Forget();
    }

    /// <summary>Lets money and gems stand as they are: what has been paid is seen later.</summary>
    /// <param name="secret">Nobody may guess what is being won. Else other coins that land end it.</param>
    public static void HoldCounters(float seconds, bool secret = false)
    {
        if (UIHelper.Get<UICurrencyBar>() is not { } bar) return;
        foreach (var type in (CurrencyType[])[CurrencyType.Money, CurrencyType.Gem])
        {
            var number = RunningNumber.On(bar.View.ESCurrencyBar.CounterOf(type).Number);
            if (secret) number.Keep(seconds);
            else number.Expect(seconds);
        }
    }

    const int CoinsOfReward = 10;

    /// <summary>What a quest pays flies to its counter: each gem, and some coins for any sum of money.</summary>
    public static void FlyReward(EntityScene scene, Vector2 start, DocReward reward, Type? window = null)
    {
        if (reward.Type == ERewardType.Money) FlyCurrency(scene, start, CoinsOfReward, CurrencyType.Money, window);
        else if (reward.Type == ERewardType.Gem) FlyCurrency(scene, start, reward.Count, CurrencyType.Gem, window);
    }

    /// <summary>Sends so many pictures to a place on the screen, which jumps at each that lands.</summary>
    /// <param name="window">As in <see cref="FlyCurrency"/>.</param>
    /// <param name="template">How they fly.</param>
    public static async Task ShowParticle(EntityScene scene, Type? window, Vector2 start, Node target, int count, string sprite, Span life,
        string template = TemplateKey.飞钱, float size = 1)
    {
        if ((window == null
            ? Global.Instance.uiUnderRoot
            : scene.GetComponent<UIComponent>().GetWindow(window)?.UITransform?.Parent) is not { } layer) return;
        var made = await scene.GetComponent<TemplatePoolContainer>().FetchAsync(template, layer);
        (made.WorldPosition, made.Scale) = (start, new(size));
        var effect = made.Get<Effect>()!;
        void Land() => Jump(target);
        effect.Arrived += Land;
        effect.Fly(target, count, effect.Stage.Assets.Sprite(sprite, nameof(UIUtil)), life);
        await TimeScaleComponent.Instance.ScaleTimerComponent.WaitAsync(life.To * 1000 + 100);
        effect.Arrived -= Land;
        TemplatePool.Recycle(made);
    }

    /// <summary>"Combo ×12" rises from under a finger.</summary>
    /// <param name="pixel">Of the window.</param>
    public static async Task PopupComboText(EntityScene scene, int combo, Vector2 pixel)
    {
        var made = await Fetch(scene, ResourcesPathWrap.LikeCombo, Global.Instance.Stage.View.CanvasToWindow.Inverse().Map(pixel));
        await FarmEffects.Rise(made, $"Combo ×{combo}");
    }

    /// <summary>Stars burst out of one place on the screen and gather in another.</summary>
    public static async Task FlyBpPoint(EntityScene scene, Vector2 start, Vector2 end, int number)
    {
        await Task.WhenAll(Enumerable.Range(0, number).Select(async _ =>
        {
            var point = await Fetch(scene, ResourcesPathWrap.UIFlyBpPoint, start);
            await TweenWrap.DoMoveWrap(point, start + RandomGenerator.InDisc(Scatter), .5f);
            await MoveToEnd(point, end);
        }));
    }

    /// <summary>Out of nothing it grows, flies to its place, and that jumps.</summary>
    /// <param name="made">Comes from a pool and goes back there.</param>
    public static async Task FlyObjAndPunch(Node made, Node target)
    {
        made.Scale = Vector2.Zero;
        made.ScaleTo(Vector2.One, .8f, Ease.OutBack);
        await TimeScaleComponent.Instance.ScaleTimerComponent.WaitAsync(800);
        await MoveToEnd(made, target.WorldPosition);
        Jump(target);
    }

    static async Task MoveToEnd(Node made, Vector2 end)
    {
        await TweenWrap.DoMoveWrap(made, end, .7f, Ease.InQuad);
        TemplatePool.Recycle(made);
    }

    /// <summary>In front of all windows.</summary>
    internal static async Task<Node> Fetch(EntityScene scene, string template, Vector2 at)
    {
        var made = await scene.GetComponent<TemplatePoolContainer>().FetchAsync(template, Global.Instance.uiOtherRoot);
        made.WorldPosition = at;
        return made;
    }

    /// <summary>What has just changed is a little larger for a moment.</summary>
    public static void Jump(Node node)
    {
        if (!node.IsLive()) return;
        node.Stage.Tweens.Kill(node);
        node.Stage.Tweens.Start(node, .3f, t => node.Scale = new(1 + .22f * (1 - t)), Ease.OutBack);
    }
}
