namespace Varnholt;

[Event]
sealed class ProducerAddWaterEventProducerViewRefreshProgress : AEvent<ProducerAddWater>
{
    protected override async Task Run(EntityScene scene, ProducerAddWater a)
    {
        int need = a.data.GetMaxNeedWater();
        if (need > 0) await a.data.GetComponent<ProducerView>().AddProgress((float)a.data.nowWaterCount / need);
    }
}

[Event]
sealed class ProducerDeadAddWaterEventProducerViewRefreshProgress : AEvent<ProducerDeadAddWater>
{
    protected override Task Run(EntityScene scene, ProducerDeadAddWater a)
    {
        float need = Config.TbCrowConfig.PlantNeedWaterCount;
        return a.data.GetComponent<ProducerView>().AddProgress((need - a.data.deadCount) / need);
    }
}

[Event]
sealed class ProducerPlantLevelUpEventProducerViewRefresh : AEvent<ProducerPlantLevelUp>
{
    protected override Task Run(EntityScene scene, ProducerPlantLevelUp a)
    {
        a.data.GetComponent<ProducerView>().LevelUp();
        return Task.CompletedTask;
    }
}
