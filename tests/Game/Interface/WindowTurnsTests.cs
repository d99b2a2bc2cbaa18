namespace Varnholt.Tests;

public class WindowTurnsTests
{
    static PlayedFarm Begun(IFileStore? files = null)
    {
        var farm = new PlayedFarm(files, news: true);
        farm.Begin().Plant(1);
        farm.Scene.GetComponent<GuideComponent>().FinishAllGuide();
        return farm.Wait(1);
    }

    static string Open(PlayedFarm farm) =>
        string.Join(" ", farm.Scene.GetComponent<UIComponent>().visibleWindowsDic.Keys.Except([typeof(UIMain), typeof(UICurrencyBar), typeof(UIAdInterstitialTip)]).Select(window => window.Name));

    /// <summary>Seconds until a window is open, with a press on the grass now and then by who is busy.</summary>
    static float Until(PlayedFarm farm, string window, bool busy)
    {
        float seconds = 0;
        for (; Open(farm) == "" && seconds < 300; seconds++)
        {
            if (busy && seconds % 12 == 0) farm.Hand.Press(farm.Game.Stage.View.FarmToWindow.Map(new(-4, 9)));
            farm.Wait(1);
        }
        Assert.Equal(window, Open(farm));
        return seconds;
    }

    static void Publish<T>(PlayedFarm farm, T news) where T : struct => EntityEventSystem.Instance.Publish(farm.Scene, news);

    static readonly Dictionary<string, Action<PlayedFarm>> happenings = new()
    {
        ["UITrainTrackComplete"] = farm => Publish(farm, new TrainComponentFinishAvailableEvent { data = farm.World.GetComponent<TrainComponent>() }),
        ["UICrow"] = farm => Publish(farm, new CrowComponentSpawnEvent { data = farm.World.GetComponent<CrowComponent>() }),
        ["UIOfflineRevenue"] = farm => farm.Clock.Advance(36000),
        ["UIRest"] = farm => Publish(farm, new AdInterstitialShowEvent()),
        ["UIRate"] = farm => Publish(farm, new RateFeatureActivateEvent()),
    };

    public static TheoryData<string> Happenings => [.. happenings.Keys];

    [Theory, MemberData(nameof(Happenings))]
    public void Nothing_that_comes_by_itself_opens_over_a_window_and_nothing_is_forgotten(string window)
    {
        using var farm = Begun();
        farm.World.GetComponent<CrowComponent>().count = 1;
        UIHelper.Show<UISetting>();
        happenings[window](farm);
        farm.Wait(5);
        Assert.Equal("UISetting", Open(farm));
        UIHelper.Hide<UISetting>();
        Assert.InRange(Until(farm, window, busy: false), 1, window is "UIRest" or "UIRate" ? 35 : 12);      // a break and thanks are for who rests already
    }

    [Theory]
    [InlineData("holds the harvester"), InlineData("presses again and again"), InlineData("moves the mouse to something")]
    public void Who_is_busy_on_the_farm_is_left_alone_and_a_window_that_comes_takes_no_press_that_was_meant_for_the_farm(string player)
    {
        using var farm = Begun();
        var grass = farm.Game.Stage.View.FarmToWindow.Map(new(-4, 9));
        if (player.StartsWith("holds")) farm.Game.Stage.Pointer.Down(farm.Game.Stage.View.FarmToWindow.Map(Vector2.Zero));
        farm.Scene.GetComponent<UIComponent>().ShowInTurn<UIRate>().Forget();
        for (int times = 0; times < 6; times++)
        {
            if (player.StartsWith("presses")) farm.Hand.Press(grass);
            for (int frame = 0; frame < 5; frame++)
            {
                if (player.StartsWith("moves")) farm.Game.Stage.Pointer.Move(grass + new Vector2(5 * frame, 0));
                farm.Wait(.3);
            }
            Assert.Equal("", Open(farm));
        }
        farm.Game.Stage.Pointer.LoseAll();
        while (Open(farm) == "") farm.Game.Frame(.05f);      // a card left open holds nothing back for ever

        var thanks = UIHelper.Visible<UIRate>()!.View.E_YesButton;
        farm.Wait(.3);
        farm.Hand.Press(thanks);
        Assert.Equal("UIRate", Open(farm));
        farm.Wait(.7);
        farm.Click(thanks);
        Assert.Equal("", Open(farm));
    }

    [Theory, InlineData(true, 170, 190), InlineData(false, 25, 35)]
    public void One_window_follows_the_other_after_minutes_or_when_the_player_has_rested_for_a_while(bool busy, float from, float to)
    {
        using var farm = Begun();
        var windows = farm.Scene.GetComponent<UIComponent>();
        windows.ShowInTurn<UIRate>().Forget();
        windows.ShowInTurn<UIGuideSpin>().Forget();
        Until(farm, "UIRate", busy);
        UIHelper.Hide<UIRate>();
        Assert.InRange(Until(farm, "UIGuideSpin", busy), from, to);
    }

    [Theory, InlineData("UICrow"), InlineData("UITrainTrackComplete"), InlineData("UIRate")]
    public void A_card_that_had_no_chance_before_the_game_was_closed_comes_after_the_next_start_and_only_once(string card)
    {
        var files = new MemoryFileStore();
        using (var farm = Begun(files))
        {
            UIHelper.Show<UISetting>();
            farm.World.GetComponent<CrowComponent>().count = 1;
            happenings[card](farm);
            farm.Wait(3);
        }
        using (var farm = new PlayedFarm(files, news: true)) Until(farm, card, busy: false);
        using var last = new PlayedFarm(files, news: true);
        last.Wait(10);
        Assert.Equal("", Open(last));
    }
}
