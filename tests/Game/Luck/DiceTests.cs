using Varnholt.Player;

namespace Varnholt.Tests;

public class DiceTests
{
    static PlayedFarm Begun(IFileStore? files = null)
    {
        var farm = new PlayedFarm(files);
        farm.Begin().Plant(1);
        farm.Scene.GetComponent<GuideComponent>().FinishAllGuide();
        var region = farm.World.GetComponent<RegionComponent>();
        farm.OpenRings(5);
        while (region.region < 3) region.UnlockRegion();
        DiceComponentSystem.DiceFeatureActivate(new(farm.Scene, farm.World, Line: 20, Level: 30));
        return farm.Wait(6);      // the new field is shown
    }

    static DiceComponent Dice(PlayedFarm farm) => DiceHelper.GetComponent(farm.Scene);

    [Fact]
    public void Who_throws_again_at_once_has_the_farm_afterwards_as_it_lay_before_the_first_throw()
    {
        using var farm = Begun();
        var (dice, camera) = (Dice(farm), CameraHelper.Camera(farm.Scene));
        camera.MoveTo(camera.Target + new Vector2(0, 2));
        var home = (camera.Target, camera.TargetSize);
        for (int throws = 0; throws < 3; throws++)
        {
            dice.StartSelect();
            for (int tenths = 0; dice.isSelecting && tenths < 100; tenths++) farm.Wait(.1);
            Assert.True(UIHelper.Get<UIMain>()!.View.ESDiceBtn.View.E_Button.Node.Shown);
            Assert.NotEqual(home, (camera.Target, camera.TargetSize));      // what was won is still told where it is
        }
        farm.Wait(4);
        Assert.Equal(home, (camera.Target, camera.TargetSize));
    }

    /// <summary>The offer had lain before the market, gone by itself, and the next press in its place opened that.</summary>
    [Theory]
    [InlineData(360, 640, false), InlineData(768, 1024, true), InlineData(1200, 900, false), InlineData(1920, 1080, true)]
    public void The_next_throw_waits_where_nothing_else_can_be_pressed_until_it_is_taken_or_the_player_goes_on(int width, int height, bool gems)
    {
        using var farm = PlayedFarm.AfterDays(12);
        farm.Game.Stage.View.Window = new(width, height);
        farm.Wait(5);
        var (dice, view, pointer) = (Dice(farm), Dice(farm).GetComponent<DiceComponentView>(), farm.Game.Stage.Pointer);
        dice.hasUseFree = true;
        (farm.Wallet.Money, farm.Wallet.gem) = (1e30, 1000);
        Assert.True(dice.Throw(gems ? dice.GetGemCost() : dice.GetMoneyCost()));
        Land(farm);
        farm.Wait(30);
        var offer = Offer(view);
        var area = offer.Box!.Local.Through(offer.World);
        Assert.Equal([], pointer.Pressable().Where(other => !other.Node.IsIn(view.again!) && other.Area.Overlaps(area)).Select(static other => other.Node));

        farm.Hand.Press(offer.Box.MiddleInWindow);
        Assert.Equal((true, gems), (dice.isSelecting, dice.paid?.type == CurrencyType.Gem));
        Land(farm);
        farm.Wait(2);
        farm.Hand.Press(new Vector2(width, height) / 2);
        farm.Wait(.3);
        Assert.Null(view.again);
    }

    static Node Offer(DiceComponentView view) => view.again!.Children.First(static one => one.Active);
    static void Land(PlayedFarm farm) { for (int tenths = 0; Dice(farm).isSelecting && tenths < 100; tenths++) farm.Wait(.1); }

