namespace Varnholt;

/// <summary>Prices and incomes are its operations; their constants stand in TbCommonConfig.</summary>
sealed class NumericalCalculationComponent : Entity, IAwake
{
    public static NumericalCalculationComponent Instance = null!;
}

static class NumericalCalculationComponentSystem
{
    [Awake] public static void NumericalCalculationComponentAwakeSystem(NumericalCalculationComponent self) => NumericalCalculationComponent.Instance = self;
}
