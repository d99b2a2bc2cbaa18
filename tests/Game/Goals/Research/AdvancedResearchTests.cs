using System.Globalization;
using static Varnholt.AdvancedResearchItemType;

namespace Varnholt.Tests;

public class AdvancedResearchTests
{
    static PlayedFarm Begun(IFileStore? files = null)
    {
        var farm = new PlayedFarm(files);
        farm.Begin().Plant(1);
        AdvancedResearchHelper.GetComponent(farm.Scene).Activate(line: 99, level: 99);
        farm.Wallet.Money = 1e30;
        farm.Wallet.gem = 1000;
        return farm.Wait(1);
    }

    /// <summary>Buys all levels of everything up to the first item of this type, and one level of that.</summary>
    static void Buy(PlayedFarm farm, AdvancedResearchItemType type)
    {
        var map = AdvancedResearchHelper.GetComponent(farm.Scene);
        var wanted = map.AllOf(type).First();
        while (!wanted.IsPreUnlock()) BuyAll(wanted.GetCondition()!);
        Assert.True(wanted.LevelUp());

        static void BuyAll(AdvancedResearchItem item)
        {
            if (!item.IsPreUnlock()) BuyAll(item.GetCondition()!);
            while (!item.IsMax()) item.GetComponent<WrapLevelComponent>().DoLevelUp();      // what it brings is not asked here
        }
    }

    static double InPlay(PlayedFarm farm, AdvancedResearchItemType type) => type switch
    {
        TotalIncome => NumericalCalculationComponent.Instance.GetProducerIncome(farm.Plot(1)),
        CultivatorSpeed => Plow(farm).GetDuration(),
        GetFlowerRandom => FlowerHelper.GetComponent(farm.Scene).GetBaseFlowerRandom(),
        GoldTicket => farm.Wallet.Gem,
        UnlockWaterTank => Convert.ToInt32(farm.World.GetComponent<BigWaterTankComponent>().isUnlock),
        BuildRoil => Convert.ToInt32(Train(farm).isUnlock),
        UnlockTrain => Convert.ToInt32(Train(farm).isUnlockTrain),
        UnlockTrainSprinkle => Train(farm).Sprinklers.list.Count,
        AddTrainSprinkleWater => Train(farm).Sprinklers.list[0].GetWaterCount(),
        UnlockTrainHarvest => Train(farm).Harvesters.list.Count,
        _ => farm.Wallet.adCount,
    };

    static TrainComponent Train(PlayedFarm farm) => farm.World.GetComponent<TrainComponent>();

    static CultivatorsComponent Plow(PlayedFarm farm) => farm.World.GetComponent<RegionComponent>().GetComponent<CultivatorsComponent>();

    [Fact]
    public void A_faster_plow_tells_how_much_sooner_the_land_is_ready_and_is_not_called_for_once_it_is()
    {
        using var farm = Begun();
        var map = AdvancedResearchHelper.GetComponent(farm.Scene);
        map.AllOf(PlantNewGround).First().LevelUpMax();
        var faster = map.AllOf(CultivatorSpeed).First();
        Plow(farm).Unlock();
        float rest = Plow(farm).GetRest();
        Assert.Contains(L10NHelper.Text("hud/minutes", MathF.Ceiling(rest / 1.5f / 60)), LabGain.Describe(faster));
        Plow(farm).Work(rest / 6);
        Assert.Equal(rest * 5 / 6, Plow(farm).GetRest(), 1f);
        Plow(farm).Finish();
        Assert.Equal((0, false, L10NHelper.Text("lab/plowed")), (Plow(farm).GetRest(), faster.IsCalledFor(), LabGain.Describe(faster)));
    }

    [Fact]
    public void What_a_finished_item_has_brought_is_what_its_steps_had_promised()
    {
        using var farm = Begun();
        foreach (var item in AdvancedResearchHelper.GetComponent(farm.Scene).AllOf(TotalIncome))
        {
            double promised = 1;
            for (; !item.IsMax(); item.GetComponent<WrapLevelComponent>().level++) promised *= 1 + Told(item);
            Assert.Equal(promised - 1, Told(item), .005);
        }

        static double Told(AdvancedResearchItem item) => double.Parse(LabGain.Describe(item).Split('+')[1].Split('%')[0], CultureInfo.InvariantCulture) / 100;
    }

