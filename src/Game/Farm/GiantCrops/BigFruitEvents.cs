namespace Varnholt;

static class BigFruitEvents
{
    [Event]
    public static Task BigFruitAddWaterEventBigFruitViewRefreshProgress(EntityScene scene, BigFruitAddWater a)
    {
        int need = a.data.GetMaxNeedWater();
        return need > 0 && a.data.GetComponent<BigFruitView>() is { } view
            ? view.AddProgress((float)a.data.nowWaterCount / need, a.data.CheckNowWater)
            : Task.CompletedTask;
    }

    /// <summary>What a crow has killed comes back a little with each watering.</summary>
    [Event]
    public static Task BigFruitDeadAddWaterEventBigFruitViewRefreshProgress(EntityScene scene, BigFruitDeadAddWater a)
    {
        if (a.data.GetComponent<BigFruitView>() is not { } view) return Task.CompletedTask;
        view.RefreshCard();
        float need = Config.TbCrowConfig.PlantNeedWaterCount;
        return view.AddProgress((need - a.data.deadCount) / need, grows: null);
    }

    [Event]
    public static void BigFruitDeadEventBigFruitViewRefresh(EntityScene scene, BigFruitDead a) =>
        a.data.GetComponent<BigFruitView>()?.StartOver();

    [Event]
    public static void BigFruitDeadFinishEventBigFruitViewRefresh(EntityScene scene, BigFruitDeadFinish a) =>
        a.data.GetComponent<BigFruitView>()?.RefreshPlant();

    [Event(2)]
    public static void BigFruitBeHarvestEventProducerViewRefresh(EntityScene scene, BigFruitBeHarvest a) =>
        a.data.GetComponent<BigFruitView>()?.StartOver();

    [Event]
    public static void BigFruitPlantLevelUpEventProducerViewRefresh(EntityScene scene, BigFruitPlantLevelUp a) =>
        a.data.GetComponent<BigFruitView>()?.LevelUp();

    [Event(5)]
    public static Task BigFruitUnlockEventRefreshView(EntityScene scene, BigFruitUnlockEvent a)
    {
        foreach (var plot in a.data.Line.AllPlots()) plot.GetComponent<ProducerView>()?.HideCanvas();
        a.data.Line.GetComponent<ProductionLineView>()?.RefreshBigFruit();
        return a.data.GetComponent<BigFruitView>() is { } giant
            ? scene.GetComponent<WorldComponent>().GetComponent<WorldComponentView>().show.Add(scene, show => Rise(scene, giant, show))
            : Task.CompletedTask;
    }

    /// <summary>How much of the farm is seen, and at most which part of what was seen before.</summary>
    const float Close = 12, Closer = .7f;
    /// <summary>Seconds until the camera is there, in which the giant grows, and for a look at it.</summary>
    const float Coming = .5f, Growing = .6f, Looking = 1;

    /// <summary>It breaks out of the earth where the row's plants stood.</summary>
    static async Task Rise(EntityScene scene, BigFruitView giant, FarmShow show)
    {
        var (camera, size) = (CameraHelper.Camera(scene), giant.plant.Scale);
        giant.plant.Scale = Vector2.Zero;
        camera.MoveTo(giant.plant.WorldPosition, Math.Min(Close, show.SizeBefore * Closer));
        await FarmShow.Wait(Coming);
        Effect.Burst(EffectKey.FxDig, giant.templateTransform, giant.plant.WorldPosition);
        AudioHelper.Play(SoundKey.Star);
        giant.plant.ScaleTo(size, Growing, Ease.OutBack);
        await FarmShow.Wait(Growing + Looking);
    }
}
