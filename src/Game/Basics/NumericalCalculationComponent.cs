namespace Varnholt;

/// <summary>Prices and incomes are its operations; their constants stand in TbCommonConfig.</summary>
sealed class NumericalCalculationComponent : Entity, IAwake
{
    public static NumericalCalculationComponent Instance = null!;
}

sealed class NumericalCalculationComponentAwakeSystem : AwakeSystem<NumericalCalculationComponent>
{
    protected override void Awake(NumericalCalculationComponent self) => NumericalCalculationComponent.Instance = self;
}
