namespace Varnholt;

sealed class UISeedSelectViewComponent : ViewComponent
{
    [Bind("Panel/ES_CloseBtn")] public ESCloseBtn ESCloseBtn;
    [Bind("Panel/E_ScrollView")] public ListView E_ScrollView;
    /// <summary>Shows the chosen seed on the bed.</summary>
    [Bind("Panel/Bed/Seed")] public Image Seed;
    [Bind("Panel/E_Desc")] public Label E_Desc;
    [Bind("Panel/E_Empty")] public Node E_Empty;
    [Bind("Panel/E_PlantButton")] public Button E_PlantButton;
    [Bind("Panel/E_PlantButtonDisabled")] public Button E_PlantButtonDisabled;
    [Bind("Panel/E_AdPlantButton")] public Button E_AdPlantButton;
    [Bind("Panel/E_AdPlantButton/E_AdImage")] public Image E_AdImage;
    [Bind("Panel/E_AdPlantButton/E_AdTicketText")] public Label E_AdTicketText;
}

/// <summary>Plants a seed from the bag on a line. The first one is free, another in its place costs an advertisement.</summary>
sealed class UISeedSelect : WindowModel<UISeedSelectViewComponent>
{
    public World world;
    public ProductionLine? curProductionLine;
    /// <summary>The place in the bag of the seed that was tapped; -1 for none.</summary>
    public int selectIndex;
}

/// <summary>A kind of seed in the bag.</summary>
sealed class Scroll_ItemSeedSelect : ScrollItem
{
    [Bind("Panel")] public Node Panel;
    [Bind("Panel/E_SeedIcon")] public Image E_SeedIcon;
    [Bind("Panel/E_SeedName")] public Label E_SeedName;
    [Bind("Panel/E_Effect")] public Label E_Effect;
    [Bind("Panel/E_Select")] public Image E_Select;
    [Bind("Panel/E_Button")] public Button E_Button;
    [Bind("Panel/EG_Guild")] public Node EG_Guild;
    public BeginnerGuideFingerView? beginnerGuideFingerView;
}

[AUIEvent(typeof(UISeedSelect), "UI_SeedSelect")]
sealed class UISeedSelectEventHandler : AUIEventHandler<UISeedSelect>
{
    protected override void RegisterUIEvent(UISeedSelect self)
    {
        self.View.E_PlantButton.AddListener(self.Plant);
        self.View.E_AdPlantButton.AddListener(self.AdPlant);
        self.View.E_ScrollView.SetRows<Scroll_ItemSeedSelect>(self, row => row.E_Button.AddListener(() => self.OnSelect(row.index)),
            self.RefreshRow);
    }

    /// <param name="contextData">The line to plant on.</param>
    protected override void Show(UISeedSelect self, Entity? contextData)
    {
        self.curProductionLine = contextData as ProductionLine ?? self.curProductionLine;
        self.world = WorldHelper.GetCurrentWorld(self.DomainScene());
        self.selectIndex = -1;
        self.View.E_Empty.Active = self.Seeds().Count == 0;
        self.View.E_ScrollView.Show(self.Seeds().Count);
        self.Refresh();
    }

    protected override void HideWindow(UISeedSelect self) => UIHelper.Get<UIMain>()?.View.ESResearchTipBtn.Start();
}

static class UISeedSelectSystem
{
    const string Riddle = PictureKey._11;

    internal static List<BagItem> Seeds(this UISeedSelect self) => self.world.GetComponent<BagComponent>().list;

