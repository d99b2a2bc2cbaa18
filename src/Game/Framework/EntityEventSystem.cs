namespace Varnholt;

/// <summary>Brings entities and their systems together, and events and their handlers.</summary>
sealed partial class EntityEventSystem(Registry registry) : Singleton<EntityEventSystem>, ISingletonUpdate, ISingletonLateUpdate
{
    /// <summary>The classes that carry an attribute.</summary>
    public IReadOnlySet<Type> GetTypes(Type attribute) => registry.GetTypes(attribute);

    /// <summary>The classes that implement an interface.</summary>
    public IEnumerable<Type> GetTypesOf<T>() => registry.Types.Where(type => type.IsClass && typeof(T).IsAssignableFrom(type));

    /// <summary>The class of that full name, as saves and tables write it.</summary>
    public Type GetType(string typeName) => registry.GetType(typeName);

    /// <summary>Starts every handler of the record, in order, and waits for none.</summary>
    public void Publish<T>(EntityScene? scene, T a) where T : struct
    {
        if (registry.Handlers(typeof(T)) is not { } handlers) return;
        foreach (var handler in handlers) ((EventHandler<T>)handler).Handle(scene!, a).Forget();
    }

    /// <summary>Starts every handler of the record, in order, and ends when all have ended.</summary>
    public async Task PublishAsync<T>(EntityScene? scene, T a) where T : struct
    {
        if (registry.Handlers(typeof(T)) is not { } handlers) return;
        using var tasks = ListComponent<Task>.Create();
        foreach (var handler in handlers) tasks.Add(((EventHandler<T>)handler).Handle(scene!, a));
        foreach (var task in tasks) await task;
    }

    /// <summary>Calls the one handler of timers of that number at once; its failure reaches the caller.</summary>
    public void Invoke(int type, object? owner)
    {
        var handler = registry.Timer(type) ?? throw new InvalidOperationException($"Invoke error: {type}");
        handler.Run(owner);
    }

    /// <summary>The same for handlers that take a record.</summary>
    public void Invoke<A>(int type, A args) where A : struct => Invoked<Action<A>>(type, typeof(A))(args);
    /// <summary>The same for those that also have an answer.</summary>
    public T Invoke<A, T>(int type, A args) where A : struct => Invoked<Func<A, T>>(type, typeof(A))(args);

    D Invoked<D>(int type, Type record) where D : Delegate =>
        registry.Invoked(type, record) switch
        {
            D run => run,
            null => throw new InvalidOperationException($"Invoke error: {record.Name} {type}"),
            var other => throw new InvalidOperationException($"Invoke error: the handler of {record.Name} {type} is {other.Method}"),
        };

    readonly List<IRefresh> refreshes = [];

    internal void RefreshLater(IRefresh refresh) => refreshes.Add(refresh);

    /// <summary>The frame's end: what only has to be drawn anew is drawn once. What that sets off waits for the next frame.</summary>
    public void LateUpdate()
    {
        int count = refreshes.Count;
        for (int i = 0; i < count; i++) refreshes[i].Run();
        if (count > 0) refreshes.RemoveRange(0, count);
        Run(lateUpdates);
    }

    protected override void End()
    {
        foreach (var refresh in refreshes) refresh.Forget();      // handlers outlive the game
    }
}
