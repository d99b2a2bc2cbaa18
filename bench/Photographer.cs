namespace Varnholt.Bench;

/// <summary>Photographs a game that plays without a window of its own, as large as a telephone.</summary>
sealed class Photographer : IDisposable
{
    readonly Stage stage;
    readonly Easel easel;

    public Photographer(Stage stage)
    {
        this.stage = stage;
        stage.View.Window = new(BareWindow.Width, BareWindow.Height);
        easel = new(stage.Assets);
    }

    /// <summary>The present picture as a PNG file.</summary>
    public void Take(string file)
    {
        stage.Painter.Paint();
        easel.Renderer.Photograph(stage.Painter, stage.View.Window, file);
    }

    public void Dispose() => easel.Dispose();
}
