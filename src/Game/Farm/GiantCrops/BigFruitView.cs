namespace Varnholt;

/// <summary>The giant crop of a line, and the sign that offers it.</summary>
[DrawnAs("FarmGiantCrop")]
sealed class BigFruitView : Entity, IAwake, IFruitPlace
{
    public BigFruit data;
    public Node templateTransform;
    [Bind("已解锁")] public Node unlockTransform;
    /// <summary>Shown as long as it has not been grown: the sign that offers it.</summary>
    [Bind("3DCanvas/未解锁")] public Node uiLockTransform;
    [Bind("3DCanvas/未解锁/ES_BigFruitUnlock")] public ESBigFruitUnlock esBigFruitUnlock;
    /// <summary>All that stands on the ground; sorted as one.</summary>
    [Bind("已解锁/巨大植物")] public Node plant;
    Node IFruitPlace.FruitPlace => plant;
    /// <summary>The frame in which it lies from afar, in place of its round bed, and the small plants beside it.</summary>
    [Bind("已解锁/Afar")] public Node frame;
    /// <inheritdoc cref="frame"/>
    [Bind("已解锁/巨大植物/Small")] public Node small;
    /// <summary>The plant. Its first two children are its pictures: growing and ripe.</summary>
    [Bind("已解锁/巨大植物/已解锁")] public Node plantTransform;
    [Bind("已解锁/巨大植物/3DCanvas/ES_ProgressBarBuilding")] public FarmWaterBar progress;
    /// <summary>The mouse is over it.</summary>
    public bool pointed;
    /// <summary>Feels water and harvesters.</summary>
    [Bind("已解锁/巨大植物/地块检测")] public Node touch;
    [Bind("已解锁/巨大植物/3DCanvas/打开升级界面按钮")] public Button openUpgradeUIButton;
    /// <summary>The same for the small plants, as long as these are there.</summary>
    [Bind("已解锁/巨大植物/3DCanvas/Beside")] public Node beside;
    /// <summary>Lets the plant hop.</summary>
    [Bind("已解锁/巨大植物/已解锁")] public Animator tweenAnimation;
    [Bind("已解锁/巨大植物/已解锁/烂掉")] public Node deadTransform;
    /// <summary>Shines while it is ripe.</summary>
    [Bind("已解锁/巨大植物/3DCanvas/XingXingLight")] public Node star;
}

static class BigFruitViewSystem
{
    const int Pictures = 2;

    // ---------- binding

    [Load]
    public static void Load(this BigFruitView self, Node giant)
    {
        self.data = self.GetParent<BigFruit>();
        self.templateTransform = giant;
        foreach (var button in self.beside.Children.Append(self.openUpgradeUIButton.Node)) button.Get<Button>()!.AddListener(self.OnOpenUpgradeUI);
        self.openUpgradeUIButton.Hovered += over =>
        {
            self.pointed = over;
            self.RefreshBar();
        };
        self.esBigFruitUnlock.ShowWindow(self.data);
        MonoTrigger2DCheck.Watch(self.touch, self.data);
        for (int i = 0; i < Pictures; i++) self.plantTransform.Children[i].Scale *= self.plantTransform.Children[i].Get<SpriteView>()!.Vary(self.data.Line.DocData.Id);
        self.LoadSkin();
        self.LayFrame();
        self.Refresh();
    }

    /// <summary>The pictures of what the line grows.</summary>
    public static void LoadSkin(this BigFruitView self)
    {
        if (self.data.DocItem is not { } item) return;
        for (int i = 0; i < Pictures; i++) self.plantTransform.Children[i].Get<SpriteView>()!.Sprite = self.plant.Stage.Assets.PictureFor(item.BigSpriteList[i], self.data.Line.DocData.Id, self);
        foreach (var plant in self.small.Children) plant.Get<SpriteView>()!.Sprite = self.plant.Stage.Assets.Sprite(item.SpriteList[1], self);
    }

