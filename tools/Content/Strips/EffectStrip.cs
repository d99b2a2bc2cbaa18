/*
 * Shows an effect as a row of pictures by playing it twice. The first run only measures what the
 * effect covers at the chosen moments; the second sets the view to that area and draws, so every
 * picture has the same place and scale. This works because both runs build the same stage and
 * advance it by the same steps.
 */
using Microsoft.Xna.Framework;
using SkiaSharp;
using Varnholt.Engine;

namespace Varnholt.Content;

/// <summary>An effect from its start to its end; of one without end, a second in the middle.</summary>
static class EffectStrip
{
    public static (string Name, List<SKImage> Frames) Row(AssetStore assets, SoftScreen screen, string key, int frames, int cell,
        Color background)
    {
        // Turned inside out, so that the first point met sets all four sides.
        var seen = new Area(float.MaxValue, float.MaxValue, float.MinValue, float.MinValue);
        float length = Play(assets, key, frames, (stage, _) => seen = Around(seen, stage));
        var pictures = new List<SKImage>();
        Play(assets, key, frames, (stage, _) =>
        {
            stage.View.Position = seen.Centre;
            stage.View.Size = MathF.Max(seen.Width, seen.Height) * .52f;
            pictures.Add(screen.Draw(stage, new Point(cell, cell), background));
        });
        return ($"{key} {length:0.##} {MathF.Max(seen.Width, seen.Height):0.#}units", pictures);
    }

    /// <summary>The same each time, since every stage deals its nodes the same dice.</summary>
    static float Play(AssetStore assets, string key, int frames, Action<Stage, int> look)
    {
        var stage = new Stage(assets);
        stage.View.Window = new Point(1000, 1000);
        if (key[0] is not ('飞' or '钱')) Bed(stage);
        var effect = new Node(key, stage.Root).Add(new Effect { Kind = key });
        if (key.StartsWith('飞')) effect.Fly(new Node("target", stage.Root) { Position = new(4, 7) }, key == "飞钱" ? 10 : 2);
        // The half frame on top keeps the last look before the end. An effect of 1 s in 10 frames
        // has steps of .095 s; the first look comes at .04 s and the last at about .9 s.
        float length = effect.Length, step = float.IsFinite(length) ? length / (frames + .5f) : .1f;
        // An endless effect runs for 3 s first, so that the row shows it in full flow.
        if (!float.IsFinite(length)) for (int i = 0; i < 60; i++) stage.Advance(.05f);
        for (int frame = 0; frame < frames; frame++)
        {
            for (int part = 0; part < 4; part++)
            {
                stage.Advance(frame == 0 ? .01f : step / 4);
                stage.Painter.Paint();
            }
            look(stage, frame);
        }
        return length;
    }

    /// <summary>To see how large it is.</summary>
    static void Bed(Stage stage)
    {
        foreach (string sprite in (string[])["plot_dry", "crop_tomato_3"])
            new Node(sprite,
                stage.Root) { Scale = new(.8f) }.Add(new SpriteView { Sprite = stage.Assets.Sprite(sprite),
                SortLayer = SortLayers.Plants });
    }

    /// <summary>
    /// Vertices lie in window pixels, four to a quad; the inverse brings them back to the units in
    /// which the view is set.
    /// </summary>
    static Area Around(Area seen, Stage stage)
    {
        var back = stage.View.FarmToWindow.Inverse();
        for (int i = 0; i < stage.Painter.Front.Quads * 4; i++)
        {
            var at = back.Map(stage.Painter.Front.Vertices[i].Position);
            seen = new(MathF.Min(seen.Left, at.X), MathF.Min(seen.Bottom, at.Y), MathF.Max(seen.Right, at.X), MathF.Max(seen.Top, at.Y));
        }
        return seen;
    }
}
