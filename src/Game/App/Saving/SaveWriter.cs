using System.Buffers.Binary;
using System.Runtime.CompilerServices;
using System.Text;

namespace Varnholt;

/// <summary>A growing array of bytes; numbers are little-endian and stand side by side without padding.</summary>
sealed class SaveWriter
{
    byte[] bytes = new byte[4096];
    int length;

    public byte[] ToArray() => bytes.AsSpan(0, length).ToArray();

    public void Byte(byte value) => Reserve(1)[0] = value;

    /// <summary>A number, an enumeration or a bool, as wide as its type.</summary>
    public void Scalar<T>(T value) where T : unmanaged => Unsafe.WriteUnaligned(ref Reserve(Unsafe.SizeOf<T>())[0], value);

    public void Count(int value) => BinaryPrimitives.WriteInt32LittleEndian(Reserve(4), value);

    public void Text(string? value)
    {
        if (string.IsNullOrEmpty(value)) { Count(value == null ? -1 : 0); return; }
        int size = Encoding.UTF8.GetByteCount(value);
        Count(~size);
        Count(value.Length);
        Encoding.UTF8.GetBytes(value, Reserve(size));
    }

    Span<byte> Reserve(int size)
    {
        if (length + size > bytes.Length) Array.Resize(ref bytes, Math.Max(bytes.Length * 2, length + size));
        length += size;
        return bytes.AsSpan(length - size, size);
    }
}
