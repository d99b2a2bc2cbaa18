namespace Varnholt;

/// <summary>Rewards that fly over the screen.</summary>
static class UIUtil
{
    const string Coins = "飞钱";
    /// <summary>Seconds until the first and the last one arrive.</summary>
    static readonly Span flight = new(1, 2);

    /// <summary>The place on the screen, in units of its canvases, that lies before a place of the farm.</summary>
    public static Vector2 BeforeFarm(Vector2 farm) => Global.Instance.Stage.View.FarmToCanvas(farm);

    /// <summary>Coins, gems or tickets fly to their counter, which begins to count when they land.</summary>
    /// <param name="start">On the screen, as <see cref="Box.Middle"/> and <see cref="BeforeFarm"/> tell it.</param>
    /// <param name="window">On whose layer they fly; without it on that of the main screen.</param>
    public static void FlyCurrency(EntityScene scene, Vector2 start, int number, CurrencyType type, Type? window = null)
    {
        if (UIHelper.Get<UICurrencyBar>() is not { } bar) return;
        var (place, count) = bar.View.ESCurrencyBar.CounterOf(type);
        RunningNumber.On(count).Wait(flight.From);
        string sprite = type switch
        {
            CurrencyType.Gem => ResourcesPathWrap.GemSpritePath,
            CurrencyType.Ad => ResourcesPathWrap.AdSpritePath,
            _ => ResourcesPathWrap.MoneySpritePath,
        };
        ShowParticle(scene, window ?? typeof(UIMain), start, place.Node, number, sprite, flight).Forget();
    }

    /// <summary>Lets money and gems stand as they are: what is being won is still a secret, and a save may pay it early.</summary>
    public static void HoldCounters(float seconds)
    {
        if (UIHelper.Get<UICurrencyBar>() is not { } bar) return;
        foreach (var type in (CurrencyType[])[CurrencyType.Money, CurrencyType.Gem]) RunningNumber.On(bar.View.ESCurrencyBar.CounterOf(type).Number).Wait(seconds);
    }

    const int CoinsOfReward = 10;

    /// <summary>What a quest pays flies to its counter: each gem, and some coins for any sum of money.</summary>
    public static void FlyReward(EntityScene scene, Vector2 start, DocReward reward, Type? window = null)
    {
        if (reward.Type == ERewardType.Money) FlyCurrency(scene, start, CoinsOfReward, CurrencyType.Money, window);
        else if (reward.Type == ERewardType.Gem) FlyCurrency(scene, start, reward.Count, CurrencyType.Gem, window);
    }

    /// <summary>Sends so many pictures to a place on the screen, which jumps at each that lands.</summary>
    /// <param name="template">How they fly.</param>
    public static async Task ShowParticle(EntityScene scene, Type window, Vector2 start, Node target, int count, string sprite, Span life, string template = Coins)
    {
        if (scene.GetComponent<UIComponent>().GetWindow(window)?.UITransform?.Parent is not { } layer) return;
        var made = await scene.GetComponent<TemplatePoolContainer>().FetchAsync(template, layer);
        made.WorldPosition = start;
        var effect = made.Get<Effect>()!;
        void Land() => Jump(target);
        effect.Arrived += Land;
        effect.Fly(target, count, effect.Stage.Assets.Sprite(sprite, nameof(UIUtil)), life);
        await TimeScaleComponent.Instance.ScaleTimerComponent.WaitAsync(life.To * 1000 + 100);
        effect.Arrived -= Land;
        TemplatePool.Recycle(made);
    }

    /// <summary>What has just changed is a little larger for a moment.</summary>
    public static void Jump(Node node)
    {
        if (!node.IsLive()) return;
        node.Stage.Tweens.Kill(node);
        node.Stage.Tweens.Start(node, .3f, t => node.Scale = new(1 + .22f * (1 - t)), Ease.OutBack);
    }
}
