namespace Varnholt;

/// <summary>
/// Something grows in every bed that there is land for. That is a great moment: the whole wheel cheers. And as no bed is left to
/// wish for, Marta names what opens the next land; whoever asks later what helps his farm hears it again.
/// </summary>
static class FullLand
{
    [Event]
    public static async Task ProducerManualAvailableEventCheer(EntityScene scene, ProducerManualAvailableEvent a)
    {
        var farm = a.data.GetWorld;
        if (!scene.GetComponent<GuideComponent>().IsFinish() || !IsFull(farm) || farm.GetComponent<WorldView>() is not { } view) return;
        await Cheer.Celebrate(view);
        scene.Answer(new("fence", DescribeNext(farm), FindOpener(farm) is { } bed ? () => QuestWay.LeadTo(bed) : null, () => IsFull(farm)) { FromMarta = true, Heading = L10NHelper.Text("land/full") });
    }

    public static bool IsFull(World farm) => farm.GetComponent<ProductionLineComponent>().producerDic.Values.All(static bed => bed.IsManualAvailable() || !bed.IsInLap());

    /// <summary>The line whose beds open the next land, and the level that they need; null where the plow brings it, and when there is no more.</summary>
    static (int Line, int Level)? GetOpener(World farm) => farm.GetComponent<ProductionLineComponent>().GetRingOpener()
        ?? (farm.GetComponent<RegionComponent>().GetNextRegion() is { UnlockId: not 0 } next && !IsPlowing(farm) ? (next.UnlockId, next.UnlockLevel) : null);

    /// <summary>The level at which this bed opens it, also while the plow still works; null if it does not.</summary>
    public static int? GetOpeningLevel(Producer bed) => bed.Lines.GetRingOpener() is var (line, level) && line == bed.GetProductionLine.DocData.Id ? level
        : bed.GetWorld.GetComponent<RegionComponent>().GetOpeningLevel(bed);

    public static bool IsPlowing(World farm) => farm.GetComponent<RegionComponent>().GetComponent<CultivatorsComponent>().CanStart();

    /// <summary>The bed that gets soonest to that level.</summary>
    public static Producer? FindOpener(World farm) => GetOpener(farm) is var (line, _) ? farm.GetComponent<ProductionLineComponent>().GetChild(line)!.GetForemost() : null;

    /// <summary>What opens the next land, and what that is.</summary>
    public static string DescribeNext(World farm)
    {
        if (GetOpener(farm) is var (line, level))
        {
            if (WrapFeatureComponentSystem.Crop(line) is { } crop) return L10NHelper.Text(farm.GetComponent<ProductionLineComponent>().nowUnlockLaps > 1 ? "land/ring-first" : "land/ring", crop, level);      // each ring has one
            string picture = $"<sprite name={FindOpener(farm)!.DocItem!.SpritePath}>";
            return L10NHelper.Text("land/dice", picture, level);
        }
        return L10NHelper.Text(IsPlowing(farm) ? "land/plowing" : farm.GetComponent<RegionComponent>().GetNextRegion() != null ? "land/plow" : "land/all");
    }
}
