namespace Varnholt;

/// <summary>Remembers what a rising amount tells, so that more can be added to it.</summary>
sealed class RisingAmount : Component
{
    public double money, since;
    public bool byHand;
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
    const int MostAtOnce = 3;
    /// <summary>What is less than this part of the largest one is not told, and for how many seconds that one counts.</summary>
    const double Least = .01, Counts = 5;
    const float Size = .75f;
    /// <summary>What is close by, in parts of half the picture's height: from afar that is more of the farm.</summary>
    static readonly Vector2 close = new(.17f, .12f);

    /// <summary>An amount rises from a place of the farm. None does while the farm shows something itself, such as a star.</summary>
    /// <param name="byHand">The player has pressed for it: it is told in any case, and larger.</param>
    public static async Task Show(EntityScene scene, double money, Vector2 at, bool byHand = false)
    {
        if (WorldComponentViewSystem.IsStaged(scene)) return;
        var canvas = scene.GetComponent<CanvasViewComponent>().threeDCanvasTrans;
        if (!byHand)
        {
            if (!IsWorthTelling(canvas, money)) return;
            var rising = canvas.Children.Select(node => node.Get<RisingAmount>()).OfType<RisingAmount>().Where(other => !other.byHand).ToList();
            var near = rising.Where(other => IsClose(other.Node.WorldPosition - at, canvas.Stage.View.Size)).MaxBy(other => other.since);
            if (near != null && (rising.Count >= MostAtOnce || canvas.Stage.Seconds - near.since < Gathers))
            {
                near.money += money;
                near.Node.GetBelow<Label>()!.Text = Words(near.money);
                return;
            }
            if (rising.Count >= MostAtOnce) return;
        }
        var made = await FarmEffects.Fetch(scene, Template, at);
        var amount = made.GetOrAdd<RisingAmount>();
        (amount.money, amount.since, amount.byHand) = (money, made.Stage.Seconds, byHand);
        await FarmEffects.Rise(made, byHand ? 1 : Size, Words(money));
    }

    static string Words(double money) => RichTextHelper.GetMoneyFormat("+" + NumberUnitConversion.ToUnit(money));

    static bool IsClose(Vector2 apart, float size) => MathF.Abs(apart.X) <= close.X * size && MathF.Abs(apart.Y) <= close.Y * size;

    static bool IsWorthTelling(Node canvas, double money)
    {
        var largest = canvas.GetOrAdd<LargestAmount>();
        double now = canvas.Stage.Seconds;
        if (money >= largest.money || now - largest.since > Counts) (largest.money, largest.since) = (money, now);
        return money >= largest.money * Least;
    }
}
