/*
 * Lays out moving content as one sheet of still pictures. Draw collects a row for each state of
 * the matching clips and for each matching effect; Row poses an actor through its animator, while
 * EffectStrip plays the effect, and both draw with the same SoftScreen. Lay then sets the names
 * and pictures side by side and counts on every row having the same number of frames.
 */
using System.IO.Enumeration;
using Microsoft.Xna.Framework;
using SkiaSharp;
using Varnholt.Engine;

namespace Varnholt.Content;

/// <summary>
/// Movements for the eye: each state of a clip file and each effect as a row of frames. Shows the content as it was built
/// last.
/// </summary>
sealed class Strips(AssetStore assets, int cell)
{
    const int Width = 1500, Label = 150;
    static readonly Color lawn = new(0xA9, 0xD4, 0x57);

    readonly SoftScreen screen = new(assets);
    /// <summary>
    /// As many cells as fit into the width, within limits: cells of 150 give 10 frames, cells of 40
    /// give 20 and not 37. Row divides by one less than this, so it must stay above 1.
    /// </summary>
    readonly int frames = Math.Clamp(Width / cell, 3, 20);

    public static int Draw(string which, string picture, string cell = "150") =>
        new Strips(AssetStore.Load(AssetStore.FindFolder(), half: false), int.Parse(cell)).Draw(which, picture);

    int Draw(string which, string picture)
    {
        var rows = new List<(string Name, List<SKImage> Frames)>();
        foreach (string key in assets.Keys("clips"))
        {
            // An empty pattern takes every key; otherwise '*' and '?' are wildcards, and upper and
            // lower case differ.
            if (which != "" && !FileSystemName.MatchesSimpleExpression(which, key, false)) continue;
            foreach (var state in assets.Clips.Get(key).States) rows.Add(($"{key} {state.Name} {state.Seconds}", Row(key, state)));
        }
        foreach (string key in assets.Keys("effects"))
            if (which == "" || FileSystemName.MatchesSimpleExpression(which, key, false))
                rows.Add(EffectStrip.Row(assets, screen, key, frames, cell, lawn));
        if (rows.Count == 0) throw new ContentError(which, 1, "there are neither clips nor effects of this name");
        using var sheet = Lay(rows);
        Preview.Save(sheet, picture);
        return 0;
    }

    List<SKImage> Row(string key, ClipState state)
    {
        var stage = new Stage(assets);
        var actor = Actor(stage, key, state);
        var animator = actor.Get<Animator>()!;
        var seen = new Area(float.MaxValue, float.MaxValue, float.MinValue, float.MinValue);
        // Goes through the whole clip once just to measure, so that one view holds every pose and
        // the actor keeps its scale from cell to cell.
        for (int frame = 0; frame < frames; frame++)
        {
            animator.Hold(state.Name, frame / (frames - 1f));
            seen = Around(seen, actor);
        }
        stage.View.Position = seen.Centre;
        stage.View.Size = MathF.Max(seen.Width, seen.Height) * .55f;
        var pictures = new List<SKImage>();
        for (int frame = 0; frame < frames; frame++)
        {
            // The end of a loop is its start again, so it stops one frame short: 10 frames stand
            // at 0, .1 and on to .9. A clip that ends goes from 0 to 1 in steps of a ninth.
            animator.Hold(state.Name, frame / (state.Loops ? frames : frames - 1f));
            pictures.Add(screen.Draw(stage, new Point(cell, cell), lawn));
        }
        return pictures;
    }

    /// <summary>The figure, or for clips that belong to a template a plant that stands in for each part.</summary>
    static Node Actor(Stage stage, string key, ClipState state)
    {
        if (stage.Assets.Clips.Get(key).Figure is { } plan)
        {
            var figure = Figure.Make(key, stage.Root);
            // A part with neither sprite nor children would move unseen, so a fruit is put there.
            foreach (var part in plan.Parts)
                if (part.Sprite == null && figure.Part(part.Name).Children.Count == 0)
                    figure.Put(part.Name, stage.Assets.Sprite("fruit_tomato"));
            return figure.Node;
        }
        var actor = new Node(key, stage.Root);
        if (state.Lines.Any(line => line.Part == ".")) actor.Add(StandIn(stage, key));
        foreach (string part in state.Lines.Select(line => line.Part).Distinct())
        {
            var at = actor;
            if (part != ".") foreach (string name in part.Split('/')) at = at.Find(name) ?? new Node(name, at);
            if (at != actor) at.Add(StandIn(stage, key));
        }
        // Added once all nodes that the lines of this state name are in place.
        actor.Add(new Animator { Clips = key });
        return actor;
    }

    static SpriteView StandIn(Stage stage, string key) =>
        new() { Sprite = stage.Assets.Sprite(stage.Assets.HasSprite(key) ? key : "crop_tomato_4") };

    /// <summary>
    /// Widens the area by the node's own sprite, scaled by .01 to the units of the world, then by
    /// all its children. A node whose view is missing or not running adds nothing itself, but its
    /// children still count.
    /// </summary>
    static Area Around(Area seen, Node node)
    {
        if (node.Get<SpriteView>() is { Running: true, Sprite: { } sprite })
        {
            var own = sprite.Place.Through(node.World * new Affine(.01f, 0, 0, .01f, 0, 0));
            seen = new(MathF.Min(seen.Left, own.Left), MathF.Min(seen.Bottom, own.Bottom), MathF.Max(seen.Right, own.Right),
                MathF.Max(seen.Top, own.Top));
        }
        foreach (var child in node.Children) seen = Around(seen, child);
        return seen;
    }

    SKImage Lay(List<(string Name, List<SKImage> Frames)> rows)
    {
        // Every cell has 2 pixels more for a gap: 10 frames of 150 make a sheet 150 + 10 * 152 =
        // 1670 wide.
        using var surface = SKSurface.Create(new SKImageInfo(Label + frames * (cell + 2), rows.Count * (cell + 2)));
        var canvas = surface.Canvas;
        canvas.Clear(SKColors.White);
        using var latin = new SKFont(SKTypeface.FromFile(Path.Combine(Sources.Folder, "fonts", "Baloo2-ExtraBold.ttf")), 17);
        using var chinese = new SKFont(SKTypeface.FromFile(Path.Combine(Sources.Folder, "fonts", "ChineseRound.ttf")), 17);
        using var ink = new SKPaint { IsAntialias = true, Color = new SKColor(0x6B, 0x3E, 0x1E) };
        for (int row = 0; row < rows.Count; row++)
        {
            int y = row * (cell + 2);
            // Each word of a name stands on its own line, 22 pixels below the last. A word with
            // even one sign that the Latin font lacks is drawn whole in the Chinese one.
            foreach (var (word, line) in rows[row].Name.Split(' ')
                .Select((word, line) => (word, line))) canvas.DrawText(word, 6, y + 26 + line * 22, SKTextAlign.Left,
                latin.ContainsGlyphs(word) ? latin : chinese, ink);
            for (int frame = 0; frame < frames; frame++)
                canvas.DrawImage(rows[row].Frames[frame], Label + frame * (cell + 2), y, SKSamplingOptions.Default);
        }
        return surface.Snapshot();
    }
}
