namespace Varnholt;

/// <summary>Says what has to come first where more water or more hands along the track would bring nothing yet.</summary>
static class TrackNeeds
{
    /// <summary>Less of the further water is picked as fruits.</summary>
    const double Hardly = .2;

    public static string Tell(World farm)
    {
        var (tower, cars) = (farm.GetComponent<BigWaterTankComponent>(), farm.GetComponent<TrainComponent>().Sprinklers.list.Count);
        var level = Enum.GetValues<EBigWaterTankLevelType>().MaxBy(tower.GetLevelGain);
        return L10NHelper.Text(!HasBeds(farm) ? "need/beds" : cars == 0 ? "need/cars"
            : tower.GetLevelGain(level) > 0 ? level == EBigWaterTankLevelType.AddWaterMaxValue ? "need/room" : "need/water"
            : farm.GetComponent<WeakestLink>().GetTaken() < Hardly ? "need/hands" : "common/not-needed");
    }

    static bool HasBeds(World farm) => farm.GetComponent<ProductionLineComponent>().producerDic.Values.Any(static bed => bed.GetProductionLine.DocData.Region == 2 && bed.IsManualAvailable());
}