    [Theory]
    [InlineData(nameof(UnlockWaterTank), 3, nameof(UnlockTrainSprinkle), true)]
    [InlineData(nameof(AdvancedResearchItemType.Drone), 4, nameof(TotalIncome), true)]      // they would find nothing to do
    [InlineData(nameof(UnlockElectricity), 0, null, false)]
    [InlineData(nameof(UnlockSolarEnergy), 0, null, false)]
    [InlineData(nameof(AdvancedResearchItemType.BigFruit), 1, nameof(TotalIncome), true)]
    [InlineData(nameof(TotalIncome), 0, null, true)]
    public void What_brings_nothing_yet_says_after_how_many_steps_it_leads_to_what_and_is_no_bargain(string kind, int steps, string? aim, bool called)
    {
        using var farm = Begun();
        var map = AdvancedResearchHelper.GetComponent(farm.Scene);
        var item = map.AllOf(Enum.Parse<AdvancedResearchItemType>(kind)).First();
        item.GetCondition()?.LevelUpMax();
        string words = LabGain.Describe(item);
        string way = words.Split('\n')[^1];
        Assert.Equal(steps > 1, way.Contains($" {steps} steps", StringComparison.Ordinal));
        if (aim != null) Assert.Contains(map.AllOf(Enum.Parse<AdvancedResearchItemType>(aim)).Last().GetPicturedName(), way, StringComparison.Ordinal);
        Assert.DoesNotContain(Need.None.Words, words, StringComparison.Ordinal);      // something waits for it
        Assert.Equal(!called, words.Contains(L10NHelper.Text("power/for-later-full"), StringComparison.Ordinal));
        Assert.Equal((kind != nameof(TotalIncome), called), (Purchase.Of(item).Worth == 0, item.IsOfUse()));
    }

    [Fact]
    public void What_drones_or_fame_would_earn_is_told_before_the_way_there_is_paid_for()
    {
        using var farm = Begun();
        farm.World.GetComponent<Earnings>().unpicked = .3;      // ripe fruit waits for hands
        var map = AdvancedResearchHelper.GetComponent(farm.Scene);
        var drones = map.AllOf(AdvancedResearchItemType.Drone).First();
        string earns = RichTextHelper.Earns(LabGain.Income(drones) ?? 0);
        Assert.NotEqual("", earns);
        Assert.False(drones.CanUnlock());
        Assert.EndsWith(earns.Trim(), LabGain.Describe(drones), StringComparison.Ordinal);
        var (giants, famous) = (map.AllOf(AdvancedResearchItemType.BigFruit).First(), map.AllOf(TotalIncome).Last());
        string fame = RichTextHelper.Earns(LabGain.Income(famous)!.Value);
        Assert.EndsWith(fame, LabGain.Describe(giants), StringComparison.Ordinal);
    }

    [Fact]
    public void The_first_car_is_called_for_though_nobody_can_tell_yet_what_it_earns()
    {
        using var farm = Begun();
        Train(farm).FinishAvailable();
        Buy(farm, UnlockTrain);
        var map = AdvancedResearchHelper.GetComponent(farm.Scene);
        var car = map.AllOf(UnlockTrainSprinkle).First();
        Assert.Equal((car, true), (map.GetDefaultSelect(), map.LeadsOn()));
        Assert.Equal("", LabGain.Describe(car));
    }

    [Fact]
    public void No_finger_leads_along_the_way_to_the_train_while_something_else_pays_far_better()
    {
        using var farm = Begun();
        Buy(farm, UnlockWaterTank);
        var map = AdvancedResearchHelper.GetComponent(farm.Scene);
        var track = map.GetDefaultSelect();
        Assert.Equal(BuildRoil, track.DocData.Type);
        farm.World.GetComponent<Bargains>().best = new(farm.Plot(2), track.DocData.Cost, 1e9);
        farm.Wallet.Money = 1.5 * track.DocData.Cost;
        Assert.False(map.LeadsOn());
        farm.Wallet.Money = 3 * track.DocData.Cost;      // it is hardly missed
        Assert.True(map.LeadsOn());
    }

