namespace Varnholt;

enum AmountOf
{
    /// <summary>Of one place on the farm.</summary>
    Place,
    /// <summary>The player has pressed for it: it is told in any case, and larger.</summary>
    Hand,
}

/// <summary>Remembers what a rising amount tells, so that more can be added to it.</summary>
sealed class RisingAmount : Component
{
    public double money, since;
    public AmountOf of;
}

/// <summary>The largest amount of the last seconds, told or not.</summary>
sealed class LargestAmount : Component
{
    public double money, since;
}

/// <summary>
/// "+12.5K" over the farm: a few at a time, and none that is nothing beside the others. Amounts that come soon after each other and
/// close by are one.
/// </summary>
static class FarmAmounts
{
    const string Template = "弹钱文本信息";
    /// <summary>For so many seconds an amount takes others in.</summary>
    const double Gathers = .5;
    const int MostAtOnce = 2;
    /// <summary>What is less than this part of the largest one is not told, and for how many seconds that one counts.</summary>
    const double Least = .01, Counts = 5;
    /// <summary>Its size over a bed, where there is always fruit around it, beside one that the player has pressed for.</summary>
    const float Small = .6f;
    /// <summary>What is close by, in parts of half the picture's height: from afar that is more of the farm.</summary>
    static readonly Vector2 close = new(.17f, .12f);

    /// <summary>An amount rises from a place of the farm. None does while the farm shows something itself, such as a star.</summary>
    public static async Task Show(EntityScene scene, double money, Vector2 at, AmountOf of = AmountOf.Place)
    {
        if (WorldComponentViewSystem.IsStaged(scene)) return;
        var canvas = scene.GetComponent<CanvasViewComponent>().threeDCanvasTrans;
        if (of != AmountOf.Hand)
        {
            if (!IsWorthTelling(canvas, money)) return;
            var rising = canvas.Children.Select(node => node.Get<RisingAmount>()).OfType<RisingAmount>().Where(other => other.of != AmountOf.Hand).ToList();
            var near = rising.Where(other => IsClose(other.Node.WorldPosition - at, canvas.Stage.View.Size)).MaxBy(other => other.since);
            if (near != null && (rising.Count >= MostAtOnce || canvas.Stage.Seconds - near.since < Gathers))
            {
                near.money += money;
                near.Node.GetBelow<Label>()!.Text = Words(near.money);
                return;
            }
            if (rising.Count >= MostAtOnce || TouchesPrice(scene, at, canvas.Stage.View.Size)) return;
        }
        var made = await FarmEffects.Fetch(scene, Template, at);
        var amount = made.GetOrAdd<RisingAmount>();
        (amount.money, amount.since, amount.of) = (money, made.Stage.Seconds, of);
        await FarmEffects.Rise(made, of == AmountOf.Hand ? 1 : Small, Words(money));
    }

    static string Words(double money) => "+" + NumberUnitConversion.ToUnit(money);

    static bool IsClose(Vector2 apart, float size) => MathF.Abs(apart.X) <= close.X * size && MathF.Abs(apart.Y) <= close.Y * size;

    /// <summary>What an amount takes on its way up, in units of the farm: its middle above the place where it begins, and its size.</summary>
    static readonly Vector2 middle = new(0, 1), extent = new(2, 1);
    /// <summary>The size of the camera's picture from which on it no longer gets smaller with the farm.</summary>
    const float Kept = 15;

    /// <summary>Two numbers that lie over each other are none.</summary>
    static bool TouchesPrice(EntityScene scene, Vector2 at, float size)
    {
        var way = Area.Around(at + middle, extent * MathF.Max(1, size / Kept));
        return WorldHelper.GetCurrentWorld(scene).GetComponent<ProductionLineComponent>().producerDic.Values
            .Select(plot => plot.GetComponent<ProducerView>()?.esProducerUnlockInfo.View).OfType<ESProducerUnlockInfoViewComponent>()
            .Where(sign => sign.uiTransform is { Shown: true } tag && tag.Get<Fade>() is not { Alpha: 0 })
            .Any(sign => sign.uiTransform.Shown && sign.uiTransform.Box!.Local.Through(sign.uiTransform.World).Overlaps(way));
    }

    static bool IsWorthTelling(Node canvas, double money)
    {
        var largest = canvas.GetOrAdd<LargestAmount>();
        double now = canvas.Stage.Seconds;
        if (money >= largest.money || now - largest.since > Counts) (largest.money, largest.since) = (money, now);
        return money >= largest.money * Least;
    }
}
