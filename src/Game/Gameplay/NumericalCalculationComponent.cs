/*
 * Passes each read of a price or income constant on to the common config table and stores none of
 * them, so ConfigTablesComponent must have its tables before the first read.
 */
namespace Varnholt;

/// <summary>The constants that all prices and incomes are made of; the formulas are its operations.</summary>
sealed class NumericalCalculationComponent : Entity, IAwake
{
    /// <summary>
    /// Null until assigned: the null! only quiets the compiler.
    /// </summary>
    public static NumericalCalculationComponent Instance = null!;

    /// <summary>
    /// Fetched anew at each read, so replaced tables count from the next read on.
    /// </summary>
    static TbCommonConfig Common => ConfigTablesComponent.Instance.tables.TbCommonConfig;
    public float BaseUnlockCost => Common.BaseUnlockCost;
    public float BaseUnlockCostMul => Common.BaseUnlockCostMul;
    public float FloorBalanceMul => Common.FloorBalanceMul;
    public float BaseUpgradeCost => Common.BaseUpgradeCost;
    public float BaseUpgradeCostMul => Common.BaseUpgradeCostMul;
    public int ResetBottomNumber => Common.UnitResetBottomNumber;
    public float BaseIncome => Common.BaseIncome;
    public int BaseIncomeMul => Common.BaseIncomeMul;
    public float LevelIncomeMul => Common.LevelIncomeMul;
    public int FixIncome => Common.FixIncome;
}

sealed class NumericalCalculationComponentAwakeSystem : AwakeSystem<NumericalCalculationComponent>
{
    protected override void Awake(NumericalCalculationComponent self) => NumericalCalculationComponent.Instance = self;
}
