namespace Varnholt;

/// <summary>
/// A giant crop needs only the end of its spoke: turf and flowers take the rest. Once all rows round the sprinkler have theirs, the
/// bucket stands in the open and is larger.
/// </summary>
static class GiantGarden
{
    /// <summary>What a giant brings to the scenery or takes from it is named after its row.</summary>
    public const string Group = "giant_";
    /// <summary>What comes with the third ring, of which the soil of its rows goes again.</summary>
    const string LastSpoke = "ring_3";
    /// <summary>Of the bucket, at first and in the end.</summary>
    const float Small = .85f, Large = 1.28f;

    public static void Refresh(ProductionLine row)
    {
        if (row.DocData.Region != 1 || row.GetWorld().GetComponent<WorldView>()?.templateObjTransform is not { } farm) return;
        var coming = farm.Child("环境/from");
        bool all = row.GetParent<ProductionLineComponent>().AllLines().All(line => line.DocData.Region != 1 || line.IsUnlockBigFruit());
        coming.Child(Group + row.DocData.Id).Active = row.IsUnlockBigFruit();
        coming.Child($"{LastSpoke}/until/{Group}{row.DocData.Id}").Active = !row.IsUnlockBigFruit();
        farm.Child("洒水收割/管道/水桶/3DCanvas/升级按钮").Scale = new(all ? Large : Small);
    }
}
