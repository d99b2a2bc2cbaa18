namespace Varnholt;

class DocCrowConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int CrowFeatureId;
    [Positive] public readonly float CrowMoveSpeed;
    public readonly int CrowSpawnInterval; // s
    public readonly int CrowStayDuration; // hops and pauses, not seconds
    [Positive] public readonly float CrowPlantDistance;
    [Length(2, 2), Rising, Within(1)] public readonly int[] CrowCountRange; // 3;5 are 3 or 4, 3;3 always 3
    [Within(1)] public readonly int PlantNeedWaterCount; // waterings that revive a pecked plant
}
sealed class TbCrowConfig : DocCrowConfig;
