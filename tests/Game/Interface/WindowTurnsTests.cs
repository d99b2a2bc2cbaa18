namespace Varnholt.Tests;

public class WindowTurnsTests
{
    static PlayedFarm Begun()
    {
        var farm = new PlayedFarm(news: true);
        farm.Begin().Plant(1);
        farm.Scene.GetComponent<GuideComponent>().FinishAllGuide();
        return farm.Wait(1);
    }

    static string Open(PlayedFarm farm) =>
        string.Join(" ", farm.Scene.GetComponent<UIComponent>().visibleWindowsDic.Keys.Except([typeof(UIMain), typeof(UICurrencyBar)]).Select(window => window.Name));

    static void Publish<T>(PlayedFarm farm, T news) where T : struct => EntityEventSystem.Instance.Publish(farm.Scene, news);

    static readonly Dictionary<string, Action<PlayedFarm>> happenings = new()
    {
        ["UIFlyingObjectGiftExtend"] = farm => Publish(farm, new FlyingObjectActionStopEvent { data = farm.Scene.GetComponent<FlyingObjectComponent>().GetChild(EFlyingObjectType.Speed)! }),
        ["UIGetPetal"] = farm => Publish(farm, new GetFlowerEvent { data = FlowerHelper.GetComponent(farm.Scene), producer = farm.Plot(4) }),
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
        farm.Wait(1);
        Assert.Equal(window, Open(farm));
    }

    [Theory]
    [InlineData("reads the card of a bed"), InlineData("holds the harvester"), InlineData("presses again and again")]
    public void Who_is_busy_on_the_farm_is_left_alone_and_then_meets_one_thing_after_the_other(string player)
    {
        using var farm = Begun();
        var windows = farm.Scene.GetComponent<UIComponent>();
        var grass = farm.Game.Stage.View.FarmToWindow.Map(new(-4, 9));
        if (player.StartsWith("reads")) farm.Click(farm.Plot(1).GetComponent<ProducerView>().openUpgradeUIButton);
        if (player.StartsWith("holds")) farm.Game.Stage.Pointer.Down(farm.Game.Stage.View.FarmToWindow.Map(Vector2.Zero));
        windows.ShowInTurn<UIRate>().Forget();
        windows.ShowInTurn<UICrow>().Forget();
        for (int times = 0; times < 10; times++)
        {
            if (player.StartsWith("presses")) farm.Hand.Press(grass);
            farm.Wait(.3);
            Assert.Equal("", Open(farm));
        }
        farm.Game.Stage.Pointer.LoseAll();
        farm.Scene.UpgradePanel()!.Hide();
        while (Open(farm) == "") farm.Game.Frame(.05f);

        var thanks = UIHelper.Visible<UIRate>()!.View.E_YesButton;
        farm.Wait(.3);
        farm.Hand.Press(thanks);
        Assert.Equal("UIRate", Open(farm));      // the press was meant for what had lain there
        farm.Wait(.4);
        farm.Click(thanks);
        farm.Wait(3);
        Assert.Equal("", Open(farm));
        farm.Wait(2);
        Assert.Equal("UICrow", Open(farm));
    }
}
