namespace Varnholt.Tests;

public class NoteTests
{
    [Fact]
    public void A_note_takes_no_press_that_the_farm_wants()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.Plant(1);
        bool led = false;
        farm.Scene.Tell(new("card_crow", "Look at this", () => led = true));
        farm.Wait(1);
        var note = UIHelper.Visible<UINote>()!.View.E_Button;
        var (at, view, bed) = (note.Node.Box!.MiddleInWindow, farm.Game.Stage.View, farm.Plot(1).GetComponent<ProducerView>().openUpgradeUIButton);
        var seen = view.Position;
        CameraHelper.SetPosition(farm.Scene, seen + view.WindowToFarm(bed.Node.Box!.MiddleInWindow) - view.WindowToFarm(at));
        farm.Wait(.1);
        farm.Click(bed);
        Assert.True(!led && farm.Scene.UpgradePanel()!.esProducerUpgradeInfo.isShow);

        CameraHelper.SetPosition(farm.Scene, seen + new Vector2(0, 30));
        farm.Wait(.5);
        float size = view.Size;
        farm.Game.Stage.Pointer.Wheel(at, -1);
        farm.Wait(.5);
        Assert.True(view.Size > size && !led);
        farm.Click(note);
        Assert.True(led);
    }
}
