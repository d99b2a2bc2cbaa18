using System.Text.RegularExpressions;
using SkiaSharp;

namespace Varnholt.Content;

/// <summary>Income and money over the minutes of play, each line of the grid a hundred times the one below, and what opened when.</summary>
static partial class PaceChart
{
    const int Width = 1600, Height = 900, Left = 70, Bottom = 840, Top = 40;

    public static void Draw(PaceRun run, string file)
    {
        using var surface = SKSurface.Create(new SKImageInfo(Width, Height));
        var canvas = surface.Canvas;
        canvas.Clear(SKColors.White);
        using var font = new SKFont(SKTypeface.FromFile(Path.Combine(Sources.Folder, "fonts", "Baloo2-ExtraBold.ttf")), 15);
        using var ink = new SKPaint { Color = SKColors.Black, IsAntialias = true };
        using var grid = new SKPaint { Color = new SKColor(0xFFDDDDDD) };

        double end = run.Curve[^1].Time;
        int decades = (int)Math.Ceiling(Math.Log10(run.Curve.Max(point => Math.Max(point.Money, point.Income))));
        // The first hour takes half the width.
        float X(double time) => Left + (Width - 2 * Left) * (float)(time < 3600 ? time / 7200 : 0.5 + (time - 3600) / (end - 3600) / 2);
        float Y(double value) => Bottom - (Bottom - Top) * (float)(Math.Log10(Math.Max(1, value)) / decades);

        for (int decade = 0; decade <= decades; decade += 2)
        {
            canvas.DrawLine(Left, Y(Math.Pow(10, decade)), Width - Left, Y(Math.Pow(10, decade)), grid);
            Write($"1e{decade}", 15, Y(Math.Pow(10, decade)) + 5, ink);
        }
        for (int minute = 0; minute <= 60; minute += 10) Write($"{minute} min", X(minute * 60) - 15, Bottom + 25, ink);
        foreach (var day in run.Curve.Where(point => point.Day % 5 == 0).GroupBy(point => point.Day)) Write($"day {day.Key}", X(day.First().Time), Bottom + 25, ink);

        int legend = 0;
        Line(point => point.Money, new SKColor(0xFFE0A020), "money");
        Line(point => point.StatedIncome, new SKColor(0xFFB0D0B0), "income that rewards count on");
        Line(point => point.Income, new SKColor(0xFF208040), "income");

        float row = 0;
        foreach (var moment in run.Moments.Where(moment => moment.What is "lab UnlockTrain" || Milestone().IsMatch(moment.What)))
        {
            float x = X(moment.Time), y = Top + 18 * (row++ % 12);
            canvas.DrawLine(x, y, x, Bottom, grid);
            Write(moment.What, x + 3, y + 12, ink);
        }
        using var image = surface.Snapshot();
        using var stream = File.Create(file);
        image.Encode(SKEncodedImageFormat.Png, 100).SaveTo(stream);

        void Write(string text, float x, float y, SKPaint colour) => canvas.DrawText(text, x, y, SKTextAlign.Left, font, colour);

        void Line(Func<PacePoint, double> value, SKColor colour, string name)
        {
            using var pen = new SKPaint { Color = colour, StrokeWidth = 2, IsAntialias = true };
            foreach (var (from, to) in run.Curve.Zip(run.Curve.Skip(1))) canvas.DrawLine(X(from.Time), Y(value(from)), X(to.Time), Y(value(to)), pen);
            Write(name, Left + 20, Top + 20 * ++legend, pen);
        }
    }

    [GeneratedRegex("^ring|^region|finished$")]
    private static partial Regex Milestone();
}
