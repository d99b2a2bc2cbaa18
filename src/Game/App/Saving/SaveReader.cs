using System.Runtime.CompilerServices;
using System.Text;

namespace Varnholt;

/// <summary>The bytes are no save, or a damaged one.</summary>
class SaveFormatException(string message) : Exception(message);

/// <summary>They speak of what this game does not have. If they are those that were written, a newer game wrote them.</summary>
sealed class UnknownInSaveException(string message) : SaveFormatException(message);

/// <summary>
/// Reads what <see cref="SaveWriter"/> wrote, and believes none of it: every count is held against the bytes that are
/// left.
/// </summary>
sealed class SaveReader(byte[] bytes)
{
    /// <summary>Far more than any farm needs; bytes that nest deeper were made to exhaust the stack.</summary>
    const int DeepestRecord = 64;

    int at, depth;

    int Left => bytes.Length - at;

    public byte Byte() => Take(1)[0];

    public T Scalar<T>() where T : unmanaged
    {
        var span = Take(Unsafe.SizeOf<T>());
        // A bool that is neither 0 nor 1 would be true and yet unequal to true.
        if (typeof(T) == typeof(bool)) { bool value = span[0] != 0; return Unsafe.As<bool, T>(ref value); }
        return Unsafe.ReadUnaligned<T>(in span[0]);
    }

    /// <summary>How many elements follow; −1 for a collection that was null.</summary>
    public int Count(int smallestElement = 1)
    {
        int count = Scalar<int>();
        if (count < -1) throw Damaged($"a collection has {count} elements");
        if ((long)count * smallestElement > Left) throw Damaged($"a collection of {count} elements has only {Left} bytes left");
        return count;
    }

    public string? Text()
    {
        int header = Scalar<int>();
        if (header is -1 or 0) return header == 0 ? "" : null;
        if (header > 0) return Encoding.Unicode.GetString(Take(checked(header > int.MaxValue / 2 ? int.MaxValue : header * 2)));
        Scalar<int>();      // the length in characters only helps readers that allocate first
        return Encoding.UTF8.GetString(Take(~header));
    }

    public void Enter()
    {
        if (++depth > DeepestRecord) throw Damaged("records are nested too deeply");
    }

    public void Leave() => depth--;

    /// <summary>What is left over was part of the game: a count that lost a bit would cut off the whole farm unnoticed.</summary>
    public void End()
    {
        if (Left > 0) throw Damaged($"{Left} bytes are left over");
    }

    public SaveFormatException Damaged(string what) => new($"the save is damaged at byte {at}: {what}");
    public UnknownInSaveException Unknown(string what) => new($"the save is damaged or newer at byte {at}: {what}");

    ReadOnlySpan<byte> Take(int size)
    {
        if (size > Left) throw Damaged($"{size} bytes are wanted and {Left} are left");
        at += size;
        return bytes.AsSpan(at - size, size);
    }
}
