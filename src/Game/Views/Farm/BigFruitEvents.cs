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
sealed class BigFruitDeadEventBigFruitViewRefresh : AEvent<BigFruitDead>
{
    protected override Task Run(EntityScene scene, BigFruitDead a)
    {
        a.data.GetComponent<BigFruitView>()?.RefreshPlant();
        return Task.CompletedTask;
    }
}

[Event]
sealed class BigFruitDeadFinishEventBigFruitViewRefresh : AEvent<BigFruitDeadFinish>
{
    protected override Task Run(EntityScene scene, BigFruitDeadFinish a)
    {
        a.data.GetComponent<BigFruitView>()?.RefreshPlant();
        return Task.CompletedTask;
    }
}

[Event]
sealed class BigFruitBeHarvestEventProducerViewRefresh : AEvent<BigFruitBeHarvest>
{
    protected override Task Run(EntityScene scene, BigFruitBeHarvest a)
    {
        a.data.GetComponent<BigFruitView>()?.RefreshPlant();
        return Task.CompletedTask;
    }
}

[Event]
sealed class BigFruitPlantLevelUpEventProducerViewRefresh : AEvent<BigFruitPlantLevelUp>
{
    protected override Task Run(EntityScene scene, BigFruitPlantLevelUp a)
    {
        a.data.GetComponent<BigFruitView>()?.LevelUp();
        return Task.CompletedTask;
    }
}

/// <summary>The giant takes the place of the line's plots, which start anew below it.</summary>
[Event]
sealed class BigFruitUnlockEventRefreshView : AEvent<BigFruitUnlockEvent>
{
    protected override Task Run(EntityScene scene, BigFruitUnlockEvent a)
    {
        foreach (var plot in a.data.Line.AllPlots())
        {
            plot.plantLevel = 1;
            plot.GetComponent<ProducerView>()?.HideCanvas();
        }
        a.data.Line.GetComponent<ProductionLineView>()?.RefreshBigFruit();
        return Task.CompletedTask;
    }
}