    [Fact]
    public void A_press_on_the_next_throw_before_its_time_costs_nothing_and_hurries_the_one_under_way()
    {
        using var farm = Begun();
        var (dice, view) = (Dice(farm), Dice(farm).GetComponent<DiceComponentView>());
        dice.hasUseFree = true;
        farm.Wallet.gem = 3 * Config.TbDiceConfig.DiceGemCost;
        Assert.True(dice.Throw(dice.GetGemCost()));
        int goal = dice.Ahead(dice.Steps());
        farm.Wait(.6);
        farm.Hand.Press(Offer(view).Box!.MiddleInWindow);
        farm.Wait(.8);
        Assert.Equal((false, goal, 2 * Config.TbDiceConfig.DiceGemCost), (dice.isSelecting, dice.preSelect, farm.Wallet.gem));
        farm.Wait(1);
        farm.Hand.Press(Offer(view).Box!.MiddleInWindow);
        Assert.True(dice.isSelecting);
        Land(farm);
        farm.Hand.Press(Offer(view).Box!.MiddleInWindow);
        Land(farm);
        Assert.Null(view.again);      // all is spent
    }

    [Fact]
    public void What_a_throw_has_won_stays_as_long_as_ever_and_the_offer_of_the_next_one_with_it_though_others_came_before()
    {
        using var farm = Begun();
        var (dice, view) = (Dice(farm), Dice(farm).GetComponent<DiceComponentView>());
        dice.hasUseFree = true;
        farm.Wallet.gem = 5 * Config.TbDiceConfig.DiceGemCost;
        for (int throws = 0; throws < 3; throws++)
        {
            Assert.True(dice.Throw(dice.GetGemCost()));
            for (int tenths = 0; dice.isSelecting && tenths < 100; tenths++) farm.Wait(.1);
            farm.Wait(.5);
        }
        farm.Wait(5.5);
        Assert.True(view is { sign.Shown: true, again.Shown: true });
    }

    [Theory]
    [InlineData(false), InlineData(true)]
    public void Who_opens_a_window_meanwhile_has_the_farm_for_himself_and_as_it_lay_before_the_throw(bool landed)
    {
        using var farm = PlayedFarm.AfterDays(12);
        farm.Wait(5);
        var (dice, camera) = (Dice(farm), CameraHelper.Camera(farm.Scene));
        camera.MoveTo(camera.Target + new Vector2(0, 2));
        var home = (camera.Target, camera.TargetSize);
        dice.StartSelect();
        for (int tenths = 0; landed && dice.isSelecting && tenths < 100; tenths++) farm.Wait(.1);
        farm.Wait(.5);
        Assert.NotEqual(home, (camera.Target, camera.TargetSize));
        UIHelper.Show<UITrainUpgrade>();
        for (int halves = 0; halves < 30; halves++)
        {
            farm.Wait(.5);
            Assert.True(dice.GetComponent<DiceComponentView>() is { sign: null, again: null });
            Assert.NotEqual(home.TargetSize, camera.TargetSize);      // the train still has the view
        }
        Assert.False(dice.isSelecting);
        UIHelper.Hide<UITrainUpgrade>();
        Assert.Equal(home, (camera.Target, camera.TargetSize));
    }

    [Fact]
    public void Who_presses_a_bed_that_only_the_dice_win_is_led_to_them()
    {
        using var farm = Begun();
        farm.Click(farm.Plot(55).GetComponent<ProducerView>().ground);
        Assert.NotNull(UIHelper.Visible<UILuckyDice>());
    }

    [Theory]
    [InlineData(9, 5, 4)]
    [InlineData(4, 6, 10)]
    [InlineData(8, 2, 10)]
    [InlineData(5, 12, 7)]
    public void After_the_last_tile_comes_the_first(int from, int steps, int to)
    {
        using var farm = Begun();
        (Dice(farm).owedSteps, Dice(farm).from, Dice(farm).faces) = (steps, from, (steps - 1, 1));
        Dice(farm).Land();
        Assert.Equal(to, Dice(farm).preSelect);
    }

