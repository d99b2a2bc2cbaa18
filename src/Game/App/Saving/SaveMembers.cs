using System.Reflection;
using System.Reflection.Emit;

namespace Varnholt;

/// <summary>Gives the place of a field inside an object, to read it there or to write it.</summary>
delegate ref T FieldPlace<T>(object owner);

/// <summary>One saved field of a class: how it goes into the bytes and comes back.</summary>
abstract class SavedField
{
    public abstract void Write(SaveWriter writer, object owner);
    public abstract void Read(SaveReader reader, object owner);
    /// <summary>What a field gets that an older save does not hold.</summary>
    public abstract void Clear(object owner);

    public static SavedField Of(FieldInfo field)
    {
        var codec = SaveCodec.Of(field.FieldType) ?? throw new InvalidOperationException(
            $"{field.DeclaringType!.Name}.{field.Name} is saved, and a save cannot hold a {field.FieldType.Name}");
        return (SavedField)Activator.CreateInstance(typeof(SavedField<>).MakeGenericType(field.FieldType), field, codec)!;
    }
}

sealed class SavedField<T>(FieldInfo field, SaveCodec<T> codec) : SavedField
{
    readonly FieldPlace<T> place = PlaceOf(field);

    public override void Write(SaveWriter writer, object owner) => codec.Write(writer, place(owner));
    public override void Read(SaveReader reader, object owner) => place(owner) = codec.Read(reader);
    public override void Clear(object owner) => place(owner) = default!;

    /// <summary>Reflection is asked once; from then on a field costs a call.</summary>
    static FieldPlace<T> PlaceOf(FieldInfo field)
    {
        var method = new DynamicMethod(field.Name, typeof(T).MakeByRefType(), [typeof(object)], field.DeclaringType!, skipVisibility: true);
        var code = method.GetILGenerator();
        code.Emit(OpCodes.Ldarg_0);
        code.Emit(OpCodes.Castclass, field.DeclaringType!);
        code.Emit(OpCodes.Ldflda, field);
        code.Emit(OpCodes.Ret);
        return method.CreateDelegate<FieldPlace<T>>();
    }
}
