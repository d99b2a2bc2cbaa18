namespace Varnholt;

// What the views of plots do when something happens to their plots.

static class ProducerEvents
{
    // ---------- buying and building

    [Event]
    public static void ProducerStartAvailableEventViewRefresh(EntityScene scene, ProducerStartAvailableEvent a)
    {
        if (a.data.GetComponent<ProducerView>() is not { } view) return;
        view.Refresh();
        view.RefreshSprinkle();
        view.RefreshPlant();
    }

    /// <summary>Lets tilled soil come up through the old ground, as long as the plot is being built.</summary>
    [Event(7)]
    public static async Task ProducerUnlockEventProducerViewRefresh(EntityScene scene, ProducerUnlockEvent a)
    {
        a.data.GetProductionLine.GetComponent<ProductionLineView>()?.RefreshNextUnlockChild();
        ADSdkWrapper.TrackCustomEvent(Config.TbDesignEventConfig.ProducerUnlock, a.data.DocData.Id);
        var view = a.data.GetComponent<ProducerView>();
        float seconds = Config.TbProducerConfig.ProducerFramingTime;
        view.GetComponent<BeginnerGuideArrowView>()?.Dispose();      // it led the harvester to a weed there
        view.Burst(EffectKey.FxDig, height: 0);
        Fade(view.lockGround, from: 1, to: 0, seconds);
        Fade(view.unlockGround, from: 0, to: 1, seconds);
        await TimeScaleComponent.Instance.ScaleTimerComponent.WaitAsync(seconds * 1000);
        view.RefreshSprinkle();
        view.LoadSkin();
        view.Refresh();
        NoviceGuide.Guide_SelectSeed(scene);
    }

    static void Fade(Node ground, float from, float to, float seconds)
    {
        var sprite = ground.Get<SpriteView>()!;
        ground.Stage.Tweens.Start(ground, seconds, t => sprite.Alpha = from + (to - from) * t, Ease.Linear);
    }

    [Event(2)]
    public static async Task ProducerFinishAvailableEventViewRefresh(EntityScene scene, ProducerFinishAvailableEvent a)
    {
        await a.data.GetComponent<ProducerView>().SmokeVFX();
        a.data.GetProductionLine.GetComponent<ProductionLineView>().Refresh();
        ADSdkWrapper.TrackCustomEvent(Config.TbDesignEventConfig.ProducerAvailable, a.data.DocData.Id);
    }

    [Event(8)]
    public static void ProducerManualAvailableEventViewRefresh(EntityScene scene, ProducerManualAvailableEvent a)
    {
        var view = a.data.GetComponent<ProducerView>();
        a.data.Lines.GetComponent<ProductionLineComponentView>().RefreshAllProducer();      // the next bed is for sale now
        ADSdkWrapper.TrackCustomEvent(Config.TbDesignEventConfig.ProducerManuelAvailable, a.data.DocData.Id);
        view.GetComponent<BeginnerGuideArrowView>()?.Dispose();
        view.RefreshPlant();
        view.tweenAnimation.Play(StateKey.Sprout);
        view.Burst(EffectKey.FxDig, height: 0);
        AudioHelper.Play(SoundKey.Grow);
    }

    // ---------- growing

    /// <summary>Whoever waters waits until the bar has run: that is when plants grow.</summary>
    [Event]
    public static async Task ProducerAddWaterEventProducerViewRefreshProgress(EntityScene scene, ProducerAddWater a)
    {
        int need = a.data.GetMaxNeedWater();
        if (need > 0) await a.data.GetComponent<ProducerView>().AddProgress((float)a.data.nowWaterCount / need, a.data.CheckNowWater);
    }

    [Event]
    public static Task ProducerDeadAddWaterEventProducerViewRefreshProgress(EntityScene scene, ProducerDeadAddWater a)
    {
        scene.UpgradePanel()?.RefreshFor(a.data);
        float need = Config.TbCrowConfig.PlantNeedWaterCount;
        return a.data.GetComponent<ProducerView>().AddProgress((need - a.data.deadCount) / need, grows: null);
    }

    [Event(3)]
    public static void ProducerPlantLevelUpEventProducerViewRefresh(EntityScene scene, ProducerPlantLevelUp a)
    {
        a.data.GetComponent<ProducerView>().LevelUp();
        scene.UpgradePanel()?.RefreshFor(a.data);
    }

    [Event(3)]
    public static void ProducerBeHarvestEventProducerViewRefresh(EntityScene scene, ProducerBeHarvest a)
    {
        var view = a.data.GetComponent<ProducerView>();
        if (a.type == 0) view.progress.Hide();
        else FarmEffects.Knock(scene);
        view.RefreshPlant();
        view.RefreshSprinkle();
        scene.UpgradePanel()?.RefreshFor(a.data);
        view.Burst(EffectKey.FxHarvest);
        view.tweenAnimation.Play(StateKey.Spring);
        view.GetComponent<BeginnerGuideArrowView>()?.Dispose();
        if (a.type != 0) NoviceGuide.Guide_7(a.data);
    }

    [Event]
    public static void ProducerGenWeedEventProducerViewRefreshProgress(EntityScene scene, ProducerGenWeed a)
    {
        NoviceGuide.Guide_6(a.data);
        a.data.GetComponent<ProducerView>().RefreshPlant();
    }

    /// <summary>What it was drinking does not let it grow any more.</summary>
    [Event]
    public static void ProducerDeadEventProducerViewRefresh(EntityScene scene, ProducerDead a)
    {
        var view = a.data.GetComponent<ProducerView>();
        view.progress.Hide();
        view.RefreshPlant();
        scene.UpgradePanel()?.RefreshFor(a.data);
    }

    [Event]
    public static void ProducerDeadFinishEventProducerViewRefresh(EntityScene scene, ProducerDeadFinish a)
    {
        a.data.GetComponent<ProducerView>().RefreshPlant();
        scene.UpgradePanel()?.RefreshFor(a.data);
    }

    // ---------- levels

    [Event(6)]
    public static void ProducerLevelUpEventProducerViewRefresh(EntityScene scene, ProducerLevelUpEvent a)
    {
        var view = a.data.GetComponent<ProducerView>();
        view.PlayUpgradeStarParticle();
        view.tweenAnimation.Play(StateKey.Stretch);
        view.Refresh();
        ADSdkWrapper.TrackCustomEvent(Config.TbDesignEventConfig.ProducerLevelUp, a.data.DocData.Id, a.data.GetLevel());
        ADSdkWrapper.LevelTotalEvent();
    }

    [Event(2)]
    public static void ProducerResetEventProducerViewRefresh(EntityScene scene, ProducerResetEvent a)
    {
        var view = a.data.GetComponent<ProducerView>();
        view.Refresh();
        view.RefreshPlant();
        ADSdkWrapper.TrackCustomEvent(Config.TbDesignEventConfig.ProducerReset, a.data.DocData.Id, a.data.GetReset());
    }
}
