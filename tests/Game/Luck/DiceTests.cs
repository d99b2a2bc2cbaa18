using Varnholt.Player;

namespace Varnholt.Tests.Luck;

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

    /// <summary>What rises over the farm says so.</summary>
    static void AssertSays(PlayedFarm farm, string words) =>
        Assert.Contains(farm.Scene.GetComponent<CanvasViewComponent>().threeDCanvasTrans.Children,
            node => node.Active && node.GetBelow<Label>()?.Text.StartsWith(words, StringComparison.Ordinal) == true);

    [Fact]
    public void The_first_throw_is_free_wins_the_bed_where_the_token_stops_and_leaves_the_farm_as_it_lay()
    {
        using var farm = Begun();
        var (dice, button, camera) = (Dice(farm), UIHelper.Get<UIMain>()!.View.ESDiceBtn, CameraHelper.Camera(farm.Scene));
        camera.MoveTo(camera.Target + new Vector2(0, 2));
        var home = (camera.Target, camera.TargetSize);
        foreach (var way in (Button[])[dice.Bed(1)!.GetComponent<ProducerView>()!.soil, button.View.E_Button])
        {
            UIHelper.Hide<UILuckyDice>();
            farm.Wait(1);
            farm.Click(way);
            farm.Wait(1);
            Assert.NotNull(UIHelper.Visible<UILuckyDice>());
        }
        var window = UIHelper.Visible<UILuckyDice>()!.View;
        Assert.Equal((true, false, false), (window.ESGetBtn.View.uiTransform.Active, window.ESGemBtn.View.uiTransform.Active,
            window.ESMoneyBtn.View.uiTransform.Active));
        farm.Click(window.ESGetBtn.View.E_GetButton);
        farm.Wait(1);
        Assert.Equal((true, false), (dice.isSelecting, button.View.uiTransform.Active));
        while (dice.unlockCount == 0) farm.Wait(.1);
        AssertSays(farm, "New bed!");
        var bed = dice.Bed(dice.preSelect)!;
        while (!bed.IsAvailable()) farm.Wait(.1);
        farm.Wait(.5);      // what was won is there to be seen, large and in the middle
        var prize = farm.Game.Stage.View.FarmToCanvas(bed.GetComponent<ProducerView>().flyTransform.WorldPosition);
        Assert.True(farm.Game.Stage.View.Size < 15 && prize.Length() < 400, $"it lies at {prize}");
        farm.Wait(4);
        Assert.Equal((false, true, 1), (dice.isSelecting, button.View.uiTransform.Active, dice.unlockCount));
        Assert.Equal(home, (camera.Target, camera.TargetSize));
        Assert.Equal((51, 1), (bed.configId, bed.GetComponent<SprinkleSliderComponent>().list.Count));
        Assert.InRange(dice.preSelect, 1, 10);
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
        farm.Wait(12);
        Assert.True(dice.Throw(dice.GetGemCost()));
        Assert.Equal((0, 1), (farm.Wallet.gem, dice.MoneyThrows.level));
        farm.Wait(12);

        (dice.owedSteps, dice.from, dice.faces) = (2, dice.preSelect, (1, 1));
        var slides = dice.Bed(dice.Ahead(2))!.GetComponent<SprinkleSliderComponent>();
        while (slides.AddSprinkleSlider()) { }
        dice.Land();
        Assert.Equal(Config.TbDiceConfig.DiceGemCost, farm.Wallet.gem);

        // The next throw costs more than this one did; what comes back is what was paid.
        (dice.owedSteps, dice.paid) = (2, CurrencyInfo.Money(price));
        double before = farm.Wallet.Money;
        dice.Land();
        Assert.Equal((before + price, price * Config.TbDiceConfig.DiceMoneyCostMul), (farm.Wallet.Money, dice.GetMoneyCost().doubleValue));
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
            if (tile < DiceComponentSystem.Tiles) farm.Wait(1);
        }
        Assert.True(dice.Throw(dice.GetMoneyCost()));      // it was the last one
        while (dice.back == null) farm.Wait(.1);
        AssertSays(farm, "Your stake is back");
        farm.Wait(4);
        Assert.False(dice.isSelecting || button.View.uiTransform.Active);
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
        using (var farm = new PlayedFarm(killed ? left : files))
            Assert.Equal((tile, 1, false), (Dice(farm).preSelect, Dice(farm).unlockCount, Dice(farm).isSelecting));
    }
}
