namespace Varnholt;

[SaveTag(3007)] sealed class SpecialAdComponent : Entity, ISerializeToEntity;

[SaveTag(3006)] sealed class SpecialAd : Entity, ISerializeToEntity;
