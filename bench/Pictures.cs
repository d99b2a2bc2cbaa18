using System.Diagnostics;
using Microsoft.Xna.Framework.Graphics;
using Varnholt.Desktop;

namespace Varnholt.Bench;

/// <summary>What drawing costs, beside MonoGame's own SpriteBatch and beside an empty window.</summary>
static class Pictures
{
    /// <summary>Buttons with their texts, as a busy window has them: 2,000 quads of sprites and letters in turns.</summary>
    public static Measurement OfManyQuads()
    {
        var assets = AssetStore.Load(AssetStore.FindFolder(), half: true);
        using var easel = new Easel(assets);
        var stage = new Stage(assets);
        stage.View.Window = new(easel.Device.Viewport.Width, easel.Device.Viewport.Height);
        Fill(stage, assets);

        void Ours() => easel.Show(stage);
        Ours();
        using var batch = new SpriteBatch(easel.Device);
        var quads = Quads(stage.Painter.Front, easel.Pages);
        void Plain()
        {
            easel.Device.Clear(Color.Green);
            batch.Begin();
            foreach (var (texture, to, from, color) in quads) batch.Draw(texture, to, from, color);
            batch.End();
            easel.Device.Present();
        }
        double ours = double.MaxValue, plain = double.MaxValue;
        for (int round = 0; round < 8; round++)
        {
            ours = Math.Min(ours, Time(Ours));
            plain = Math.Min(plain, Time(Plain));
        }
        return new($"a frame of {quads.Length} quads, ratio to a plain SpriteBatch", ours / plain, 1.05);
    }

    static double Time(Action frame)
    {
        var clock = Stopwatch.StartNew();
        for (int i = 0; i < 100; i++) frame();
        return clock.Elapsed.TotalSeconds;
    }

    static void Fill(Stage stage, AssetStore assets)
    {
        var screen = new Node("Screen", stage.Root);
        screen.Add(new Canvas { OnScreen = true });
        string[] icons = [PictureKey.Coin, PictureKey.Gem, PictureKey.Star, PictureKey.Ticket,
            PictureKey.FruitTomato, PictureKey.EmployeeHead];
        for (int i = 0; i < 154; i++)
        {
            var cell = new Node("Cell", screen);
            cell.MakeBox().Size = new(84, 84);
            cell.Position = new(i % 11 * 96 - 480, i / 11 * 130 - 845);
            cell.Add(new Image { Sprite = assets.Sprite(icons[i % icons.Length]) });
            var text = new Node("Text", cell);
            text.MakeBox().Size = new(96, 40);
            text.Add(new Label { Text = $"{i + 100}.{i % 9}K", FontSize = 28, Outline = new Color(60, 30, 10) });
        }
    }

    static (Texture2D, Rectangle, Rectangle, Color)[] Quads(DrawList list, Pages pages) =>
    [
        .. list.Runs.SelectMany(run => Enumerable.Range(run.FirstQuad, run.Quads).Select(quad =>
        {
            var (texture, first, last) = (pages[run.Page], list.Vertices[quad * 4], list.Vertices[quad * 4 + 3]);
            static Rectangle Between(Vector2 a, Vector2 b) => new((int)a.X, (int)a.Y, (int)(b.X - a.X), (int)(b.Y - a.Y));
            var size = new Vector2(texture.Width, texture.Height);
            return (texture, Between(first.Position, last.Position), Between(first.Uv * size, last.Uv * size), first.Color);
        })),
    ];

    // ---------- the start

    /// <summary>From the start of the process to the first picture, the shortest of some starts each.</summary>
    public static Measurement OfTheStart()
    {
        double game = double.MaxValue, empty = double.MaxValue;
        for (int i = 0; i < 8; i++)
        {
            game = Math.Min(game, FirstPicture(typeof(Renderer), "--size", "540x960", "--seconds", "0"));
            empty = Math.Min(empty, FirstPicture(typeof(Pictures), "empty-window"));
        }
        return new($"first picture after {game:0} ms, ratio to an empty window", game / empty, 1.3);
    }

    static double FirstPicture(Type program, params string[] words)
    {
        using var run = Process.Start(new ProcessStartInfo("dotnet", ["exec", program.Assembly.Location, .. words])
        {
            RedirectStandardError = true,
            Environment = { ["XDG_DATA_HOME"] = Path.GetTempPath(), ["LOCALAPPDATA"] = Path.GetTempPath() },
        })!;
        string log = run.StandardError.ReadToEnd();
        run.WaitForExit();
        string[] told = log.Split(' ');
        int after = Array.IndexOf(told, "after");
        return after > 0 ? double.Parse(told[after + 1]) : throw new InvalidOperationException($"no picture was drawn:\n{log}");
    }

    /// <summary>Another process runs this.</summary>
    public static void ShowEmptyWindow()
    {
        using var window = new BareWindow();
        window.RunOneFrame();
        LogPrinter.Info($"first picture after {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds:f0} ms");
    }
}