    internal static void RefreshRow(this UISeedSelect self, Scroll_ItemSeedSelect row)
    {
        var item = self.Seeds()[row.index].DocItem;
        row.Panel.Active = item != null;
        if (item == null) return;
        row.E_SeedIcon.Sprite = row.E_SeedIcon.Stage.Assets.Sprite(item.BigSpritePath, self);
        row.E_SeedName.SetTextByKey(item.ItemName);
        row.E_Effect.Text = self.Effect(item);
        row.E_Select.SetActive(row.index == self.selectIndex);
        bool hint = self.selectIndex < 0 && row.index == Math.Min(1, self.Seeds().Count - 1)
            && !self.DomainScene().GetComponent<GameStatsComponent>().GetBool(GameStatsType.HasClickSelectSeed);
        GuideFinger.Show(row, ref row.beginnerGuideFingerView, hint, EBeginnerGuideFingerType.UI, row.EG_Guild);
        if (hint) row.uiTransform.MoveToFront();      // the finger reaches over the next cells
    }

    internal static void Refresh(this UISeedSelect self)
    {
        bool chosen = self.Chosen() is var (line, seed) && line.itemId != seed;      // what grows there would cost a seed for nothing
        bool free = !AdComponent.Instance.IsRewardAdEnable() || self.curProductionLine?.DocItem == null;
        self.View.E_PlantButton.SetActive(chosen && free);
        self.View.E_AdPlantButton.SetActive(chosen && !free);
        self.View.E_PlantButtonDisabled.SetActive(!chosen);
        self.View.E_AdImage.SetActive(!NumericHelper.HasAd());
        self.View.E_AdTicketText.SetActive(NumericHelper.HasAd());
        self.Describe(self.Seeds().ElementAtOrDefault(self.selectIndex)?.DocItem ?? self.curProductionLine?.DocItem);
    }

    static void Describe(this UISeedSelect self, DocItem? seed)
    {
        self.View.Seed.Sprite = self.View.Seed.Stage.Assets.Sprite(seed?.BigSpritePath ?? Riddle, self);
        if (seed == null)
        {
            self.View.E_Desc.SetTextByKey(TextKey.SeedSelectText);
            return;
        }
        string told = $"{L10NHelper.GetTextByLanguage(seed.ItemName)}\n{self.Effect(seed)}";
        if (self.curProductionLine?.DocItem is { } old && old != seed)
            told += "\n" + L10NHelper.Text(TextKey.SeedSelectOld, L10NHelper.GetTextByLanguage(old.ItemName));
        self.View.E_Desc.Text = told;
    }

    static string Effect(this UISeedSelect self, DocItem seed) =>
        self.curProductionLine is { } line ? seed.Effect(line) : seed.Effect();

    /// <summary>A second tap on a seed puts it back.</summary>
    internal static void OnSelect(this UISeedSelect self, int index)
    {
        self.DomainScene().GetComponent<GameStatsComponent>().SetBool(GameStatsType.HasClickSelectSeed);
        AudioHelper.Click();
        self.selectIndex = self.selectIndex == index ? -1 : index;
        self.View.E_ScrollView.Refill();
        self.Refresh();
    }

    internal static void Plant(this UISeedSelect self)
    {
        AudioHelper.Click();
        if (self.Chosen() is var (line, seed)) self.OnPlant(line, seed);
    }

    internal static void AdPlant(this UISeedSelect self)
    {
        AudioHelper.Click();
        if (self.Chosen() is not var (line, seed)) return;
        AdHelper.ShowRewarded(Config.TbAdEventConfig.SelectSeedAdReward, Config.TbDesignEventConfig.SelectSeedAd,
            () => self.OnPlant(line, seed));
    }

    static (ProductionLine Line, int Seed)? Chosen(this UISeedSelect self) =>
        self.curProductionLine is { } line && self.Seeds().ElementAtOrDefault(self.selectIndex) is { } seed ? (line, seed.configId) : null;

    static void OnPlant(this UISeedSelect self, ProductionLine line, int seed)
    {
        if (!self.world.GetComponent<BagComponent>().Plant(seed, line)) return;
        line.GetComponent<ProductionLineView>()?.GetComponent<BeginnerGuideFingerView>()?.Dispose();
        Sowing.Show(line.UnlockedPlots(), self.View.E_PlantButton.Node.Box!.Middle);
        UIHelper.Hide<UISeedSelect>();
    }
}
