using System.Buffers.Binary;
using System.Text;

namespace Varnholt;

/// <summary>A config file that cannot be read.</summary>
sealed class ConfigFormatError(string message = "", Exception? inner = null) : Exception(message, inner);

/// <summary>Reads one config table's bytes from front to back. A read that needs more bytes than are left takes none.</summary>
sealed class ConfigByteReader(ArraySegment<byte> bytes)
{
    int position;

    public int BytesLeft => bytes.Count - position;

    /// <summary>Whole numbers are big-endian; the first byte's leading ones tell how many bytes follow.</summary>
    public int ReadInt()
    {
        var first = Peek();
        return first < 0xF0 ? (int)ReadCompact(Math.Min(3, LeadingOnes(first)), first) : (int)ReadCompact(4, 0);
    }

    public int ReadCount() => ReadInt();

    public long ReadLong()
    {
        var first = Peek();
        return (long)ReadCompact(LeadingOnes(first), first);
    }

    public float ReadFloat() => BinaryPrimitives.ReadSingleLittleEndian(Take(4));

    public double ReadDouble() => BinaryPrimitives.ReadDoubleLittleEndian(Take(8));

    public bool ReadBool() => Take(1)[0] != 0;

    public string ReadString()
    {
        var start = position;
        var count = ReadCount();
        if (count <= 0) return "";
        if (count > BytesLeft)
        {
            position = start;
            throw new ConfigFormatError();
        }
        return Encoding.UTF8.GetString(Take(count));
    }

    /// <summary>A count and as many bytes, which are not copied.</summary>
    public ArraySegment<byte> ReadBytes()
    {
        int count = ReadCount();
        Take(count);
        return bytes.Slice(position - count, count);
    }

    public Vector3 ReadVector3() => new(ReadFloat(), ReadFloat(), ReadFloat());

    byte Peek() => BytesLeft > 0 ? bytes[position] : throw new ConfigFormatError();

    static int LeadingOnes(byte value) => System.Numerics.BitOperations.LeadingZeroCount((uint)(byte)~value) - 24;

    /// <summary>The bits of the first byte that belong to the value, then <paramref name="more"/> bytes.</summary>
    ulong ReadCompact(int more, byte first)
    {
        var taken = Take(more + 1);
        ulong value = (uint)(first & (0x7F >> more));
        foreach (var next in taken[1..]) value = value << 8 | next;
        return value;
    }

    ReadOnlySpan<byte> Take(int count)
    {
        if (count > BytesLeft) throw new ConfigFormatError();
        position += count;
        return bytes.AsSpan(position - count, count);
    }
}
