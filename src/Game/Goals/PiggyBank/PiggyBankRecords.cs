namespace Varnholt;

class DocPiggyBankConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int PiggyBankFeatureId;
    [Within(1)] public readonly int PiggyBankNeedStarCount; // the window shows them in ten slots
    [Positive] public readonly int Value; // seconds of income
    [Within(1)] public readonly int RewardValue; // factor with an ad
    [Unused] public readonly string Desc;
    [Unused] public readonly string Path;
    [Unused] public readonly string SpritePath;
}
sealed class TbPiggyBankConfig : DocPiggyBankConfig;