    [Fact]
    public void The_finger_that_leads_to_the_lab_rests_when_nobody_follows_it_and_returns_for_the_next_step()
    {
        using var farm = Begun();
        farm.Scene.GetComponent<GuideComponent>().FinishAllGuide();
        var lab = UIHelper.Get<UIMain>()!.View.ESAdvancedResearch;
        var map = AdvancedResearchHelper.GetComponent(farm.Scene);
        farm.Wait(5);
        Assert.NotNull(lab.beginnerGuideFingerView);
        farm.Wait(60);
        farm.Wallet.Money *= 2;
        farm.Wait(1);
        Assert.Null(lab.beginnerGuideFingerView);
        map.GetDefaultSelect().LevelUpMax();
        farm.Wait(1);
        Assert.Equal(map.LeadsOn(), lab.beginnerGuideFingerView != null);
        Assert.True(map.LeadsOn());
    }

    [Fact]
    public void A_held_price_buys_all_levels_of_an_item_and_not_the_next_one()
    {
        using var farm = Begun();
        UIHelper.Show<UIAdvancedResearch>();
        farm.Wait(1);
        var window = UIHelper.Visible<UIAdvancedResearch>()!;
        var item = window.data!;
        Assert.True(item.DocData.MaxLevel > 1);
        farm.Hand.Hold(window.View.ESCurrencyBtn.View.ESMoneyUnlock.View.ESMoneyBtn.View.E_MoneyButton, 6);
        Assert.Equal((true, item), (item.IsMax(), window.data));
    }

    [Theory]
    [InlineData(nameof(TotalIncome), 1.1, 0)]
    [InlineData(nameof(CultivatorSpeed), 1 / 1.5, 0)]
    [InlineData(nameof(GetFlowerRandom), 1, .1)]
    [InlineData(nameof(GoldTicket), 1, 15)]
    [InlineData(nameof(AdTicket), 1, 3)]
    [InlineData(nameof(UnlockWaterTank), 1, 1)]
    [InlineData(nameof(BuildRoil), 1, 1)]
    [InlineData(nameof(UnlockTrain), 1, 1)]
    [InlineData(nameof(UnlockTrainSprinkle), 1, 1)]
    [InlineData(nameof(AddTrainSprinkleWater), 1, 5)]
    [InlineData(nameof(UnlockTrainHarvest), 1, 1)]
    public void What_an_item_names_is_had_once_and_kept(string kind, double times, double more)
    {
        var type = Enum.Parse<AdvancedResearchItemType>(kind);
        var files = new MemoryFileStore();
        double expected;
        using (var farm = Begun(files))
        {
            Train(farm).FinishAvailable();      // a locomotive waits for the track, and more water for a car
            Train(farm).Sprinklers.UnlockSprinkle();
            expected = InPlay(farm, type) * times + more;
            Buy(farm, type);
            farm.Wait(3);
            Assert.Equal(expected, InPlay(farm, type), 1e-3);
        }
        using (var farm = new PlayedFarm(files)) Assert.Equal(expected, InPlay(farm, type), 1e-3);
    }

    [Fact]
    public void Giant_crops_are_offered_by_a_sign_at_each_line_that_is_at_its_top()
    {
        using var farm = Begun();
        var line = farm.Plot(1).GetProductionLine;
        var (giant, sign) = (line.GetComponent<BigFruit>(), line.GetComponent<BigFruit>().GetComponent<BigFruitView>().esBigFruitUnlock);
        line.canReset = true;
        giant.GetComponent<BigFruitView>().Refresh();
        Assert.False(sign.View.uiTransform.Active);
        Buy(farm, AdvancedResearchItemType.BigFruit);
        farm.Wait(1);
        farm.Click(UIHelper.Visible<UIGetBigFruit>()!.View.ESGetBtn.View.E_GetButton);

        farm.Wallet.gem = 7;
        farm.Wait(1).Click(sign.View.E_Button);
        farm.Wait(1);
        var window = UIHelper.Visible<UIGiantCrops>()!;
        Assert.False(window.View.ESGemBtn.View.uiTransform.Active);
        NumericHelper.AddCurrency(CurrencyInfo.Gem(4));
        farm.Wait(1).Click(window.View.ESGemBtn.View.E_GemButton);
        farm.Wait(1);
        Assert.Equal((3, true, 1), (farm.Wallet.gem, line.IsUnlockBigFruit(), giant.plantLevel));
        Assert.Null(UIHelper.Visible<UIGiantCrops>());
        Assert.False(sign.View.uiTransform.Active);
    }

