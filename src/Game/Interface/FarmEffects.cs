namespace Varnholt;

/// <summary>What floats and flies over the farm itself.</summary>
static class FarmEffects
{
    /// <summary>Seconds of a fruit's flight.</summary>
    const float Flight = 1;
    /// <summary>From afar, where all beds of a sweep lie close together, a single fruit flies from each, and a smaller one.</summary>
    const float SizeFromAfar = .8f;

    internal static async Task<Node> Fetch(EntityScene scene, string template, Vector2 at)
    {
        var made = await scene.GetComponent<TemplatePoolContainer>()
            .FetchAsync(template, scene.GetComponent<CanvasViewComponent>().threeDCanvasTrans);
        made.WorldPosition = at;
        return made;
    }

    /// <summary>"+2" for money or gems rises from an object of the farm.</summary>
    public static async Task CreatMoneyText(EntityScene scene, Node from, CurrencyType type, double amount)
    {
        string words = "+" + NumberUnitConversion.ToUnit(amount);
        await Rise(await Fetch(scene, ResourcesPathWrap.ItemPriceText, from.WorldPosition),
            type == CurrencyType.Gem ? RichTextHelper.GetGemFormat(words) : RichTextHelper.GetMoneyFormat(words));
    }

    /// <summary>Lets a text out of a pool rise, in the farm or on the screen, and takes it back when it has faded.</summary>
    internal static async Task Rise(Node made, string words)
    {
        made.Scale = Vector2.One;
        var text = made.GetBelow<Label>()!;
        text.Text = words;
        if (text.Node.Get<Legible>() is { } sign) MakeRoom(made, MathF.Max(1, made.Stage.View.Size / sign.From));
        await TimeScaleComponent.Instance.ScaleTimerComponent.WaitAsync(text.Node.Get<Animator>()!.Length(StateKey.Rise) * 1000);
        TemplatePool.Recycle(made);
    }

    /// <summary>
    /// An arm picks several beds at once. An amount that would cover another one, now or while both rise, stands below it.
    /// </summary>
    /// <param name="enlarged">How much larger than on the farm they are, to be read from afar.</param>
    static void MakeRoom(Node made, float enlarged)
    {
        // Not with the text's own scale: it has yet to pop up.
        Vector2 Size(Node amount) => amount.GetBelow<Label>()!.TextSize * amount.World.Scale * enlarged;
        float Risen(Node amount) => amount.GetBelow<Label>()!.Node.WorldPosition.Y - amount.WorldPosition.Y;
        var at = made.WorldPosition;
        float start = Risen(made);
        for (int i = 0; i < made.Parent!.Children.Count; i++)
        {
            var other = made.Parent.Children[i];
            if (other == made || other.Name != made.Name) continue;
            Vector2 apart = other.WorldPosition - at, room = (Size(made) + Size(other)) / 2;
            if (MathF.Abs(apart.X) >= room.X || apart.Y >= room.Y * .9f || apart.Y + Risen(other) - start <= -room.Y) continue;
            at.Y = other.WorldPosition.Y - room.Y;
            i = -1;      // there may be another one
        }
        made.WorldPosition = at;
    }

    /// <summary>The sound of a harvest.</summary>
    public static void Knock(EntityScene scene) => scene.GetComponent<AudioPlayerViewComponent>()?.PlayHarvestSound();

    /// <summary>Fruits fly from a plant to whoever takes them, and have arrived when this ends.</summary>
    public static async Task FlyFruit(EntityScene scene, Node? from, Node? to, int count, string sprite, float size)
    {
        var made = from.IsLive() && to.IsLive() ? await Fetch(scene, TemplateKey.飞钱, from.WorldPosition) : null;
        if (made != null && Calm.IsWanted(made.Stage.View)) (count, size) = (Math.Min(count, 1), size * SizeFromAfar);
        if (made != null) (made.SiblingIndex, made.Scale) = (0, new(size));      // below all amounts
        made?.Child("Fruit").Get<Effect>()!.Fly(to!, count, made.Stage.Assets.Sprite(sprite, nameof(FlyFruit)), new(Flight, Flight));
        Knock(scene);
        await TimeScaleComponent.Instance.ScaleTimerComponent.WaitAsync(Flight * 1000 + 10);
        if (made == null) return;
        made.Scale = Vector2.One;
        TemplatePool.Recycle(made);
    }
}
