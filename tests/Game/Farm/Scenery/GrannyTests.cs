namespace Varnholt.Tests.Farm.Scenery;

public class GrannyTests
{
    [Fact]
    public void Marta_on_her_bench_waves_back()
    {
        using var farm = new PlayedFarm().Begin();
        farm.OpenRings(3);
        var place = farm.World.GetComponent<WorldView>().templateObjTransform!.Child("环境/奶奶");
        CameraHelper.SetPosition(farm.Scene, place.WorldPosition);
        farm.Wait(1);
        farm.Press(place.Child("3DCanvas/E_Button").Box!.MiddleInWindow);
        Assert.Equal("Greet", place.Child("Granny").Get<Figure>()!.Animator.State);
        Assert.True(place.Child("3DCanvas/Hello").Shown);
        farm.Wait(3);
        Assert.False(place.Child("3DCanvas/Hello").Shown);
    }
}
