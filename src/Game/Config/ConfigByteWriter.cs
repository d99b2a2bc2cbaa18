/*
 * Builds config bytes in memory, front to back. Whole numbers, lengths included, go out big-endian
 * behind a first byte whose leading ones count the bytes that follow; floats and doubles are
 * fixed-size little-endian. Nothing marks a value's type, so writes must come in the order of the
 * reads.
 */
using System.Buffers.Binary;
using System.Text;

namespace Varnholt;

/// <summary>Writes what <see cref="ConfigByteReader"/> reads, each whole number in its shortest form.</summary>
sealed class ConfigByteWriter
{
    readonly MemoryStream bytes = new();

    public byte[] ToArray() => bytes.ToArray();

    public void WriteInt(int value)
    {
        // As unsigned, a negative number is at least 2^31 and takes five bytes; sign-extended to a
        // long it would take nine.
        var v = (uint)value;
        if (v < 1u << 28) WriteLong(v);
        else
        {
            bytes.WriteByte(0xF0);
            WriteTail(v, 4);
        }
    }

    public void WriteLong(long value)
    {
        var v = (ulong)value;
        // A value of 2^45 to 2^49 would fit seven bytes too, but is written with eight.
        var more = v < 1ul << 7 ? 0 : v < 1ul << 14 ? 1 : v < 1ul << 21 ? 2 : v < 1ul << 28 ? 3 : v < 1ul << 35 ? 4
            : v < 1ul << 42 ? 5 : v < 1ul << 45 ? 6 : v < 1ul << 56 ? 7 : 8;
        // For 300, more is 1: 0x80 | 300 >> 8 gives 0x81, and the tail is 0x2C.
        var leadingOnes = (byte)~(0xFF >> more);
        bytes.WriteByte(more == 8 ? leadingOnes : (byte)(leadingOnes | (byte)(v >> 8 * more)));
        WriteTail(v, more);
    }

    public void WriteFloat(float value)
    {
        Span<byte> four = stackalloc byte[4];
        BinaryPrimitives.WriteSingleLittleEndian(four, value);
        bytes.Write(four);
    }

    public void WriteDouble(double value)
    {
        Span<byte> eight = stackalloc byte[8];
        BinaryPrimitives.WriteDoubleLittleEndian(eight, value);
        bytes.Write(eight);
    }

    public void WriteBool(bool value) => bytes.WriteByte(value ? (byte)1 : (byte)0);

    public void WriteString(string value) => WriteBytes(Encoding.UTF8.GetBytes(value));

    public void WriteBytes(byte[] value)
    {
        WriteInt(value.Length);
        bytes.Write(value);
    }

    /// <summary>
    /// Highest byte first; bits above the lowest count bytes are left out, since WriteLong has
    /// already put them in the first byte.
    /// </summary>
    void WriteTail(ulong value, int count)
    {
        while (--count >= 0) bytes.WriteByte((byte)(value >> 8 * count));
    }
}
