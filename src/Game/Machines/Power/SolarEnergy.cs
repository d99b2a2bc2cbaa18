namespace Varnholt;

[SaveTag(7039)]
sealed class SolarEnergyComponent : Entity, ISerializeToEntity
{
    [SaveMember(0), RefersTo<TbSolarEnergyLevel>(orNone: true)] public int curUpgradeLevel;
    [SaveMember(1)] public int curBigFruitCount;
    [SaveMember] public bool isUnlock;
}

[SaveTag(7047)] sealed class SolarEnergy : Entity, ISerializeToEntity { [SaveMember(0), RefersTo<TbSolarEnergyLevel>(orNone: true)] public int curLevel; }
