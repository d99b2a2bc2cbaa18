namespace Varnholt.Tests;

public class DiceTests
{
    static PlayedFarm Begun()
    {
        var farm = new PlayedFarm();
        farm.Begin().Plant(1);
        farm.Scene.GetComponent<GuideComponent>().FinishAllGuide();
        var region = farm.World.GetComponent<RegionComponent>();
        while (farm.Lines.nowUnlockLaps < 5) farm.Lines.AddLap();
        while (region.region < 3) region.UnlockRegion();
        DiceComponentSystem.DiceFeatureActivate(new(farm.Scene, farm.World, Line: 20, Level: 30));
        return farm.Wait(2);
    }

    static DiceComponent Dice(PlayedFarm farm) => DiceHelper.GetComponent(farm.Scene);

    [Fact]
    public void The_first_throw_is_free_and_wins_the_bed_where_the_token_stops()
    {
        using var farm = Begun();
        var (dice, button) = (Dice(farm), UIHelper.Get<UIMain>()!.View.ESDiceBtn);
        farm.Click(button.View.E_Button);
        farm.Wait(1);
        var window = UIHelper.Visible<UILuckyDice>()!.View;
        Assert.Equal((true, false, false), (window.ESGetBtn.View.uiTransform.Active, window.ESGemBtn.View.uiTransform.Active, window.ESMoneyBtn.View.uiTransform.Active));
        farm.Click(window.ESGetBtn.View.E_GetButton);
        farm.Wait(1);
        Assert.Equal((true, false), (dice.isSelecting, button.View.uiTransform.Active));
        farm.Wait(9);
        Assert.Equal((false, true, 1), (dice.isSelecting, button.View.uiTransform.Active, dice.unlockCount));
        var bed = dice.Bed(dice.preSelect)!;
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
        Dice(farm).preSelect = from;
        Dice(farm).Land(steps);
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

        var slides = dice.Bed(dice.Ahead(2))!.GetComponent<SprinkleSliderComponent>();
        while (slides.AddSprinkleSlider()) { }
        dice.Land(2);
        Assert.Equal(Config.TbDiceConfig.DiceGemCost, farm.Wallet.gem);
    }
}
