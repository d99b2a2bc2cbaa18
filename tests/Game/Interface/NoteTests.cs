namespace Varnholt.Tests;

public class NoteTests
{
    [Fact]
    public void A_note_takes_no_press_that_the_farm_wants_unless_it_asks_and_could_be_read_and_a_press_that_comes_too_late_still_means_it()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.Plant(1);
        farm.Scene.Tell(new("card_crow", "Look at this"));
        farm.Wait(1);
        var note = UIHelper.Visible<UINote>()!.View.E_Button;
        var (at, view, bed) = (note.Node.Box!.MiddleInWindow, farm.Game.Stage.View, farm.Plot(1).GetComponent<ProducerView>().openUpgradeUIButton);
        var seen = view.Position;
        CameraHelper.SetPosition(farm.Scene, seen + view.WindowToFarm(bed.Node.Box!.MiddleInWindow) - view.WindowToFarm(at));
        farm.Wait(.1);
        farm.Click(bed);
        var card = farm.Scene.UpgradePanel()!;
        Assert.True(card.esProducerUpgradeInfo.isShow);

        CameraHelper.SetPosition(farm.Scene, seen + new Vector2(0, 30));
        farm.Wait(.5);
        float size = view.Size;
        farm.Game.Stage.Pointer.Wheel(at, -1);
        farm.Wait(.5);
        Assert.True(view.Size > size);

        int led = 0;
        void Ask() => farm.Scene.Answer(new("coin", "More of it?", () => led++));
        card.Hide();
        Ask();
        farm.Wait(2);
        CameraHelper.SetPosition(farm.Scene, view.Position + view.WindowToFarm(bed.Node.Box!.MiddleInWindow) - view.WindowToFarm(at));
        farm.Wait(.1);
        farm.Click(note);
        Assert.Equal(1, led);
        var pointer = farm.Game.Stage.Pointer;
        void PressTooLate(bool meansBed)
        {
            farm.Wait(2);
            while (UIHelper.Visible<UINote>() != null) farm.Wait(.05);
            pointer.Down(at);
            farm.Wait(.05);
            pointer.Up(at);
            farm.Wait(.1);
            Assert.Equal(meansBed, card.lastProducer != null);
            card.Hide();
        }
        farm.Scene.Answer(new("coin", "No more of it"));
        PressTooLate(meansBed: true);
        Assert.Equal(1, led);
        Ask();
        PressTooLate(meansBed: false);
        Assert.Equal(2, led);
        farm.Wait(1);
        farm.Click(bed);
        Assert.Equal(farm.Plot(1), card.lastProducer);
    }

    [Fact]
    public void Who_has_asked_has_time_to_read_the_answer_which_never_goes_from_under_his_mouse()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.Scene.Answer(new("coin", "That way!", static () => { }));
        farm.Wait(13);
        var note = UIHelper.Visible<UINote>()!;
        farm.Game.Stage.Pointer.Move(note.View.Panel.Box!.MiddleInWindow);
        farm.Wait(20);
        Assert.NotNull(UIHelper.Visible<UINote>());
        farm.Game.Stage.Pointer.Move(new(10, 900));
        farm.Wait(3);
        Assert.Null(UIHelper.Visible<UINote>());
    }

    [Fact]
    public void News_is_told_in_time_or_not_at_all_and_goes_when_it_is_no_longer_true()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.Wait(10);
        bool waits = true;
        string? Shown() => UIHelper.Visible<UINote>()?.View.E_Text.Text;
        UIHelper.Show<UISetting>();
        farm.Scene.Tell(new("coin", "Just happened"));
        farm.Scene.Tell(new("card_crow", "Somebody waits", Holds: () => waits));
        farm.Wait(10);
        UIHelper.Hide<UISetting>();
        farm.Wait(1);
        Assert.Equal("Somebody waits", Shown());
        farm.Scene.Tell(new("card_crow", "Two are waiting", Holds: () => waits));
        Assert.Equal("Two are waiting", Shown());
        waits = false;
        farm.Wait(.5);
        Assert.Null(Shown());
    }

    [Fact]
    public void None_comes_while_levels_are_bought_in_several_goes()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.Wallet.Money = 1e6;
        farm.Plant(1).GetComponent<ProducerView>().OpenCard();
        farm.Wait(10);
        var price = farm.Scene.UpgradePanel()!.esProducerUpgradeInfo.View.ESMoneyBtn.View.E_MoneyButton;
        farm.Hand.Hold(price, 1);
        farm.Scene.Tell(new("card_crow", "Crows", Holds: static () => true));
        for (int go = 0; go < 3; go++)
        {
            farm.Wait(2.5);
            Assert.Null(UIHelper.Visible<UINote>());
            farm.Hand.Hold(price, 1);
        }
        farm.Wait(5);
        Assert.NotNull(UIHelper.Visible<UINote>());
    }

    [Fact]
    public void None_comes_between_a_price_and_the_hand_that_waits_on_it_for_coins()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.Plant(1);
        farm.Scene.Tell(new("coin", "First"));
        farm.Wait(1);
        var (card, view, pointer) = (UIHelper.Visible<UINote>()!.View.Panel.Box!.MiddleInWindow, farm.Game.Stage.View, farm.Game.Stage.Pointer);
        farm.Wait(10);
        var price = farm.Plot(2).GetComponent<ProducerView>().esProducerUnlockInfo.View.uiTransform;
        CameraHelper.SetPosition(farm.Scene, view.Position + view.WindowToFarm(price.Box!.MiddleInWindow) - view.WindowToFarm(card));
        farm.Wait(1);
        pointer.Move(price.Box!.MiddleInWindow);
        farm.Scene.Tell(new("coin", "Second"));
        farm.Wait(10);
        Assert.Null(UIHelper.Visible<UINote>());
        pointer.Move(new(10, 900));
        farm.Wait(1);
        Assert.Equal("Second", UIHelper.Visible<UINote>()?.View.E_Text.Text);
    }
}
