namespace Varnholt;

class DocElectricityConfig : ConfigRecord
{
    [Positive] public readonly int GeneratorFirstSpawnValue; // with a supply of 0 all machines would stand for ever
    [Positive] public readonly int GeneratorPreLevelValue;
    public readonly int GeneratorPreAddLevelCost; // gems
    public readonly int GeneratorFirstLevelCost;
    [Within(1)] public readonly int GeneratorMaxLevel;
    [Within(6, 6)] public readonly int SolarEnergyMaxCount; // places on the farm
    [RefersTo<TbSolarEnergyLevel>] public readonly int SolarEnergyFirstLevelId;
    public readonly int EmployeeUsage;
    public readonly int TrainUsage;
    public readonly int TrainSprinkleUsage;
    public readonly int TrainHarvestUsage;
    public readonly int DroneUsage;
    public readonly int BigWaterTankUsage;
    public readonly int CultivatorsUsage;
    [Within(1)] public readonly int EmployeeChargeTime; // s; also the battery's size
    [Within(1)] public readonly int EmployeeWorkTime; // s; the charge of a new one
    [Within(1)] public readonly int DroneChargeTime;
    [Within(1)] public readonly int DroneWorkTime;
    [RefersTo<TbAvailable>] public readonly int ElectricalBoxAvailableId;
    [Unused] public readonly float ElectricalMoveDuration;
}
sealed class TbElectricityConfig : DocElectricityConfig;

/// <summary>A level of the solar panels. The prices are those of reaching it; the first row prices a new panel.</summary>
class DocSolarEnergyLevel : ConfigRecord
{
    public readonly int Id;
    [Next] public readonly int NextId;
    [OneOf(CurrencyType.Gem)] public readonly CurrencyType CurrencyType;
    public readonly double CostValue;
    public readonly int CostBigFruit; // giant crops
    [Positive] public readonly int SpawnValue;
    [Sprite] public readonly string Skin;
}
[CountedFrom(1), Rows(4, 4)] sealed class TbSolarEnergyLevel : MapTable<int, DocSolarEnergyLevel>;
