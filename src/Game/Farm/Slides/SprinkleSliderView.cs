namespace Varnholt;

/// <summary>The rails over a plot of the third region.</summary>
sealed class SprinkleSliderComponentView : Entity, IAwake
{
    public SprinkleSliderComponent data;
    /// <summary>Holds a rail for each slide that a plot can have.</summary>
    public Node templateTransform;
}

/// <summary>A little sprinkler that runs to and fro on its rail.</summary>
sealed class SprinkleSliderView : Entity, IAwake, IDestroy
{
    public SprinkleSlider data;
    public Node templateTransform;
    /// <summary>What moves.</summary>
    public Node sliderTransform;
    /// <summary>Of the loop that moves it.</summary>
    public CancellationTokenSource? cancellationToken;
    public bool isMovingToEnd = true;
}

static class SprinkleSliderComponentViewSystem
{
    [Load]
    public static async Task Load(this SprinkleSliderComponentView self, Node rails)
    {
        self.data = self.GetParent<SprinkleSliderComponent>();
        self.templateTransform = rails;
        foreach (var rail in rails.Children) rail.Active = false;
        foreach (var slide in self.data.list) await self.AddSprinkleSlider(slide);
        // A giant crop hides the plots of its line, but their slides water it.
        rails.SetParent(self.data.GetParent<Producer>().GetProductionLine.GetComponent<ProductionLineView>().unlockedTransform, keepWorld: true);
    }

    public static Task AddSprinkleSlider(this SprinkleSliderComponentView self, SprinkleSlider slide) =>
        slide.AddComponent<SprinkleSliderView>().Load(self.templateTransform.Children[slide.index]);
}

static class SprinkleSliderViewSystem
{
    [Destroy] public static void SprinkleSliderViewDestroySystem(SprinkleSliderView self) => self.cancellationToken?.Cancel();

    /// <summary>The ends of the way, in units of the rail.</summary>
    const float StartY = -3, EndY = 1.8f;

    public static async Task Load(this SprinkleSliderView self, Node rail)
    {
        self.data = self.GetParent<SprinkleSlider>();
        self.templateTransform = rail;
        rail.Active = true;
        self.sliderTransform = rail.Child("滑道");
        self.sliderTransform.Position = new(self.sliderTransform.Position.X, StartY);
        var water = self.sliderTransform.Child("洒水触发器");
        SceneObjectEntityIdComponent.Set(water, self.data);
        water.Get<Collider>()!.Kinds = (int)Touch.Sprinkle;
        self.Start().Forget();
        await self.Refresh();
    }

    /// <summary>Runs to and fro without end, from where it stands. Without any electricity it waits until it is started again.</summary>
    public static async Task Start(this SprinkleSliderView self)
    {
        self.cancellationToken?.Cancel();
        var run = self.cancellationToken = new CancellationTokenSource();
        var slide = self.sliderTransform;
        while (!run.IsCancellationRequested)
        {
            slide.Stage.Tweens.Kill(slide);
            float full = self.data.GetDuration();
            if (!float.IsFinite(full)) return;
            float end = self.isMovingToEnd ? EndY : StartY, seconds = full * MathF.Abs(end - slide.Position.Y) / (EndY - StartY);
            slide.MoveLocalTo(new(slide.Position.X, end), seconds, Ease.Linear);
            await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync((int)(seconds * 1000), run.Token);
            if (!run.IsCancellationRequested) self.isMovingToEnd = !self.isMovingToEnd;
        }
    }

    /// <summary>Shows its level.</summary>
    public static async Task Refresh(this SprinkleSliderView self) => self.sliderTransform.Get<SpriteView>()!.Sprite =
        await AssetManagementHelper.LoadAssetAsync<Sprite>(self.DomainScene(), self.data.DocLevel.Skin);
}

static class SprinkleSliderHelper
{
    /// <summary>Lets all slides take up a new speed at once.</summary>
    public static void ReStart(EntityScene scene)
    {
        foreach (var line in WorldHelper.GetCurrentWorld(scene).GetComponent<ProductionLineComponent>().LinesOf(3))
            foreach (var plot in line.UnlockedPlots())
                foreach (var slide in plot.GetComponent<SprinkleSliderComponent>().list) slide.GetComponent<SprinkleSliderView>()?.Start().Forget();
    }

    [Event]
    public static Task SprinkleSliderAddEventRefreshView(EntityScene scene, SprinkleSliderAddEvent a) =>
        a.data.GetComponent<SprinkleSliderComponentView>()?.AddSprinkleSlider(a.sprinkleSlider) ?? Task.CompletedTask;

    [Event]
    public static Task SprinkleSliderLevelUpEventRefreshView(EntityScene scene, SprinkleSliderLevelUpEvent a)
    {
        a.data.producer.GetComponent<ProducerView>()?.PlayUpgradeStarParticle();
        return a.data.GetComponent<SprinkleSliderView>()?.Refresh() ?? Task.CompletedTask;
    }
}
