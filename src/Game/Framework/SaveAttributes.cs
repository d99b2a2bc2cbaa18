namespace Varnholt;

/// <summary>Marks the entities that a save holds below their parent.</summary>
interface ISerializeToEntity;

/// <summary>The number by which the save file tells the saved classes apart. Once written it never changes.</summary>
[AttributeUsage(AttributeTargets.Class, Inherited = false)]
sealed class SaveTagAttribute(int tag) : Attribute
{
    public int Tag => tag;
}

/// <summary>A member that is saved. Without an order number it takes its place in the list of saved members, base class first.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
sealed class SaveMemberAttribute(int order = SaveMemberAttribute.ByPosition) : Attribute
{
    public const int ByPosition = -1;
    public int Order => order;
}
