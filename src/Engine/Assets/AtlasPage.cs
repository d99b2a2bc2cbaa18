using System.Buffers;
using System.Buffers.Binary;
using System.IO.Compression;
using System.Numerics;
using System.Runtime.InteropServices;
using Microsoft.Win32.SafeHandles;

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

    SafeFileHandle? held;

    public required string File { get; init; }
    public required int Width { get; init; }
    public required int Height { get; init; }

    /// <summary>
    /// One sprite with its rim and whatever is missing to a multiple of four: in half the size and in a quarter it is still made
    /// of whole pixels, and no neighbour's are among them.
    /// </summary>
    /// <param name="Pixels">Four bytes each, alpha multiplied in, from the upper left; there may be more bytes behind them.</param>
    public readonly record struct Slot(int X, int Y, int Width, int Height, byte[] Pixels);

    /// <summary>How much of a page a sprite's width or height takes.</summary>
    public static int Room(int length) => length + 2 * Gap + 3 & ~3;

    /// <summary>From now on the page can be read whatever becomes of its file: a build removes those that it has made anew.</summary>
    public SafeFileHandle Hold() => held ??= System.IO.File.OpenHandle(File, share: FileShare.Read | FileShare.Delete);

    /// <summary>The whole page. Large pages are better taken piece by piece.</summary>
    public byte[] Read()
    {
        byte[] page = new byte[Width * Height * 4];
        Unpack(ArrayPool<byte>.Shared, slot =>
        {
            int row = Math.Min(slot.Width, Width - slot.X) * 4;
            for (int line = 0; line < slot.Height && slot.Y + line < Height; line++)
                slot.Pixels.AsSpan(line * slot.Width * 4, row).CopyTo(page.AsSpan(((slot.Y + line) * Width + slot.X) * 4));
            ArrayPool<byte>.Shared.Return(slot.Pixels);
        });
        return page;
    }

    /// <summary>
    /// Hands out the sprites one by one, on several threads at once. Whoever takes one gives its pixels back to the pool.
    /// </summary>
    public void Unpack(ArrayPool<byte> pool, Action<Slot> take)
    {
        var file = Hold();
        // The taker may let them wait: without an end to their number, the system would add threads all the while.
        Parallel.ForEach(Starts(file), new ParallelOptions { MaxDegreeOfParallelism = Environment.ProcessorCount },
            start => take(Unpack(file, start, pool)));
    }

    static List<long> Starts(SafeFileHandle file)
    {
        var starts = new List<long>();
        Span<byte> length = stackalloc byte[4];
        for (long at = 0, end = RandomAccess.GetLength(file); at < end; at += Header + BinaryPrimitives.ReadInt32LittleEndian(length))
        {
            starts.Add(at);
            ReadExactly(file, length, at + 8);
        }
        return starts;
    }

    static void ReadExactly(SafeFileHandle file, Span<byte> to, long at)
    {
        for (int done = 0, more; done < to.Length; done += more)
            if ((more = RandomAccess.Read(file, to[done..], at + done)) == 0)
                throw new EndOfStreamException("a page of pictures ends too early: build the project again");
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

    static Slot Unpack(SafeFileHandle file, long start, ArrayPool<byte> pool)
    {
        Span<byte> header = stackalloc byte[Header];
        ReadExactly(file, header, start);
        int x = BinaryPrimitives.ReadUInt16LittleEndian(header), y = BinaryPrimitives.ReadUInt16LittleEndian(header[2..]);
        int width = BinaryPrimitives.ReadUInt16LittleEndian(header[4..]), height = BinaryPrimitives.ReadUInt16LittleEndian(header[6..]);
        int length = BinaryPrimitives.ReadInt32LittleEndian(header[8..]);
        byte[] packed = pool.Rent(length);
        ReadExactly(file, packed.AsSpan(0, length), start + Header);
        var slot = new Slot(x - Gap, y - Gap, Room(width), Room(height), pool.Rent(Room(width) * Room(height) * 4));
        Array.Clear(slot.Pixels);
        using (var unpacked = new DeflateStream(new MemoryStream(packed, 0, length), CompressionMode.Decompress))
            Fill(slot, width, height, unpacked);
        pool.Return(packed);
        Surround(slot, width, height);
        return slot;
    }

    static void Fill(in Slot slot, int width, int height, DeflateStream unpacked)
    {
        int row = width * 4, pitch = slot.Width * 4, first = Gap * pitch + Gap * 4;
        for (int line = 0; line < height; line++)
        {
            var pixels = slot.Pixels.AsSpan(first + line * pitch, row);
            unpacked.ReadExactly(pixels);
            if (line > 0) Add(pixels, slot.Pixels.AsSpan(first + (line - 1) * pitch, row));
        }
    }

    static void Add(Span<byte> row, ReadOnlySpan<byte> above)
    {
        int i = 0;
        for (; i <= row.Length - Vector<byte>.Count; i += Vector<byte>.Count)
            (new Vector<byte>(row[i..]) + new Vector<byte>(above[i..])).CopyTo(row[i..]);
        for (; i < row.Length; i++) row[i] += above[i];
    }

    static void Surround(in Slot slot, int width, int height)
    {
        var pixels = MemoryMarshal.Cast<byte, uint>(slot.Pixels.AsSpan());
        for (int line = Gap; line < Gap + height; line++)
        {
            int left = line * slot.Width + Gap, right = left + width - 1;
            pixels.Slice(left - Gap, Gap).Fill(pixels[left]);
            pixels.Slice(right + 1, Gap).Fill(pixels[right]);
        }
        int rim = width + 2 * Gap;
        var top = pixels.Slice(Gap * slot.Width, rim);
        var bottom = pixels.Slice((Gap + height - 1) * slot.Width, rim);
        for (int i = 1; i <= Gap; i++)
        {
            top.CopyTo(pixels[((Gap - i) * slot.Width)..]);
            bottom.CopyTo(pixels[((Gap + height - 1 + i) * slot.Width)..]);
        }
    }
}
