namespace Varnholt;

// What an entity implements to have systems of a kind; an update system needs no marker. Those for awake also tell which
// arguments an add takes.
interface IAwake;
interface IAwake<A>;
interface IAwake<A, B>;
interface IAwake<A, B, C>;
interface IDeserialize;
interface IDestroy;

/// <summary>
/// Stateless code for one moment in the life of one entity type, found by its base class alone.
/// <see cref="Kind"/> is the interface by which it is called.
/// </summary>
interface ISystemType
{
    Type Type { get; }
    Type Kind { get; }
}

interface IAwakeSystem : ISystemType { void Run(Entity entity); }
interface IAwakeSystem<A> : ISystemType { void Run(Entity entity, A a); }
interface IAwakeSystem<A, B> : ISystemType { void Run(Entity entity, A a, B b); }
interface IAwakeSystem<A, B, C> : ISystemType { void Run(Entity entity, A a, B b, C c); }
interface IDeserializeSystem : ISystemType { void Run(Entity entity); }
interface IDestroySystem : ISystemType { void Run(Entity entity); }
interface IUpdateSystem : ISystemType { void Run(Entity entity); }

/// <summary>Runs when a new entity has been added, never for one that was loaded.</summary>
abstract class AwakeSystem<T> : IAwakeSystem where T : Entity, IAwake
{
    public Type Type => typeof(T);
    public Type Kind => typeof(IAwakeSystem);
    public void Run(Entity entity) => Awake((T)entity);
    protected abstract void Awake(T self);
}

abstract class AwakeSystem<T, A> : IAwakeSystem<A> where T : Entity, IAwake<A>
{
    public Type Type => typeof(T);
    public Type Kind => typeof(IAwakeSystem<A>);
    public void Run(Entity entity, A a) => Awake((T)entity, a);
    protected abstract void Awake(T self, A a);
}

abstract class AwakeSystem<T, A, B> : IAwakeSystem<A, B> where T : Entity, IAwake<A, B>
{
    public Type Type => typeof(T);
    public Type Kind => typeof(IAwakeSystem<A, B>);
    public void Run(Entity entity, A a, B b) => Awake((T)entity, a, b);
    protected abstract void Awake(T self, A a, B b);
}

abstract class AwakeSystem<T, A, B, C> : IAwakeSystem<A, B, C> where T : Entity, IAwake<A, B, C>
{
    public Type Type => typeof(T);
    public Type Kind => typeof(IAwakeSystem<A, B, C>);
    public void Run(Entity entity, A a, B b, C c) => Awake((T)entity, a, b, c);
    protected abstract void Awake(T self, A a, B b, C c);
}

/// <summary>Runs once when an entity read from the save has entered the scene with everything below it.</summary>
abstract class DeserializeSystem<T> : IDeserializeSystem where T : Entity, IDeserialize
{
    public Type Type => typeof(T);
    public Type Kind => typeof(IDeserializeSystem);
    public void Run(Entity entity) => Deserialize((T)entity);
    protected abstract void Deserialize(T self);
}

/// <summary>Runs when the entity is disposed and its members are gone; parent and domain are still there.</summary>
abstract class DestroySystem<T> : IDestroySystem where T : Entity, IDestroy
{
    public Type Type => typeof(T);
    public Type Kind => typeof(IDestroySystem);
    public void Run(Entity entity) => Destroy((T)entity);
    protected abstract void Destroy(T self);
}

/// <summary>Runs once a frame, from the frame after the entity came.</summary>
abstract class UpdateSystem<T> : IUpdateSystem where T : Entity
{
    public Type Type => typeof(T);
    public Type Kind => typeof(IUpdateSystem);
    public void Run(Entity entity) => Update((T)entity);
    protected abstract void Update(T self);
}
