namespace Varnholt.Engine;

/// <summary>
/// A letter's outline together with the same a little lower, as one picture that the letter is laid upon. Each pixel
/// knows its exact distance to the letter, so the edge is as smooth as the letter's own.
/// </summary>
static class Outline
{
    [ThreadStatic] static List<(Vector2 From, Vector2 To)>? lines;

    /// <summary>Takes the letter's own pixels and place, which becomes that of the outline.</summary>
    public static byte[] Paint(in Letter letter, float size, float shift, byte[] inside, ref Rectangle place)
    {
        float radius = size * Letters.Outline, lowered = size * Letters.Lowered;
        int side = (int)MathF.Ceiling(radius + 1), below = side + (int)MathF.Ceiling(lowered);
        var room = new Rectangle(place.X - side, place.Y - side, place.Width + 2 * side, place.Height + side + below);
        var distances = new float[room.Width * room.Height];      // squared
        Array.Fill(distances, float.MaxValue);
        lines ??= [];
        lines.Clear();
        letter.Face.Trace(letter.Glyph, size, shift, lines);
        foreach (var (from, to) in lines)
        {
            var corner = new Vector2(room.X + .5f, room.Y + .5f);      // a pixel's middle
            Near(distances, room, from - corner, to - corner, radius + 1);
            Near(distances, room, from - corner + new Vector2(0, lowered), to - corner + new Vector2(0, lowered), radius + 1);
        }

        var pixels = new byte[distances.Length];
        for (int i = 0; i < pixels.Length; i++)
            if (distances[i] < float.MaxValue) pixels[i] = (byte)(Math.Clamp(radius + .5f - MathF.Sqrt(distances[i]), 0, 1) * 255 + .5f);
        for (int y = 0; y < place.Height; y++)
            for (int x = 0; x < place.Width; x++)
            {
                ref byte pixel = ref pixels[(y + side) * room.Width + x + side];
                pixel = Math.Max(pixel, inside[y * place.Width + x]);
            }
        place = room;
        return pixels;
    }

    /// <summary>Tells all pixels within reach how close this line comes to them.</summary>
    static void Near(float[] distances, in Rectangle room, Vector2 from, Vector2 to, float reach)
    {
        int left = Math.Max(0, (int)MathF.Ceiling(MathF.Min(from.X, to.X) - reach)), right = Math.Min(room.Width - 1,
            (int)(MathF.Max(from.X, to.X) + reach));
        int top = Math.Max(0, (int)MathF.Ceiling(MathF.Min(from.Y, to.Y) - reach)), bottom = Math.Min(room.Height - 1,
            (int)(MathF.Max(from.Y, to.Y) + reach));
        var way = to - from;
        float perLength = 1 / MathF.Max(1e-6f, way.LengthSquared());
        for (int y = top; y <= bottom; y++)
            for (int x = left; x <= right; x++)
            {
                float dx = x - from.X, dy = y - from.Y;
                float t = Math.Clamp((dx * way.X + dy * way.Y) * perLength, 0, 1);
                dx -= way.X * t;
                dy -= way.Y * t;
                float distance = dx * dx + dy * dy;
                ref float nearest = ref distances[y * room.Width + x];
                if (distance < nearest) nearest = distance;
            }
    }
}
