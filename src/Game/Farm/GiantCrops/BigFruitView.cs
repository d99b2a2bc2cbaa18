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
    /// <summary>The plant. Its first two children are its pictures: growing and ripe.</summary>
    [Bind("已解锁/巨大植物/已解锁")] public Node plantTransform;
    [Bind("已解锁/巨大植物/3DCanvas/ES_ProgressBarBuilding")] public FarmWaterBar progress;
    /// <summary>Feels water and harvesters.</summary>
    [Bind("已解锁/巨大植物/地块检测")] public Node touch;
    [Bind("已解锁/巨大植物/3DCanvas/打开升级界面按钮")] public Button openUpgradeUIButton;
    /// <summary>The same, for what of the plant rises before the one behind.</summary>
    [Bind("已解锁/巨大植物/3DCanvas/打开升级界面按钮/Crown")] public Button crown;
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
        foreach (var part in (Button[])[self.openUpgradeUIButton, self.crown]) part.AddListener(self.OnOpenUpgradeUI);
        self.esBigFruitUnlock.ShowWindow(self.data);
        MonoTrigger2DCheck.Watch(self.touch, self.data);
        self.LoadSkin();
        // Giants reach over their neighbours: the one that stands in front is pressed there.
        self.openUpgradeUIButton.Node.GetAbove<Canvas>()!.Order = DepthOrder.Of(giant.WorldPosition.Y) - BelowSigns;
        self.Refresh();
    }

    /// <summary>The pictures of what the line grows.</summary>
    public static void LoadSkin(this BigFruitView self)
    {
        if (self.data.DocItem is not { } item) return;
        for (int i = 0; i < Pictures; i++)
            self.plantTransform.Children[i].Get<SpriteView>()!.Sprite = self.plant.Stage.Assets.Sprite(item.BigSpriteList[i], self);
        var (ripe, crown) = (self.plantTransform.Children[Pictures - 1], self.crown.Node);
        float top = crown.World.Inverse().Map(ripe.World.Map(ripe.Get<SpriteView>()!.Extent.At(new(.5f, 1)))).Y;
        crown.Box!.Size = crown.Box.Size with { Y = top };
    }

    /// <summary>Of the order of what is pressed: all signs lie over it.</summary>
    const int BelowSigns = 100;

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
        self.RefreshCard();
    }

    public static void RefreshCard(this BigFruitView self) =>
        self.DomainScene().UpgradePanel()?.RefreshFor(self.data.Line.Plots().GetFirstChild()!);

    /// <summary>It has been harvested, or is dead.</summary>
    public static void StartOver(this BigFruitView self)
    {
        self.progress.Hide();
        self.RefreshPlant();
    }

    /// <summary>It has ripened.</summary>
    public static void LevelUp(this BigFruitView self)
    {
        self.progress.Empty();
        self.tweenAnimation.Play(StateKey.Hop);
        self.RefreshPlant();
    }

    public static Task AddProgress(this BigFruitView self, float target, Func<bool>? grows) =>
        self.progress.Run(target, grows, stays: 2000);

    static void OnOpenUpgradeUI(this BigFruitView self)
    {
        AudioHelper.Click();
        self.data.Line.Plots().GetFirstChild()!.GetComponent<ProducerView>().ShowUpgradeView();
    }
}
