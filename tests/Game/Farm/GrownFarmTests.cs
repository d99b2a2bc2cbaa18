using Varnholt.Player;

namespace Varnholt.Tests;

/// <summary>A farm as a newcomer has it after twelve days of play: what is promised there comes true while nobody touches it.</summary>
public class GrownFarmTests
{
    /// <summary>As it is after some minutes, when it is known what beds drink and how often hands come.</summary>
    static PlayedFarm Open() => PlayedFarm.AfterDays(12).Wait(400);

    /// <summary>What ripens on these beds.</summary>
    static double Ripen(PlayedFarm farm, Producer[] beds, int seconds)
    {
        double sum = 0;
        int[] fruits = [.. beds.Select(static bed => bed.plantLevel)];
        for (int moments = seconds * 10; moments > 0; moments--)
        {
            farm.Wait(.1);
            for (int i = 0; i < beds.Length; i++)
            {
                sum += Math.Max(0, beds[i].plantLevel - fruits[i]) * NumericalCalculationComponent.Instance.GetProducerIncome(beds[i]);
                fruits[i] = beds[i].plantLevel;
            }
        }
        return sum;
    }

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
