namespace Varnholt.Tests.Basics;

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

    [Theory]
    [InlineData(1, "gate/bed")]
    [InlineData(6, "gate/level")]
    public void What_is_closed_names_the_crop_and_the_level_that_open_it(int level, string words)
    {
        using var farm = new PlayedFarm();
        using var tuned = new Tuned();
        var gate = farm.Hub.harvestFeature;
        tuned.Set(gate.DocData, ("Type", EFeatureUnlockType.ProducerLevel), ("ActiveId", 9), ("ActiveValue", level));
        Assert.Equal(L10NHelper.Text(words, WrapFeatureComponentSystem.Crop(9)!, level), gate.GetOpener());
    }
}
