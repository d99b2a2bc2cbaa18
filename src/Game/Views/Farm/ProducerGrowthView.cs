namespace Varnholt;

/// <summary>
/// The plant of a plot and its water bar. Water only counts once the bar has shown it: the plant grows when the bar has
/// run full, so this runs with every game, seen or not.
/// </summary>
static class ProducerViewProductionProcessSystem
{
    const int Pictures = 7;

    internal static void LoadProductionProcess(this ProducerView self, Node canvas)
    {
        self.plantTransform = self.flyTransform = self.plant.Child("已解锁");
        self.upgradeInfoTransform = self.plantTransform.Child("升级信息位置");
        self.tweenAnimation = self.plantTransform.Get<Animator>()!;
        self.deadTransform = self.plantTransform.Child("烂掉");
        self.grass = self.plant.Child("杂草");
        self.flower = self.plant.Child("花丛");

        self.uiUnlockedTransform = canvas.Child("已解锁");
        self.openUpgradeUIButton = self.uiUnlockedTransform.Child("打开升级界面按钮").Get<Button>()!;
        self.openUpgradeUIButton.AddListener(self.OnOpenUpgradeUI);
        self.upgradeGuideTransform = self.uiUnlockedTransform.Child("新手引导位置");
        self.upgradeIcon = self.uiUnlockedTransform.Child("升级红点");
        self.star = self.uiUnlockedTransform.Child("XingXingLight");
        self.progressTransform = self.uiUnlockedTransform.Child("ES_ProgressBarBuilding");
        self.progressImage = self.progressTransform.Child("E_ProgressBg/E_Progress").Get<Image>()!;
        self.progressOriginScale = self.progressTransform.Scale;
        self.progressImage.Fill = 0;
        self.progressTransform.Active = false;
    }

    // ---------- the plant

    /// <summary>The pictures of what the line grows.</summary>
    public static async Task LoadSkin(this ProducerView self)
    {
        if (self.data.DocItem is not { } item) return;
        var scene = self.DomainScene();
        for (int i = 0; i < Pictures; i++)
            self.plantTransform.Children[i].Get<SpriteView>()!.Sprite = await AssetManagementHelper.LoadAssetAsync<Sprite>(scene, item.SpriteList[i]);
        self.sprinkleIconBtn.Node.Child("Icon").Get<Image>()!.Override = await AssetManagementHelper.LoadAssetAsync<Sprite>(scene, item.SpritePath);
    }

    public static void RefreshPlant(this ProducerView self)
    {
        var plot = self.data;
        self.grass.Active = plot.haveWeed && !plot.weedBeFlowers;
        self.flower.Active = plot.haveWeed && plot.weedBeFlowers;
        for (int i = 0; i < Pictures; i++) self.plantTransform.Children[i].Active = plot.plantLevel == i + 1 && !plot.IsDead();
        self.deadTransform.Active = plot.IsDead();
        self.star.Active = plot.PlantIsMaxLevel() && !plot.GetProductionLine.IsUnlockBigFruit();
    }

    /// <summary>The plant has grown.</summary>
    public static void LevelUp(this ProducerView self)
    {
        self.progressImage.Fill = 0;
        self.tweenAnimation.Play("hop");
        self.RefreshPlant();
    }

    // ---------- the water bar

    /// <summary>Runs the bar to a new filling and lets the plant grow if that was enough. A newer watering takes over the bar where it stands.</summary>
    public static async Task AddProgress(this ProducerView self, float target)
    {
        if (target == self.fillingTo) return;      // or sprinklers in a row would put off the growth for ever
        self.cancelToken?.Cancel();
        self.tween?.Kill();
        var run = self.cancelToken = new CancellationTokenSource();
        self.fillingTo = target;
        self.progressTransform.Active = true;
        self.progressTransform.Scale = self.progressOriginScale;

        float from = self.progressImage.Fill, seconds = Math.Max(0, Config.TbProducerConfig.AddWaterTime * (target - from));
        self.tween = self.progressTransform.Stage.Tweens.Start(self.progressTransform, seconds, t => self.progressImage.Fill = from + (target - from) * t);
        if (!await Wait(seconds * 1000 + 50, run)) return;
        self.fillingTo = -1;
        if (!self.data.CheckNowWater() && !await Wait(1500, run)) return;
        self.CloseProgress(run).Forget();
    }

    /// <summary>False if something else has taken over meanwhile.</summary>
    static async Task<bool> Wait(float milliseconds, CancellationTokenSource run)
    {
        await TimeScaleComponent.Instance.ScaleTimerComponent.WaitAsync(milliseconds, run.Token);
        return !run.IsCancellationRequested;
    }

    static async Task CloseProgress(this ProducerView self, CancellationTokenSource run)
    {
        self.tween = self.progressTransform.ScaleTo(Vector2.Zero, .5f);
        if (await Wait(500, run)) self.progressTransform.Active = false;
    }
}
