namespace Varnholt;

class DocCrowConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int CrowFeatureId;
    [Positive] public readonly float CrowMoveSpeed;
    [Within(30)] public readonly int CrowSpawnInterval; // s
    [Within(1)] public readonly int CrowStayDuration; // hops and pauses, not seconds
    [Positive] public readonly float CrowPlantDistance;
    [Length(2, 2), Rising, Within(1)] public readonly int[] CrowCountRange; // the second is not reached
    [Within(1)] public readonly int PlantNeedWaterCount; // waterings that revive a pecked plant
}
sealed class TbCrowConfig : DocCrowConfig;
