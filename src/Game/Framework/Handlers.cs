namespace Varnholt;

/// <summary>An attribute by which start-up finds the classes that carry it.</summary>
abstract class BaseAttribute : Attribute
{
    /// <summary>What only one class may claim: a window, a timer's id. Null claims nothing.</summary>
    public virtual object? Slot => null;
}

/// <summary>Stands on a base class: what derives from it is found by this attribute, so start-up refuses a class that lacks it.</summary>
[AttributeUsage(AttributeTargets.Class)]
sealed class FoundByAttribute(Type attribute) : Attribute
{
    public Type Attribute => attribute;
}

/// <summary>Marks a handler of events.</summary>
[AttributeUsage(AttributeTargets.Class)]
sealed class EventAttribute : BaseAttribute;

/// <summary>Marks a handler that is called by a number, such as a <see cref="TimerInvokeType"/>.</summary>
[AttributeUsage(AttributeTargets.Class)]
sealed class InvokeAttribute(int type) : BaseAttribute
{
    public int Type => type;
    public override object Slot => type;
}

interface IEvent { Type Type { get; } }

/// <summary>Reacts to one kind of event record. Its failures are logged and never reach who published.</summary>
[FoundBy(typeof(EventAttribute))]
abstract class AEvent<A> : IEvent where A : struct
{
    public Type Type => typeof(A);

    protected abstract Task Run(EntityScene scene, A a);

    public async Task Handle(EntityScene scene, A a)
    {
        try { await Run(scene, a); }
        catch (Exception e) { LogPrinter.Error(e); }
    }
}

/// <summary>A handler that has nothing to wait for.</summary>
abstract class AQuickEvent<A> : AEvent<A> where A : struct
{
    protected abstract void Do(EntityScene scene, A a);

    protected sealed override Task Run(EntityScene scene, A a)
    {
        Do(scene, a);
        return Task.CompletedTask;
    }
}

interface IInvoke { Type Type { get; } }

[FoundBy(typeof(InvokeAttribute))]
abstract class AInvokeHandler<A> : IInvoke where A : struct
{
    public Type Type => typeof(A);
    public abstract void Handle(A a);
}

/// <summary>What a timer hands to its handler: the owner given when it was made.</summary>
struct TimerCallback
{
    public object? Args;
}

/// <summary>What happens when a timer is due. <typeparamref name="T"/> is the timer's owner.</summary>
abstract class ATimer<T> : AInvokeHandler<TimerCallback> where T : class
{
    public override void Handle(TimerCallback a) => Run((a.Args as T)!);

    /// <param name="t">Null if the timer was made without an owner of this type.</param>
    protected abstract void Run(T t);
}
