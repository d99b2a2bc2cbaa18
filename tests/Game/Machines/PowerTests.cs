using System.Globalization;
using static Varnholt.AdvancedResearchItemType;

namespace Varnholt.Tests;

public class PowerTests
{
    static ElectricityComponent Power(PlayedFarm farm) => ElectricityHelper.GetComponent(farm.Scene);

    /// <summary>A farm whose generator runs, with research at these levels.</summary>
    static ElectricityComponent Begin(PlayedFarm farm, params (AdvancedResearchItemType Type, int Level)[] research)
    {
        farm.Begin();
        farm.Wallet.Gem = 100;
        Research(farm, research);
        Power(farm).Unlock();
        UIHelper.Hide<UIGetGenerator>();
        farm.Wait(.5);
        return Power(farm);
    }

    static void Research(PlayedFarm farm, params (AdvancedResearchItemType Type, int Level)[] research)
    {
        var map = AdvancedResearchHelper.GetComponent(farm.Scene);
        foreach (var (type, level) in research)
        {
            var item = map.AllOf(type).First();
            item.GetComponent<WrapLevelComponent>().level = level;
            map.SetValue(type);
            item.Publish(new AdvancedResearchUpgradeEvent { data = item });
        }
    }

    static void See(PlayedFarm farm, Node place)
    {
        CameraHelper.SetPosition(farm.Scene, place.WorldPosition);
        CameraHelper.SetSize(farm.Scene, 10);
        farm.Wait(.2);
    }

    [Fact]
    public void Who_has_hired_somebody_is_led_once_to_the_free_button_that_switches_the_generator_on()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.Hub.Unlock();
        farm.Wait(1);
        UIHelper.Hide<UINewPipe>();
        var (power, staff) = (Power(farm), farm.World.GetComponent<EmployeeComponent>());
        var button = power.GetComponent<ElectricityComponentView>().unlockBtn.View;
        Assert.False(power.CanUnlock() || button.uiTransform.Shown);
        staff.GetComponent<WrapFeatureComponent>().active = true;
        staff.UnlockChild().Forget();
        farm.Wait(1);
        UIHelper.Hide<UIGetEmployee>();
        farm.Wait(3);
        Assert.True(farm.Game.Stage.View.FarmInSight.Contains(button.uiTransform.WorldPosition));
        CameraHelper.SetPosition(farm.Scene, Vector2.Zero);
        NumericHelper.AddCurrency(CurrencyInfo.Money(1));
        farm.Wait(3);
        Assert.Equal(Vector2.Zero, CameraHelper.GetCurrentPosition(farm.Scene));

