namespace Varnholt;

class DocSprinkleSliderConfig : ConfigRecord
{
    [Within(1, 3)] public readonly int SprinkleSliderMaxCount;
    [RefersTo<TbSprinkleSliderLevel>] public readonly int SprinkleSliderFirstLevelId;
    [RefersTo<TbSprinkleSliderLevel>] public readonly int SprinkleSliderMaxLevel;
}
sealed class TbSprinkleSliderConfig : DocSprinkleSliderConfig;

class DocSprinkleSliderLevel : ConfigRecord
{
    public readonly int Id;
    [Next] public readonly int NextId;
    [Sprite] public readonly string Skin;
    [Positive] public readonly int Water;
    [Positive] public readonly float Duration; // s for a stroke
    public readonly double LevelCost; // nobody is asked for it: the dice make slides better
    public readonly int UseValue; // electricity
}
[CountedFrom(1), Rows(5, 5)] sealed class TbSprinkleSliderLevel : MapTable<int, DocSprinkleSliderLevel>;