    [Fact]
    public void The_plow_comes_with_its_card_and_tells_the_map_when_the_land_is_broken()
    {
        using var farm = Begun();
        Buy(farm, PlantNewGround);
        farm.Wait(6);      // the rings that were missing come first
        farm.Click(UIHelper.Visible<UIGetPlowMachine>()!.View.ESGetBtn.View.E_GetButton);
        Assert.Equal((true, 3), (Plow(farm).CanStart(), farm.Lines.nowUnlockLaps));
        var item = AdvancedResearchHelper.GetComponent(farm.Scene).AllOf(PlantNewGround).Single();
        farm.Wait(Plow(farm).GetDuration() * 5.5);
        Assert.False(item.isComplete);
        farm.Wait(Plow(farm).GetDuration());
        Assert.True(item.isComplete);
    }

    [Fact]
    public void The_map_opens_where_something_can_be_had_now_or_else_soonest()
    {
        using var farm = Begun();
        var map = AdvancedResearchHelper.GetComponent(farm.Scene);
        Buy(farm, PlantNewGround);
        var tickets = map.AllOf(AdTicket).First();
        farm.Wallet.Money = tickets.GetCostValue().doubleValue;
        farm.Wallet.Gem = 0;
        Assert.Equal((tickets, true), (map.GetDefaultSelect(), map.HasRedDot(isMain: false)));
        farm.Wallet.Money--;
        Assert.Equal((tickets, false), (map.GetDefaultSelect(), map.HasRedDot(isMain: false)));
        farm.Wallet.Money = 1e30;
        Assert.Equal(map.mainList.Find(static item => item.CanUnlock()) ?? tickets, map.GetDefaultSelect());
        AdComponent.Instance.isRemoveReward = true;
        Assert.NotEqual(tickets, map.GetDefaultSelect());
        Assert.False(tickets.IsCalledFor());
    }

    [Fact]
    public void Power_is_researched_once_it_is_on_and_the_sun_once_its_box_stands()
    {
        using var farm = Begun();
        var (map, power) = (AdvancedResearchHelper.GetComponent(farm.Scene), ElectricityHelper.GetComponent(farm.Scene));
        AdvancedResearchItem box = map.AllOf(UnlockElectricity).Single(), sun = map.AllOf(UnlockSolarEnergy).Single();
        box.GetCondition()!.LevelUpMax();
        Assert.False(box.LevelUp());
        power.Unlock();
        farm.Wait(1);
        farm.Scene.GetComponent<UIComponent>().UncoverFarm();
        UIHelper.Show<UIAdvancedResearch>();
        farm.Wait(1);
        var view = UIHelper.Visible<UIAdvancedResearch>()!.View;
        UIHelper.Visible<UIAdvancedResearch>()!.RefreshSelect(box);
        Assert.Contains(L10NHelper.Text("hud/minutes", power.Box.DocData.CostTime / 60000), view.E_Name.Text);
        var price = view.ESCurrencyBtn.View.ESGemBtn.View.E_GemButton;
        farm.Click(price);
        Assert.False(box.IsMax());      // all machines run at full speed: no press by mistake buys more power
        farm.Hand.Hold(price, 1);
        Assert.Equal((true, false), (box.IsMax(), sun.LevelUp()));
        Assert.Equal((false, false, true), (view.E_Done.Node.Active, view.ESAdvancedResearchItem.View.E_Taken.Node.Active, view.ESAdvancedResearchItem.View.E_ProgressText.Node.Active));
        UIHelper.Visible<UIAdvancedResearch>()!.RefreshSelect(sun);
        farm.Wait(10);
        Assert.EndsWith($">{TimeFormat.MinuteSecondFormat(power.Box.actionTimer.restTime / 1000)}  {RichTextHelper.Price(sun.GetCostValue()).TrimEnd()}", view.E_UnableDesc.Text);
        farm.Wait(power.Box.DocData.CostTime / 1000 + 1);
        UIHelper.Visible<UIAdvancedResearch>()!.RefreshSelect(box);
        Assert.True(view.E_Done.Node.Active && view.ESAdvancedResearchItem.View.E_Taken.Node.Active);
        Assert.True(box.isComplete && sun.LevelUp() && power.Solar.IsUnlock(1) && !power.Solar.IsUnlock(2));
    }

