namespace Varnholt.Tests;

public class AboutTests
{
    static string? Label => UIHelper.Visible<UIAbout>()?.View.E_Words.Text;

    /// <summary>It only stands there, with the camera on it.</summary>
    static Node Shed(PlayedFarm farm)
    {
        var shed = CurrentFarm.View(farm.Scene)!.templateObjTransform!.Child("收银/WestShed");
        CameraHelper.SetPosition(farm.Scene, shed.WorldPosition);
        farm.Wait(.1f);
        return shed;
    }

    static Vector2 Middle(Node thing) => thing.Stage.View.FarmToWindow.Map(thing.WorldPosition + new Vector2(0, 1));

    [Fact]
    public void What_the_mouse_rests_on_says_what_it_is_for_until_the_mouse_moves_on_or_a_press_begins()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.Plant(1);
        farm.Scene.GetComponent<GuideComponent>().curId = 0;
        var (stage, pointer) = (farm.Game.Stage, farm.Game.Stage.Pointer);
        void Rest(Vector2 at)
        {
            pointer.Move(at);
            farm.Wait(.8f);
        }
        var shed = Shed(farm);

        pointer.Move(Middle(shed));
        farm.Wait(.3f);
        Assert.Null(Label);
        farm.Wait(.5f);
        Assert.Equal(L10NHelper.Text("about/shed"), Label);
        var label = UIHelper.Visible<UIAbout>()!.View.E_Words.Node.Box!;
        Assert.False(label.Local.Through(label.Node.World).Overlaps(Glance.AreaOf(shed)));

        pointer.Move(Middle(shed) + new Vector2(0, stage.View.Window.Y / 3));
        farm.Wait(.1f);
        Assert.Null(Label);
        farm.Wait(1);
        Assert.Null(Label);

