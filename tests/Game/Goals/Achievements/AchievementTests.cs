namespace Varnholt.Tests;

public class AchievementTests
{
    static AchievementComponent Of(PlayedFarm farm) => AchievementHelper.GetComponent(farm.Scene);
    static double Fruit(PlayedFarm farm) => NumericalCalculationComponent.Instance.GetProducerIncome(farm.Plot(1));

    static void Collect(PlayedFarm farm, double money)
    {
        farm.Wait(4);      // for the next cart
        var cart = farm.World.GetComponent<CashierCounterComponent>().curCashierCounter!;
        cart.Sell(1, 1, money);
        farm.Click(cart.GetComponent<CashierCounterView>().collectButton);
    }

    [Fact]
    public void A_farm_from_before_there_were_any_has_them_after_one_start()
    {
        var files = new MemoryFileStore();
        using (var farm = new PlayedFarm(files))
        {
            farm.Begin().Scene.GetComponent<GuideComponent>().FinishAllGuide();
            farm.Plant(1);
            farm.Wallet.Money = 1e30;
            var late = farm.Plant(10);
            while (late.GetLevel() < Config.TbFeature.Get(Config.TbAchievementConfig.AchievementFeatureId).ActiveValue) Assert.True(late.LevelUp());
            Assert.True(Of(farm).IsActivate());
            farm.World.componentsDB.Remove(Of(farm));
        }
        using (var farm = new PlayedFarm(files))
        {
            Assert.True(Of(farm).IsActivate());
            Collect(farm, Of(farm).childList[0].GetAchievementPoint());
            Assert.Equal(1, Of(farm).GetTotalRedDotCount());
        }
    }
}
