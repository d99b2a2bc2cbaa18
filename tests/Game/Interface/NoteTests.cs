namespace Varnholt.Tests;

public class NoteTests
{
    [Fact]
    public void A_note_takes_no_press_that_the_farm_wants_unless_it_asks_and_could_be_read_and_its_place_rests_when_it_has_gone()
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
        Ask();
        farm.Wait(1);
        while (UIHelper.Visible<UINote>() != null) farm.Wait(.05);
        var pointer = farm.Game.Stage.Pointer;
        pointer.Down(at);
        farm.Wait(.05);
        pointer.Up(at);
        farm.Wait(.1);
        Assert.Equal((1, null), (led, card.lastProducer));
        farm.Wait(1);
        farm.Click(bed);
        Assert.Equal(farm.Plot(1), card.lastProducer);
    }
}
