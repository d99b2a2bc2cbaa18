namespace Varnholt;

/// <summary>All lines of a farm.</summary>
sealed class ProductionLineComponentView : Entity, IAwake
{
    public Node templateObjTransform;
    /// <summary>Its beds lie where they are to be seen from afar.</summary>
    public bool afar;
}

/// <summary>The picture of a line: its plots, its little sprinkler, and the button that chooses its seed.</summary>
[DrawnAs("FarmLine")]
sealed class ProductionLineView : Entity, IAwake
{
    public Node templateObjTransform;
    /// <summary>Holds plots, sprinkler and giant crop.</summary>
    [Bind("已解锁")] public Node unlockedTransform;
    /// <summary>Shown while the line is being built.</summary>
    [Bind("可用等待中")] public Node availableWaitTransform;
    [Bind("3DCanvas/ResetBtn")] public Node resetBtnTransfrom;
    public ProductionLine data;
    [Bind("3DCanvas/SelectBtn")] public Button selectBtn;
    [Bind("3DCanvas/SelectBtn/Text")] public Label selectText;
    [Bind("已解锁/巨大果实")] public Node giant;
    /// <summary>The plots.</summary>
    [Bind("已解锁/生产者")] public Node childObjTransform;
    [Bind("3DCanvas/SelectBtn/EG_Guild")] public Node selectGuild;
    /// <summary>That of all plots, seen from afar.</summary>
    [Bind("已解锁/Soil")] public Node soil;
    /// <summary>Where the little sprinkler stands, and where it will once all three rings are open.</summary>
    [Bind("已解锁/洒水器")] public Node shPlace;
    public Vector2 shOutermost;
    /// <summary>The little sprinkler, the button that offers it, and the time it still runs.</summary>
    [Bind("已解锁/洒水器/洒水器")] public Node sh;
    [Bind("已解锁/洒水器/洒水器")] public SpriteView shBody;
    [Bind("已解锁/洒水器/洒水器/Head")] public SpriteView shHead;
    [Bind("已解锁/洒水器/3DCanvas/ES_LittleSprinklerAdBtn")] public ESLittleSprinklerAdBtn esLittleSprinklerAdBtn;
    [Bind("已解锁/洒水器/3DCanvas/ES_ProgressBar")] public ESProgressBar esProgressBar;
}

static class ProductionLineComponentViewSystem
{
    [Load]
    public static async Task Load(this ProductionLineComponentView self, Node lines)
    {
        self.templateObjTransform = lines;
        await Task.WhenAll(self.Lines().AllLines()
            .Select(line => Views.Add<ProductionLineView>(line, lines.Child($"ShengChanXian{line.DocData.Id}"))));
    }

    static ProductionLineComponent Lines(this ProductionLineComponentView self) => self.GetParent<ProductionLineComponent>();

    public static void RefreshNextUnlockChild(this ProductionLineComponentView self) =>
        self.Lines().GetNextUnlockChild()?.GetComponent<ProductionLineView>()?.Refresh();

    public static void RefreshAllProducer(this ProductionLineComponentView self)
    {
        foreach (var plot in self.Lines().producerDic.Values) plot.GetComponent<ProducerView>()?.Refresh();
    }
}

static class ProductionLineViewSystem
{
    // ---------- binding

    [Load]
    public static async Task Load(this ProductionLineView self, Node line)
    {
        self.data = self.GetParent<ProductionLine>();
        self.templateObjTransform = line;
        self.selectBtn.AddListener(self.OnSelect);
        await self.LoadChildren();
        self.esLittleSprinklerAdBtn.ShowWindow(self.data);
        self.RefreshSH();
        await Views.Add<BigFruitView>(self.data.GetComponent<BigFruit>(), self.giant);
        self.Refresh();
    }

    static async Task LoadChildren(this ProductionLineView self)
    {
        await Task.WhenAll(self.data.AllPlots()
            .Select(plot => Views.Add<ProducerView>(plot, self.childObjTransform.Child($"ShengChanZhe{plot.DocData.Id}"))));
        self.RefreshNextUnlockChild();
    }

    // ---------- showing

    public static void Refresh(this ProductionLineView self)
    {
        self.availableWaitTransform.Active = self.data.GetComponent<AvailableComponent>().HasTimer();
        self.RefreshResetBtn();
        self.RefreshSelectBtn();
        self.RefreshBigFruit();
    }

    /// <summary>Lines beyond the first region have no seed of their own.</summary>
    public static void RefreshSelectBtn(this ProductionLineView self)
    {
        bool offered = FarmBonus.SeedStore(self.DomainScene()) && self.data.DocData.Region != FarmRegion.Hub && self.data.DocItem == null
            && self.data.UnlockedPlots().Any();
        self.selectBtn.Node.Active = offered;
        self.selectText.SetTextByKey(offered ? TextKey.生产线选择按钮 : TextKey.生产线更换按钮);
    }

    /// <summary>Lines are started anew elsewhere.</summary>
    public static void RefreshResetBtn(this ProductionLineView self) => self.resetBtnTransfrom.Active = false;

    /// <summary>A giant crop takes the place of the plots.</summary>
    public static void RefreshBigFruit(this ProductionLineView self)
    {
        self.childObjTransform.Active = !self.data.IsUnlockBigFruit();
        self.soil.Active = self.data.UnlockedPlots().Any();
        self.data.GetComponent<BigFruit>().GetComponent<BigFruitView>()?.Refresh();
    }

    public static void RefreshNextUnlockChild(this ProductionLineView self) =>
        self.data.Plots().GetNextUnlockChild()?.GetComponent<ProducerView>()?.Refresh();

    internal static void OnSelect(this ProductionLineView self)
    {
        AudioHelper.Click();
        UIHelper.Show<UISeedSelect>(self.data);
    }

    /// <summary>Points to the button that chooses a seed.</summary>
    public static void ShowSelectGuild(this ProductionLineView self)
    {
        if (self.GetComponent<BeginnerGuideFingerView>() == null)
            self.AddComponent<BeginnerGuideFingerView>().Load(EBeginnerGuideFingerType.UI3D, self.selectGuild).Forget();
    }
}
