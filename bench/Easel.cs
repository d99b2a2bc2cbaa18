using Microsoft.Xna.Framework.Graphics;
using Varnholt.Desktop;

namespace Varnholt.Bench;

/// <summary>An empty window of a telephone's size: the least that a MonoGame program can do.</summary>
sealed class BareWindow : Microsoft.Xna.Framework.Game
{
    public const int Width = 540, Height = 960;

    public BareWindow() => _ = new GraphicsDeviceManager(this)
    {
        PreferredBackBufferWidth = Width, PreferredBackBufferHeight = Height,
        GraphicsProfile = GraphicsProfile.HiDef, SynchronizeWithVerticalRetrace = false,
    };

    protected override void Draw(GameTime time) => GraphicsDevice.Clear(Color.CornflowerBlue);
}

/// <summary>Draws stages that have no window of their own.</summary>
sealed class Easel : IDisposable
{
    readonly BareWindow window = new();

    public Easel(AssetStore assets)
    {
        window.RunOneFrame();
        Pages = new(Device);
        Pages.Load(new PageLoader(assets.Pages));
        Renderer = new(Device, Pages);
        Pages.Wait();
    }

    public GraphicsDevice Device => window.GraphicsDevice;
    public Pages Pages { get; }
    public Renderer Renderer { get; }

    /// <summary>The stage as it is now, in the window.</summary>
    public void Show(Stage stage)
    {
        stage.Painter.Paint();
        Renderer.Draw(stage.Painter, stage.View.Window);
        Device.Present();
    }

    public void Dispose()
    {
        Renderer.Dispose();
        Pages.Dispose();
        window.Dispose();
    }
}
