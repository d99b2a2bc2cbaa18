using System.Reflection;

namespace Varnholt;

/// <summary>
/// Runs when a record of the type of its second parameter is published: <c>[Event] static void ShowWorldEventMusic(EntityScene
/// scene, ShowWorldEvent a)</c>, or with a Task as result. Its failures are logged and never reach who published.
/// With a number, as in <c>[Event(2)]</c>, it runs in that order and before those without one.
/// </summary>
class EventAttribute(int order = int.MaxValue) : CalledAttribute
{
    internal override void Register(Registry registry, MethodInfo method)
    {
        if (Parameters(method) is not [var scene, { IsValueType: true } record] || scene != typeof(EntityScene))
            throw Unfit(method, "a handler takes the scene and an event record");
        bool waits = method.ReturnType == typeof(Task);
        if (waits && this is RefreshAttribute) throw Unfit(method, "a refresh has nothing to wait for");
        var adapter = waits ? typeof(WaitingHandler<>) : this is RefreshAttribute ? typeof(RefreshHandler<>) : typeof(QuickHandler<>);
        var handler = (EventHandler)Adapt(method, adapter, record);
        handler.Order = order;
        registry.AddHandler(record, handler, method.Name);
    }
}

/// <summary>
/// An event handler that only draws anew what the player sees. However often its event comes in a frame, it runs once, at the
/// frame's end, with the latest record. For what changes many times a second, such as the money.
/// </summary>
sealed class RefreshAttribute : EventAttribute;

/// <summary>
/// Runs when a timer of that number is due, see <see cref="TimerInvokeType"/>; the parameter is the timer's owner. With a record as
/// parameter it runs when somebody invokes that number with such a record, and may have an answer.
/// </summary>
sealed class InvokeAttribute(int type) : CalledAttribute
{
    internal override void Register(Registry registry, MethodInfo method)
    {
        if (Parameters(method) is [{ IsValueType: true } record])
        {
            var kind = method.ReturnType == typeof(void)
                ? typeof(Action<>).MakeGenericType(record)
                : typeof(Func<,>).MakeGenericType(record, method.ReturnType);
            registry.AddInvoked(type, record, method.CreateDelegate(kind));
            return;
        }
        if (Parameters(method) is not [{ IsClass: true } owner])
            throw Unfit(method, "a timer's handler takes the timer's owner, any other a record");
        registry.AddTimer(type, (ITimerHandler)Adapt(method, typeof(TimerHandler<>), owner), method.Name);
    }
}

interface ITimerHandler { void Run(object? owner); }

sealed class TimerHandler<T>(Action<T> run) : ITimerHandler where T : class
{
    public void Run(object? owner) => run((owner as T)!);
}

abstract class EventHandler
{
    public int Order { get; set; }
    public string Name { get; set; } = "";
}

abstract class EventHandler<A> : EventHandler where A : struct
{
    public abstract Task Handle(EntityScene scene, A a);
}

sealed class WaitingHandler<A>(Func<EntityScene, A, Task> run) : EventHandler<A> where A : struct
{
    public override async Task Handle(EntityScene scene, A a)
    {
        try { await run(scene, a); }
        catch (Exception e) { LogPrinter.Error(e); }
    }
}

sealed class QuickHandler<A>(Action<EntityScene, A> run) : EventHandler<A> where A : struct
{
    public override Task Handle(EntityScene scene, A a)
    {
        try { run(scene, a); }
        catch (Exception e) { LogPrinter.Error(e); }
        return Task.CompletedTask;
    }
}

interface IRefresh
{
    void Run();
    void Forget();
}

sealed class RefreshHandler<A>(Action<EntityScene, A> run) : EventHandler<A>, IRefresh where A : struct
{
    EntityScene? marked;
    A latest;

    public override Task Handle(EntityScene scene, A a)
    {
        latest = a;
        if (marked == null) EntityEventSystem.Instance.RefreshLater(this);
        marked = scene;
        return Task.CompletedTask;
    }

    public void Run()
    {
        var scene = marked;
        marked = null;      // first: what it sets off may come back here
        try { if (scene is { IsDisposed: false }) run(scene, latest); }
        catch (Exception e) { LogPrinter.Error(e); }
    }

    public void Forget() => marked = null;
}
