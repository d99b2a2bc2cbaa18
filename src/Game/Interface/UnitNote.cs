namespace Varnholt;

/// <summary>K to T are known from elsewhere, the units after them are the game's own. A note tells what the first of them is, once, when prices begin to bear it.</summary>
static class UnitNote
{
    /// <summary>The last one that everybody knows, in steps of a thousand.</summary>
    const int Known = 4;
    static readonly double near = Math.Pow(1000, Known) * 10, first = 100 * near, familiar = 1000 * near;

    static bool IsNear(double money) => money >= near && money < familiar;

    static string Words => L10NHelper.Text("hud/units", NumberUnitConversion.GetUnit(Known), NumberUnitConversion.GetUnit(Known + 1));

    [Refresh]
    public static void MoneyRefreshEventTellOfUnits(EntityScene scene, MoneyRefreshEvent a)
    {
        var stats = scene.GetComponent<GameStatsComponent>();
        if (!IsNear(a.newData) || stats.GetBool(GameStatsType.HasHeardOfUnits)) return;
        stats.SetBool(GameStatsType.HasHeardOfUnits);
        scene.Tell(new("coin", Words, Holds: static () => IsNear(NumericHelper.GetMoney())));
    }

    /// <summary>What a window says besides that offers an amount in the new unit: it may be the first that the player sees.</summary>
    public static string Explain(EntityScene scene, double amount)
    {
        if (amount < first || amount >= familiar) return "";
        scene.Reach(GameStatsType.HasHeardOfUnits);
        return "\n" + Words;
    }
}
