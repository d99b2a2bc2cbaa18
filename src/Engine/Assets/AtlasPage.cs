using System.Buffers.Binary;
using System.IO.Compression;
using System.Numerics;
using System.Runtime.InteropServices;

namespace Varnholt.Engine;

/// <summary>
/// One texture full of sprites. Its file holds them one after the other, each packed by itself, so that the build copies
/// what has not changed and all cores unpack together.
/// </summary>
public sealed class AtlasPage
{
    /// <summary>Pixels round every sprite that repeat its rim: neighbours don't bleed into it, down to a quarter of its size.</summary>
    public const int Gap = 4;

    const int Header = 12;

    public required string File { get; init; }
    public required int Width { get; init; }
    public required int Height { get; init; }

    /// <summary>The pixels, four bytes each, alpha multiplied in, from the upper left.</summary>
    public byte[] Read()
    {
        byte[] file = System.IO.File.ReadAllBytes(File), page = new byte[Width * Height * 4];
        var starts = new List<int>();
        for (int at = 0; at < file.Length; at += Header + BinaryPrimitives.ReadInt32LittleEndian(file.AsSpan(at + 8))) starts.Add(at);
        Parallel.ForEach(starts, start => Unpack(file, start, page));
        return page;
    }

    /// <summary>Adds a sprite to a page's file.</summary>
    public static void Write(Stream file, int x, int y, int width, int height, ReadOnlySpan<byte> packed)
    {
        Span<byte> header = stackalloc byte[Header];
        BinaryPrimitives.WriteUInt16LittleEndian(header, (ushort)x);
        BinaryPrimitives.WriteUInt16LittleEndian(header[2..], (ushort)y);
        BinaryPrimitives.WriteUInt16LittleEndian(header[4..], (ushort)width);
        BinaryPrimitives.WriteUInt16LittleEndian(header[6..], (ushort)height);
        BinaryPrimitives.WriteInt32LittleEndian(header[8..], packed.Length);
        file.Write(header);
        file.Write(packed);
    }

    /// <summary>Every row less the one above it, which is mostly nothing, deflated.</summary>
    public static byte[] Pack(ReadOnlySpan<byte> pixels, int width)
    {
        int row = width * 4;
        byte[] changes = pixels.ToArray();
        for (int i = changes.Length - 1; i >= row; i--) changes[i] -= changes[i - row];
        var packed = new MemoryStream();
        using (var deflate = new DeflateStream(packed, CompressionLevel.Optimal)) deflate.Write(changes);
        return packed.ToArray();
    }

    void Unpack(byte[] file, int start, byte[] page)
    {
        int Short(int at) => BinaryPrimitives.ReadUInt16LittleEndian(file.AsSpan(start + at));
        int x = Short(0), y = Short(2), width = Short(4), height = Short(6), row = width * 4, pitch = Width * 4;
        using var packed = new DeflateStream(new MemoryStream(file, start + Header, file.Length - start - Header), CompressionMode.Decompress);
        int first = y * pitch + x * 4;
        for (int line = 0; line < height; line++)
        {
            var pixels = page.AsSpan(first + line * pitch, row);
            packed.ReadExactly(pixels);
            if (line > 0) Add(pixels, page.AsSpan(first + (line - 1) * pitch, row));
        }
        Surround(page, x, y, width, height);
    }

    static void Add(Span<byte> row, ReadOnlySpan<byte> above)
    {
        int i = 0;
        for (; i <= row.Length - Vector<byte>.Count; i += Vector<byte>.Count) (new Vector<byte>(row[i..]) + new Vector<byte>(above[i..])).CopyTo(row[i..]);
        for (; i < row.Length; i++) row[i] += above[i];
    }

    void Surround(byte[] page, int x, int y, int width, int height)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(page.AsSpan());
        for (int line = y; line < y + height; line++)
        {
            int left = line * Width + x, right = left + width - 1;
            pixels.Slice(left - Gap, Gap).Fill(pixels[left]);
            pixels.Slice(right + 1, Gap).Fill(pixels[right]);
        }
        var top = pixels.Slice(y * Width + x - Gap, width + 2 * Gap);
        var bottom = pixels.Slice((y + height - 1) * Width + x - Gap, width + 2 * Gap);
        for (int i = 1; i <= Gap; i++)
        {
            top.CopyTo(pixels[((y - i) * Width + x - Gap)..]);
            bottom.CopyTo(pixels[((y + height - 1 + i) * Width + x - Gap)..]);
        }
    }
}
