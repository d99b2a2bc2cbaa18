namespace Varnholt;

[SaveTag(7033)] sealed class DroneComponent : Entity, ISerializeToEntity { [SaveMember(0)] public int curUnlockId; }

[SaveTag(7034)] sealed class Drone : Entity, ISerializeToEntity;
