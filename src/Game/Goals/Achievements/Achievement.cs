namespace Varnholt;

[SaveTag(7001)] sealed class AchievementComponent : Entity, ISerializeToEntity;

[SaveTag(7002)]
sealed class Achievement : Entity, ISerializeToEntity
{
    [SaveMember(1), RefersTo<TbAchievement>] public int configId;
    [SaveMember] public double totalAchievementPoint;
}
