namespace Varnholt;

/// <summary>The plant of a plot.</summary>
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
        self.progress = new(self.uiUnlockedTransform.Child("ES_ProgressBarBuilding"));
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
        self.progress.Empty();
        self.tweenAnimation.Play("hop");
        self.RefreshPlant();
    }

    public static Task AddProgress(this ProducerView self, float target) => self.progress.Run(target, self.data.CheckNowWater, stays: 1500);
}
