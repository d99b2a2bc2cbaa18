namespace Varnholt.Desktop;

/// <summary>The meadow with all that stands in it, as the game builds it. Nothing of it has a part in the game.</summary>
static class FarmScene
{
    public static void Build(Stage stage)
    {
        var wind = new Wind();
        var farm = new Node("Farm", stage.Root);
        farm.Add(wind);
        Scenery.Build(stage.Assets, farm, wind);
        stage.View.Position = new(0, 1);
        stage.View.Size = 16;
    }
}
