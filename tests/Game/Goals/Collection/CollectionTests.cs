namespace Varnholt.Tests.Goals.Collection;

public class CollectionTests
{
    static IllustratedComponent Book(PlayedFarm farm) => farm.World.GetComponent<IllustratedComponent>();

    /// <summary>The levels of a crop that were found, and those of them that were claimed.</summary>
    static (string Found, string Claimed) Page(PlayedFarm farm, int crop)
    {
        var levels = Book(farm).dict[crop];
        return (string.Concat(levels.Where(l => l.Value.isUnlock).Select(l => l.Key)),
            string.Concat(levels.Where(l => l.Value.hasGetReward).Select(l => l.Key)));
    }

    [Fact]
    public void What_grows_is_found_and_each_discovery_is_claimed_once()
    {
        var files = new MemoryFileStore();
        using (var farm = new PlayedFarm(files).Begin())
        {
            var way = UIHelper.Get<UIMain>()!.View.ESIllustrated.View;
            farm.Plant(1);
            Assert.Equal(("1", ""), Page(farm, 1));
            farm.Grow(farm.Plot(1));
            Assert.Equal(("12", ""), Page(farm, 1));
            Assert.False(way.uiTransform.Active);      // it fills all the same

            var gate = Config.TbFeature.Get(Config.TbIllustratedConfig.IllustratedFeatureId);
            Book(farm).Activate(gate.ActiveId, gate.ActiveValue);
            farm.Wait(1);
            farm.Click(way.E_Button);
            farm.Wait(1);
            var list = UIHelper.Visible<UIIllustrated>()!.View.E_LoopVerticalScrollView;
            Button Claim(int level) => list.Cells[0].Child($"EG_Content/Item{level}/ES_GetBtn/E_GetButton").Get<Button>()!;
            Book(farm).rewardCount = Book(farm).GetRewardProgressValue() - 2;
            Assert.True(way.E_RedDot.Node.Active);
            int gems = farm.Wallet.Gem;
            farm.Click(list.Cells[0].Child("EG_Content/Item1/E_Button").Get<Button>()!);      // the picture claims like the word below it
            Claim(1).Click();      // twice in a hurry
            Assert.Equal((gems + Config.TbIllustratedConfig.IllustratedFinishProgressReward, 1), (farm.Wallet.Gem, Book(farm).rewardCount));
            Assert.False(Claim(2).Node.Shown);
            Assert.False(way.E_RedDot.Node.Active);

            Book(farm).dict[2][1].Dispose();      // as if its row had been written later
        }
        using (var farm = new PlayedFarm(files))
        {
            Assert.Equal(("12", "12"), Page(farm, 1));
            farm.Plant(2);
            Assert.Equal("1", Page(farm, 2).Found);
        }
    }

    [Fact]
    public void A_giant_counts_for_all_sizes_of_its_crop_also_of_one_sown_later()
    {
        var files = new MemoryFileStore();
        using (var farm = new PlayedFarm(files).Begin())
        {
            var line = farm.Plant(1).GetProductionLine;
            Assert.Equal("1", Page(farm, 1).Found);
            line.DoBigFruit();
            Assert.Equal("12345678", Page(farm, 1).Found);
            line.ClearItem();
            line.SetItem(5);
            Assert.Equal("12345678", Page(farm, 5).Found);
            // as a farm may have it that was saved before giants counted
            foreach (int size in (int[])[3, 8]) Book(farm).dict[5][size].isUnlock = false;
        }
        using (var farm = new PlayedFarm(files)) Assert.Equal("12345678", Page(farm, 5).Found);
    }

    [Fact]
    public void One_press_claims_the_whole_book_at_once()
    {
        using var farm = new PlayedFarm().Begin();
        UIHelper.Show<UIIllustrated>();
        farm.Wait(1);
        foreach (int crop in (int[])[2, 9, 20]) for (int level = 1; level <= 7; level++) Book(farm).UnlockChild(crop, level);
        int points = Book(farm).typeList.SelectMany(static page => page).Where(static entry => entry.CanGetReward())
            .Sum(static entry => entry.DocData.RewardValue), gems = farm.Wallet.Gem;
        farm.Wait(1);
        var window = UIHelper.Visible<UIIllustrated>()!;
        farm.Click(window.Children.Values.OfType<Scroll_ItemIllustratedItemList>()
            .First(static row => row.index == 1).entries[0].View.ESGetBtn.View.E_GetButton);
        UIHelper.Hide<UIIllustrated>();
        Assert.False(Book(farm).HasRedDot());
        Assert.Equal((gems + points / Book(farm).GetRewardProgressValue() * Config.TbIllustratedConfig.IllustratedFinishProgressReward,
            points % Book(farm).GetRewardProgressValue()), (farm.Wallet.Gem, Book(farm).rewardCount));
    }

    [Fact]
    public void The_last_discovery_fills_the_last_bar()
    {
        using var farm = new PlayedFarm().Begin();
        var entries = Book(farm).typeList.SelectMany(static page => page).ToList();
        foreach (var entry in entries.SkipLast(1)) entry.Unlock();
        Book(farm).ClaimAll();
        Assert.NotEqual(0, Book(farm).rewardCount);
        entries[^1].Unlock();
        UIHelper.Show<UIIllustrated>();
        int gems = farm.Wallet.Gem;
        Book(farm).ClaimAll();
        farm.Wait(3);
        Assert.Equal((gems + Config.TbIllustratedConfig.IllustratedFinishProgressReward, 1),
            (farm.Wallet.Gem, UIHelper.Visible<UIIllustrated>()!.View.ESProgressBar.View.E_Progress.Fill));
    }

    [Fact]
    public void The_bag_shows_its_seeds_in_the_order_they_came()
    {
        using var farm = new PlayedFarm().Begin();
        var bag = BagHelper.GetComponent(farm.Scene);
        foreach (var (seed, count) in new[] { (13, 2), (11, 1), (12, 5), (13, 2) }) bag.AddItem(seed, count);
        UIHelper.Show<UIBag>();
        farm.Wait(1);
        var shown = UIHelper.Visible<UIBag>()!.View.E_ScrollView.Cells.Where(cell => cell.Active);
        Assert.Equal(["4", "1", "5"], shown.Select(cell => cell.Child("Panel/E_Count").Get<Label>()!.Text));
    }
}
