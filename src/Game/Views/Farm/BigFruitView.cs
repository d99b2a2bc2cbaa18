namespace Varnholt;

/// <summary>The giant crop of a line, and the sign that offers it.</summary>
sealed class BigFruitView : Entity, IAwake
{
    public BigFruit data;
    public Node templateTransform;
    public Node unlockTransform;
    /// <summary>Shown as long as it has not been grown: the sign that offers it.</summary>
    public Node uiLockTransform;
    public ESBigFruitUnlock esBigFruitUnlock;
    /// <summary>All that stands on the ground; sorted as one.</summary>
    public Node plant;
    /// <summary>The plant. Its first two children are its pictures: growing and ripe.</summary>
    public Node plantTransform;
    public Node progressTransform;
    public Image progressImage;
    public CancellationTokenSource? cancelToken;
    public Tween? tween;
    /// <summary>The filling that the water bar is on its way to; below 0 while it rests.</summary>
    public float fillingTo = -1;
    /// <summary>Lets the plant hop.</summary>
    public Animator tweenAnimation;
    public Node deadTransform;
    /// <summary>Shines while it is ripe.</summary>
    public Node star;
}

static class BigFruitViewSystem
{
    // ---------- binding

    public static async Task Load(this BigFruitView self, Node giant)
    {
        self.data = self.GetParent<BigFruit>();
        self.templateTransform = giant;
        self.unlockTransform = giant.Child("已解锁");
        self.plant = self.unlockTransform.Child("巨大植物");
        self.plantTransform = self.plant.Child("已解锁");
        self.tweenAnimation = self.plantTransform.Get<Animator>()!;
        self.deadTransform = self.plantTransform.Child("烂掉");
        var canvas = self.plant.Child("3DCanvas");
        canvas.Child("打开升级界面按钮").Get<Button>()!.AddListener(self.OnOpenUpgradeUI);
        self.star = canvas.Child("XingXingLight");
        self.progressTransform = canvas.Child("ES_ProgressBarBuilding");
        self.progressImage = self.progressTransform.Child("E_ProgressBg/E_Progress").Get<Image>()!;
        self.progressTransform.Active = false;
        self.uiLockTransform = giant.Child("3DCanvas/未解锁");
        self.esBigFruitUnlock = Binder.Widget<ESBigFruitUnlock>(self, self.uiLockTransform.Child("ES_BigFruitUnlock"));
        self.esBigFruitUnlock.RegisterUIEvent();
        self.esBigFruitUnlock.ShowWindow(self.data);
        MonoTrigger2DCheck.Watch(self.plant.Child("地块检测"), self.data);
        await self.LoadSkin();
        self.Refresh();
    }

    public static async Task LoadSkin(this BigFruitView self)
    {
        if (self.data.DocItem is not { } item) return;
        for (int i = 0; i < 2; i++)
            self.plantTransform.Children[i].Get<SpriteView>()!.Sprite = await AssetManagementHelper.LoadAssetAsync<Sprite>(self.DomainScene(), item.BigSpriteList[i]);
    }

    // ---------- showing

    public static void Refresh(this BigFruitView self)
    {
        self.templateTransform.Active = true;
        self.unlockTransform.Active = self.data.unlock;
        self.uiLockTransform.Active = !self.data.unlock;
        self.esBigFruitUnlock.Refresh();
        self.RefreshPlant();
    }

    public static void RefreshPlant(this BigFruitView self)
    {
        bool dead = self.data.IsDead();
        for (int i = 0; i < 2; i++) self.plantTransform.Children[i].Active = self.data.plantLevel == i + 1 && !dead;
        self.deadTransform.Active = dead;
        self.star.Active = self.data.PlantIsMaxLevel();
    }

    /// <summary>It has ripened.</summary>
    public static void LevelUp(this BigFruitView self)
    {
        self.progressImage.Fill = 0;
        self.tweenAnimation.Play("hop");
        self.RefreshPlant();
    }

    // ---------- the water bar

    /// <summary>
    /// Runs the bar to a new filling and lets the giant ripen if that was enough. A newer watering takes over the bar where
    /// it stands; one that changes nothing leaves it alone, or waterings in a row would put off the harvest for ever.
    /// </summary>
    public static async Task AddProgress(this BigFruitView self, float target)
    {
        if (target == self.fillingTo) return;
        self.cancelToken?.Cancel();
        self.tween?.Kill();
        var run = self.cancelToken = new CancellationTokenSource();
        self.fillingTo = target;
        self.progressTransform.Active = true;
        self.progressTransform.Scale = Vector2.One;

        float from = self.progressImage.Fill, seconds = Math.Max(0, Config.TbProducerConfig.AddWaterTime * (target - from));
        self.tween = self.progressTransform.Stage.Tweens.Start(self.progressTransform, seconds, t => self.progressImage.Fill = from + (target - from) * t);
        if (!await Wait(seconds * 1000 + 50, run)) return;
        self.fillingTo = -1;
        if (!self.data.CheckNowWater() && !await Wait(2000, run)) return;
        self.CloseProgress(run).Forget();
    }

    /// <summary>False if something else has taken over meanwhile.</summary>
    static async Task<bool> Wait(float milliseconds, CancellationTokenSource run)
    {
        await TimeScaleComponent.Instance.ScaleTimerComponent.WaitAsync(milliseconds, run.Token);
        return !run.IsCancellationRequested;
    }

    static async Task CloseProgress(this BigFruitView self, CancellationTokenSource run)
    {
        self.tween = self.progressTransform.ScaleTo(Vector2.Zero, .5f);
        if (await Wait(500, run)) self.progressTransform.Active = false;
    }

    static void OnOpenUpgradeUI(this BigFruitView self)
    {
        AudioHelper.Click();
        UIHelper.Show("UIProducerUpgrade", self.data.Line.Plots().GetFirstChild());
    }
}
