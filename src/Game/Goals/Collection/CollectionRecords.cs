namespace Varnholt;

class DocIllustratedConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int IllustratedFeatureId;
    [Positive] public readonly int IllustratedFinishProgressValue;
    [Within(1)] public readonly int IllustratedFinishProgressReward; // gems
}
sealed class TbIllustratedConfig : DocIllustratedConfig;

/// <summary>An entry of the collection book: a crop at a plant level, 8 being the giant crop.</summary>
class DocIllustrated : ConfigRecord
{
    public readonly int Id;
    [RefersTo<TbItem>] public readonly int ItemId;
    [Within(1, 8)] public readonly int Level;
    public readonly int RewardValue;
}
sealed class TbIllustrated : MapTable<int, DocIllustrated>;
