namespace Varnholt;

enum ResearchPageType { One, Two }

enum ResearchItemType { ProductionLinePrice = 1, RotarySprinkleRotateTimeReduce, RotarySprinkleWaterCountAdd, GenFlowerPblAdd }

enum AdvancedResearchItemType
{
    TotalIncome =
        1, PlantNewGround, BuildRoil, UnlockTrain, UnlockTrainSprinkle, AddTrainSprinkleWater, UnlockTrainHarvest, Drone, BusinessReward,
    GoldTicket, AdTicket, BigFruit, CultivatorSpeed, UnlockWaterTank, UnlockSolarEnergy, UnlockElectricity, GetFlowerRandom
}

class DocResearch : ConfigRecord
{
    public readonly int Id;
    [RefersTo<TbResearchPage>] public readonly int Page1Id;
    [Unused] public readonly int Page2Id;
}
sealed class TbResearch : MapTable<int, DocResearch>;

class DocResearchPage : ConfigRecord
{
    public readonly int Id;
    public readonly ResearchPageType Type;
    [RefersTo<TbResearchItem>] public readonly int ItemStartId;
    [RefersTo<TbResearchItem>] public readonly int ItemEndId;
}
sealed class TbResearchPage : MapTable<int, DocResearchPage>;

class DocResearchItem : ConfigRecord
{
    public readonly int Id;
    [Text] public readonly string Title;
    [Text(values: 1)] public readonly string Desc;
    public readonly ResearchItemType Type;
    [Unused] public readonly CurrencyType CostType;
    public readonly double Cost; // also the order in which the steps for one thing are offered
    public readonly int CostGem; // no window asks for gems: ideas are bought with money
    public readonly int Condition; // the crop whose fruits get dearer, offered once the line of that number is planted
    [Positive] public readonly float AddValue;
    [Sprite] public readonly string IconPath;
}
[CountedFrom(1)] sealed class TbResearchItem : MapTable<int, DocResearchItem>;

class DocResearchConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int ResearchFeatureId;
    [RefersTo<TbFeature>] public readonly int ResearchAddOptionFeatureId;
    [Positive] public readonly int ResearchAdMul; // seconds of income
    [RefersTo<TbFeature>] public readonly int AdvancedResearchFeatureId;
}
sealed class TbResearchConfig : DocResearchConfig;

/// <summary>Advanced research: a main chain, with at most one branch from each of its items.</summary>
class DocAdvancedResearchItem : ConfigRecord
{
    public readonly int Id;
    [Text] public readonly string Title;
    public readonly AdvancedResearchItemType Type;
    public readonly bool Main;
    [OneOf(CurrencyType.Money, CurrencyType.Gem)] public readonly CurrencyType CostType;
    public readonly double Cost;
    public readonly int CostGem;
    [RefersTo<TbAdvancedResearchItem>(orNone: true)] public readonly int Condition; // the main item before it, or the one it branches from
    [Positive] public readonly float AddValue; // for each level
    [Within(1)] public readonly int MaxLevel;
    [Sprite] public readonly string IconPath;
    [RefersTo<TbAdvancedResearchItem>(orNone: true)] public readonly int NeedCompleteId; // whose work must be finished first
    public readonly string WaitDesc; // what those say that wait for this one

    /// <summary>Gems or tickets, to be taken once.</summary>
    public bool IsGift => Type is AdvancedResearchItemType.GoldTicket or AdvancedResearchItemType.AdTicket;
}
sealed class TbAdvancedResearchItem : MapTable<int, DocAdvancedResearchItem>;
