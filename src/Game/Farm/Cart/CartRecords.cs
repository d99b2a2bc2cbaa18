namespace Varnholt;

class DocCashierCounter : ConfigRecord
{
    public readonly int Id;
    public readonly int PreId;
    [Next] public readonly int NextId; // comes with the next region
    [Filled] public readonly string PrefabPath; // the cart's object on the farm
}
[CountedFrom(1), Rows(1, 3)] sealed class TbCashierCounter : MapTable<int, DocCashierCounter>;

class DocCashierCounterConfig : ConfigRecord
{
    [RefersTo<TbFeature>] public readonly int PassingCarFeatureId;
    [Within(3)] public readonly int PassingCarMinDuration; // s
    [Within(4)] public readonly int PassingCarMaxDuration;
}
sealed class TbCashierCounterConfig : DocCashierCounterConfig;
