namespace Varnholt;

/// <summary>Remembers what a rising amount tells, so that more can be added to it.</summary>
sealed class RisingAmount : Component { public double money, since; }

/// <summary>"+12.5K" over the farm. Amounts that come soon after each other in one place are one.</summary>
static class FarmAmounts
{
    /// <summary>In seconds, and in units of the farm.</summary>
    const double Soon = .5;
    const float Near = 2;

    /// <summary>An amount rises from a place of the farm. None does while the farm shows something itself, such as a star.</summary>
    public static async Task Show(EntityScene scene, double money, Vector2 at)
    {
        if (WorldComponentViewSystem.IsStaged(scene)) return;
        var canvas = scene.GetComponent<CanvasViewComponent>().threeDCanvasTrans;
        double now = canvas.Stage.Seconds;
        foreach (var node in canvas.Children)
        {
            if (node.Get<RisingAmount>() is not { } rising || now - rising.since > Soon || Vector2.Distance(node.WorldPosition, at) > Near)
                continue;
            node.GetBelow<Label>()!.Text = Words(rising.money += money);
            return;
        }
        var made = await FarmEffects.Fetch(scene, TemplateKey.弹钱文本信息, at);
        var amount = made.GetOrAdd<RisingAmount>();
        (amount.money, amount.since) = (money, now);
        await FarmEffects.Rise(made, Words(money));
    }

    static string Words(double money) => RichTextHelper.GetMoneyFormat("+" + NumberUnitConversion.ToUnit(money));
}
