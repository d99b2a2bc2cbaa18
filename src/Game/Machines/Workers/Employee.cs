namespace Varnholt;

[SaveTag(7031)] sealed class EmployeeComponent : Entity, ISerializeToEntity { [SaveMember(0), RefersTo<TbEmployee>(orNone: true)] public int curUnlockId; }

[SaveTag(7032)] sealed class Employee : Entity, ISerializeToEntity;

/// <summary>Somebody was hired and comes to the farm.</summary>
struct EmployeeUnlockChildEvent { public Employee data; }