        See(farm, button.uiTransform);
        farm.Click(button.E_FreeButton);
        farm.Wait(1);
        Assert.True(power.isUnlock && power.Generator.isUnlock && !button.uiTransform.Shown);
        farm.Click(UIHelper.Visible<UIGetGenerator>()!.View.ESGetBtn.View.E_GetButton);
        staff.Dispose();
    }

    [Fact]
    public void Generator_and_sun_together_decide_how_fast_machines_run_also_for_the_pay_of_an_absence()
    {
        var files = new MemoryFileStore();
        float speed;
        using (var farm = new PlayedFarm(files))
        {
            var power = Begin(farm, (UnlockSolarEnergy, 1));
            int generator = power.GetSpawnValue();
            power.useValue = generator * 2;
            Assert.Equal(.5f, power.GetSpeedMul());
            Assert.True(power.Generator.LevelUp() && power.Solar.UnlockChild() && power.Solar.UnlockChild());
            int supply = generator + Config.TbElectricityConfig.GeneratorPreLevelValue + 2 * Config.TbSolarEnergyLevel[1].SpawnValue;
            Assert.Equal((supply, 100 - 4 - 2 * 10), (power.GetSpawnValue(), farm.Wallet.Gem));
            power.useValue = generator * 4;
            speed = power.GetSpeedMul();
            Assert.Equal(supply / (4f * generator), speed);
            power.useValue = supply;
            Assert.Equal(1, power.GetSpeedMul());
        }
        using (var farm = new PlayedFarm(files))
        {
            // All machines of this farm stand, which is seen as soon as it is shown.
            Assert.Equal((0, 1f), (Power(farm).useValue, Power(farm).GetSpeedMul()));
            Power(farm).useValue = 4 * Config.TbElectricityConfig.GeneratorFirstSpawnValue;
            Assert.Equal(speed, Power(farm).GetSpeedMul());
        }
    }

    [Fact]
    public void A_slide_takes_up_its_new_speed_on_its_way_when_power_runs_short_and_when_there_is_more_again()
    {
        using var farm = new PlayedFarm();
        var power = Begin(farm);
        farm.OpenRings(6);
        var slides = farm.Plant(52).GetComponent<SprinkleSliderComponent>();
        slides.AddSprinkleSlider();
        var slide = slides.list[0].GetComponent<SprinkleSliderView>().sliderTransform;
        float Way(int demand)
        {
            power.useValue = demand;
            power.Rebalance();
            float from = slide.Position.Y;
            farm.Wait(1);
            return MathF.Abs(slide.Position.Y - from);
        }
        int supply = power.GetSpawnValue();
        float full = Way(supply), half = Way(2 * supply), again = Way(supply);
        Assert.Equal(full / 2, half, full / 20);
        Assert.Equal(full, again, full / 20);
    }

    [Fact]
    public void The_power_window_names_everybody_who_makes_up_the_demand_also_a_tower_that_has_filled_up_since()
    {
        using var farm = new PlayedFarm();
        var power = Begin(farm);
        var tank = BigWaterTankHelper.GetBigWaterTankComponent(farm.Scene);
        tank.water = tank.GetWaterMaxValue() - 1;
        tank.Unlock();
        farm.Wait(tank.GetAddWaterDuration() + 1);
        UIHelper.Hide<UIGetBigWaterTank>();
        UIHelper.Show<UIElectricPower>();
        farm.Wait(1);
        var list = UIHelper.Visible<UIElectricPower>()!.View.ESPowerUsageInfo;
        var (use, row) = Assert.Single(list.rows, row => row.Value.View.uiTransform.Shown);
        Assert.Equal((true, PowerUse.WaterTank, list.View.E_PowerGenerationKw.Text), (tank.IsMaxWater(), use, row.View.E_UsageNum.Text));
        Assert.Equal($"{power.useValue} kW", row.View.E_UsageNum.Text);
    }

    [Fact]
    public void Supply_need_and_verdict_agree_and_stay_the_same_while_machines_rest_in_turns()
    {
        using var farm = new PlayedFarm();
        var power = Begin(farm);
        UIHelper.Show<UIElectricPower>();
        farm.Wait(1);
        var view = UIHelper.Visible<UIElectricPower>()!.View.ESSupplyAndConsumption.View;
        var verdicts = new HashSet<string>();
        for (int level = 1; level <= 8; level++)
        {
            power.Generator.levelComponent.level = level;
            var (resting, working) = (Look(working: 0), Look(working: 1));
            Assert.Equal(resting, working);
            Assert.Equal(resting.Needed <= power.GetSpawnValue(), resting.Verdict.StartsWith("Enough", StringComparison.Ordinal));
            verdicts.Add(resting.Verdict[..5]);
        }
        Assert.Equal(3, verdicts.Count);      // too little, a little short, enough

        (int Needed, string Percent, string Verdict) Look(int working)
        {
            power.demand = new(farm.World);
            power.demand.Add(PowerUse.Sprinkle1, 1, 1, 88);
            power.demand.Add(PowerUse.Train, 1, working, 48);
            power.useValue = power.demand.Kilowatts;
            power.Rebalance();
            var verdict = ((Label[])[view.E_Speed, view.E_Little, view.E_Enough]).First(static label => label.Node.Shown);
            return (int.Parse(view.E_ConsuputionText.Text.Split(' ')[0], CultureInfo.InvariantCulture), view.E_PowerPercent.Text, verdict.Text);
        }
    }

    [Theory]
    [InlineData(0, "solar/for-later")]
    [InlineData(2, "solar/researched")]
    public void Solar_panels_are_cheered_only_where_machines_want_more_power(int times, string words)
    {
        using var farm = new PlayedFarm();
        var power = Begin(farm);
        power.demand!.Add(PowerUse.Train, 1, working: 1, times * power.GetSpawnValue());
        Research(farm, (UnlockSolarEnergy, 1));
        Assert.Equal(L10NHelper.Text(words), UIHelper.Get<UINote>()!.waiting.Single(static note => note.Sprite == "icon_solar_1").Words);
    }

    [Fact]
    public void Before_anything_is_paid_on_the_way_to_a_solar_panel_the_lab_tells_all_prices_to_come_and_whether_power_is_short()
    {
        using var farm = new PlayedFarm();
        var power = Begin(farm);
        foreach (var (idea, later) in (ReadOnlySpan<(AdvancedResearchItemType, int)>)[(UnlockElectricity, 2), (UnlockSolarEnergy, 1)])
        {
            string words = Tell(idea);
            Assert.Equal(later, words.Split("<sprite name=").Length - 1);
            Assert.EndsWith(L10NHelper.Text("power/for-later-full"), words);
        }
        power.demand!.Add(PowerUse.Train, 1, working: 1, 2 * power.GetSpawnValue());
        Assert.EndsWith(PowerText.State(power), Tell(UnlockElectricity));

        string Tell(AdvancedResearchItemType idea) => LabGain.Describe(AdvancedResearchHelper.GetComponent(farm.Scene).AllOf(idea).First());
    }

    [Fact]
    public void Once_research_knows_solar_panels_a_note_the_power_window_and_the_generator_lead_to_where_they_are_built()
    {
        using var farm = new PlayedFarm();
        farm.OpenRings(3);
        var power = Begin(farm);
        var site = power.Solar.list[0].GetComponent<SolarEnergyView>();
        UIHelper.Show<UIGeneratorUpgrade>();
        farm.Wait(1);
        Assert.False(UIHelper.Visible<UIGeneratorUpgrade>()!.View.E_Sun.Node.Shown);
        UIHelper.Hide<UIGeneratorUpgrade>();
        Research(farm, (UnlockSolarEnergy, 1));
        for (int second = 0; second < 60 && UIHelper.Visible<UINote>()?.View.E_Text.Text != L10NHelper.Text("solar/for-later"); second++) farm.Wait(1);
        Assert.True(site.plus.Shown);      // also from afar it is seen that there is something new
        Follow(() => UIHelper.Visible<UINote>()!.View.E_Button);
        Assert.False(site.plus.Shown);      // from now on it is calm: no machine needs more power
        UIHelper.Show<UIElectricPower>();
        Follow(() => UIHelper.Visible<UIElectricPower>()!.View.ESPowerGenerationInfo.View.E_Build);
        UIHelper.Show<UIGeneratorUpgrade>();
        Follow(() => UIHelper.Visible<UIGeneratorUpgrade>()!.View.E_Sun);

        void Follow(Func<Button> way)
        {
            CameraHelper.SetPosition(farm.Scene, new(0, 12));
            farm.Wait(1);
            farm.Click(way());
            farm.Wait(2);
            Assert.NotNull(UIHelper.Visible<UISolarPanelUpgrade>());
            Assert.True(farm.Game.Stage.View.FarmInSight.Contains(site.templateTransform.WorldPosition));
            Assert.True(UIHelper.Visible<UISolarPanelUpgrade>()!.View.ESNewSolarPanel.View.ESGemBtn.View.uiTransform.Shown);
            UIHelper.Hide<UISolarPanelUpgrade>();
        }
    }

    [Fact]
    public void The_box_is_built_while_the_game_runs_and_then_research_goes_on_to_the_sun()
    {
        var files = new MemoryFileStore();
        double wait;
        using (var farm = new PlayedFarm(files))
        {
            wait = Config.TbAvailable[Config.TbElectricityConfig.ElectricalBoxAvailableId].CostTime / 1000d;
            var power = Begin(farm, (UnlockElectricity, 1));
            farm.Wait(wait / 2);
            Assert.True(power.IsBuilding() && power.GetComponent<ElectricityComponentView>().esElectricalBoxBuilding.View.uiTransform.Shown);
        }
        using (var farm = new PlayedFarm(files))
        {
            var (power, sun) = (Power(farm), AdvancedResearchHelper.GetComponent(farm.Scene).AllOf(UnlockSolarEnergy).First());
            farm.Wait(wait / 2 - 5);
            Assert.False(power.IsAvailable() || sun.IsPreComplete());
            farm.Wait(10);
            Assert.True(power.IsAvailable() && sun.IsPreComplete());
            var view = power.GetComponent<ElectricityComponentView>();
            Assert.Null(view.openFinger);      // there is power enough, and nothing to do there
            See(farm, view.box);
            farm.Click(view.boxButton);
            farm.Wait(1);
            Assert.NotNull(UIHelper.Visible<UIElectricPower>());
        }
    }

    [Fact]
    public void Giant_crops_go_to_the_panel_that_waits_for_them_and_no_more_than_it_needs()
    {
        using var farm = new PlayedFarm();
        var power = Begin(farm, (UnlockSolarEnergy, 1));
        var roof = power.Solar;
        farm.Wallet.Gem = 10 + 10 + 15;
        Assert.True(roof.UnlockChild() && roof.UnlockChild());
        roof.StartLevelUp(1);
        Assert.Equal(0, roof.curUpgradeLevel);      // research does not know the next level yet
        Research(farm, (UnlockSolarEnergy, 2));
        roof.StartLevelUp(1);
        var line = farm.Plant(1).GetProductionLine;
        var item = line.DocItem!;
        int need = Config.TbSolarEnergyLevel[2].CostBigFruit;
        Assert.False(roof.FinishLevelUp());
        farm.World.GetComponent<CashierCounterComponent>().UnlockFirst();
        farm.Wait(5);
        var cart = farm.World.GetComponent<CashierCounterComponent>().curCashierCounter!;
        double before = cart.saleMoney;
        HarvestRoute.Deliver(new(farm.Plot(1), item, AreGiant: true, need - 1, 1e9));
        HarvestRoute.Deliver(new(farm.Plot(1), item, AreGiant: true, 2, 1e9));
        farm.Wait(4);
        Assert.Equal(need, roof.curBigFruitCount);
        Assert.Equal(before + 1e9, cart.saleMoney, 1e6);

        Assert.True(roof.FinishLevelUp());
        Assert.Equal((0, 2, 1), (farm.Wallet.Gem, roof.list[0].curLevel, roof.list[1].curLevel));
        Assert.False(roof.FinishLevelUp());
    }

    [Fact]
    public void The_solar_window_says_what_is_missing_and_takes_the_gems_that_it_names()
    {
        using var farm = new PlayedFarm();
        var power = Begin(farm, (UnlockSolarEnergy, 1));
        farm.Wallet.Gem = 10;
        UIHelper.Show<UISolarPanelUpgrade>();
        farm.Wait(1);
        var row = UIHelper.Visible<UISolarPanelUpgrade>()!.View.ESSolarPanelUpgrade1.View;
        Assert.Equal(L10NHelper.Text("solar/none-built"), row.E_NotEnoughText.Text);
        var offer = UIHelper.Visible<UISolarPanelUpgrade>()!.View.ESNewSolarPanel.View;
        farm.Click(offer.ESGemBtn.View.E_GemButton);
        Assert.Equal((0, L10NHelper.Text("power/for-later-full")), (power.Solar.GetCount(), offer.E_State.Text));
        farm.Insist(offer.ESGemBtn.View.E_GemButton);
        Assert.Equal((1, 0), (power.Solar.GetCount(), farm.Wallet.Gem));
        farm.Wait(.5);
        Assert.True(row.E_LabText.Node.Shown && !row.E_MaxText.Node.Shown);      // there are better ones, which research does not know yet
        Research(farm, (UnlockSolarEnergy, 2));
        farm.Wallet.Gem = 40;
        farm.Wait(.5);
        Assert.True(row.E_NoGiantText.Node.Shown && !row.E_CollectBtn.Node.Shown);
        farm.Plant(1).GetProductionLine.DoBigFruit();
        UIHelper.Hide<UIGetBigFruit>();
        farm.Wallet.Gem = 41;
        farm.Wait(4);      // the farm shows its giant first
        Assert.False(row.E_CollectBtn.Node.Shown);      // there is plenty of power: nobody pays for more
        Assert.Contains(L10NHelper.Text("power/for-later"), row.E_State.Text);
        power.demand.Add(PowerUse.Train, 1, working: 0, 2 * power.GetSpawnValue());
        power.Rebalance();
        farm.Wait(.1);
        farm.Click(row.E_CollectBtn);
        farm.Wait(1);
        Assert.True(row.E_CollectingText.Node.Shown && !row.ESGemBtn.View.uiTransform.Shown);
        power.Solar.AddBigFruitCount(Config.TbSolarEnergyLevel[2].CostBigFruit);
        farm.Wait(1);
        string price = row.ESGemBtn.View.E_GemValue.Text;
        farm.Click(row.ESGemBtn.View.E_GemButton);
        Assert.Equal(RichTextHelper.GetGemFormat($"{41 - farm.Wallet.Gem}"), price);
        Assert.Equal(1, power.Solar.GetCount(2));
    }

    [Fact]
    public void The_garden_makes_room_for_each_solar_panel_and_for_no_more_than_there_are()
    {
        using var farm = new PlayedFarm();
        farm.OpenRings(3);
        var roof = Begin(farm).Solar;
        var scenery = farm.World.GetComponent<WorldView>().templateObjTransform!.Child("环境");
        var places = roof.list.Select(static panel => panel.GetComponent<SolarEnergyView>().upgradeBtn.Node).ToList();
        int Grown() => places.Count(place => IsGrown(scenery, Area.Around(place.WorldPosition, place.Box!.Size * .006f)));
        int before = Grown();
        Assert.True(before > 2);
        Research(farm, (UnlockSolarEnergy, 1));
        farm.Wallet.Gem = 1000;
        do
        {
            farm.Wait(.1);
            foreach (var place in places.Where(static place => place.Shown)) Assert.False(IsGrown(scenery, Area.Around(place.WorldPosition, place.Box!.Size * .006f)), $"something stands on panel {places.IndexOf(place) + 1}");
            Assert.True(roof.GetCount() > 0 || Grown() > 1);
        } while (roof.UnlockChild());
        Assert.Equal(places.Count, roof.GetCount());
    }

    static bool IsGrown(Node thing, Area place) => thing.Active
        && (thing.Get<SpriteView>() is { Casts: true } picture && picture.Extent.Through(thing.World).Overlaps(place) || thing.Children.Any(part => IsGrown(part, place)));

    [Fact]
    public void Nothing_asks_for_more_power_until_something_is_slow_and_then_only_what_gives_most_for_its_gems()
    {
        using var farm = new PlayedFarm();
        var power = Begin(farm, (UnlockSolarEnergy, 1));
        var (site, button) = (power.Solar.list[0].GetComponent<SolarEnergyView>(), UIHelper.Get<UIMain>()!.View.ESElectricityBtn.View.uiTransform);
        power.RefreshUseValue();
        farm.Wait(.5);
        Assert.False(site.esSolarEnergyUnlock.View.uiTransform.Shown || button.Active || power.Generator.GetComponent<GeneratorComponentView>().upgradeIcon.Active);

        power.demand.Add(PowerUse.Train, 1, working: 0, power.GetSpawnValue() + 1 - power.demand.FullKilowatts);
        Assert.Equal((true, false), (power.GetUsualSpeed() < 1, Purchase.All(farm.World).Any(static offer => offer.Thing is GeneratorComponent or SolarEnergyComponent)));      // nobody notices that
        Assert.NotEqual(L10NHelper.Text("power/enough"), PowerText.State(power));      // but who looks is told

        power.demand.Add(PowerUse.Train, 1, working: 0, 2 * power.GetSpawnValue());
        power.Rebalance();
        CameraHelper.SetPosition(farm.Scene, new(0, 12));      // a button is needed only for what is out of sight
        farm.Wait(2);
        Assert.Equal((true, false), (button.Active, site.esSolarEnergyUnlock.View.uiTransform.Shown));
        var call = UIHelper.Get<UIMain>()!.View.ESElectricityBtn;
        Assert.NotNull(call.beginnerGuideFingerView);
        power.Reach(GameStatsType.HasClickGeneratorUpgrade);
        call.Refresh();
        Assert.Null(call.beginnerGuideFingerView);      // who has been there needs no hand: it would go with the button
        farm.Wait(2).Click(call.View.E_Button);
        farm.Wait(1);
        Assert.NotNull(UIHelper.Visible<UIGeneratorUpgrade>());
        UIHelper.Hide<UIGeneratorUpgrade>();
        power.Generator.levelComponent.level = Config.TbElectricityConfig.GeneratorMaxLevel;      // now only the sun is left
        power.demand.Add(PowerUse.Train, 1, working: 0, 2 * power.GetSpawnValue());
        power.Rebalance();
        CameraHelper.SetPosition(farm.Scene, new(0, 12));
        farm.Wait(2);
        Assert.Equal((true, true), (button.Active, site.esSolarEnergyUnlock.View.uiTransform.Shown));
        foreach (int gems in (int[])[0, 100])      // no finger points at what cannot be paid
        {
            farm.Wallet.Gem = gems;
            farm.Wait(.5);
            Assert.Equal((gems > 0, gems > 0), (site.unlockBeginnerGuideFingerView != null, site.esSolarEnergyUnlock.View.ESGemBtn.View.uiTransform.Shown));
        }
        See(farm, site.templateTransform);
        farm.Click(site.upgradeBtn);
        farm.Wait(1);
        var offer = UIHelper.Visible<UISolarPanelUpgrade>()!.View.ESNewSolarPanel.View;
        Assert.Equal((0, 100), (power.Solar.GetCount(), farm.Wallet.Gem));
        Assert.Equal(PowerText.State(power), offer.E_State.Text);
        farm.Click(offer.ESGemBtn.View.E_GemButton);
        Assert.Equal((1, 90), (power.Solar.GetCount(), farm.Wallet.Gem));
    }

    [Fact]
    public void One_battery_charges_at_a_time_and_more_slowly_when_electricity_is_short()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        var (power, generator) = (Power(farm), Power(farm).Generator);
        Battery first = new() { power = 0, chargeTime = 10, workTime = 50 }, second = new();
        farm.World.AddComponent(first);
        Assert.False(generator.Claim(first));
        power.Unlock();
        Assert.True(generator.Claim(first) && !generator.Claim(second) && generator.Claim(first));
        farm.Wait(5);
        Assert.Equal(0, first.power);      // its worker is still on the way
        first.StartCharge();
        power.useValue = 2 * power.GetSpawnValue();
        Assert.Equal(20, first.GetTime(), .1f);
        farm.Wait(19);
        Assert.False(generator.Claim(second));
        farm.Wait(2);
        Assert.True(generator.Claim(second));
        Assert.Equal((50f, false), (first.power, first.usage));
        first.Dispose();
    }

    [Fact]
    public void However_many_want_to_charge_each_has_its_turn()
    {
        using var farm = new PlayedFarm();
        var generator = Begin(farm).Generator;
        var batteries = Enumerable.Range(0, 3).Select(_ => farm.World.AddChild<Battery>()).ToList();
        var turns = new List<int>();
        for (int i = 0; i < 6; i++)
        {
            turns.Add(batteries.FindIndex(generator.Claim));      // all ask in each frame, always in the same order
            foreach (var battery in batteries) generator.Claim(battery);
            generator.curBattery = null;
        }
        Assert.Equal([0, 1, 2, 0, 1, 2], turns);
        foreach (var battery in batteries) battery.Dispose();
    }

    [Fact]
    public void The_generators_card_is_opened_and_put_away_by_a_press_and_sells_what_it_says()
    {
        using var tuned = new Tuned();
        using var farm = new PlayedFarm();
        var power = Begin(farm);
        var generator = power.Generator.GetComponent<GeneratorComponentView>();
        See(farm, generator.templateTransform);
        farm.Wallet.Gem = 5;
        farm.Click(generator.upgradeBtn);
        farm.Wait(1);
        var card = UIHelper.Visible<UIGeneratorUpgrade>()!.View;
        farm.Click(card.ESGemBtn.View.E_GemButton);
        Assert.Equal((5, L10NHelper.Text("power/for-later-full")), (farm.Wallet.Gem, card.E_State.Text));
        power.demand.Add(PowerUse.Train, 1, working: 0, 2 * power.GetSpawnValue());
        power.Rebalance();
        farm.Wait(.5);
        Assert.NotEqual(L10NHelper.Text("common/hold"), card.ESGemBtn.View.E_GemButton.Node.Find("E_GetText")!.Get<Label>()!.Text);      // now a press is enough
        farm.Click(card.ESGemBtn.View.E_GemButton);
        farm.Wait(.5);
        Assert.Equal((2, 1), (power.Generator.levelComponent.level, farm.Wallet.Gem));
        Assert.True(card.ESGemGrayBtn.View.uiTransform.Shown && !card.ESGemBtn.View.uiTransform.Shown);
        BigWaterTankHelper.GetBigWaterTankComponent(farm.Scene).Unlock();
        farm.Wait(.5);
        UIHelper.Hide<UIGetBigWaterTank>();
        farm.Wait(.5);
        Assert.Equal(L10NHelper.Text("power/for-later-full"), card.E_State.Text);      // it has what it needs
        farm.Hand.Press(new Vector2(5, farm.Game.Stage.View.Window.Y - 300));
        farm.Wait(.5);
        Assert.Null(UIHelper.Visible<UIGeneratorUpgrade>());

        farm.Wallet.Gem = 100;
        power.RefreshUseValue();
        Assert.False(generator.upgradeIcon.Active);      // there is plenty
        tuned.Set(Config.TbElectricityConfig, ("BigWaterTankUsage", 2 * power.GetSpawnValue()));
        power.RefreshUseValue();
        Assert.True(generator.upgradeIcon.Active);
    }

    [Fact]
    public void More_power_raises_the_income_by_just_what_each_source_promises()
    {
        using var farm = new PlayedFarm();
        var power = Begin(farm, (UnlockSolarEnergy, 1));
        farm.Hub.Unlock();
        farm.Hub.AddHarvestLength();
        farm.OpenRings(6);
        var slides = farm.Plant(52).GetComponent<SprinkleSliderComponent>();
        while (!slides.IsMax()) slides.AddSprinkleSlider();
        farm.Wait(1);
        Assert.Equal(0, power.GetGain(100));      // there is enough
        power.demand.Add(PowerUse.Sprinkle1, 1, 1, 2 * power.GetSpawnValue());
        Buy(Config.TbElectricityConfig.GeneratorPreLevelValue, power.Generator.LevelUp);
        Buy(SolarEnergyComponentSystem.NewPanel.SpawnValue, power.Solar.UnlockChild);

        farm.Wallet.Money = 0;
        foreach (int gems in (int[])[0, 1000])
        {
            farm.Wallet.Gem = gems;
            farm.Wait(2);
            bool marked = power.Generator.GetComponent<GeneratorComponentView>().best.View.uiTransform.Active || power.Solar.list.Exists(static panel => panel.GetComponent<SolarEnergyView>().best.View.uiTransform.Active);
            Assert.Equal(gems > 0, marked);      // machines that are slow cost more than any coins bring
        }

        void Buy(int kilowatts, Func<bool> buy)
        {
            double before = EarningsSystem.GetOwnIncome(farm.World), promised = power.GetGain(kilowatts);
            Assert.True(promised > 0 && buy());
            Assert.Equal(before + promised, EarningsSystem.GetOwnIncome(farm.World), before * 1e-6);
        }
    }
}
