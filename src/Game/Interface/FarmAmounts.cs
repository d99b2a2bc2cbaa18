namespace Varnholt;

/// <summary>Remembers what a rising amount tells, so that more can be added to it.</summary>
sealed class RisingAmount : Component
{
    public double money, since;
    public float size;
}

/// <summary>"+12.5K" over the farm. Amounts that come soon after each other and close by are one.</summary>
static class FarmAmounts
{
    const string Template = "弹钱文本信息";
    /// <summary>For so many seconds an amount takes others in; at one place there are never more than three.</summary>
    const double Gathers = .5;
    const int MostAtOnePlace = 3;
    /// <summary>What is close by, in parts of half the picture's height: from afar that is more of the farm.</summary>
    static readonly Vector2 close = new(.17f, .12f);

    /// <summary>An amount rises from a place of the farm. None does while the farm shows something itself, such as a star.</summary>
    /// <param name="size">Smaller for what machines earn.</param>
    public static async Task Show(EntityScene scene, double money, Vector2 at, float size = .75f)
    {
        if (WorldComponentViewSystem.IsStaged(scene)) return;
        var canvas = scene.GetComponent<CanvasViewComponent>().threeDCanvasTrans;
        if (Gatherer(canvas, at, size) is { } other)
        {
            other.money += money;
            other.Node.GetBelow<Label>()!.Text = Words(other.money);
            return;
        }
        var made = await FarmEffects.Fetch(scene, Template, at);
        var amount = made.GetOrAdd<RisingAmount>();
        (amount.money, amount.since, amount.size) = (money, made.Stage.Seconds, size);
        await FarmEffects.Rise(made, size, Words(money));
    }

    static string Words(double money) => RichTextHelper.GetMoneyFormat("+" + NumberUnitConversion.ToUnit(money));

    /// <summary>The amount that takes this one in; null if it rises by itself.</summary>
    static RisingAmount? Gatherer(Node canvas, Vector2 at, float size)
    {
        var reach = close * canvas.Stage.View.Size;
        RisingAmount? last = null;
        int count = 0;
        foreach (var node in canvas.Children)
        {
            if (node.Get<RisingAmount>() is not { } other || other.size != size) continue;
            var apart = node.WorldPosition - at;
            if (MathF.Abs(apart.X) > reach.X || MathF.Abs(apart.Y) > reach.Y) continue;
            count++;
            if (last == null || other.since > last.since) last = other;
        }
        return last != null && (count >= MostAtOnePlace || canvas.Stage.Seconds - last.since < Gathers) ? last : null;
    }
}
