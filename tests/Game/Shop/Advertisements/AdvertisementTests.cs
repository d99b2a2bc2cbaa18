namespace Varnholt.Tests.Shop.Advertisements;

public class AdvertisementTests
{
    readonly List<string> outcomes = [];

    bool Ask() => AdComponent.Instance.GetComponent<AdViewComponent>().ShowRewarded("reward",
        () => outcomes.Add("earned"), () => outcomes.Add("missed"));

    [Fact]
    public void A_reward_is_free_once_ads_are_removed_else_costs_a_ticket_else_a_card_to_its_end()
    {
        using var farm = new PlayedFarm();
        farm.Wallet.AdCount = 1;
        AdComponent.Instance.isRemoveReward = true;
        Assert.True(Ask());
        Assert.Equal(1, farm.Wallet.AdCount);
        AdComponent.Instance.isRemoveReward = false;
        Assert.True(Ask());
        Assert.Equal(0, farm.Wallet.AdCount);
        Assert.Equal(["earned", "earned"], outcomes);

        Assert.False(Ask());
        Assert.False(Ask());
        Assert.NotNull(UIHelper.Visible<UIAdNotReady>());
        var close = UIHelper.Visible<UISponsor>()!.View.ESCloseBtn.View.E_CloseButton;
        farm.Wait(UISponsor.Seconds - .5);
        Assert.False(close.Node.Shown);
        farm.Wait(1);
        Assert.Equal(2, outcomes.Count);
        farm.Click(close);
        Assert.Null(UIHelper.Visible<UISponsor>());
        Assert.Equal(["earned", "earned", "earned"], outcomes);
    }

    [Fact]
    public void More_time_for_a_gift_is_offered_as_soon_as_its_help_ends_also_right_after_a_card()
    {
        using var farm = new PlayedFarm(news: true);
        farm.Begin().Plant(1);
        farm.Scene.GetComponent<GuideComponent>().FinishAllGuide();
        Ask();
        farm.Wait(UISponsor.Seconds + 1).Click(UIHelper.Visible<UISponsor>()!.View.ESCloseBtn.View.E_CloseButton);
        var gift = farm.Scene.GetComponent<FlyingObjectComponent>().GetChild(EFlyingObjectType.Speed)!;
        gift.Publish(new FlyingObjectActionStopEvent { data = gift });
        farm.Wait(1.2);
        Assert.NotNull(UIHelper.Visible<UIFlyingObjectGiftExtend>());
    }

    [Fact]
    public void A_press_too_many_on_the_cross_reaches_nothing_behind_it()
    {
        using var farm = new PlayedFarm();
        farm.Begin().Wait(1);
        var behind = UIHelper.Get<UICurrencyBar>()!.View.ESSettingBtn.View.E_SettingButton;
        int pressed = 0;
        behind.AddListener(() => pressed++);
        Ask();
        farm.Wait(UISponsor.Seconds + 1);
        var cross = UIHelper.Visible<UISponsor>()!.View.ESCloseBtn.View.E_CloseButton;
        behind.Node.WorldPosition = cross.Node.WorldPosition;
        farm.Click(cross);
        farm.Wait(.1);
        farm.Hand.Press(behind);
        Assert.Equal(0, pressed);
        farm.Wait(1);
        farm.Hand.Press(behind);
        Assert.Equal(1, pressed);
    }

    [Fact]
    public void All_neighbours_have_their_say_before_one_comes_again()
    {
        const int count = 7;
        using var farm = new PlayedFarm();
        int[] drawn = [.. Enumerable.Range(0, 25).Select(_ => AdComponent.Instance.DrawCard(count))];
        for (int i = 0; i <= drawn.Length - count; i++)
            if (i % (count - 1) == 0) Assert.Equal(count, drawn.Skip(i).Take(count).Distinct().Count());
        Assert.NotEqual(drawn.Take(count), drawn.Skip(count - 1).Take(count));
    }

    [Fact]
    public void The_game_stands_still_behind_a_card_and_goes_on_even_if_nobody_closes_it()
    {
        using var farm = new PlayedFarm();
        double seconds = farm.Game.Stage.Seconds, clock = TimeScaleComponent.Instance.UnscaleTimerComponent.GetDeltaNow();
        Assert.True(AdComponent.Instance.GetComponent<AdViewComponent>().ShowInterstitial());
        farm.Wait(UISponsor.Seconds + 1);
        Assert.Equal((seconds, clock), (farm.Game.Stage.Seconds, TimeScaleComponent.Instance.UnscaleTimerComponent.GetDeltaNow()));
        farm.Wait(UISponsor.Patience);
        Assert.Null(UIHelper.Visible<UISponsor>());
        Assert.True(farm.Game.Stage.Seconds > seconds);
    }

    [Theory]
    [InlineData(UISponsor.Seconds - 1, "missed")]
    [InlineData(UISponsor.Seconds + 1, "earned")]
    public void Closing_the_game_ends_the_card_with_a_reward_if_it_was_seen_and_the_next_start_runs(float seconds, string outcome)
    {
        var files = new MemoryFileStore();
        using (var farm = new PlayedFarm(files))
        {
            Ask();
            farm.Wait(seconds);
        }
        Assert.Equal([outcome], outcomes);
        using var next = new PlayedFarm(files);
        double start = next.Game.Stage.Seconds;
        next.Wait(1);
        Assert.True(next.Game.Stage.Seconds > start);
    }
}
