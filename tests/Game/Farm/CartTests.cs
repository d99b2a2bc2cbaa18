namespace Varnholt.Tests;

/// <summary>Money that waits on the cart is not overlooked.</summary>
public class CartTests
{
    [Fact]
    public void After_a_minute_the_coin_calls_and_who_cannot_pay_hears_once_where_his_money_is()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.Hub.Unlock();
        farm.Plant(1);
        farm.Plant(2);
        farm.Wallet.Money = 0;
        farm.World.GetComponent<CashierCounterComponent>().UnlockFirst();
        farm.Wait(10);
        var cart = farm.World.GetComponent<CashierCounterComponent>().curCashierCounter!;
        double income = farm.World.GetComponent<Bargains>().income;
        bool Calls() => farm.Wait(1) != null && cart.GetComponent<CashierCounterView>().sign.State == "full";

        cart.saleMoney = 20 * income;
        NumericHelper.AddCurrency(CurrencyInfo.Money(1e-3));
        Assert.False(Calls());
        cart.saleMoney = 90 * income;
        NumericHelper.AddCurrency(CurrencyInfo.Money(1e-3));
        Assert.True(Calls());

        bool Tells()
        {
            farm.Click(farm.Scene.UpgradePanel()!.esProducerUpgradeInfo.View.ESMoneyGrayBtn.View.E_MoneyGrayButton);
            farm.Wait(3);
            return UIHelper.Visible<UINote>()?.shown?.Words == L10NHelper.Text("farm/cart");
        }
        farm.Plot(1).GetComponent<ProducerView>().OpenCard();
        farm.Wait(1);
        Assert.True(Tells());
        farm.Wait(15);
        Assert.False(Tells());

        cart.ClearMoneyAndCountByAuto(byHand: true);
        farm.Wait(5);
        Assert.False(Calls());
    }
}
