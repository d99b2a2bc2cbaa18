namespace Varnholt;

/// <summary>What only plots of the third region have: rails over them, and effects of dice.</summary>
[DrawnAs("FarmPlotWithSlides")]
sealed class SprinkleSliderComponentView : Entity, IAwake
{
    public SprinkleSliderComponent data;
    /// <summary>Holds a rail for each slide that a plot can have.</summary>
    [Bind("地块/洒水滑道")] public Node templateTransform;
    /// <summary>Dice pass, and stop.</summary>
    [Bind("地块/选择特效")] public Animator selectAnim;
    [Bind("地块/选中特效/选中特效")] public Animator selectAnimator;
}

/// <summary>A little sprinkler that runs to and fro on its rail.</summary>
[DrawnAs("FarmSlide")]
sealed class SprinkleSliderView : Entity, IAwake, IDestroy
{
    public SprinkleSlider data;
    /// <summary>What moves, and looks as good as its level.</summary>
    [Bind("滑道")] public Node sliderTransform;
    [Bind("滑道")] public SpriteView skin;
    /// <summary>Waters what it touches.</summary>
    [Bind("滑道/洒水触发器")] public Collider water;
    /// <summary>Of the loop that moves it.</summary>
    public CancellationTokenSource? cancellationToken;
    public bool isMovingToEnd = true;
}

static class SprinkleSliderComponentViewSystem
{
    [Load]
    public static async Task Load(this SprinkleSliderComponentView self, Node plot)
    {
        self.data = self.GetParent<SprinkleSliderComponent>();
        foreach (var rail in self.templateTransform.Children) rail.Active = false;
        foreach (var slide in self.data.list) await self.AddSprinkleSlider(slide);
        // A giant crop hides the plots of its line, but their slides water it, and dice pass over them.
        var bed = self.data.GetParent<Producer>();
        var line = bed.GetProductionLine.GetComponent<ProductionLineView>().unlockedTransform;
        foreach (var shown in (Node[])[self.templateTransform, self.selectAnim.Node, self.selectAnimator.Node,
            bed.GetComponent<ProducerView>().upgradeStarAnimator.Node])
            shown.SetParent(line, keepWorld: true);
    }

    public static Task AddSprinkleSlider(this SprinkleSliderComponentView self, SprinkleSlider slide) =>
        Views.Add<SprinkleSliderView>(slide, self.templateTransform.Children[slide.index]);
}

static class SprinkleSliderViewSystem
{
    [Destroy] public static void SprinkleSliderViewDestroySystem(SprinkleSliderView self) => self.cancellationToken?.Cancel();

    /// <summary>
    /// The ends of the way, in units of the rail: just clear of bed and giant crop, which feel the water anew each time
    /// that it comes.
    /// </summary>
    const float StartY = -2.5f, EndY = 1.4f;

    [Load]
    public static void Load(this SprinkleSliderView self, Node rail)
    {
        self.data = self.GetParent<SprinkleSlider>();
        rail.Active = true;
        self.sliderTransform.Position = new(self.sliderTransform.Position.X, StartY);
        SceneObjectEntityIdComponent.Set(self.water.Node, self.data);
        self.water.Kinds = (int)Touch.Sprinkle;
        self.Start().Forget();
        self.Refresh();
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
    public static void Refresh(this SprinkleSliderView self) =>
        self.skin.Sprite = self.sliderTransform.Stage.Assets.Sprite(self.data.DocLevel.Skin, self);
}

static class SprinkleSliderHelper
{
    /// <summary>All slides take up their new speed at once.</summary>
    [Event]
    public static void ElectricityComponentRefreshUsageValueEventSprinkleSliderRefresh(EntityScene scene,
        ElectricityComponentRefreshUsageValueEvent a)
    {
        foreach (var line in WorldHelper.GetCurrentWorld(scene).GetComponent<ProductionLineComponent>().LinesOf(FarmRegion.Dice))
            foreach (var plot in line.UnlockedPlots())
                foreach (var slide in plot.GetComponent<SprinkleSliderComponent>().list)
                    slide.GetComponent<SprinkleSliderView>()?.Start().Forget();
    }

    [Event]
    public static Task SprinkleSliderAddEventRefreshView(EntityScene scene, SprinkleSliderAddEvent a)
    {
        scene.UpgradePanel()?.RefreshFor(a.data.GetParent<Producer>());
        return a.data.GetComponent<SprinkleSliderComponentView>()?.AddSprinkleSlider(a.sprinkleSlider) ?? Task.CompletedTask;
    }

    [Event]
    public static void SprinkleSliderLevelUpEventRefreshView(EntityScene scene, SprinkleSliderLevelUpEvent a)
    {
        scene.UpgradePanel()?.RefreshFor(a.data.producer);
        a.data.producer.GetComponent<ProducerView>()?.PlayUpgradeStarParticle();
        a.data.GetComponent<SprinkleSliderView>()?.Refresh();
    }
}
