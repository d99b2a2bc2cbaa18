namespace Varnholt;

/// <summary>Tells what money waits in a thing. That grows with the income, so it looks again every second.</summary>
sealed class MoneySign : Component, ILateUpdate
{
    Label label;
    Func<double?> money;
    float wait;

    /// <param name="money">Null while there is nothing to tell.</param>
    public static void Show(Label label, Func<double?> money)
    {
        var self = label.Node.Parent!.GetOrAdd<MoneySign>();
        (self.label, self.money, self.wait) = (label, money, 0);
    }

    public void LateUpdate(float seconds)
    {
        if ((wait -= seconds) > 0) return;
        wait = 1;
        var amount = money();
        label.SetActive(amount != null);
        if (amount is { } waits) label.Text = RichTextHelper.GetMoneyFormat(NumberUnitConversion.ToUnit(waits)).Trim();
    }
}
