namespace Varnholt;

/// <summary>All lines of a farm.</summary>
sealed class ProductionLineComponentView : Entity, IAwake
{
    public Node templateObjTransform;
}

/// <summary>The picture of a line: its plots, its little sprinkler, and the button that chooses its seed.</summary>
sealed class ProductionLineView : Entity, IAwake
{
    public Node templateObjTransform;
    /// <summary>Holds plots, sprinkler and giant crop.</summary>
    public Node unlockedTransform;
    /// <summary>Shown while the line is being built.</summary>
    public Node availableWaitTransform;
    public Node resetBtnTransfrom;
    public ProductionLine data;
    public Button selectBtn;
    public Label selectText;
    /// <summary>The plots.</summary>
    public Node childObjTransform;
    public Node selectGuild;
    /// <summary>The little sprinkler.</summary>
    public Node sh;
}

static class ProductionLineComponentViewSystem
{
    public static Task Load(this ProductionLineComponentView self, Node farm)
    {
        self.templateObjTransform = farm.Child("生产线");
        return Task.WhenAll(self.Lines().AllLines().Select(line => Views.Add<ProductionLineView>(line, view => view.Load(self.templateObjTransform))));
    }

    static ProductionLineComponent Lines(this ProductionLineComponentView self) => self.GetParent<ProductionLineComponent>();

    public static void RefreshNextUnlockChild(this ProductionLineComponentView self) => self.Lines().GetNextUnlockChild()?.GetComponent<ProductionLineView>()?.Refresh();

    public static void RefreshAllProducer(this ProductionLineComponentView self)
    {
        foreach (var plot in self.Lines().producerDic.Values) plot.GetComponent<ProducerView>()?.Refresh();
    }
}

static class ProductionLineViewSystem
{
    // ---------- binding

    public static async Task Load(this ProductionLineView self, Node lines)
    {
        self.data = self.GetParent<ProductionLine>();
        self.templateObjTransform = lines.Child($"ShengChanXian{self.data.DocData.Id}");
        self.availableWaitTransform = self.templateObjTransform.Child("可用等待中");
        self.unlockedTransform = self.templateObjTransform.Child("已解锁");
        self.resetBtnTransfrom = self.templateObjTransform.Child("3DCanvas/ResetBtn");
        var select = self.templateObjTransform.Child("3DCanvas/SelectBtn");
        self.selectBtn = select.Get<Button>()!;
        self.selectText = select.Children[0].Get<Label>()!;
        self.selectGuild = select.Child("EG_Guild");
        await self.LoadChildren();
        self.LoadLittleSprinkle();
        await Views.Add<BigFruitView>(self.data.GetComponent<BigFruit>(), view => view.Load(self.unlockedTransform.Child("巨大果实")));
        self.Refresh();
    }

    static async Task LoadChildren(this ProductionLineView self)
    {
        self.childObjTransform = self.unlockedTransform.Child("生产者");
        await Task.WhenAll(self.data.AllPlots().Select(plot => Views.Add<ProducerView>(plot, view => view.Load(self.childObjTransform))));
        self.RefreshNextUnlockChild();
    }

    static void LoadLittleSprinkle(this ProductionLineView self)
    {
        self.sh = self.unlockedTransform.Child("洒水器/洒水器");
    }

    // ---------- showing

    public static void Refresh(this ProductionLineView self)
    {
        self.availableWaitTransform.Active = self.data.GetComponent<AvailableComponent>().HasTimer();
        self.RefreshResetBtn();
        self.RefreshBigFruit();
    }

    /// <summary>Lines are started anew elsewhere.</summary>
    public static void RefreshResetBtn(this ProductionLineView self) => self.resetBtnTransfrom.Active = false;

    /// <summary>A giant crop takes the place of the plots.</summary>
    public static void RefreshBigFruit(this ProductionLineView self)
    {
        self.childObjTransform.Active = !self.data.IsUnlockBigFruit();
        self.data.GetComponent<BigFruit>().GetComponent<BigFruitView>()?.Refresh();
    }

    public static void RefreshNextUnlockChild(this ProductionLineView self) => self.data.Plots().GetNextUnlockChild()?.GetComponent<ProducerView>()?.Refresh();
}
