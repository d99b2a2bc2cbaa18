namespace Varnholt.Tests;

public class ResearchTests
{
    static PlayedFarm Begun(IFileStore? files = null)
    {
        var farm = new PlayedFarm(files);
        farm.Begin().Plant(1);
        farm.Wait(1);
        var research = ResearchHelper.GetComponent(farm.Scene);
        research.Activate(line: 99, level: 99);
        return farm;
    }

    static ResearchItem Item(PlayedFarm farm, ResearchItemType type) =>
        ResearchHelper.GetComponent(farm.Scene).GetPage(ResearchPageType.One)!.childList.First(item => item.DocData.Type == type);

    static double InPlay(PlayedFarm farm, ResearchItemType type) => type switch
    {
        ResearchItemType.ProductionLinePrice => NumericalCalculationComponent.Instance.GetProducerIncome(farm.Plot(1)),
        ResearchItemType.RotarySprinkleWaterCountAdd => farm.Hub.GetWaterCount(),
        ResearchItemType.RotarySprinkleRotateTimeReduce => farm.Hub.GetSprinkleRotateTime(),
        _ => NumericalCalculationComponentProducerOperatorSystem.GenFlowerPbl(farm.Scene),
    };

    [Theory]
    [InlineData(nameof(ResearchItemType.ProductionLinePrice), 1.25, 0)]
    [InlineData(nameof(ResearchItemType.RotarySprinkleWaterCountAdd), 1, 2)]
    [InlineData(nameof(ResearchItemType.RotarySprinkleRotateTimeReduce), 1, -.25)]
    [InlineData(nameof(ResearchItemType.GenFlowerPblAdd), 1, .002)]
    public void What_a_card_promises_comes_true_and_stays(string kind, double times, double more)
    {
        var type = Enum.Parse<ResearchItemType>(kind);
        var files = new MemoryFileStore();
        double expected;
        using (var farm = Begun(files))
        {
            expected = InPlay(farm, type) * times + more;
            farm.Wallet.Money = 1e30;
            Assert.True(Item(farm, type).LevelUp(CurrencyType.Money));
            Assert.False(Item(farm, type).LevelUp(CurrencyType.Money));
            Assert.Equal(expected, InPlay(farm, type), 1e-4);
        }
        using (var farm = new PlayedFarm(files)) Assert.Equal(expected, InPlay(farm, type), 1e-4);
    }

    static List<Scroll_ItemResearchInfo> Rows() => [.. UIHelper.Visible<UIResearch>()!.Children.Values.OfType<Scroll_ItemResearchInfo>().Where(row => row.uiTransform.Active).OrderBy(row => row.index)];

    static int[] Shelf() => [.. UIHelper.Visible<UIResearch>()!.rows.Select(static idea => idea.configId)];

    static void Reopen(PlayedFarm farm)
    {
        if (UIHelper.Visible<UIResearch>() != null) UIHelper.Hide<UIResearch>();
        farm.Wait(1);
        UIHelper.Show<UIResearch>();
        farm.Wait(1);
    }

    [Fact]
    public void While_the_window_is_open_all_rows_keep_their_places_though_another_has_become_the_best()
    {
        using var farm = Begun();
        for (int bed = 2; bed <= 4; bed++) farm.Plant(bed);
        Reopen(farm);
        int[] shelf = Shelf();
        int last = UIHelper.Visible<UIResearch>()!.rows.FindLastIndex(static idea => idea.DocData.Type == ResearchItemType.ProductionLinePrice);
        int crop = UIHelper.Visible<UIResearch>()!.rows[last].DocData.Condition;
        farm.Lines.producerDic.Values.First(bed => bed.IsUnlock() && bed.GetProductionLine.itemId == crop).GetComponent<WrapLevelComponent>().level = 8;
        farm.Wallet.Money = 1e30;
        farm.Wait(3);
        Assert.Equal(shelf, Shelf());
    }

    [Fact]
    public void A_reminder_comes_after_a_quiet_while_and_leads_to_the_shelf()
    {
        using var farm = Begun();
        var main = UIHelper.Get<UIMain>()!.View;
        var tip = main.ESResearchTipBtn.View;
        farm.Wait(1);
        farm.Click(main.ESResearchBtn.View.E_ResearchButton);
        farm.Wait(1);
        farm.Click(UIHelper.Visible<UIResearch>()!.View.ESCloseBtn.View.E_CloseButton);
        farm.Wait(Config.TbSideBarInformationConfig.SideBarTipInformationInterval - 5);
        Assert.False(tip.uiTransform.Active);
        farm.Wait(10);
        farm.Click(tip.E_ResearchTipBtn);
        farm.Wait(1);
        Assert.False(tip.uiTransform.Active);
        farm.Click(UIHelper.Visible<UIGuideResearch>()!.View.ESGetBtn.View.E_GetButton);
        farm.Wait(1);
        Assert.Null(UIHelper.Visible<UIGuideResearch>());
        Assert.NotNull(UIHelper.Visible<UIResearch>());
    }
}
