namespace Varnholt;

[Event]
sealed class BigFruitAddWaterEventBigFruitViewRefreshProgress : AEvent<BigFruitAddWater>
{
    protected override Task Run(EntityScene scene, BigFruitAddWater a)
    {
        int need = a.data.GetMaxNeedWater();
        return need > 0 && a.data.GetComponent<BigFruitView>() is { } view ? view.AddProgress((float)a.data.nowWaterCount / need) : Task.CompletedTask;
    }
}

/// <summary>What a crow has killed comes back a little with each watering.</summary>
[Event]
sealed class BigFruitDeadAddWaterEventBigFruitViewRefreshProgress : AEvent<BigFruitDeadAddWater>
{
    protected override Task Run(EntityScene scene, BigFruitDeadAddWater a)
    {
        float need = Config.TbCrowConfig.PlantNeedWaterCount;
        return a.data.GetComponent<BigFruitView>()?.AddProgress((need - a.data.deadCount) / need) ?? Task.CompletedTask;
    }
}

[Event]
sealed class BigFruitDeadEventBigFruitViewRefresh : AQuickEvent<BigFruitDead>
{
    protected override void Do(EntityScene scene, BigFruitDead a) => a.data.GetComponent<BigFruitView>()?.RefreshPlant();
}

[Event]
sealed class BigFruitDeadFinishEventBigFruitViewRefresh : AQuickEvent<BigFruitDeadFinish>
{
    protected override void Do(EntityScene scene, BigFruitDeadFinish a) => a.data.GetComponent<BigFruitView>()?.RefreshPlant();
}

[Event]
sealed class BigFruitBeHarvestEventProducerViewRefresh : AQuickEvent<BigFruitBeHarvest>
{
    protected override void Do(EntityScene scene, BigFruitBeHarvest a) => a.data.GetComponent<BigFruitView>()?.RefreshPlant();
}

[Event]
sealed class BigFruitPlantLevelUpEventProducerViewRefresh : AQuickEvent<BigFruitPlantLevelUp>
{
    protected override void Do(EntityScene scene, BigFruitPlantLevelUp a) => a.data.GetComponent<BigFruitView>()?.LevelUp();
}

/// <summary>The giant takes the place of the line's plots, which start anew below it.</summary>
[Event]
sealed class BigFruitUnlockEventRefreshView : AQuickEvent<BigFruitUnlockEvent>
{
    protected override void Do(EntityScene scene, BigFruitUnlockEvent a)
    {
        foreach (var plot in a.data.Line.AllPlots())
        {
            plot.plantLevel = 1;
            plot.GetComponent<ProducerView>()?.HideCanvas();
        }
        a.data.Line.GetComponent<ProductionLineView>()?.RefreshBigFruit();
    }
}
