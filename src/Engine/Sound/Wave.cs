using Microsoft.Win32.SafeHandles;

namespace Varnholt.Engine;

/// <summary>Where the sound lies in a WAV file, and what its bytes mean.</summary>
public sealed record Wave(int Channels, int Rate, int BytesPerSecond, long Start, int Size)
{
    /// <summary>In seconds.</summary>
    public float Length => (float)Size / BytesPerSecond;

    /// <summary>Such a file is a row of chunks: one tells the kind of the sound, one holds it.</summary>
    public static Wave Open(string file)
    {
        using var reader = new BinaryReader(File.OpenRead(file));
        reader.BaseStream.Position = 12;
        int channels = 0, rate = 0, bytesPerSecond = 0;
        while (reader.BaseStream.Position < reader.BaseStream.Length - 8)
        {
            uint kind = reader.ReadUInt32();
            int size = reader.ReadInt32();
            long start = reader.BaseStream.Position;
            if (kind == 0x20746D66)      // "fmt "
            {
                reader.BaseStream.Position += 2;
                (channels, rate, bytesPerSecond) = (reader.ReadInt16(), reader.ReadInt32(), reader.ReadInt32());
            }
            if (kind == 0x61746164 && bytesPerSecond > 0) return new(channels, rate, bytesPerSecond, start, size);      // "data"
            reader.BaseStream.Position = start + size + (size & 1);
        }
        throw new InvalidDataException($"{file} is no WAV file");
    }

    /// <summary>Fills the buffer with what sounds from there on; behind the end it begins again. Returns where it goes on.</summary>
    public int ReadLoop(SafeFileHandle file, byte[] buffer, int from)
    {
        for (int done = 0, more; done < buffer.Length; done += more, from = (from + more) % Size)
        {
            more = RandomAccess.Read(file, buffer.AsSpan(done, Math.Min(buffer.Length - done, Size - from)), Start + from);
            if (more == 0) throw new EndOfStreamException("a sound ends too early: build the project again");
        }
        return from;
    }
}
