namespace Varnholt.Tests.Farm;

public class GrownFarmTests
{
    /// <summary>A hidden window gets a frame a second, which is made up of the longest steps.</summary>
    [Fact]
    public void A_farm_earns_as_much_while_nobody_sees_it()
    {
        static double Earn(float step)
        {
            using var farm = PlayedFarm.AfterDays(12);
            double Held() => farm.Wallet.Money + farm.World.GetComponent<CashierCounterComponent>().list.Sum(static cart => cart.saleMoney);
            double before = Held();
            for (float seconds = 0; seconds < 240; seconds += step) farm.Game.Frame(step);
            return Held() - before;
        }
        Assert.InRange(Earn(GameHost.LongestStep) / Earn(1 / 60f), .85, 1.15);
    }
}
