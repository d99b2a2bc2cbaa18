namespace Varnholt.Tests.Interface;

public class WindowKeysTests
{
    [Fact]
    public void Escape_closes_one_window_after_the_other_from_the_front()
    {
        using var farm = new PlayedFarm();
        farm.Begin().Scene.GetComponent<GuideComponent>().FinishAllGuide();
        string Open() => $"{UIHelper.Visible<UISetting>() != null} {UIHelper.Visible<UIBag>() != null}";
        UIHelper.Show<UISetting>();
        UIHelper.Show<UIBag>();
        farm.Wait(1);
        foreach (string expected in (string[])["True False", "False False", "False False"])
        {
            farm.Game.Stage.Keyboard.Press("Escape");
            farm.Wait(1);
            Assert.Equal(expected, Open());
        }
    }

    [Fact]
    public void Escape_counts_while_the_window_still_unfolds()
    {
        using var farm = new PlayedFarm();
        farm.Begin().Scene.GetComponent<GuideComponent>().FinishAllGuide();
        UIHelper.Show<UISetting>();
        farm.Game.Frame(.05f);
        farm.Game.Stage.Keyboard.Press("Escape");
        farm.Wait(.6);
        Assert.Null(UIHelper.Visible<UISetting>());
    }

    [Fact]
    public void A_press_beside_a_window_leaves_it_but_not_the_one_that_comes_to_light_under_a_hasty_second_press()
    {
        using var farm = new PlayedFarm();
        farm.Begin().Scene.GetComponent<GuideComponent>().FinishAllGuide();
        UIHelper.Show<UIBag>();
        UIHelper.Show<UISetting>();
        farm.Wait(1);
        var beside = new Vector2(5, farm.Game.Stage.View.Window.Y / 2);
        void Press()
        {
            farm.Game.Stage.Pointer.Down(beside);
            farm.Game.Stage.Pointer.Up(beside);
            farm.Wait(.2);
        }
        Press();
        Press();
        Assert.Equal((false, true), (UIHelper.Visible<UISetting>() != null, UIHelper.Visible<UIBag>() != null));
        farm.Wait(1);
        Press();
        Assert.Null(UIHelper.Visible<UIBag>());
    }

    [Fact]
    public void The_board_with_the_title_belongs_to_its_window_where_it_sticks_out_too()
    {
        using var farm = new PlayedFarm();
        farm.Begin().Scene.GetComponent<GuideComponent>().FinishAllGuide();
        UIHelper.Show<UISetting>();
        farm.Wait(1);
        var title = UIHelper.Visible<UISetting>()!.View.uiTransform.FindDeep("E_TitleBg")!;
        var board = title.Box!.Local.Through(title.World);
        var corner = farm.Game.Stage.View.CanvasToWindow.Map(new(board.Left + 60, board.Top - 10));
        farm.Game.Stage.Pointer.Down(corner);
        farm.Game.Stage.Pointer.Up(corner);
        farm.Wait(.5);
        Assert.NotNull(UIHelper.Visible<UISetting>());
    }

    [Fact]
    public void A_press_beside_an_offer_refuses_it()
    {
        using var farm = new PlayedFarm();
        farm.Begin().Scene.GetComponent<GuideComponent>().FinishAllGuide();
        var gift = farm.Scene.GetComponent<FlyingObjectComponent>().GetChild(EFlyingObjectType.AutomaticCollection)!;
        UIHelper.Show<UIFlyingObjectGiftExtend>(gift);
        farm.Wait(3);
        farm.Game.Stage.Pointer.Down(new(5, farm.Game.Stage.View.Window.Y / 2));
        farm.Game.Stage.Pointer.Up(new(5, farm.Game.Stage.View.Window.Y / 2));
        farm.Wait(.5);
        Assert.Null(UIHelper.Visible<UIFlyingObjectGiftExtend>());
        Assert.False(gift.Acts());
    }
}
