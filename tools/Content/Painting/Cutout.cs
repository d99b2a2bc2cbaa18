using System.Buffers.Binary;
using Microsoft.Xna.Framework;
using Varnholt.Engine;

namespace Varnholt.Content;

/// <summary>
/// A painted picture without what is empty round it. It is cut at multiples of four pixels, so that in half the size and in a
/// quarter it looks as if nothing had been cut, and keeps an empty line at each cut, which its rim on the page repeats.
/// </summary>
sealed record Cutout(Rectangle Place, byte[] Packed)
{
    const int Header = 16;

    /// <summary>As the cache keeps it.</summary>
    public static byte[] Of(ReadOnlySpan<byte> pixels, int width, int height)
    {
        var place = Filled(pixels, width, height);
        byte[] part = new byte[place.Width * place.Height * 4];
        for (int line = 0; line < place.Height; line++)
            pixels.Slice(((place.Y + line) * width + place.X) * 4, place.Width * 4).CopyTo(part.AsSpan(line * place.Width * 4));
        byte[] header = new byte[Header];
        int at = 0;
        foreach (int number in (ReadOnlySpan<int>)[place.X, place.Y, place.Width, place.Height])
            BinaryPrimitives.WriteInt32LittleEndian(header.AsSpan(4 * at++), number);
        return [.. header, .. AtlasPage.Pack(part, place.Width)];
    }

    public static Cutout Read(byte[] kept)
    {
        int Number(int at) => BinaryPrimitives.ReadInt32LittleEndian(kept.AsSpan(4 * at));
        return new(new(Number(0), Number(1), Number(2), Number(3)), kept[Header..]);
    }

    static Rectangle Filled(ReadOnlySpan<byte> pixels, int width, int height)
    {
        int left = width, top = height, right = 0, bottom = 0;
        for (int y = 0; y < height; y++)
        {
            var row = pixels.Slice(y * width * 4, width * 4);
            int first = row.IndexOfAnyExcept((byte)0);
            if (first < 0) continue;
            (left, right) = (Math.Min(left, first / 4), Math.Max(right, row.LastIndexOfAnyExcept((byte)0) / 4 + 1));
            (top, bottom) = (Math.Min(top, y), y + 1);
        }
        if (right == 0) return new(0, 0, width, height);
        (left, top) = (Math.Max(0, left - 1) & ~3, Math.Max(0, top - 1) & ~3);
        return new(left, top, Math.Min(width, right + 4 & ~3) - left, Math.Min(height, bottom + 4 & ~3) - top);
    }
}
