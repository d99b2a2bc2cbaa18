using System.Reflection;

namespace Varnholt;

/// <summary>
/// How one saved class stands in the file: a byte with the number of members, then the members by their declared order.
/// The members of a saved class never change once a game was saved with them: new ones are only added at the end.
/// </summary>
sealed class SaveRecord
{
    public const byte Null = 255;
    /// <summary>Tags of 250 and more follow this byte as two.</summary>
    public const byte WideTag = 250;

    const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Dictionary<Type, SaveRecord> byType = [];
    static readonly Dictionary<int, Type> tags = typeof(SaveRecord).Assembly.GetTypes()
        .Select(type => (type, tag: type.GetCustomAttribute<SaveTagAttribute>(inherit: false)))
        .Where(t => t.tag != null).ToDictionary(t => t.tag!.Tag, t => t.type);

    readonly Type type;
    readonly int tag;
    readonly SavedField[] fields;

    SaveRecord(Type type)
    {
        this.type = type;
        tag = type.GetCustomAttribute<SaveTagAttribute>(inherit: false)?.Tag
            ?? throw new InvalidOperationException($"{type.Name} hangs in the save, but it has no [SaveTag]");
        fields = [.. FieldsOf(type).Select(SavedField.Of)];
    }

    /// <summary>All tagged classes, for checks.</summary>
    public static IReadOnlyDictionary<int, Type> Tags => tags;

    public static SaveRecord Of(Type type)
    {
        lock (byType)
        {
            if (!byType.TryGetValue(type, out var record)) byType[type] = record = new SaveRecord(type);
            return record;
        }
    }

    public static SaveRecord Of(int tag, SaveReader reader) =>
        tags.TryGetValue(tag, out var type) ? Of(type) : throw reader.Unknown($"no class has the tag {tag}");

    /// <summary>
    /// Those of the base classes first. A declared order moves a member forward, even between those of the base;
    /// without one its place in this list counts.
    /// </summary>
    internal static IEnumerable<FieldInfo> FieldsOf(Type type)
    {
        var chain = new Stack<Type>();
        for (var t = type; t != typeof(object) && t != null; t = t.BaseType) chain.Push(t);
        return chain
            .SelectMany(t => t.GetFields(Declared).OrderBy(f => f.MetadataToken))
            .Select(field => (field, member: MemberOf(field)))
            .Where(f => f.member != null)
            .Select((f, place) => (f.field, order: f.member!.Order == SaveMemberAttribute.ByPosition ? place : f.member.Order))
            .OrderBy(f => f.order)
            .Select(f => f.field);
    }

    /// <summary>A property is saved through the field behind it, which is named after it.</summary>
    static SaveMemberAttribute? MemberOf(FieldInfo field) => field.Name.StartsWith('<')
        ? field.DeclaringType!.GetProperty(field.Name[1..field.Name.IndexOf('>')], Declared)?.GetCustomAttribute<SaveMemberAttribute>()
        : field.GetCustomAttribute<SaveMemberAttribute>();

    public void WriteTag(SaveWriter writer)
    {
        if (tag < WideTag) { writer.Byte((byte)tag); return; }
        writer.Byte(WideTag);
        writer.Scalar((ushort)tag);
    }

    public void Write(SaveWriter writer, object value)
    {
        writer.Byte((byte)fields.Length);
        foreach (var field in fields) field.Write(writer, value);
    }

    public object? Read(SaveReader reader)
    {
        int members = reader.Byte();
        if (members == Null) return null;
        if (members > fields.Length) throw reader.Unknown($"{type.Name} has {fields.Length} members, not {members}");
        reader.Enter();
        object value = Activator.CreateInstance(type)!;
        for (int i = 0; i < fields.Length; i++)
            if (i < members) fields[i].Read(reader, value);
            else fields[i].Clear(value);
        reader.Leave();
        return value;
    }
}

static class SaveSerializeHelper
{
    /// <summary>The entity as a save would bring it back. It belongs to no scene yet.</summary>
    public static Entity Copy(Entity entity)
    {
        var (codec, writer) = (new EntityCodec(), new SaveWriter());
        codec.Write(writer, entity);
        return codec.Read(new SaveReader(writer.ToArray()))!;
    }

    public static byte[] Serialize<T>(T value) where T : Entity
    {
        var writer = new SaveWriter();
        new RecordCodec<T>().Write(writer, value);
        return writer.ToArray();
    }

    public static T? Deserialize<T>(byte[] bytes) where T : Entity
    {
        var reader = new SaveReader(bytes);
        var value = new RecordCodec<T>().Read(reader);
        reader.End();
        return value;
    }
}