    /// <summary>From the middle of the soil to where small plants can stand: along the ring, and away from the hub.</summary>
    static readonly Vector2 inRow = new(1.05f, 1.15f), inFrame = new(1.5f, .45f);

    /// <summary>Of the small plants.</summary>
    const float Small = .68f;

    static void LayFrame(this BigFruitView self)
    {
        var (region, foot) = (self.data.Line.DocData.Region, self.templateTransform.WorldPosition);
        var soil = foot - Frames.Foot;
        var away = Vector2.Normalize(soil - FarmPlan.Hub);
        self.frame.Get<SpriteView>()!.Order = DepthOrder.OnGround(foot.Y);
        if (region == FarmRegion.Hub) soil = self.frame.LayRow(away);
        else
        {
            if (region == FarmRegion.Track) soil = Frames.AlongTheRailway(soil - FarmPlan.Hub);
            self.frame.Lay(self.plant.Stage.Assets.Sprite(region == FarmRegion.Track ? "plot_orchard_whole" : "plot_bank"), away);
            self.frame.WorldPosition = soil;
        }
        // In the two corners that are furthest in front, or the giant would hide them.
        var places = Corners(soil, region == FarmRegion.Hub ? inRow : inFrame).OrderBy(static place => place.Y).ToArray();
        for (int i = 0; i < self.small.Children.Count; i++)
        {
            var plant = self.small.Children[i];
            self.beside.Children[i].WorldPosition = plant.WorldPosition = places[i] + Frames.Foot / 2;
            (plant.Scale, plant.Get<SpriteView>()!.Order, plant.Get<SpriteView>()!.FlipX) = (new(Small), plant.Position.Y > 0 ? -1 : 1, plant.Position.X > 0);
        }
        // Giants reach over their neighbours: the one that stands in front is pressed there.
        self.beside.GetAbove<Canvas>()!.Order = DepthOrder.Of(foot.Y) - BelowSigns;
    }

    /// <summary>Of the order of what is pressed: all signs lie over it.</summary>
    const int BelowSigns = 100;

    /// <summary>Soil is the narrower the closer it lies to the hub.</summary>
    static IEnumerable<Vector2> Corners(Vector2 soil, Vector2 corner)
    {
        var away = soil - FarmPlan.Hub;
        foreach (float far in (float[])[-corner.Y, corner.Y])
            foreach (float side in (float[])[-corner.X, corner.X])
                yield return FarmPlan.Hub + (1 + far / away.Length()) * (away + side * Vector2.Normalize(new(away.Y, -away.X)));
    }

    [LateUpdate]
    public static void BigFruitViewLateUpdateSystem(BigFruitView self)
    {
        if (self.data != null) self.beside.Active = Calm.IsWanted(self.plant.Stage.View);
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
        for (int i = 0; i < Pictures; i++) self.plantTransform.Children[i].Active = self.data.plantLevel == i + 1 && !dead;
        self.deadTransform.Active = dead;
        self.star.Active = self.data.PlantIsMaxLevel();
        self.RefreshBar();
        self.RefreshCard();
    }

    public static void RefreshCard(this BigFruitView self) => self.DomainScene().UpgradePanel()?.RefreshFor(self.data.Line.Plots().GetFirstChild()!);

    static void RefreshBar(this BigFruitView self) => self.progress.Watch(self.pointed || self.data.IsDead());

    /// <summary>It has ripened.</summary>
    public static void LevelUp(this BigFruitView self)
    {
        self.progress.Empty();
        self.tweenAnimation.Play("hop");
        self.RefreshPlant();
    }

    public static Task AddProgress(this BigFruitView self, float target, Func<bool>? grows) => self.progress.Run(target, grows, stays: 2000);

    static void OnOpenUpgradeUI(this BigFruitView self)
    {
        AudioHelper.Click();
        UIHelper.Show<UIProducerUpgrade>(self.data.Line.Plots().GetFirstChild());
    }
}
