namespace Varnholt;

[SaveTag(5001)] sealed class SideBarInformationComponent : Entity, ISerializeToEntity;
