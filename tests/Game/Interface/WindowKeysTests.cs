namespace Varnholt.Tests;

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
    public void One_press_at_the_lower_edge_changes_from_one_window_to_the_other()
    {
        using var farm = new PlayedFarm();
        farm.Begin().Scene.GetComponent<GuideComponent>().FinishAllGuide();
        var main = UIHelper.Get<UIMain>()!.View;
        Node[] ways = [main.ESIllustrated.View.uiTransform, main.ESAchievementBtn.View.uiTransform, main.ESBag.View.uiTransform];
        AchievementHelper.GetComponent(farm.Scene).Activate(line: 99, level: 99);
        foreach (var way in ways) way.Active = true;
        farm.Wait(3);
        string Press(Node way)
        {
            farm.Game.Stage.Pointer.Down(way.Box!.MiddleInWindow);
            farm.Game.Stage.Pointer.Up(way.Box.MiddleInWindow);
            farm.Wait(1);
            var open = farm.Scene.GetComponent<UIComponent>().visibleWindowsDic.Keys.Where(id => id != typeof(UIMain) && id != typeof(UICurrencyBar));
            return string.Join(' ', open.Select(id => id.Name));
        }
        Assert.Equal(["UIIllustrated", "UIAchievement", "UIBag", ""], new[] { ways[0], ways[1], ways[2], ways[2] }.Select(Press));
        foreach (var open in (Action[])[static () => UIHelper.Show<UIMarket>(), static () => UIHelper.Show<UISetting>(), static () => UIHelper.Show<UIDailyQuest>()])
        {
            open();
            farm.Wait(1);
            Assert.Equal("UIBag", Press(ways[2]));
            UIHelper.Hide<UIBag>();
            farm.Wait(1);
        }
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

    [Fact]
    public void The_space_bar_leads_Marta_on()
    {
        using var farm = new PlayedFarm(tutorial: true);
        farm.Wait(1);
        int step = farm.Scene.GetComponent<GuideComponent>().curId;
        for (int press = 0; press < 2; press++)      // the first one lets her finish her words
        {
            farm.Game.Stage.Keyboard.Press("Space");
            farm.Wait(.5);
        }
        Assert.NotEqual(step, farm.Scene.GetComponent<GuideComponent>().curId);
    }
}
