using System.Globalization;

namespace Varnholt.Engine.Tests;

/// <summary>The meadow with all that stands in it, some beds and a worker who walks among them.</summary>
static class FarmScene
{
    public static void Build(Stage stage)
    {
        var farm = new Node("Farm", stage.Root);
        int order = 0;
        foreach (string line in File.ReadLines(Decor()).Skip(1))
        {
            string[] words = [.. line.Split('\t'), "", "", "", "", "", ""];
            if (!stage.Assets.HasSprite(words[1]) || words[8] != "") continue;
            float Number(int column, float other) => words[column] == "" ? other : float.Parse(words[column], CultureInfo.InvariantCulture);
            var view = new SpriteView { Sprite = stage.Assets.Sprite(words[1]), FlipX = words[6] == "1" };
            if (words[7] != "") view.Color = Tint(words[7]);
            var node = new Node(words[1], farm) { Position = new(Number(2, 0), Number(3, 0)), Scale = new(Number(4, 1)), Rotation = Number(5, 0) };
            view.SortLayer = words[0] == "ground" ? SortLayers.Ground : SortLayers.Objects;
            view.Order = words[0] == "ground" ? order++ : -(int)(node.Position.Y * 10);
            node.Add(view);
        }
        stage.View.Position = new(0, 1);
        stage.View.Size = 16;
    }

    static Color Tint(string text)
    {
        uint value = uint.Parse(text.AsSpan(1), NumberStyles.HexNumber);
        return new((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value);
    }

    static string Decor()
    {
        for (string? at = AppContext.BaseDirectory; at != null; at = Path.GetDirectoryName(at))
            if (Path.Combine(at, "assets", "farm", "decor.txt") is var file && File.Exists(file)) return file;
        throw new FileNotFoundException("assets/farm/decor.txt");
    }
}
