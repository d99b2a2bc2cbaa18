namespace Varnholt.Tests.Farm.Sprinkler;

public class ArmTests
{
    [Fact]
    public void From_afar_water_arms_end_before_the_plants_and_harvest_arms_where_they_cut()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.OpenRings(4);
        foreach (int bed in Enumerable.Range(1, 30)) farm.Plant(bed);
        farm.Hub.Unlock();
        farm.Wait(2);
        while (!farm.Hub.IsMaxHarvestCount())
        {
            farm.Hub.AddHarvestLength();
            farm.Hub.GetComponent<RotaryStickComponentView>().Refresh();
            farm.Wait(.1);
            foreach (var arm in farm.Hub.rotaryStickHarvest)
            {
                var saws = SawsOf(arm).Where(static saw => saw.Get<Calm>() is not { Strength: 0 }).ToList();
                Assert.Equal(arm.length, saws.Count);
                float reach = RotaryStickViewSystem.Reach(arm.length);
                Assert.InRange(FromHub(saws[^1]), reach - 1, reach + 1);
            }
        }
    }

    [Theory]
    [InlineData(1), InlineData(2), InlineData(3)]
    public void No_flower_stands_where_a_saw_passes(int rings)
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.Hub.Unlock();
        for (int piece = 0; piece < rings; piece++) farm.Hub.AddHarvestLength();
        farm.OpenRings(rings);
        var saws = SawsOf(farm.Hub.rotaryStickHarvest[0]);
        Assert.Equal(rings, saws.Count);
        var mown = from plant in Growing(farm.World.GetComponent<WorldView>().templateObjTransform!.Child("环境"))
                   from saw in saws
                   let apart = MathF.Abs(FromHub(plant) - FromHub(saw))
                   where apart < saw.Get<SpriteView>()!.Sprite!.Place.Right / 100 * saw.World.MapDirection(Vector2.UnitX).Length()
                   select $"{plant.Name} at {plant.WorldPosition}";
        Assert.Empty(mown);

        static IEnumerable<Node> Growing(Node thing) =>
            !thing.Active
            ? []
            : thing.Children.SelectMany(Growing)
            .Concat(thing.Name is "daisy" or "poppies" or "cornflowers" or "buttercups" or "flowerbed" ? [thing] : []);
    }

    [Theory]
    [InlineData(35, 3)]
    [InlineData(1e9, 10)]
    public void A_held_price_buys_levels_until_the_money_is_out_or_a_star_is_reached(double money, int level)
    {
        using var tuned = new Tuned();
        foreach (var row in Config.TbSprinkleLevel.DataList) tuned.Set(row, ("LevelUpCost", 10.0));
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.Hub.Unlock();
        farm.Wallet.Money = money;
        UIHelper.Show<UIRotaryStickUpgrade>(farm.Hub);
        farm.Wait(1);
        farm.Hand.Hold(UIHelper.Visible<UIRotaryStickUpgrade>()!.View.ESSprikler.View.ESMoneyBtn.View.E_MoneyButton, 8);
        Assert.Equal(level, farm.Hub.sprinkleLevel);
    }

    [Theory, InlineData(3), InlineData(9)]      // with the tenth comes an arm
    public void A_level_adds_to_the_income_what_its_button_says(int level)
    {
        using var farm = new PlayedFarm().Begin();
        farm.Hub.Unlock();
        farm.Plant(1);
        farm.Hub.sprinkleLevel = level;
        farm.Wallet.Money = 1e9;
        double Income() => NumericalCalculationComponent.Instance.GetTotalIncomeInSecond();
        var (before, gain) = (Income(), Gain.Of(farm.Hub));
        UIHelper.Show<UIRotaryStickUpgrade>(farm.Hub);
        farm.Wait(1);
        Assert.EndsWith(Gain.Text(gain), UIHelper.Visible<UIRotaryStickUpgrade>()!.View.ESSprikler.View.ESMoneyBtn.View.E_GetText.Text);
        Assert.True(farm.Hub.AddSprinkleLevel());
        Assert.Equal(Income() - before, gain, 1e-6);
    }

    static List<Node> SawsOf(RotaryStick arm) =>
        [.. arm.GetComponent<RotaryStickView>().root.Children[0].Children.Where(static piece => piece.Active)
        .Select(static piece => piece.Find("Saw")).OfType<Node>()];
    static float FromHub(Node thing) => Vector2.Distance(thing.WorldPosition, FarmPlan.Hub);
}
