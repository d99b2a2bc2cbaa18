using System.Reflection;

namespace Varnholt;

// What an entity implements to have systems of a kind; an update system needs no marker. Those for awake also tell which
// arguments an add takes.
interface IAwake;
interface IAwake<A>;
interface IAwake<A, B>;
interface IAwake<A, B, C>;
interface IAwake<A, B, C, D>;
interface IDeserialize;
interface IDestroy;

/// <summary>Marks the code for one moment in the life of an entity type, that of the method's first parameter.</summary>
abstract class SystemAttribute(params Type[] adapters) : CalledAttribute
{
    internal override void Register(Registry registry, MethodInfo method)
    {
        var parameters = Parameters(method);
        if (parameters.Length == 0 || parameters.Length > adapters.Length)
            throw Unfit(method, $"{GetType().Name} wants an entity and at most {adapters.Length - 1} arguments");
        registry.AddSystem(parameters[0], Adapt(method, adapters[parameters.Length - 1], parameters), method.Name);
    }
}

/// <summary>
/// Runs when a new entity has been added, never for one that was loaded. Further parameters are the arguments of the add.
/// </summary>
sealed class AwakeAttribute() : SystemAttribute(typeof(AwakeSystem<>), typeof(AwakeSystem<,>), typeof(AwakeSystem<,,>),
    typeof(AwakeSystem<,,,>), typeof(AwakeSystem<,,,,>));
/// <summary>Runs once when an entity read from the save has entered the scene with everything below it.</summary>
sealed class DeserializeAttribute() : SystemAttribute(typeof(DeserializeSystem<>));
/// <summary>Runs when the entity is disposed and its members are gone; parent and domain are still there.</summary>
sealed class DestroyAttribute() : SystemAttribute(typeof(DestroySystem<>));
/// <summary>Runs once a frame, from the frame after the entity came.</summary>
sealed class UpdateAttribute() : SystemAttribute(typeof(UpdateSystem<>));
/// <summary>Runs once a frame when everything has moved, the camera too: for what follows something.</summary>
sealed class LateUpdateAttribute() : SystemAttribute(typeof(LateUpdateSystem<>));

/// <summary>Runs when a widget has been tied to its object and everything inside it to theirs: the place to hook up its buttons.</summary>
sealed class BoundAttribute() : SystemAttribute(typeof(BoundSystem<>));

/// <summary>
/// Shows a widget of the main screen as things are: whether it is there, and with what. Its events ask for that by <see
/// cref="MainScreen.Refresh{T}"/>.
/// </summary>
sealed class RedrawAttribute() : SystemAttribute(typeof(RedrawSystem<>));

/// <summary>
/// Runs when a view of something on the farm has got its place, with its bound fields filled: <c>[Load] static void
/// Load(this MarketView self, Node place)</c>, or with a Task as result.
/// </summary>
sealed class LoadAttribute : CalledAttribute
{
    internal override void Register(Registry registry, MethodInfo method)
    {
        if (Parameters(method) is not [var view, var place] || place != typeof(Node))
            throw Unfit(method, "a view is loaded with its place, a node");
        registry.AddSystem(view,
            Adapt(method, method.ReturnType == typeof(Task) ? typeof(WaitingLoadSystem<>) : typeof(LoadSystem<>), view), method.Name);
    }
}

interface IAwakeSystem { void Run(Entity entity); }
interface IAwakeSystem<A> { void Run(Entity entity, A a); }
interface IAwakeSystem<A, B> { void Run(Entity entity, A a, B b); }
interface IAwakeSystem<A, B, C> { void Run(Entity entity, A a, B b, C c); }
interface IAwakeSystem<A, B, C, D> { void Run(Entity entity, A a, B b, C c, D d); }
interface IDeserializeSystem { void Run(Entity entity); }
interface IDestroySystem { void Run(Entity entity); }
interface IUpdateSystem { void Run(Entity entity); }
interface ILateUpdateSystem { void Run(Entity entity); }
interface IBoundSystem { void Run(Entity entity); }
interface IRedrawSystem { void Run(Entity entity); }
interface ILoadSystem { Task Run(Entity view, Node place); }

sealed class AwakeSystem<T>(Action<T> run) : IAwakeSystem where T : Entity, IAwake
{
    public void Run(Entity entity) => run((T)entity);
}

sealed class AwakeSystem<T, A>(Action<T, A> run) : IAwakeSystem<A> where T : Entity, IAwake<A>
{
    public void Run(Entity entity, A a) => run((T)entity, a);
}

sealed class AwakeSystem<T, A, B>(Action<T, A, B> run) : IAwakeSystem<A, B> where T : Entity, IAwake<A, B>
{
    public void Run(Entity entity, A a, B b) => run((T)entity, a, b);
}

sealed class AwakeSystem<T, A, B, C>(Action<T, A, B, C> run) : IAwakeSystem<A, B, C> where T : Entity, IAwake<A, B, C>
{
    public void Run(Entity entity, A a, B b, C c) => run((T)entity, a, b, c);
}

sealed class AwakeSystem<T, A, B, C, D>(Action<T, A, B, C, D> run) : IAwakeSystem<A, B, C, D> where T : Entity, IAwake<A, B, C, D>
{
    public void Run(Entity entity, A a, B b, C c, D d) => run((T)entity, a, b, c, d);
}

sealed class DeserializeSystem<T>(Action<T> run) : IDeserializeSystem where T : Entity, IDeserialize
{
    public void Run(Entity entity) => run((T)entity);
}

sealed class DestroySystem<T>(Action<T> run) : IDestroySystem where T : Entity, IDestroy
{
    public void Run(Entity entity) => run((T)entity);
}

sealed class UpdateSystem<T>(Action<T> run) : IUpdateSystem where T : Entity
{
    public void Run(Entity entity) => run((T)entity);
}

sealed class LateUpdateSystem<T>(Action<T> run) : ILateUpdateSystem where T : Entity
{
    public void Run(Entity entity) => run((T)entity);
}

sealed class BoundSystem<T>(Action<T> run) : IBoundSystem where T : Widget
{
    public void Run(Entity entity) => run((T)entity);
}

sealed class RedrawSystem<T>(Action<T> run) : IRedrawSystem where T : Widget
{
    public void Run(Entity entity) => run((T)entity);
}

sealed class LoadSystem<T>(Action<T, Node> run) : ILoadSystem where T : Entity
{
    public Task Run(Entity view, Node place)
    {
        run((T)view, place);
        return Task.CompletedTask;
    }
}

sealed class WaitingLoadSystem<T>(Func<T, Node, Task> run) : ILoadSystem where T : Entity
{
    public Task Run(Entity view, Node place) => run((T)view, place);
}
