using Varnholt.Player;

namespace Varnholt.Tests.Goals.Absence;

public class OfflineRevenueTests
{
    static readonly DateTimeOffset evening = new(2026, 5, 4, 20, 0, 0, TimeSpan.Zero);

    static MemoryFileStore ClosedAt(DateTimeOffset time, bool tutorial = false)
    {
        var files = new MemoryFileStore();
        using var farm = new PlayedFarm(files, now: time, tutorial: tutorial);
        farm.Begin();
        farm.Plant(1);
        farm.Game.Focus(false);
        return files;
    }

    [Theory]
    [InlineData("too short", 30, 0)]
    [InlineData("two whole minutes", 170, 2)]
    [InlineData("a night", 9 * 3600 + 30, 540)]
    [InlineData("longer than the longest", 3_000_000, 600)]
    [InlineData("the clock was set back", -5000, 0)]
    public void An_absence_pays_for_its_whole_minutes_once(string what, double seconds, int minutes)
    {
        using var farm = new PlayedFarm(ClosedAt(evening), now: evening.AddSeconds(seconds), news: true);
        farm.Wait(1);
        var window = UIHelper.Visible<UIOfflineRevenue>();
        Assert.True(window != null == minutes > 0, what);
        if (window == null) return;
        farm.Wait(1);
        double before = farm.Wallet.Money, income = NumericalCalculationComponent.Instance.GetTotalIncomeInSecond();
        farm.Click(window.View.ESCloseBtn.View.E_CloseButton);
        Assert.Equal(before + income * Config.TbOfflineRevenueConfig.OfflineRevenueMul * minutes, farm.Wallet.Money, 1d);
        Assert.Equal(0, farm.Scene.GetComponent<OfflineRevenueComponent>().GetRewardValue());
    }

    [Fact]
    public void A_little_sprinkler_that_runs_for_minutes_earns_nothing_in_a_night()
    {
        var files = ClosedAt(evening);
        double Pay(bool sprinkler)
        {
            using (var farm = new PlayedFarm(files, now: evening))
            {
                foreach (int bed in (int[])[2, 3]) farm.Plant(bed);
                if (sprinkler) farm.Lines.GetChild(3)!.UnlockSH();
                farm.Game.Focus(false);
            }
            using var next = new PlayedFarm(files, now: evening.AddHours(9.01), news: true);
            next.Wait(1);
            Assert.Equal(sprinkler, next.Lines.GetChild(3)!.shRunning);
            return next.Scene.GetComponent<OfflineRevenueComponent>().GetRewardValue();
        }
        Assert.Equal(Pay(sprinkler: false), Pay(sprinkler: true), 1d);
    }

    [Fact]
    public void Whoever_comes_back_is_welcomed_first_however_busy_his_hand_is()
    {
        using var farm = new PlayedFarm(ClosedAt(evening), now: evening.AddHours(10), news: true);
        var grass = farm.Game.Stage.View.FarmToWindow.Map(new(-4, 9));
        for (int frame = 0; frame < 5; frame++)
        {
            farm.Game.Stage.Pointer.Move(grass + new Vector2(5 * frame, 0));
            farm.Wait(.1);
        }
        Assert.NotNull(UIHelper.Visible<UIOfflineRevenue>());
    }

    [Fact]
    public void Time_that_was_played_is_no_absence_and_a_night_asleep_is_one()
    {
        using var farm = new PlayedFarm(ClosedAt(evening), now: evening, news: true);
        farm.Game.Focus(false);
        farm.Wait(300);
        farm.Game.Focus(true);
        Assert.Null(UIHelper.Visible<UIOfflineRevenue>());
        farm.Clock.Advance(36000);
        farm.Wait(1);
        Assert.NotNull(UIHelper.Visible<UIOfflineRevenue>());
    }

    [Fact]
    public void Who_closes_the_game_while_the_pay_is_offered_gets_it_for_every_absence()
    {
        var files = ClosedAt(evening);
        double expected;
        using (var farm = new PlayedFarm(files, now: evening.AddMinutes(60.5), news: true))
        {
            farm.Clock.Advance(3600);
            farm.Wait(1);
            Assert.NotNull(UIHelper.Visible<UIOfflineRevenue>());
            expected = farm.Wallet.Money + NumericalCalculationComponent.Instance.GetTotalIncomeInSecond()
                * Config.TbOfflineRevenueConfig.OfflineRevenueMul * 120;
        }
        using var next = new PlayedFarm(files, now: evening.AddHours(2.01), news: true);
        Assert.Equal(expected, next.Wallet.Money, 1d);
        Assert.Null(UIHelper.Visible<UIOfflineRevenue>());
    }

    [Fact]
    public void Whoever_is_killed_while_the_pay_is_offered_is_offered_it_again()
    {
        var files = ClosedAt(evening);
        IFileStore killed;
        double offered;
        using (var farm = new PlayedFarm(files, now: evening.AddMinutes(60.5), news: true))
        {
            farm.Wait(61);
            offered = farm.Scene.GetComponent<OfflineRevenueComponent>().GetRewardValue();
            killed = SavedFarm.Store(files.ReadFarm());
        }
        using var next = new PlayedFarm(killed, now: evening.AddMinutes(61.6), news: true);
        next.Wait(1);
        Assert.NotNull(UIHelper.Visible<UIOfflineRevenue>());
        Assert.InRange(next.Scene.GetComponent<OfflineRevenueComponent>().GetRewardValue(), offered, offered * 1.02);
    }

    [Fact]
    public void A_clock_that_was_set_back_costs_nothing()
    {
        var files = ClosedAt(evening);
        double before;
        using (var farm = new PlayedFarm(files, now: evening.AddHours(-5), news: true)) before = farm.Wallet.Money = 1e6;
        using var next = new PlayedFarm(files, now: evening.AddHours(-5), news: true);
        Assert.Equal(before, next.Wallet.Money);
    }

    [Fact]
    public void Nobody_is_paid_before_the_tutorial_is_over()
    {
        using var farm = new PlayedFarm(ClosedAt(evening, tutorial: true), now: evening.AddDays(1), tutorial: true, news: true);
        Assert.Null(UIHelper.Visible<UIOfflineRevenue>());
    }
}
