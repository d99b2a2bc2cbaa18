namespace Varnholt;

/// <summary>Before the first sprinkler car the beds along the track drink what workers carry there, and nothing where there are none.</summary>
static class CarriedWater
{
    /// <summary>Seconds from one job of a worker to the next, with his time at the charger.</summary>
    const float Job = 21;

    /// <summary>What reaches such a bed in a second. The dearest are watered first, so that it is worth the same however many there are.</summary>
    public static float Of(World farm) => farm.GetComponent<EmployeeComponent>().employees.Count * OfOne;

    static float OfOne => Config.TbProducerConfig.EmployeeAddWaterValue * Config.TbProducerConfig.EmployeeWaterRandom / Job;

    /// <summary>What the farm would earn more in a second if one more worker watered there.</summary>
    public static double GetGain(World farm)
    {
        if (FarmBonus.TrainWater(farm) > 0) return 0;
        int workers = farm.GetComponent<EmployeeComponent>().employees.Count;
        float now = EarningsSystem.GetDrinks(farm);
        return NumericalCalculationComponent.Instance.GetWaterGain(farm, FarmRegion.Track, now, workers > 0 ? now * (workers + 1) / workers : OfOne);
    }

    /// <summary>The last one has just been hired: that is told at once, and measured later.</summary>
    public static void Expect(World farm)
    {
        int workers = farm.GetComponent<EmployeeComponent>().employees.Count;
        if (workers > 1 && FarmBonus.TrainWater(farm) == 0) farm.GetComponent<Earnings>().ExpectDrinks(workers / (workers - 1.0));
    }
}
