namespace Varnholt.Tests.Interface;

public class PictureWaitTests
{
    [Theory]
    [InlineData(.15, true)]
    [InlineData(60, false)]
    public void A_window_opens_with_its_pictures_unless_they_take_too_long(double loading, bool inTime)
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        var painter = Global.Instance.Stage.Painter;
        double arrival = Global.Instance.Stage.Seconds + loading;
        painter.HasPage = _ => Global.Instance.Stage.Seconds >= arrival;
        UIHelper.Show<UISetting>();
        var panel = Root.Instance.EntityScene.GetComponent<UIComponent>().GetWindow(typeof(UISetting))!.UISceneObject!.Find("Panel")!;
        farm.Wait(.1);
        Assert.Equal(0, panel.Get<Fade>()!.Alpha);
        farm.Wait(.1);
        Assert.Equal(inTime ? 1 : 0, panel.Get<Fade>()!.Alpha);
        farm.Wait(.9);
        Assert.Equal(1, panel.Get<Fade>()!.Alpha);
    }

    [Fact]
    public void The_loading_window_covers_the_farm_from_the_first_frame_on()
    {
        using var game = new GameHost(new() { Assets = TestContent.Assets });
        game.Stage.Painter.HasPage = static page => page == 0;
        for (int frames = 0; !game.Entered; frames++)
        {
            game.Frame(.01f);
            if (UIHelper.Visible<UILoading>() is { } loading)
                Assert.Equal(1, loading.View.E_WhiteLight.Node.Parent!.Get<Fade>()?.Alpha ?? 1);
        }
    }

    [Fact]
    public void Another_language_comes_once_the_loading_window_can_cover_the_farm()
    {
        using var game = new GameHost(new() { Assets = TestContent.Assets });
        game.Enter();
        bool there = false;
        game.Stage.Painter.HasPage = _ => there;
        game.Choose(LanguageType.Cn);
        game.Frame(.01f);
        Assert.True(game.Entered);
        there = true;
        game.Frame(.01f);
        Assert.NotNull(UIHelper.Visible<UILoading>());
    }
}
