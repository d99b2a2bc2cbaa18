namespace Varnholt;

/// <summary>Beside each other two rows often grow the same. Their plants lean differently, some are a little larger, and what late farms have most of has several pictures, or they would look stamped.</summary>
static class Variety
{
    static readonly (float Tilt, float Size)[] looks = [(-6, 1.06f), (5, .95f), (0, 1)];

    /// <summary>Which of them stands straight, for plants that form a line.</summary>
    public const int Upright = 2;

    /// <param name="row">The number of its line or, where beds of the same line lie side by side, one of its own.</param>
    /// <returns>So much larger it is than the others.</returns>
    public static float Vary(this SpriteView plant, int row)
    {
        var (tilt, size) = looks[row % looks.Length];
        plant.FlipX = row % 4 < 2;      // also where every second number is left out
        plant.Node.Rotation = tilt;
        return size;
    }

    /// <summary>The picture of that name in every second row. Those between them bear _2 and _3 behind it, if there are such.</summary>
    public static Sprite PictureFor(this AssetStore pictures, string name, int row, object user)
    {
        string other = row % 4 == 0 ? $"{name}_2" : $"{name}_3";
        return pictures.Sprite(row % 2 == 0 && pictures.HasSprite(other) ? other : name, user);
    }
}
