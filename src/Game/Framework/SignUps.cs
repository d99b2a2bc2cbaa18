namespace Varnholt;

/// <summary>
/// The class is a component that every <typeparamref name="TOwner"/> has. They are created in the order of their numbers, since
/// each may ask for those before it; numbers that are free belong to what is not there. A save that lacks one gets it when it
/// is loaded.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
sealed class PartOfAttribute<TOwner>(int order) : PartOfAttribute(typeof(TOwner), order) where TOwner : Entity;

abstract class PartOfAttribute(Type owner, int order) : Attribute
{
    public Type Owner => owner;
    public int Order => order;
}

/// <summary>
/// The view that shows this part of a farm, and the object of the farm that is handed to it. They load in the order of
/// their numbers.
/// </summary>
[AttributeUsage(AttributeTargets.Class)]
sealed class ShownByAttribute<TView>(int order, string place) : ShownByAttribute(typeof(TView), order, place) where TView : Entity, IAwake;

abstract class ShownByAttribute(Type view, int order, string place) : Attribute
{
    public Type View => view;
    public int Order => order;
    /// <summary>Its path below the farm; empty for the farm itself.</summary>
    public string Place => place;
}

static class Parts
{
    /// <summary>Adds what its parts have signed up for and it does not have yet.</summary>
    public static void AddMissing(Entity owner)
    {
        foreach (var part in Registry.OfGame.PartsOf(owner.GetType())) if (owner.GetComponent(part) == null) owner.AddComponent(part);
    }
}
