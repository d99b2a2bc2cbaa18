namespace Varnholt;

/// <summary>Holds moving characters as children; the farm's workers and visitors hang in their own places instead.</summary>
sealed class UnitComponent : Entity, IAwake;
