namespace Varnholt;

/// <summary>Brings entities and their systems together, and events and their handlers.</summary>
sealed partial class EntityEventSystem(Registry registry) : Singleton<EntityEventSystem>, ISingletonUpdate
{
    /// <summary>The classes that carry an attribute.</summary>
    public IReadOnlySet<Type> GetTypes(Type attribute) => registry.GetTypes(attribute);

    /// <summary>Starts every handler of the record, in order, and waits for none.</summary>
    public void Publish<T>(EntityScene? scene, T a) where T : struct
    {
        if (registry.Handlers(typeof(T)) is not { } handlers) return;
        foreach (var handler in handlers) ((AEvent<T>)handler).Handle(scene!, a).Forget();
    }

    /// <summary>Starts every handler of the record, in order, and ends when all have ended.</summary>
    public async Task PublishAsync<T>(EntityScene? scene, T a) where T : struct
    {
        if (registry.Handlers(typeof(T)) is not { } handlers) return;
        using var tasks = ListComponent<Task>.Create();
        foreach (var handler in handlers) tasks.Add(((AEvent<T>)handler).Handle(scene!, a));
        foreach (var task in tasks) await task;
    }

    /// <summary>Calls the one handler of that number at once; its failure reaches the caller.</summary>
    public void Invoke<A>(int type, A args) where A : struct
    {
        var handler = registry.Handler(typeof(A), type) ?? throw new InvalidOperationException($"Invoke error: {typeof(A).Name} {type}");
        ((AInvokeHandler<A>)handler).Handle(args);
    }
}
