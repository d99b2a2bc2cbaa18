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

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Little_sprinklers_bring_what_they_promised(bool isIncomeDoubled)
    {
        double promised = 0, more = 0;
        foreach (var (run, wait) in from run in (bool[])[true, false] from wait in (float[])[40, 70] select (run, wait))
        {
            using var farm = Open();
            if (isIncomeDoubled) farm.Scene.GetComponent<SideBarAdComponent>().GetChild(ESideBarAdType.DoubleIncome)!.ClaimAdReward();
            farm.Wait(wait);
            var lines = farm.Lines.AllLines().Where(LittleSprinklerSystem.IsSHOffered).ToArray();
            if (run)
            {
                promised += lines.Sum(LittleSprinklerSystem.GetSHYield);
                foreach (var line in lines) line.UnlockSH();
            }
            more += (run ? 1 : -1) * Ripen(farm, [.. lines.SelectMany(LittleSprinklerSystem.LinesOfSH).SelectMany(static line => line.UnlockedPlots())], 180);
        }
        Assert.InRange(more / promised, .75, 1.6);      // where hands happen to be changes it by a third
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

    /// <summary>A busy player sees what his farm earns without him, not what it earned when he last rested: fruits that the merchant and the market get are as good as sold.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    [InlineData(4)]
    [InlineData(12)]
    public void After_a_busy_quarter_of_an_hour_what_arrives_is_what_the_main_screen_says(int days)
    {
        using var play = new Playthrough(TestContent.Assets, seed: 1, days == 0 ? null : PlayedFarm.SaveAfterDays(days));
        for (double until = play.Seconds + (days == 0 ? 1800 : 900); play.Seconds < until;) play.Turn();
        foreach (var order in MarketHelper.GetComponent(play.Game.Scene).list) order.accept = false;
        BusinessmanHelper.GetComponent(play.Game.Scene).accept = false;
        play.Watch(120);      // what he has just planted and emptied grows again, and nothing is on its way to them any more
        var carts = play.Farm.GetComponent<CashierCounterComponent>().list;
        double said = 0, came = 0;
        for (int moments = 0; moments < 480; moments++)
        {
            double before = carts.Sum(static cart => cart.saleMoney + cart.flyDurationMoney);
            play.Watch(1);
            said += NumericalCalculationComponent.Instance.GetBearable(play.Farm, reached: true);      // with boosts that still act
            came += Math.Max(0, carts.Sum(static cart => cart.saleMoney + cart.flyDurationMoney) - before);      // weeds that an arm pulls pay besides
        }
        Assert.InRange(said / came, .85, 1.15);
    }

    [Fact]
    public void A_great_idea_that_bears_no_mark_fills_beside_its_button_and_all_that_are_too_dear_tell_how_long_the_farm_saves_for_them()
    {
        using var farm = Open();
        var (bargains, bar) = (farm.World.GetComponent<Bargains>(), UIHelper.Get<UIMain>()!.View.ESResearchBtn.View);
        double income = NumericalCalculationComponent.Instance.GetLastingIncome();
        foreach (var cheap in ResearchHelper.GetComponent(farm.Scene).GetPage(ResearchPageType.One)!.childList.Where(idea => !idea.IsMax() && idea.DocData.Cost < 200 * income)) cheap.DoLevelUp();      // it comes first
        farm.Wait(2);
        var (idea, price) = (Assert.IsType<ResearchItem>(bargains.aim.Thing), bargains.aim.Price);
        farm.Wallet.Money = price / 2;
        farm.Wait(2);
        Assert.True(bar.E_Aim.Shown && !BargainsSystem.IsBest(idea));
        Assert.InRange(bar.E_Fill.Fill, .5f, .7f);
        UIHelper.Show<UIResearch>();
        farm.Wait(1);
        var rows = UIHelper.Visible<UIResearch>()!.Children.Values.OfType<Scroll_ItemResearchInfo>();
        Assert.Contains(idea, rows.Select(static row => row.research));
        Assert.All(rows, row => Assert.Equal(Purchase.Of(row.research!).Price > farm.Wallet.Money, row.E_Wait.Node.Shown));
    }

    [Fact]
    public void What_stronger_pumps_of_the_lab_promise_is_told_as_soon_as_they_are_bought()
    {
        using var farm = Open();
        (farm.Wallet.Money, farm.Wallet.Gem) = (1e30, 1_000_000);
        var lab = AdvancedResearchHelper.GetComponent(farm.Scene);
        var pumps = lab.All().First(static item => item.DocData.Type == AdvancedResearchItemType.AddTrainSprinkleWater);
        pumps.GetComponent<WrapLevelComponent>().level = 1;
        lab.SetValue(pumps.DocData.Type);
        farm.Wait(60);
        double before = NumericalCalculationComponent.Instance.GetLastingIncome(), promised = LabGain.Income(pumps)!.Value;
        Assert.True(promised > .01 * before);
        Assert.True(pumps.LevelUp());
        Assert.Equal(1, (NumericalCalculationComponent.Instance.GetLastingIncome() - before) / promised, .02);
    }

    /// <summary>Also cars that the tower has no water for, and while the farm earns less than it was thought to.</summary>
    [Fact]
    public void No_purchase_for_the_train_lowers_the_income()
    {
        using var farm = Open();
        var train = farm.World.GetComponent<TrainComponent>();
        farm.Wallet.Money = 1e17;
        farm.Wait(2);
        farm.World.GetComponent<Earnings>().drinks *= .8;
        foreach (var upgrade in TrainUpgrade.All(train).Where(static upgrade => upgrade.IsOpen).ToArray())
        {
            double before = NumericalCalculationComponent.Instance.GetRealIncomeInSecond();
            if (!upgrade.Buy())
            {
                farm.Wallet.Money -= 1e12;
                upgrade.Take();
            }
            farm.Wait(10);
            Assert.True(NumericalCalculationComponent.Instance.GetRealIncomeInSecond() > .995 * before, $"{upgrade.Type}");
        }
    }
}
