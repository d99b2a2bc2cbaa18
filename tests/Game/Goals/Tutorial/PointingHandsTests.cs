namespace Varnholt.Tests.Goals.Tutorial;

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
        (bool Bed, bool Strip, bool Window) Shown() =>
            (bed?.templateObj!.Shown ?? false, strip?.templateObj!.Shown ?? false, window?.templateObj!.Shown ?? false);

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
    public void The_way_to_a_weed_is_shown_until_one_was_pulled_and_its_hand_waits_for_one_that_points()
    {
        using var farm = new PlayedFarm();
        farm.Begin().Plant(1);
        farm.Scene.GetComponent<GuideComponent>().FinishAllGuide();
        farm.Wait(1);
        foreach (var other in farm.Scene.GetComponent<PointingHands>()?.wanted.ToArray() ?? []) other.Dispose();
        NoviceGuide.Guide_6(farm.Plot(1));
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

        NoviceGuide.Guide_7(farm.Plot(7));      // whichever weed was pulled
        NoviceGuide.Guide_6(farm.Plot(1));
        Assert.Null(farm.Plot(1).GetComponent<ProducerView>().GetComponent<BeginnerGuideArrowView>());
    }
}