    [Fact]
    public void Coins_that_come_in_take_no_press_no_choice_and_no_place_on_the_map_away()
    {
        using var farm = Begun();
        farm.Click(UIHelper.Get<UIMain>()!.View.ESAdvancedResearch.View.E_Button);
        farm.Wait(1);
        var window = UIHelper.Visible<UIAdvancedResearch>()!;
        var map = AdvancedResearchHelper.GetComponent(farm.Scene);
        Assert.Equal(map.mainList[0], window.data);

        Button card = window.list[2].View.ESAdvancedResearchItem.View.E_Button, price = window.View.ESCurrencyBtn.View.ESMoneyUnlock.View.ESMoneyBtn.View.E_MoneyButton;
        farm.Click(card);
        Assert.Equal(map.mainList[2], window.data);
        Assert.Contains(map.mainList[1].GetPicturedName(), window.View.E_UnableDesc.Text);
        Assert.False(price.Node.Shown);

        farm.Click(window.list[0].View.ESAdvancedResearchItem.View.E_Button);
        window.View.ScrollView.ScrollTo(new(0, 500));
        var at = price.Node.Box!.MiddleInWindow;
        farm.Game.Stage.Pointer.Down(at);
        for (int coins = 0; coins < 10; coins++)
        {
            NumericHelper.AddCurrency(CurrencyInfo.Money(1e28));
            farm.Game.Frame(.05f);
        }
        farm.Game.Stage.Pointer.Up(at);
        farm.Wait(.5);
        Assert.Equal((1, 500), (map.mainList[0].GetLevel(), window.View.ScrollView.Scrolled.Y));
        Assert.Equal(map.mainList[0], window.data);

        window.RefreshSelect(map.mainList[0].branchItem!);
        UIHelper.Hide<UIAdvancedResearch>();
        UIHelper.Show<UIAdvancedResearch>();
        farm.Wait(1);
        Assert.Equal(map.mainList[0], window.data);      // not what was chosen last: a hasty press would buy it
    }

    [Fact]
    public void The_lab_says_beforehand_what_the_farm_will_earn_more()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.Plant(1).GetComponent<WrapLevelComponent>().level = 20;
        var ribbons = AdvancedResearchHelper.GetComponent(farm.Scene).mainList[0];
        farm.Wallet.Money = ribbons.GetCostValue().doubleValue;
        double before = NumericalCalculationComponent.Instance.GetRealIncomeInSecond();
        string promise = LabGain.Describe(ribbons);
        Assert.True(ribbons.LevelUp());
        Assert.Contains(RichTextHelper.PerSecond(NumericalCalculationComponent.Instance.GetRealIncomeInSecond() - before), promise);
        Assert.Contains("+10%", promise);
        Assert.StartsWith("<sprite name=coin>+9.1%", LabGain.Describe(ribbons));      // the next one adds as many coins, which is less of what there is now
    }

    [Fact]
    public void Where_nothing_is_left_to_have_the_farm_is_told_what_comes_next_and_led_there()
    {
        using var farm = PlayedFarm.AfterDays(12);
        farm.Wait(3);
        foreach (var item in AdvancedResearchHelper.GetComponent(farm.Scene).All()) item.GetComponent<WrapLevelComponent>().level = item.GetMaxLevel();
        foreach (var award in AchievementHelper.GetComponent(farm.Scene).childList) award.GetComponent<WrapLevelComponent>().level = award.GetComponent<WrapLevelComponent>().maxLevel;
        foreach (var (open, next) in new (Action, Func<Button>)[]
        {
            (() => UIHelper.Show<UIAdvancedResearch>(), () => UIHelper.Visible<UIAdvancedResearch>()!.View.E_Next),
            (() => UIHelper.Show<UIAchievement>(), () => UIHelper.Visible<UIAchievement>()!.View.E_Next),
        })
        {
            open();
            farm.Wait(1);
            Assert.Contains(Advice.Describe(farm.Scene, Advice.OfIncome(farm.Scene)), next().Node.Children[0].Get<Label>()!.Text, StringComparison.Ordinal);
            farm.Click(next());
            farm.Wait(1);
            Assert.Null(UIHelper.Visible<UIAdvancedResearch>() as WindowModel ?? UIHelper.Visible<UIAchievement>());
            farm.Scene.GetComponent<UIComponent>().UncoverFarm();
            farm.Wait(1);
        }
    }
}
