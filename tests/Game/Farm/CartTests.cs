namespace Varnholt.Tests;

/// <summary>Money that waits on the cart is not overlooked.</summary>
public class CartTests
{
    [Fact]
    public void The_cart_calls_who_has_not_collected_since_the_game_began_and_later_only_after_a_minute()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.Hub.Unlock();
        farm.Plant(1);
        farm.Plant(2);
        farm.World.GetComponent<CashierCounterComponent>().UnlockFirst();
        farm.Wait(10);
        var cart = farm.World.GetComponent<CashierCounterComponent>().curCashierCounter!;
        var view = cart.GetComponent<CashierCounterView>();
        var guide = farm.Scene.GetComponent<GuideComponent>();

        (bool Told, bool Pointed, bool Hops) With(double seconds)
        {
            cart.saleMoney = seconds * farm.World.GetComponent<Bargains>().income;
            NumericHelper.AddCurrency(CurrencyInfo.Money(1e-3));
            farm.Wait(1);
            return (UIHelper.Visible<UINote>()?.shown?.Words == L10NHelper.Text("farm/cart"), view.beginnerGuideFingerViewGetMoney != null, view.sign.State == "full");
        }
        farm.Scene.GetComponent<GameStatsComponent>().SetBool(GameStatsType.HasClickCashier);
        guide.curId = (int)GuideStep.Upgrade;
        Assert.Equal((false, false, false), With(25));      // Marta still teaches
        guide.curId = 0;
        Assert.Equal((false, false, false), With(5));
        Assert.Equal((true, true, false), With(25));
        UIHelper.Show<UISetting>();
        farm.Wait(2);
        Assert.Null(UIHelper.Visible<UINote>());
        UIHelper.Hide<UISetting>();
        Assert.Equal((true, true, false), With(25));      // a window that came at once has not spoilt it
        farm.Click(view.collectButton);
        farm.Wait(5);
        Assert.Equal((false, false, false), With(25));
        Assert.Equal((false, false, true), With(90));
    }
}
