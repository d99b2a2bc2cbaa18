namespace Varnholt.Tests;

public class AboutTests
{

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
