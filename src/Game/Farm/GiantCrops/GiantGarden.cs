namespace Varnholt;

/// <summary>
/// A giant crop needs only the end of its spoke: turf and flowers take the rest. Once all rows round the sprinkler have theirs, the
/// bucket stands in the open and is larger.
/// </summary>
static class GiantGarden
{
    /// <summary>What a giant brings to the scenery or takes from it is named after its row.</summary>
    public const string Group = "giant_";
    /// <summary>Of the bucket, at first and in the end.</summary>
    const float Small = .85f, Large = 1.05f;

    public static void Refresh(ProductionLine row)
    {
        if (row.DocData.Region != FarmRegion.Hub || row.GetWorld().GetComponent<WorldView>()?.templateObjTransform is not { } farm) return;
        bool all = row.GetParent<ProductionLineComponent>().AllLines().All(line => line.DocData.Region != FarmRegion.Hub || line.IsUnlockBigFruit());
        farm.Child($"环境/from/{Group}{row.DocData.Id}").Active = row.IsUnlockBigFruit();
        farm.Find($"环境/until/{Group}{row.DocData.Id}").SetActive(!row.IsUnlockBigFruit());      // most rows have nothing in the way
        farm.Child("洒水收割/管道/水桶/3DCanvas/升级按钮").Scale = new(all ? Large : Small);
    }
}
