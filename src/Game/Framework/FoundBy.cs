namespace Varnholt;

/// <summary>An attribute by which start-up finds the classes that carry it.</summary>
abstract class BaseAttribute : Attribute
{
    /// <summary>What only one class may claim, such as a window. Null claims nothing.</summary>
    public virtual object? Slot => null;
}

/// <summary>Stands on a base class: what derives from it is found by this attribute, so start-up refuses a class that lacks it.</summary>
[AttributeUsage(AttributeTargets.Class)]
sealed class FoundByAttribute(Type attribute) : Attribute
{
    public Type Attribute => attribute;
}
