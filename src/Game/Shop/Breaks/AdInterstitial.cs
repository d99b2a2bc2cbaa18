namespace Varnholt;

[SaveTag(3003)] sealed class AdInterstitialComponent : Entity, ISerializeToEntity;