        var middle = Middle(shed);
        pointer.Down(middle + new Vector2(0, stage.View.Window.Y / 3));
        farm.Wait(.1f);
        pointer.Move(middle);
        farm.Wait(.1f);
        pointer.Up(middle);
        Shed(farm);      // the farm went along
        farm.Wait(1);
        Assert.Null(Label);      // a sweep has ended there
        Rest(middle + new Vector2(2, 0));
        Assert.Null(Label);
        Rest(middle + new Vector2(0, stage.View.Window.Y / 3));
        Rest(middle);
        Assert.Equal(L10NHelper.Text("about/shed"), Label);
    }

    [Fact]
    public void What_cannot_be_pressed_to_any_use_answers_a_press_at_once()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.Scene.GetComponent<GuideComponent>().curId = 0;
        var (pointer, at) = (farm.Game.Stage.Pointer, Middle(Shed(farm)));
        pointer.Move(at);
        pointer.Down(at);
        farm.Wait(.1f);
        Assert.Null(Label);
        pointer.Up(at);
        farm.Wait(.1f);
        Assert.Equal(L10NHelper.Text("about/shed"), Label);
    }

    /// <summary>Helpers and drones were gone before anybody had read what they do, and of two things side by side the second kept silent.</summary>
    [Fact]
    public void What_was_pressed_may_move_on_while_the_answer_is_read_and_a_press_beside_it_is_a_new_question()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.Scene.GetComponent<GuideComponent>().curId = 0;
        var shed = Shed(farm);
        Press(Middle(shed));
        CameraHelper.SetPosition(farm.Scene, shed.WorldPosition + new Vector2(0, 8));
        farm.Wait(1);
        Assert.Equal(L10NHelper.Text("about/shed"), Label);
        foreach (int aside in (int[])[0, 50])
        {
            Press(Middle(shed) + new Vector2(aside * farm.Game.Stage.View.CanvasScale, 0));
            Assert.Equal(L10NHelper.Text("about/shed"), Label);
        }

        void Press(Vector2 at)
        {
            farm.Game.Stage.Pointer.Move(at);
            farm.Game.Stage.Pointer.Down(at);
            farm.Wait(.1f);
            farm.Game.Stage.Pointer.Up(at);
            farm.Wait(.1f);
        }
    }

    [Fact]
    public void What_is_said_of_the_market_covers_neither_its_goods_nor_the_cart_and_goes_when_it_has_been_read()
    {
        using var farm = PlayedFarm.AfterDays(4);
        farm.Game.Stage.View.Window = new(540, 960);
        farm.Wait(1);
        UIHelper.Hide<UIOfflineRevenue>();
        farm.Wait(1);
        var hall = MarketHelper.GetComponent(farm.Scene).GetComponent<MarketComponentView>()!.marketTransform.Child("Hall");
        var roof = hall.Get<SpriteView>()!.Extent.Through(hall.World).At(new(.15f, .7f));
        farm.Game.Stage.Pointer.Move(farm.Game.Stage.View.FarmToWindow.Map(roof));
        farm.Wait(1);
        Assert.Equal(L10NHelper.Text("about/market"), Label);
        var words = Glance.AreaOf(UIHelper.Visible<UIAbout>()!.View.E_Words.Node);
        foreach (var thing in (Node[])[hall, CashierCounterViewHelper.GetCurCashierCountView(farm.Scene)!.cart.Node]) Assert.False(words.Overlaps(Glance.AreaOf(thing)));
        farm.Wait(8);
        Assert.Null(Label);
    }

    /// <summary>It went far down over the road, to where it covered nothing at all.</summary>
    [Fact]
    public void What_is_said_of_the_place_for_a_solar_panel_lies_right_beside_it()
    {
        using var farm = PlayedFarm.AfterDays(4);
        farm.Game.Stage.View.Window = new(540, 960);
        farm.Wait(1);
        UIHelper.Hide<UIOfflineRevenue>();
        AdvancedResearchHelper.GetComponent(farm.Scene).AllOf(AdvancedResearchItemType.UnlockSolarEnergy).Single().LevelUpMax();
        farm.Wait(9);
        var site = ElectricityHelper.GetComponent(farm.Scene).Solar.Site()!.lockTransform;
        farm.Game.Stage.Pointer.Move(farm.Game.Stage.View.FarmToWindow.Map(site.Get<SpriteView>()!.Extent.Through(site.World).Centre));
        farm.Wait(1);
        Assert.Equal(L10NHelper.Text("about/solar_site"), Label);
        var (thing, words) = (Glance.AreaOf(site), Glance.AreaOf(UIHelper.Visible<UIAbout>()!.View.E_Words.Node));
        Assert.InRange(Math.Abs(words.Centre.Y - thing.Centre.Y) - (words.Height + thing.Height) / 2, -1000, 60);
    }

    [Fact]
    public void A_note_that_comes_leaves_the_label_to_be_read()
    {
        using var farm = new PlayedFarm();
        farm.Begin().Plant(1);
        farm.Scene.GetComponent<GuideComponent>().FinishAllGuide();
        farm.Wait(8);
        farm.Game.Stage.Pointer.Move(UIHelper.Get<UICurrencyBar>()!.View.ESSettingBtn.View.E_SettingButton.Node.Box!.MiddleInWindow);
        farm.Wait(1);
        Assert.Equal(L10NHelper.Text("about/button/icon_settings"), Label);
        farm.Scene.Answer(new("coin", L10NHelper.Text("farm/later")));
        farm.Wait(1);
        Assert.Equal(L10NHelper.Text("about/button/icon_settings"), Label);
        Assert.False(Glance.AreaOf(UIHelper.Visible<UIAbout>()!.View.E_Words.Node).Overlaps(Glance.AreaOf(UIHelper.Visible<UINote>()!.View.E_Button.Node)));
    }

    /// <summary>Also if it is over before the next frame.</summary>
    [Theory, InlineData(0), InlineData(.1)]
    public void Whoever_has_pressed_the_cart_is_not_told_what_it_is_until_he_comes_again(double seconds)
    {
        using var farm = new PlayedFarm();
        farm.Begin().Plant(1);
        farm.Scene.GetComponent<GuideComponent>().FinishAllGuide();
        farm.World.GetComponent<CashierCounterComponent>().UnlockFirst();
        farm.Wait(8);
        var view = CashierCounterViewHelper.GetCurCashierCountView(farm.Scene)!;
        view.data.saleMoney = 5;
        view.Refresh();
        var (pointer, cart) = (farm.Game.Stage.Pointer, view.cartButton.Node.Box!.MiddleInWindow);
        pointer.Move(cart);
        for (int press = 0; press < 2; press++)      // the second one finds nothing to collect
        {
            pointer.Down(cart);
            farm.Wait(seconds);
            pointer.Up(cart);
            farm.Wait(4);
            Assert.Equal((0, null), (view.data.saleMoney, Label));
        }
        pointer.Move(new(5, 5));
        farm.Wait(1);
        pointer.Move(cart);
        farm.Wait(1);
        Assert.Equal(L10NHelper.Text("about/cart"), Label);
    }

    [Fact]
    public void Everything_that_has_words_exists_and_says_it_in_few()
    {
        using var farm = new PlayedFarm();
        var assets = farm.Game.Stage.Assets;
        HashSet<string> known = [.. assets.SpriteKeys.Select(static key => key.TrimEnd([.. "0123456789_"])), .. assets.Keys("clips")];
        foreach (var text in ConfigTablesComponentSystem.Read(assets).TbL10N.DataList.Where(static text => text.Key.StartsWith("about/", StringComparison.Ordinal)))
        {
            Assert.Contains(text.Key[(text.Key.LastIndexOf('/') + 1)..], known);
            Assert.True(text.TextEn.Split(' ').Length <= 8, text.TextEn);
        }
    }
}
