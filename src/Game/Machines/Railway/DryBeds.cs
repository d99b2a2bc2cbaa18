namespace Varnholt;

/// <summary>Beds along the railway drink from its sprinkler cars. As long as there is none, a sign on them and their card say what they wait for.</summary>
static class DryBeds
{
    const string Sign = "FarmThirst";

    public static bool WaitsForTrain(this Producer bed) => bed.GetProductionLine is { DocData.Region: 2 } line
        && bed.IsManualAvailable() && !bed.PlantIsMaxLevel() && !line.IsUnlockBigFruit() && !line.HasSHWater()
        && line.GetWorld().GetComponent<TrainComponent>() is var train && !(train.CanStart() && train.Sprinklers.list.Count > 0);

    public static void RefreshThirst(World farm) => RefreshThirst(farm.GetComponent<ProductionLineComponent>().LinesOf(2));

    public static void RefreshThirst(IEnumerable<ProductionLine> lines)
    {
        foreach (var line in lines)
            foreach (var bed in line.UnlockedPlots()) bed.GetComponent<ProducerView>()?.RefreshThirst();
    }

    /// <summary>Most beds never need the sign: it is made for those that do.</summary>
    public static void RefreshThirst(this ProducerView self)
    {
        bool dry = self.data.WaitsForTrain();
        var place = self.uiUnlockedTransform;
        var sign = place.Find(Sign);
        if (sign == null && dry)
        {
            sign = AssetManagementHelper.Instantiate(self, Sign, place);
            sign.Name = Sign;
        }
        sign.SetActive(dry);
    }
}
