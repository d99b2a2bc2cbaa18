using System.Globalization;

namespace Varnholt;

/// <summary>
/// Ground, wood, fence and all that stands about without a part in the game. What nobody can walk behind belongs to the
/// picture of the ground; the rest is sorted by its foot among plants and people.
/// </summary>
static class Scenery
{
    /// <summary>Below which order of the ground's layer lie lawn, paths and clearings, and from where on things stand on them.</summary>
    const int Standing = 10000;
    /// <summary>As high as the tallest tree is drawn, and half as wide as its crown.</summary>
    const float Tall = 3.8f, HalfWide = 1.9f;

    /// <summary>
    /// Puts everything under the farm's "环境". Things that a clip brings or takes away are gathered below "from/CLIP" and
    /// "until/CLIP", those that it brings hidden at first.
    /// </summary>
    public static void Build(AssetStore assets, Node environment)
    {
        int line = 0;
        foreach (string text in File.ReadLines(assets.FileOf("farm", "decor")).Skip(1)) Add(assets, environment, text.Split('\t'), ++line);
        var fence = Child(environment, "栅栏");
        foreach (var row in FarmPlan.Rows(assets, "fence"))
        {
            var piece = new Node(row[2], fence) { Position = FarmPlan.Point(row, 0) };
            piece.Add(Stand(assets.Sprite(row[2], row.Where), piece.Position, flipped: row.Count > 3));
        }
    }

    static void Add(AssetStore assets, Node environment, string[] words, int line)
    {
        string where = $"decor.txt({line + 1})";
        string Word(int column) => column < words.Length ? words[column] : "";
        float Number(int column, float other) => Word(column) == "" ? other
            : float.TryParse(words[column], NumberStyles.Float, CultureInfo.InvariantCulture, out float number) ? number : throw new InvalidDataException($"{where}: '{words[column]}' is no number");

        var sprite = assets.Sprite(Word(1), where);
        var at = new Vector2(Number(2, 0), Number(3, 0));
        var view = Word(0) switch
        {
            "ground" => new SpriteView { SortLayer = SortLayers.Ground, Order = line },
            "stand" => Stand(sprite, at),
            _ => throw new InvalidDataException($"{where}: the layer '{Word(0)}' is neither ground nor stand"),
        };
        view.Sprite = sprite;
        view.FlipX = Word(6) == "1";
        if (Word(7) != "") view.Color = Colour(Word(7), where);
        var node = new Node(Word(1), Group(environment, Word(8), Word(9))) { Position = at, Scale = new(Number(4, 1)), Rotation = Number(5, 0) };
        node.Add(view);
    }

    static SpriteView Stand(Sprite sprite, Vector2 foot, bool flipped = false) => new()
    {
        Sprite = sprite,
        FlipX = flipped,
        SortLayer = IsAmongThings(foot) ? SortLayers.Plants : SortLayers.Ground,
        Order = DepthOrder.Of(foot.Y) + (IsAmongThings(foot) ? 0 : Standing),
    };

    static Node Group(Node environment, string from, string until)
    {
        if (until != "") return Child(Child(environment, "until"), until);
        if (from == "") return environment;
        var group = Child(Child(environment, "from"), from);
        group.Active = false;
        return group;
    }

    internal static Node Child(Node parent, string name) => parent.Find(name) ?? new Node(name, parent);

    /// <summary>Somebody may stand or drive behind a thing with its foot here, or something grows there.</summary>
    static bool IsAmongThings(Vector2 foot)
    {
        for (float up = 0; up <= Tall; up += Tall / 4)
            if (IsLively(foot + new Vector2(-HalfWide, up)) || IsLively(foot + new Vector2(0, up)) || IsLively(foot + new Vector2(HalfWide, up))) return true;
        return false;
    }

    /// <summary>The wheel of beds, the arch over it, the market street and the road.</summary>
    static bool IsLively(Vector2 p) => Vector2.Distance(p, new(0, 5)) < 14.2f || Vector2.Distance(p / new Vector2(14.6f, 7.2f), new(0, 22.6f / 7.2f)) < 1
        || p.Y is > -18.4f and < -3.4f && (MathF.Abs(p.X) < 16.2f || p.Y < -14);

    static Color Colour(string text, string where) =>
        text.Length == 9 && text[0] == '#' && uint.TryParse(text.AsSpan(1), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out uint value)
            ? new Color((byte)(value >> 24), (byte)(value >> 16), (byte)(value >> 8), (byte)value)
            : throw new InvalidDataException($"{where}: '{text}' is no colour such as #CDE57924");
}

/// <summary>What stands lower in the farm lies in front.</summary>
static class DepthOrder
{
    /// <summary>One order for each tenth of a unit, cut towards zero.</summary>
    public static int Of(float worldY) => -(int)(worldY * 10);
}
