namespace Varnholt.Tests;

public class GrannyTests
{
    [Fact]
    public void Marta_on_her_bench_waves_back_and_who_comes_again_learns_who_she_is()
    {
        using var farm = new PlayedFarm().Begin();
        farm.OpenRings(3);
        farm.Scene.GetComponent<GuideComponent>().FinishAllGuide();
        var place = farm.World.GetComponent<WorldView>().templateObjTransform!.Child("环境/奶奶");
        CameraHelper.SetPosition(farm.Scene, place.WorldPosition);
        farm.Wait(10);      // she has told of the new ring
        var button = place.Child("3DCanvas/E_Button").Get<Button>()!;
        farm.Game.Stage.Pointer.Move(button.Node.Box!.MiddleInWindow);
        farm.Click(button);
        Assert.Equal("Greet", place.Child("Granny").Get<Figure>()!.Animator.State);
        Assert.Null(UIHelper.Visible<UIAbout>());
        farm.Wait(3);
        Assert.Null(UIHelper.Visible<UIAbout>());
        foreach (var at in (Vector2[])[new(5, 5), button.Node.Box!.MiddleInWindow])
        {
            farm.Game.Stage.Pointer.Move(at);
            farm.Wait(1);
        }
        Assert.Equal(L10NHelper.Text("about/granny"), UIHelper.Visible<UIAbout>()?.View.E_Words.Text);
    }

    [Fact]
    public void While_she_speaks_her_bench_is_empty()
    {
        using var farm = new PlayedFarm(news: true);
        farm.Begin();
        farm.OpenRings(3);
        farm.Wait(10);
        var granny = farm.World.GetComponent<WorldView>().templateObjTransform!.Child("环境/奶奶/Granny").Get<Figure>()!.Part("body");
        Assert.True(granny.Shown);
        farm.Scene.Answer(new("star", "Well done!") { FromMarta = true });
        farm.Wait(1);
        Assert.False(granny.Shown);
        farm.Wait(20);
        Assert.True(granny.Shown);
    }
}
