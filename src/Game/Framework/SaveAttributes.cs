namespace Varnholt;

/// <summary>Marks the entities that a save holds below their parent.</summary>
interface ISerializeToEntity;

/// <summary>The number by which the save file tells the saved classes apart. Once written it never changes.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
sealed class SaveTagAttribute(int tag) : Attribute
{
    public int Tag => tag;
}

/// <summary>
/// Components that come with every entity of the class and that it cannot work without: a save that lacks one is damaged.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
sealed class HoldsAttribute(params Type[] parts) : Attribute
{
    public Type[] Parts => parts;
}

/// <summary>
/// A member that is saved. Rules of the config tables may stand beside it, such as [RefersTo] and [Within]: a save that breaks one is
/// played only if there is no better one. A number without bounds may be 0 or more.
/// </summary>
/// <remarks>Without an order number it takes its place in the list of saved members, base class first.</remarks>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
sealed class SaveMemberAttribute(int order = SaveMemberAttribute.ByPosition) : Attribute
{
    public const int ByPosition = -1;
    public int Order => order;
}
