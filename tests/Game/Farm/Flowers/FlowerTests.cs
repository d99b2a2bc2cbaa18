namespace Varnholt.Tests;

public class FlowerTests
{
    static PlayedFarm Begun()
    {
        var farm = new PlayedFarm(news: true);
        farm.Begin().Scene.GetComponent<GuideComponent>().FinishAllGuide();
        return farm;
    }

    static Producer InFlower(Producer plot)
    {
        plot.haveWeed = plot.weedBeFlowers = true;
        plot.Lines.weedCount++;
        return plot;
    }

    [Fact]
    public void The_first_find_waits_until_the_farm_is_in_sight()
    {
        using var farm = Begun();
        var weed = InFlower(farm.Plot(4));
        UIHelper.Show<UISetting>();
        farm.Harvester(weed);
        farm.Harvester(weed, comes: false);
        farm.Wait(3);
        Assert.True(weed.haveWeed);
        UIHelper.Hide<UISetting>();
        farm.Harvester(weed);
        Assert.False(weed.haveWeed);
    }

    [Fact]
    public void A_full_basket_takes_no_flower_but_whoever_pulls_one_gets_its_coins()
    {
        using var farm = Begun();
        FlowerHelper.GetComponent(farm.Scene).count = Config.TbProducerConfig.FlowerMaxCount;
        var (weed, money) = (InFlower(farm.Plot(4)), farm.Wallet.Money);
        farm.Harvester(weed, with: farm.Hub.rotaryStickSprinkle.FirstOrDefault());
        Assert.Equal((false, true), (weed.haveWeed, farm.Wallet.Money > money));
    }

    [Fact]
    public void Sold_flowers_leave_the_basket_and_dear_offers_turn_grey()
    {
        using var farm = Begun();
        var flowers = FlowerHelper.GetComponent(farm.Scene);
        var (small, middle) = (Config.TbFlowerSell.DataList[0], Config.TbFlowerSell.DataList[1]);
        for (int found = 0; found < middle.Cost; found++) flowers.AddCount();
        flowers.AddPetal();
        farm.Wait(1);
        farm.Click(UIHelper.Get<UIMain>()!.View.ESFlowerBtn.View.E_Button);
        farm.Wait(1);

        var view = UIHelper.Visible<UIFlowerBasket>()!.View;
        Assert.Equal(middle.Cost + 1, view.ESFlowerCollect.list.Count);
        Assert.True(view.ESSellItem2.View.ESGetBtn.View.uiTransform.Active);
        int gems = farm.Wallet.Gem;
        farm.Click(view.ESSellItem1.View.ESGetBtn.View.E_GetButton);
        farm.Wait(1);
        Assert.Equal((middle.Cost - small.Cost, gems + small.Reward), (flowers.count, farm.Wallet.Gem));
        Assert.Equal(flowers.count + 1, view.ESFlowerCollect.list.Count);
        Assert.False(view.ESSellItem2.View.ESGetBtn.View.uiTransform.Active);
    }

    /// <summary>For good, or until a train waters the ground along the track.</summary>
    [Theory]
    [InlineData(true), InlineData(false)]
    public void Once_no_weeds_grow_any_more_what_was_begun_is_given_and_the_basket_calls_for_the_sale_and_in_the_end_it_is_gone(bool forGood)
    {
        using var farm = Begun();
        var (flowers, basket, dearest) = (FlowerHelper.GetComponent(farm.Scene), UIHelper.Get<UIMain>()!.View.ESFlowerBtn.View, Config.TbFlowerSell.DataList[^1]);
        for (int found = 2; found < dearest.Cost; found++) flowers.AddCount();
        flowers.AddPetal();
        farm.Wait(1);
        Assert.Equal((true, false), (basket.uiTransform.Active, basket.E_RedDot.Node.Active));      // some more, and they fetch the best price
        foreach (var line in forGood ? farm.Lines.AllLines() : farm.Lines.LinesOf(FarmRegion.Hub)) line.UnlockAllChild();
        farm.Wait(1);
        Assert.Equal((dearest.Cost, 0), (flowers.count, flowers.petalCount));      // neither a petal nor a flower is left that nobody would buy
        Assert.True(basket.E_RedDot.Node.Active);
        while (Config.TbFlowerSell.DataList.LastOrDefault(sale => sale.Cost <= flowers.count) is { } sale) flowers.Sell(sale);
        Assert.Equal(!forGood, basket.uiTransform.Active);
    }
}
