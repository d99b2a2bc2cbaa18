namespace Varnholt;

static class BigFruitEvents
{
    [Event]
    public static Task BigFruitAddWaterEventBigFruitViewRefreshProgress(EntityScene scene, BigFruitAddWater a)
    {
        int need = a.data.GetMaxNeedWater();
        return need > 0 && a.data.GetComponent<BigFruitView>() is { } view ? view.AddProgress((float)a.data.nowWaterCount / need, a.data.CheckNowWater) : Task.CompletedTask;
    }

    /// <summary>What a crow has killed comes back a little with each watering.</summary>
    [Event]
    public static Task BigFruitDeadAddWaterEventBigFruitViewRefreshProgress(EntityScene scene, BigFruitDeadAddWater a)
    {
        float need = Config.TbCrowConfig.PlantNeedWaterCount;
        return a.data.GetComponent<BigFruitView>()?.AddProgress((need - a.data.deadCount) / need, grows: null) ?? Task.CompletedTask;
    }

    [Event]
    public static void BigFruitDeadEventBigFruitViewRefresh(EntityScene scene, BigFruitDead a)
    {
        if (a.data.GetComponent<BigFruitView>() is not { } view) return;
        view.progress.Hide();
        view.RefreshPlant();
    }

    [Event] public static void BigFruitDeadFinishEventBigFruitViewRefresh(EntityScene scene, BigFruitDeadFinish a) => a.data.GetComponent<BigFruitView>()?.RefreshPlant();

    [Event]
    public static void BigFruitBeHarvestEventProducerViewRefresh(EntityScene scene, BigFruitBeHarvest a)
    {
        if (a.data.GetComponent<BigFruitView>() is not { } view) return;
        view.progress.Hide();
        view.RefreshPlant();
    }

    [Event] public static void BigFruitPlantLevelUpEventProducerViewRefresh(EntityScene scene, BigFruitPlantLevelUp a) => a.data.GetComponent<BigFruitView>()?.LevelUp();

    [Event]
    public static void BigFruitUnlockEventRefreshView(EntityScene scene, BigFruitUnlockEvent a)
    {
        foreach (var plot in a.data.Line.AllPlots()) plot.GetComponent<ProducerView>()?.HideCanvas();
        a.data.Line.GetComponent<ProductionLineView>()?.RefreshBigFruit();
    }
}
