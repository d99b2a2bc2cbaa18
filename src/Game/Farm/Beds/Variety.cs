namespace Varnholt;

/// <summary>Beside each other two rows often grow the same. Their plants lean differently, and some are a little larger, or they would look stamped.</summary>
static class Variety
{
    static readonly (float Tilt, float Size)[] looks = [(-6, 1.06f), (5, .95f), (0, 1)];

    /// <param name="row">The number of its line.</param>
    /// <returns>So much larger it is than the others.</returns>
    public static float Vary(this SpriteView plant, int row)
    {
        var (tilt, size) = looks[row % looks.Length];
        plant.FlipX = row % 2 == 0;
        plant.Node.Rotation = tilt;
        return size;
    }
}