    [Fact]
    public void Throws_for_money_grow_dearer_and_are_paid_back_where_nothing_is_left_to_win()
    {
        using var farm = Begun();
        var dice = Dice(farm);
        dice.hasUseFree = true;
        double price = dice.GetMoneyCost().doubleValue;
        farm.Wallet.Money = price;
        farm.Wallet.gem = Config.TbDiceConfig.DiceGemCost;
        Assert.True(dice.Throw(dice.GetMoneyCost()));
        Assert.False(dice.Throw(dice.GetGemCost()));      // one is in the air
        Assert.Equal((0, price * Config.TbDiceConfig.DiceMoneyCostMul), (farm.Wallet.Money, dice.GetMoneyCost().doubleValue));
        farm.Wait(10);
        Assert.True(dice.Throw(dice.GetGemCost()));
        Assert.Equal((0, 1), (farm.Wallet.gem, dice.MoneyThrows.level));
        farm.Wait(10);

        (dice.owedSteps, dice.from, dice.faces) = (2, dice.preSelect, (1, 1));
        var slides = dice.Bed(dice.Ahead(2))!.GetComponent<SprinkleSliderComponent>();
        while (slides.AddSprinkleSlider()) { }
        dice.Land();
        Assert.Equal(Config.TbDiceConfig.DiceGemCost, farm.Wallet.gem);

        // What comes back is what was paid, and the next throw costs no more than this one did.
        (dice.owedSteps, dice.paid) = (2, CurrencyInfo.Money(price));
        double before = farm.Wallet.Money;
        dice.Land();
        Assert.Equal((before + price, price), (farm.Wallet.Money, dice.GetMoneyCost().doubleValue));
    }

    [Fact]
    public void Once_all_is_won_the_dice_leave_the_screen()
    {
        using var farm = Begun();
        var (dice, button) = (Dice(farm), UIHelper.Get<UIMain>()!.View.ESDiceBtn);
        dice.hasUseFree = true;
        farm.Wallet.Money = 1e30;
        for (int tile = 1; tile <= DiceComponentSystem.Tiles; tile++)
        {
            Assert.True(button.View.uiTransform.Active);
            var bed = dice.Bed(tile)!;
            bed.UnlockFree(bed.GetProductionLine.Plots());
            while (bed.GetComponent<SprinkleSliderComponent>().AddSprinkleSlider()) { }
            if (tile == DiceComponentSystem.Tiles) Assert.True(dice.Throw(dice.GetMoneyCost()));      // it was the last one
            farm.Wait(tile == DiceComponentSystem.Tiles ? 10 : 1);
        }
        Assert.False(dice.isSelecting || button.View.uiTransform.Active || dice.GetComponent<DiceComponentView>().again != null);
    }

    [Fact]
    public void A_thousand_throws_show_every_sum_and_win_every_bed()
    {
        using var farm = Begun();
        var (dice, sums) = (Dice(farm), new HashSet<int>());
        for (int i = 0; i < 1000; i++)
        {
            dice.StartSelect();
            sums.Add(dice.Steps());
            dice.Land();
            dice.EndSelect();
        }
        Assert.Equal(Enumerable.Range(2, 11), sums.Order());
        Assert.Equal(10, dice.unlockCount);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_game_that_ends_in_mid_throw_has_won_what_the_dice_show(bool killed)
    {
        var files = new MemoryFileStore();
        IFileStore left;
        int tile;
        using (var farm = Begun(files))
        {
            Dice(farm).StartSelect();
            farm.Wait(.5);
            SaveIOComponent.Instance.SaveImmediate();      // each minute, and whenever another window comes to the front
            left = SavedFarm.Store(files.ReadFarm());
            Assert.Equal((1, 0), (Dice(farm).preSelect, Dice(farm).unlockCount));
            tile = Dice(farm).Ahead(Dice(farm).Steps());
        }
        using (var farm = new PlayedFarm(killed ? left : files)) Assert.Equal((tile, 1, false), (Dice(farm).preSelect, Dice(farm).unlockCount, Dice(farm).isSelecting));
    }
}
