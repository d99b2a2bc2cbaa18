namespace Varnholt;

/// <summary>
/// The wood round the farm, as far as the widest window sees. It plants itself, the same each time, wherever assets/farm/wood.txt
/// leaves it room: a few large groves whose crowns join, and clear meadows between. So no piece of it comes twice, and none
/// draws the eye away from the beds.
/// </summary>
sealed class Wood
{
    /// <summary>From one tree to the next, and how far each may stand off its place.</summary>
    const float Across = 2.1f, Down = 1.6f, AstrayX = .8f, AstrayY = .6f;
    /// <summary>Where the trees begin, counted from the edge of a glade: before them grow bushes, before these flowers.</summary>
    const float Trees = 1.6f, Ragged = 3;
    const float ShadeEach = 5.5f;
    /// <summary>How far a tree's colour may be from its kind's: in the sun, or in the shade of the others.</summary>
    const float Warmest = .24f, Coolest = .55f;
    /// <summary>How many of the round trees bloom, and how many of the others bear apples.</summary>
    const float Blossoming = .05f, Fruiting = .08f;
    /// <summary>On how many places of a meadow something low grows.</summary>
    const float Flowers = .08f;
    /// <summary>How wide groves and meadows are, and how much of the land is meadow.</summary>
    const float Grove = 17, Meadow = .52f;
    /// <summary>How wide the glades within a grove are, and how much of it they take.</summary>
    const float Opening = 7, Open = .36f;

    static readonly Color shade = new(0x1F, 0x4A, 0x2C, 0x4C), sunny = new(0xFB, 0xF6, 0xC4), shady = new(0xB4, 0xC8, 0xB8);
    static readonly string[] low = [PictureKey.GrassTuft, PictureKey.Daisy, PictureKey.GrassTuft, PictureKey.Buttercups,
        PictureKey.GrassTuft, PictureKey.Cornflowers, PictureKey.Daisy, PictureKey.Poppies, PictureKey.GrassTuft, PictureKey.Stone];

    readonly record struct Glade(Vector2 At, Vector2 Half, bool Clear);

    /// <param name="Tint">How much warmer than its kind, or cooler where it is less than nothing.</param>
    public readonly record struct Plant(string Picture, Vector2 Foot, float Size, bool Flip, float Tint);

    readonly List<Glade> glades = [];
    readonly List<(Vector2 At, Vector2 Half)> groves = [];
    Area area;

    public static Wood Read(AssetStore assets)
    {
        var wood = new Wood();
        foreach (var row in FarmPlan.Rows(assets, "wood"))
            if (row[0] == "area") wood.area = new(row.Number(1), row.Number(2), row.Number(3), row.Number(4));
            else if (row[0] is "glade" or "clear") wood.glades.Add(new(FarmPlan.Point(row, 1), FarmPlan.Point(row, 3), row[0] == "clear"));
            else if (row[0] == "grove") wood.groves.Add((FarmPlan.Point(row, 1), FarmPlan.Point(row, 3)));
            else throw row.Error($"'{row[0]}' is none of area, grove, glade, clear");
        return wood;
    }

    /// <summary>The dark ground under the trees.</summary>
    public IEnumerable<(Vector2 At, float Size, Color Color)> Shades()
    {
        foreach (var (at, cell) in Places(ShadeEach, ShadeEach))
            if (Room(at, out _) > Trees + 1 && !IsGap(at)) yield return (at, 1.6f + .6f * Chance(cell, 1), shade);
    }

