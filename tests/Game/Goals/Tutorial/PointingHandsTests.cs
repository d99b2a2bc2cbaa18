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
}
