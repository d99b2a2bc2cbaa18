namespace Varnholt;

enum ESpecialAdType { DoublingDown = 1, AddSprinklers, SprayFertilizer }

enum ESideBarAdType { DoubleIncome = 1, DoubleSpeed }

/// <summary>Which buttons an offer's window has.</summary>
enum ESideBarInformationType { Close, Get, GetAndAd, Ad }

/// <summary>The boost of all income, found by its type.</summary>
class DocSideBarAd : ConfigRecord
{
    public readonly int Id;
    [OneOf(ESideBarAdType.DoubleIncome)] public readonly ESideBarAdType Type;
    [RefersTo<TbFeature>] public readonly int FeatureId;
    public readonly int CoolDownDuration; // s
    [Within(1)] public readonly int RewardDuration; // s
    [Within(1)] public readonly float RewardValue; // factor on all income
    [Unused] public readonly int GemCost;
    [Unused] public readonly int UIInfoSwitcherIndex;
}
[Rows(1, 1)] sealed class TbSideBarAd : MapTable<int, DocSideBarAd>;

/// <summary>A boost of the sprinkler, found by its type.</summary>
class DocSpecialAd : ConfigRecord
{
    public readonly int Id;
    [Unused] public readonly int PreId;
    [Unused] public readonly int NextId;
    public readonly ESpecialAdType Type;
    [RefersTo<TbFeature>] public readonly int FeatureId;
    public readonly int CoolDownDuration; // s
    [Within(1)] public readonly int RewardDuration; // s
    [Unused] public readonly int ExtendDuration;
    [Positive] public readonly float RewardValue; // factor on the water, or the water of each step
    [Unused] public readonly int GemCost;
    [Unused] public readonly string Title;
    [Unused] public readonly string Desc;
    [Unused] public readonly string UIExtendDesc;
    [Unused] public readonly string SpritePath;
}
[CountedFrom(1), Rows(3, 3)] sealed class TbSpecialAd : MapTable<int, DocSpecialAd>;

/// <summary>An offer at the side of the screen.</summary>
class DocSideBarInformation : ConfigRecord
{
    public readonly int Id;
    [RefersTo<TbWorld>] public readonly int WorldId;
    public readonly ESideBarInformationType Type;
    [Unused] public readonly AdType AdType;
    [Positive] public readonly int Value; // seconds of income
    [Within(1)] public readonly int RewardValue; // factor with an ad
    [Text] public readonly string Title;
    [Text] public readonly string Desc;
    [Template] public readonly string EsPrefabPath;
    [Sprite] public readonly string SpritePath;
}
[Rows(1)] sealed class TbSideBarInformation : MapTable<int, DocSideBarInformation>;

class DocSideBarInformationConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int SideBarInformationFeatureId;
    public readonly int SideBarInformationMaxCount;
    public readonly int SideBarInformationInterval; // s
    public readonly int SideBarTipInformationInterval; // s
}
sealed class TbSideBarInformationConfig : DocSideBarInformationConfig;
