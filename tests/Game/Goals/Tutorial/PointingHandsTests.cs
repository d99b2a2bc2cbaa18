namespace Varnholt.Tests;

public class PointingHandsTests
{
    [Fact]
    public void One_hand_points_at_a_time_and_none_where_the_player_cannot_follow()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        BeginnerGuideFingerView? bed = null, strip = null, window = null;
        void Point(ref BeginnerGuideFingerView? finger, bool wanted, EBeginnerGuideFingerType type, Node at)
        {
            GuideFinger.Show(farm.World, ref finger, wanted, type, at);
            farm.Wait(.1);
        }
        (bool Bed, bool Strip, bool Window) Shown() => (bed?.templateObj!.Shown ?? false, strip?.templateObj!.Shown ?? false, window?.templateObj!.Shown ?? false);

        var place = farm.Plot(1).GetComponent<ProducerView>().flyTransform;
        Point(ref bed, true, EBeginnerGuideFingerType.UI3D, place);
        Assert.Equal((true, false, false), Shown());
        Point(ref strip, true, EBeginnerGuideFingerType.UI, UIHelper.Get<UIMain>()!.View.uiTransform);
        Assert.Equal((false, true, false), Shown());

        UIHelper.Show<UISetting>();
        farm.Wait(1);
        Assert.Equal((false, false, false), Shown());
        Point(ref window, true, EBeginnerGuideFingerType.UI, UIHelper.Get<UISetting>()!.View.uiTransform);
        Assert.Equal((false, false, true), Shown());
        UIHelper.Hide<UISetting>();
        farm.Wait(1);
        Assert.Equal((false, true, false), Shown());

        Point(ref strip, false, EBeginnerGuideFingerType.UI, place);
        Assert.Equal((true, false, false), Shown());
        CameraHelper.SetPosition(farm.Scene, place.WorldPosition + new Vector2(0, 100));
        farm.Wait(.1);
        Assert.Equal((false, false, false), Shown());
    }

    [Fact]
    public void The_hand_that_drags_the_harvester_waits_for_one_that_points()
    {
        using var farm = new PlayedFarm();
        farm.Begin().Plant(1);
        farm.Scene.GetComponent<GuideComponent>().FinishAllGuide();
        farm.Wait(1);
        foreach (var other in farm.Scene.GetComponent<PointingHands>()?.wanted.ToArray() ?? []) other.Dispose();
        NoviceGuide.ShowHarvester(farm.Plot(1));
        farm.Wait(.1);
        var way = farm.Plot(1).GetComponent<ProducerView>().GetComponent<BeginnerGuideArrowView>()!;
        Assert.True(way.hand.Shown);
        BeginnerGuideFingerView? claim = null;
        GuideFinger.Show(farm.World, ref claim, true, EBeginnerGuideFingerType.UI, UIHelper.Get<UIMain>()!.View.ESQuestBar.View.EG_Guide);
        farm.Wait(.1);
        Assert.Equal((true, false), (way.templateObj!.Shown, way.hand.Shown));
        GuideFinger.Show(farm.World, ref claim, false, EBeginnerGuideFingerType.UI, way.hand);
        farm.Wait(.1);
        Assert.True(way.hand.Shown);
    }

    /// <summary>Of the strip, where nothing is to be read.</summary>
    const float Frame = 24;

    [Fact]
    public void A_hand_at_the_shelf_leaves_the_quest_above_it_free()
    {
        using var farm = new PlayedFarm();
        farm.Game.Stage.View.Window = new(540, 960);
        farm.Begin();
        farm.Scene.GetComponent<GuideComponent>().FinishAllGuide();
        ResearchHelper.GetComponent(farm.Scene).featureComponent.active = true;
        farm.Wallet.Money = 1e6;      // or there would be nothing to press for
        MainScreen.Refresh<ESResearchBtn>();
        MainScreen.Refresh<ESQuestBar>();
        farm.Wait(1);
        var main = UIHelper.Get<UIMain>()!.View;
        var hand = main.ESResearchBtn.beginnerGuideFingerView!.templateObj!.Child("Hand");
        Assert.True(hand.Shown && main.ESQuestBar.View.uiTransform.Shown);
        var strip = main.ESQuestBar.View.uiTransform;
        Assert.InRange(hand.Box!.Local.Through(hand.World).Top, float.NegativeInfinity, strip.Box!.Local.Through(strip.World).Bottom + Frame);
    }

    [Fact]
    public void Who_pulls_a_weed_before_the_words_about_another_come_is_not_taught_any_more()
    {
        using var farm = new PlayedFarm();
        farm.Begin().Plant(1);
        farm.Scene.GetComponent<GuideComponent>().FinishAllGuide();
        farm.Wait(8);
        foreach (var hand in farm.Scene.GetComponent<PointingHands>()?.wanted.ToArray() ?? []) hand.Dispose();
        (farm.Plot(6).haveWeed, farm.Lines.weedCount) = (true, 1);
        farm.Plot(6).Publish(new ProducerGenWeed { data = farm.Plot(6) });
        NoviceGuide.Guide_7(farm.Plot(7));
        farm.Wait(5);
        Assert.Null(farm.Plot(6).GetComponent<ProducerView>().GetComponent<BeginnerGuideArrowView>());
    }
}
