using System.Runtime.CompilerServices;

namespace Varnholt;

/// <summary>How the values of one type stand in a save.</summary>
abstract class SaveCodec
{
    static readonly Dictionary<Type, SaveCodec?> known = new()
    {
        [typeof(string)] = new TextCodec(),
        [typeof(Entity)] = new EntityCodec(),
    };

    /// <summary>The codec of a type, or null if a save cannot hold it.</summary>
    public static SaveCodec? Of(Type type)
    {
        lock (known)
        {
            if (!known.TryGetValue(type, out var codec)) known[type] = codec = Make(type);
            return codec;
        }
    }

    static SaveCodec? Make(Type type)
    {
        if (type.IsPrimitive || type.IsEnum) return Make(typeof(ScalarCodec<>), type);
        if (typeof(Entity).IsAssignableFrom(type)) return Make(typeof(RecordCodec<>), type);
        if (!type.IsGenericType) return null;
        var parts = type.GetGenericArguments();
        var shape = type.GetGenericTypeDefinition();
        if (shape == typeof(HashSet<>)) return Make(typeof(CollectionCodec<,>), type, parts[0]);
        if (shape == typeof(List<>)) return Make(typeof(CollectionCodec<,>), type, parts[0]);
        if (shape != typeof(Dictionary<,>)) return null;
        return Make(parts.All(p => p.IsPrimitive || p.IsEnum) ? typeof(ScalarMapCodec<,>) : typeof(MapCodec<,>), parts);
    }

    static SaveCodec Make(Type codec, params Type[] types) => (SaveCodec)Activator.CreateInstance(codec.MakeGenericType(types))!;

    /// <summary>The fewest bytes that a value takes, to see through impossible counts.</summary>
    public virtual int Smallest => 1;
}

abstract class SaveCodec<T> : SaveCodec
{
    public abstract void Write(SaveWriter writer, T value);
    public abstract T Read(SaveReader reader);
}

sealed class ScalarCodec<T> : SaveCodec<T> where T : unmanaged
{
    public override int Smallest => Unsafe.SizeOf<T>();
    public override void Write(SaveWriter writer, T value) => writer.Scalar(value);
    public override T Read(SaveReader reader) => reader.Scalar<T>();
}

sealed class TextCodec : SaveCodec<string?>
{
    public override void Write(SaveWriter writer, string? value) => writer.Text(value);
    public override string? Read(SaveReader reader) => reader.Text();
}

/// <summary>An entity of any class: its tag comes first.</summary>
sealed class EntityCodec : SaveCodec<Entity?>
{
    public override void Write(SaveWriter writer, Entity? value)
    {
        if (value == null) { writer.Byte(SaveRecord.Null); return; }
        SaveRecord.Of(value.GetType()).WriteTag(writer);
        SaveRecord.Of(value.GetType()).Write(writer, value);
    }

    public override Entity? Read(SaveReader reader)
    {
        int tag = reader.Byte();
        if (tag > SaveRecord.WideTag) return null;
        if (tag == SaveRecord.WideTag) tag = reader.Scalar<ushort>();
        return (Entity?)SaveRecord.Of(tag, reader).Read(reader);
    }
}

/// <summary>An entity of just this class, without a tag. It is read as an object of its own, even if the tree holds it as well.</summary>
sealed class RecordCodec<T> : SaveCodec<T?> where T : Entity
{
    SaveRecord? record;

    SaveRecord Record => record ??= SaveRecord.Of(typeof(T));
    public override void Write(SaveWriter writer, T? value)
    {
        if (value == null) writer.Byte(SaveRecord.Null);
        else Record.Write(writer, value);
    }

    public override T? Read(SaveReader reader) => (T?)Record.Read(reader);
}

sealed class CollectionCodec<TCollection, T> : SaveCodec<TCollection?> where TCollection : class, ICollection<T>, new()
{
    readonly SaveCodec<T> element = (SaveCodec<T>)Of(typeof(T))!;

    public override void Write(SaveWriter writer, TCollection? value)
    {
        writer.Count(value?.Count ?? -1);
        if (value == null) return;
        foreach (var item in value) element.Write(writer, item);
    }

    public override TCollection? Read(SaveReader reader)
    {
        int count = reader.Count(element.Smallest);
        if (count < 0) return null;
        var collection = new TCollection();
        for (int i = 0; i < count; i++)
            collection.Add(element.Read(reader) ?? throw reader.Damaged("a set holds nothing where an entity should be"));
        return collection;
    }
}

sealed class MapCodec<TKey, TValue> : SaveCodec<Dictionary<TKey, TValue>?> where TKey : notnull
{
    readonly SaveCodec<TKey> key = (SaveCodec<TKey>)Of(typeof(TKey))!;
    readonly SaveCodec<TValue> value = (SaveCodec<TValue>)Of(typeof(TValue))!;

    public override void Write(SaveWriter writer, Dictionary<TKey, TValue>? map)
    {
        writer.Count(map?.Count ?? -1);
        if (map == null) return;
        foreach (var entry in map)
        {
            key.Write(writer, entry.Key);
            value.Write(writer, entry.Value);
        }
    }

    public override Dictionary<TKey, TValue>? Read(SaveReader reader)
    {
        int count = reader.Count(key.Smallest + value.Smallest);
        if (count < 0) return null;
        var map = new Dictionary<TKey, TValue>();
        for (int i = 0; i < count; i++)
            if (!map.TryAdd(key.Read(reader), value.Read(reader))) throw reader.Damaged("a map holds a key twice");
        return map;
    }
}

/// <summary>Entries of two scalars are padded to the size that the pair has in memory: the map's whole entry, then zeros.</summary>
sealed class ScalarMapCodec<TKey, TValue> : SaveCodec<Dictionary<TKey, TValue>?> where TKey : unmanaged where TValue : unmanaged
{
    static readonly int padding = Unsafe.SizeOf<Entry>() - Unsafe.SizeOf<TKey>() - Unsafe.SizeOf<TValue>();

    /// <summary>Only its size is used.</summary>
    readonly record struct Entry(TKey Key, TValue Value);

    public override void Write(SaveWriter writer, Dictionary<TKey, TValue>? map)
    {
        writer.Count(map?.Count ?? -1);
        if (map == null) return;
        foreach (var entry in map)
        {
            writer.Scalar(entry.Key);
            writer.Scalar(entry.Value);
            for (int i = 0; i < padding; i++) writer.Byte(0);
        }
    }

    public override Dictionary<TKey, TValue>? Read(SaveReader reader)
    {
        int count = reader.Count(Unsafe.SizeOf<Entry>());
        if (count < 0) return null;
        var map = new Dictionary<TKey, TValue>();
        for (int i = 0; i < count; i++)
        {
            var key = reader.Scalar<TKey>();
            if (!map.TryAdd(key, reader.Scalar<TValue>())) throw reader.Damaged("a map holds a key twice");
            for (int skip = 0; skip < padding; skip++) reader.Byte();
        }
        return map;
    }
}