    public IEnumerable<Plant> Plants()
    {
        foreach (var (middle, cell) in Places(Across, Down))
        {
            var at = middle + new Vector2(AstrayX * (2 * Chance(cell, 2) - 1), AstrayY * (2 * Chance(cell, 3) - 1));
            float room = Room(at, out bool clear), luck = Chance(cell, 4);
            if (room < 0 && clear) continue;
            string? picture = room < 0 || IsGap(at) ? luck < Flowers ? low[(int)(luck / Flowers * low.Length)] : null
                : room < Trees ? luck < .25f ? PictureKey.Bush : luck < .35f ? PictureKey.BushFlower : null
                : Wave(at, 24, 10) + (luck - .5f) * .06f > .56f ? PictureKey.TreePine
                : Chance(cell, 14) < Blossoming ? PictureKey.TreeBlossom
                : Chance(cell, 15) < Fruiting ? PictureKey.TreeApple : Broadleaf(at, cell);
            if (picture == null) continue;
            float size = .76f + .4f * Wave(at, 7, 5) + .32f * Chance(cell, 6) - (room < 2 * Trees ? .1f : 0);
            bool foremost = IsGap(at - new Vector2(0, 2 * Down));
            float warmth = .7f * Wave(at, 9, 8) + .3f * Chance(cell, 17);
            yield return new(picture, at, size, Chance(cell, 7) < .5f, foremost ? Warmest : MathHelper.Lerp(-Coolest, Warmest, warmth));
        }
    }

    /// <summary>Each kind likes its own company, with a few strangers among it.</summary>
    static string Broadleaf(Vector2 at, Point cell) => (Wave(at, 8, 16) + .9f * (Chance(cell, 18) - .5f)) switch
    {
        < .32f => PictureKey.TreeLinden,
        > .62f => PictureKey.TreeOak,
        _ => PictureKey.TreeRound,
    };

    bool IsGap(Vector2 at) => groves.Any(grove => ((at - grove.At) / grove.Half).LengthSquared() < 1)
        ? Wave(at, Opening, 19) < Open
        : .8f * Wave(at, Grove, 11) + .2f * Wave(at, 5, 13) < Meadow;

    /// <summary>
    /// Each row is shifted by a third: only the fourth has its trees above those of the first, and no crown bears a
    /// trunk.
    /// </summary>
    IEnumerable<(Vector2 At, Point Cell)> Places(float across, float down)
    {
        int row = 0;
        for (float y = area.Top; y > area.Bottom; y -= down, row++)
        {
            int column = 0;
            for (float x = area.Left + row % 3 * across / 3; x < area.Right; x += across, column++)
                yield return (new(x, y), new(column, row));
        }
    }

    /// <summary>How far the nearest glade is, less than nothing within it. Their edges are ragged, those of clear places are not.</summary>
    float Room(Vector2 at, out bool clear)
    {
        float least = float.MaxValue, ragged = Ragged * (Wave(at, 4, 12) - .5f);
        clear = false;
        foreach (var glade in glades)
        {
            float room = (((at - glade.At) / glade.Half).Length() - 1) * MathF.Min(glade.Half.X, glade.Half.Y) + (glade.Clear ? 0 : ragged);
            clear |= glade.Clear && room < 0;
            least = MathF.Min(least, room);
        }
        return least;
    }

    // ---------- chance that is the same each time

    /// <summary>From 0 to 1, in soft hills and hollows of about this width.</summary>
    static float Wave(Vector2 at, float width, int kind)
    {
        var (x, y) = (at.X / width + 100, at.Y / width + 100);
        var cell = new Point((int)x, (int)y);
        float right = MathHelper.SmoothStep(0, 1, x - cell.X), up = MathHelper.SmoothStep(0, 1, y - cell.Y);
        float Corner(int dx, int dy) => Chance(new(cell.X + dx, cell.Y + dy), kind);
        return MathHelper.Lerp(MathHelper.Lerp(Corner(0, 0), Corner(1, 0), right), MathHelper.Lerp(Corner(0, 1), Corner(1, 1), right), up);
    }

    static float Chance(Point cell, int kind)
    {
        uint mix = (uint)cell.X * 374761393 + (uint)cell.Y * 668265263 + (uint)kind * 2246822519;
        mix = (mix ^ mix >> 13) * 1274126177;
        mix = (mix ^ mix >> 16) * 2654435769;
        return (mix >> 8) / (float)(1 << 24);
    }

    /// <summary>The colour that a plant's picture is multiplied with: some stand in the sun, some in the shade.</summary>
    public static Color Lit(Color own, in Plant plant) => Color.Lerp(own, plant.Tint < 0 ? shady : sunny, MathF.Abs(plant.Tint));
}
