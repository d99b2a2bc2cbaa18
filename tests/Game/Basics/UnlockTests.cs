namespace Varnholt.Tests;

public class UnlockTests
{
    [Theory]
    [InlineData("all is there", true, 300, false, true)]
    [InlineData("the one before is locked", false, 300, false, false)]
    [InlineData("too little money", true, 299, false, false)]
    [InlineData("no money, but no advertisements either", true, 0, true, true)]
    public void What_has_conditions_opens_when_all_are_met(string what, bool before, double money, bool adsBoughtOff, bool opens)
    {
        using var farm = new PlayedFarm();
        using var tuned = new Tuned();
        var price = new DocCurrency();
        tuned.Set(price, ("Type", CurrencyType.Money), ("Value", 3), ("ValuePower", 2));
        price.PostInit();
        var (ad, condition) = (new DocAdBool(), new DocUnlockCondition());
        tuned.Set(ad, ("IsAd", true)).Set(condition, ("PreUnlockId", 2), ("Cost", price), ("AdBool", ad));
        if (before) farm.Lines.GetFirstChild()!.DoUnlock(farm.Lines);
        farm.Wallet.Money = money;
        AdComponent.Instance.isRemoveReward = adsBoughtOff;
        Assert.True(opens == farm.Lines.GetChild(2)!.GetComponent<WrapUnlockComponent>().CanUnlock(farm.Lines, condition), what);
    }

    [Fact]
    public void What_waits_for_a_bed_far_away_counts_the_beds_up_to_it_and_leads_to_the_next_one()
    {
        using var farm = new PlayedFarm().Begin();
        for (int bed = 1; bed <= 6; bed++) farm.Plant(bed);
        var arms = farm.World.GetComponent<RotaryStickComponent>().harvestFeature;
        Assert.Equal((L10NHelper.Text("gate/beds", 3), 7), arms.FindOpener());
        foreach (int bed in (int[])[7, 8]) farm.Plant(bed);
        Assert.Equal((L10NHelper.Text("gate/bought", WrapFeatureComponentSystem.Crop(9)!), 9), arms.FindOpener());
    }

    [Theory, InlineData(1), InlineData(2), InlineData(3)]
    public void What_is_still_closed_names_a_level_that_can_be_reached_with_the_rings_that_are_open(int rings)
    {
        using var farm = new PlayedFarm().Begin();
        farm.Lines.OpenLaps(rings);
        string crop = L10NHelper.Within(farm.Lines.GetChild(Config.TbProductionLineConfig.SecondLapId)!.DocItem!.ItemName);
        foreach (var row in Config.TbFeature.DataList.Where(row => row.Type == EFeatureUnlockType.ProducerLevel && row.ActiveId == Config.TbProductionLineConfig.SecondLapId))
        {
            string words = WrapFeatureComponentFactory.NewChild(farm.World, row.Id).GetOpener();
            Assert.Contains(crop, words);
            if (row.ActiveValue > 1) Assert.InRange(int.Parse(words.Split(' ')[^1]), 1, farm.Lines.GetNowMaxLevel());
        }
    }
}
