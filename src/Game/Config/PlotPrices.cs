namespace Varnholt;

/// <summary>
/// What a bed costs and earns before its lap, research and boosts. Mixing float and double as written here decides prices:
/// saved farms were bought at them.
/// </summary>
static class PlotPrices
{
    public static double UnlockCost(this CommonConfig common, float floor, double world = 1)
    {
        float factor = common.BaseUnlockCostMul * ((floor - 1) * common.FloorBalanceMul + 1);
        return Math.Round(world * (Math.Pow(common.BaseUnlockCost, floor + 1) * factor));
    }

    public static double LevelUpCost(this CommonConfig common, float floor, int level, double reset = 1, double world = 1) =>
        Math.Round(reset * (Math.Pow(common.BaseUpgradeCost, floor) * floor * level * common.BaseUpgradeCostMul) * world);

    public static double FruitIncome(this CommonConfig common, float floor, int level)
    {
        float first = common.BaseIncome + common.LevelIncomeMul * (level - 1);
        return Math.Pow(common.BaseIncome, floor - 1) * first * common.BaseIncomeMul + common.FixIncome;
    }
}
