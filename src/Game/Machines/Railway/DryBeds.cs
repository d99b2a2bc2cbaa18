namespace Varnholt;

/// <summary>Beds along the railway drink from its sprinkler cars, or what workers carry there. As long as there are neither, the card of each says what it waits for, and on the farm the first one for all.</summary>
static class DryBeds
{
    const string Sign = "FarmThirst";

    public static bool WaitsForWater(this Producer bed) => bed.GetProductionLine is { DocData.Region: FarmRegion.Track } line
        && bed.IsManualAvailable() && !bed.PlantIsMaxLevel() && !line.IsUnlockBigFruit() && !line.HasSHWater() && FarmBonus.TrainWater(line.GetWorld()) == 0;

    public static void RefreshThirst(World farm) => RefreshThirst(farm.GetComponent<ProductionLineComponent>().LinesOf(FarmRegion.Track));

    public static void RefreshThirst(IEnumerable<ProductionLine> lines)
    {
        foreach (var line in lines)
            foreach (var bed in line.UnlockedPlots()) bed.GetComponent<ProducerView>()?.RefreshThirst();
    }

    static bool IsFirst(Producer bed) =>
        bed == bed.GetWorld.GetComponent<ProductionLineComponent>().LinesOf(FarmRegion.Track).SelectMany(static line => line.UnlockedPlots()).FirstOrDefault(WaitsForWater);

    /// <summary>Most beds never need the sign: it is made for those that do.</summary>
    public static void RefreshThirst(this ProducerView self)
    {
        bool dry = self.data.WaitsForWater() && IsFirst(self.data);
        var place = self.uiUnlockedTransform;
        var sign = place.Find(Sign);
        bool was = sign is { Active: true };
        if (sign == null && dry)
        {
            sign = AssetManagementHelper.Instantiate(self, Sign, place);
            sign.Name = Sign;
        }
        sign.SetActive(dry);
        if (dry != was) RefreshThirst(self.data.GetWorld);      // the sign has gone from one bed to another
    }
}
