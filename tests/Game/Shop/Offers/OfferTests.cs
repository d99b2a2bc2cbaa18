namespace Varnholt.Tests;

public class OfferTests
{
    /// <summary>All gates are open, and the player pays with tickets.</summary>
    static PlayedFarm Begun(IFileStore? files = null)
    {
        var farm = new PlayedFarm(files);
        if (farm.Plot(1).IsUnlock()) return farm;
        farm.Begin().Plant(1);
        farm.Scene.GetComponent<GuideComponent>().FinishAllGuide();
        var far = new FeatureOffer(farm.Scene, farm.World, Line: 30, Level: 1000);
        SideBarAdSystem.SideBarFeatureActivate(far);
        SpecialAdSystem.SpecialAdFeatureActivate(far);
        SideBarInformationSystem.SideBarInformationFeatureActivate(far);
        farm.Wallet.AdCount = 9;
        return farm.Wait(1);
    }

    static UIMainViewComponent Main => UIHelper.Get<UIMain>()!.View;

    /// <summary>Whoever has no advertisements any more presses whatever is offered the moment that it is, for half an hour.</summary>
    [Fact]
    public void What_is_free_without_advertisements_still_has_its_limits()
    {
        using var farm = Begun();
        farm.Hub.Unlock();
        AdComponent.Instance.isRemoveReward = true;
        var far = new FeatureOffer(farm.Scene, farm.World, Line: 30, Level: 1000);
        TurntableComponentSystem.TurntableComponentFeatureActive(far);
        BusinessComponentSystem.BusinessComponentFeatureActivate(far);
        var (wheel, merchant) = (farm.Scene.GetComponent<TurntableComponent>(), farm.World.GetComponent<BusinessComponent>());
        var (income, boosts) = (farm.Scene.GetComponent<SideBarAdComponent>().GetChild(ESideBarAdType.DoubleIncome)!, farm.World.GetComponent<SpecialAdComponent>());
        var gems = StoreHelper.GetGemStoreComponent(farm.Scene).list;
        var taken = new Dictionary<string, int>();
        void Press(string name, bool offered, Action take)
        {
            if (!offered) return;
            take();
            taken[name] = taken.GetValueOrDefault(name) + 1;
        }
        const int minutes = 30;
        for (int second = 0; second < minutes * 60; second++)
        {
            farm.Wait(1);
            Press("merchant", merchant.CanBeCalled(), () => merchant.Call());
            merchant.curCount = merchant.curTotalCount;      // the crate is full at once
            merchant.Finish();
            Press("income", income.IsOffered(), income.ClaimAdReward);
            foreach (var type in Enum.GetValues<ESpecialAdType>())
                if (boosts.GetChild(type) is { } boost) Press("water", boost.IsOffered(), boost.ClaimReward);
            Press("wheel", wheel.HasTimes(), () => { wheel.Spin(); wheel.PayReward(); });
            Press("gems", gems[0].IsFree(), gems[0].Buy);
        }
        Assert.InRange(taken["merchant"], 1, minutes / 4 + 1);
        Assert.InRange(taken["income"], 1, minutes / 4 + 1);
        Assert.InRange(taken["water"], 1, minutes / 2);
        Assert.Equal((wheel.DailyMaxTimes, 1), (taken["wheel"], taken["gems"]));
    }

    [Fact]
    public void A_boost_that_was_of_no_use_when_it_was_due_is_offered_once_it_helps()
    {
        using var farm = Begun();
        farm.Hub.Unlock();
        farm.Plant(9);
        farm.Hub.sprinkleLevel = Config.TbSprinkleConfig.MaxLevel;      // beds are full long before anybody comes
        farm.Wait(Config.TbSpecialAd.Get((int)ESpecialAdType.DoublingDown).CoolDownDuration + 1);
        Assert.False(Main.ESSpecialAd1.View.E_SpecialAdsBtn.Node.Shown);
        farm.Hub.sprinkleLevel = 1;      // as if they had outgrown it
        farm.Wait(30);
        Assert.True(Main.ESSpecialAd1.View.E_SpecialAdsBtn.Node.Shown);
    }

    [Fact]
    public void An_offer_lies_about_pays_what_it_shows_and_makes_room_for_the_next()
    {
        using var farm = Begun();
        var offers = farm.Scene.GetComponent<SideBarInformationComponent>();
        int all = offers.pool.Count;
        farm.Wait(Config.TbSideBarInformationConfig.SideBarInformationInterval + 1);
        var offer = Assert.Single(offers.Children.Values.OfType<SideBarInformation>());
        farm.Click(offer.Children.Values.OfType<ESSideBarInformation>().Single().View.E_Button);
        farm.Wait(2);
        var window = UIHelper.Visible<UISideBarInformation>()!;
        double money = farm.Wallet.Money, promised = window.data!.GetReward(forAd: window.row.Type == ESideBarInformationType.Ad).doubleValue;
        farm.Click(window.row.Type == ESideBarInformationType.Ad ? window.View.ESAdCurrencyValueBtnInformation.View.E_AdCurrencyValueButton : window.View.ESGetBtn.View.E_GetButton);
        Assert.Equal(Math.Round(money + promised), farm.Wallet.Money);
        Assert.Equal(all, offers.pool.Count);
        farm.Wait(Config.TbSideBarInformationConfig.SideBarInformationInterval + 1);
        Assert.Single(offers.Children.Values.OfType<SideBarInformation>());
    }

    [Theory]
    [InlineData((int)ESideBarInformationType.Get)]
    [InlineData((int)ESideBarInformationType.Ad)]
    public void An_offer_that_was_left_without_an_answer_lies_there_again(int type)
    {
        using var farm = Begun();
        var offers = farm.Scene.GetComponent<SideBarInformationComponent>();
        offers.pool.RemoveAll(row => row.Type != (ESideBarInformationType)type);
        offers.Spawn();
        farm.Wait(1);
        ESSideBarInformation Bubble() => Assert.Single(Assert.Single(offers.Children.Values.OfType<SideBarInformation>()).Children.Values.OfType<ESSideBarInformation>());
        for (int time = 0; time < 2; time++)
        {
            farm.Click(Bubble().View.E_Button);
            farm.Wait(1);
            farm.Game.Stage.Keyboard.Press("Escape");
            farm.Wait(1);
            Assert.Null(UIHelper.Visible<UISideBarInformation>());
        }
        farm.Click(Bubble().View.E_Button);
        farm.Wait(1);
        UIHelper.Visible<UISideBarInformation>()!.OnClose();
        Assert.Empty(offers.Children.Values.OfType<SideBarInformation>());
    }

    [Fact]
    public void Offers_go_and_come_with_their_farm_except_the_common_ones()
    {
        using var farm = Begun();
        var (offers, group) = (farm.Scene.GetComponent<SideBarInformationComponent>(), Main.EG_SidebarInfoGroup);
        int tips = group.Children.Count;
        offers.Spawn();
        farm.Scene.Publish(new CommonSideBarInformationSpawnEvent { data = farm.Scene.AddChild<SideBarInformation, int>(Config.TbSideBarInformation.DataList[0].Id) });
        farm.Wait(.1);
        Assert.Equal(tips + 2, group.Children.Count);
        Assert.Single(group.Children, static bubble => bubble.Active && bubble.World.Determinant != 0);
        farm.World.Hide();
        Assert.Equal(tips + 1, group.Children.Count);
        WorldSystem.Announce(farm.World);
        Assert.Equal(tips + 2, group.Children.Count);
    }
}
