namespace Varnholt;

/// <summary>Says what has to come first where more water or more hands along the track would bring nothing yet.</summary>
static class TrackNeeds
{
    /// <summary>Less of the further water is picked as fruits.</summary>
    const double Hardly = .2;

    /// <param name="atTower">The player is there, and sees which of its upgrades earns something.</param>
    public static string Tell(World farm, bool atTower = false)
    {
        var (tower, cars) = (farm.GetComponent<BigWaterTankComponent>(), farm.GetComponent<TrainComponent>().Sprinklers.list.Count);
        return L10NHelper.Text(!HasBeds(farm) ? "need/beds" : cars == 0 ? "need/cars"
            : Enum.GetValues<EBigWaterTankLevelType>().Any(level => tower.GetLevelGain(level) > 0) ? atTower ? "common/not-needed" : "need/tower"
            : farm.GetComponent<TrainComponent>().WaitsForTower(already: false) ? atTower ? "need/with-train" : "need/with-tower"      // neither helps alone
            : farm.GetComponent<WeakestLink>().GetTaken() < Hardly ? "need/hands" : "common/not-needed");
    }

    static bool HasBeds(World farm) => farm.GetComponent<ProductionLineComponent>().producerDic.Values.Any(static bed => bed.GetProductionLine.DocData.Region == 2 && bed.IsManualAvailable());
}
