namespace Varnholt;

/// <summary>
/// Knows all systems and handlers. Each class is made once, by <see cref="AddTypes"/>, and serves every entity and call.
/// </summary>
sealed partial class EntityEventSystem : Singleton<EntityEventSystem>, ISingletonUpdate
{
    readonly UnOrderMultiMapSet<Type, Type> _types = new();
    readonly Dictionary<(Type Entity, Type Kind), ISystemType> systems = [];
    readonly UnOrderMultiMap<Type, IEvent> _allEvents = new();
    readonly Dictionary<(Type Args, int Id), IInvoke> _allInvokes = [];

    /// <summary>The classes that carry an attribute, in the order they were added.</summary>
    public IReadOnlySet<Type> GetTypes(Type attribute) => _types[attribute];

    /// <summary>Finds systems and handlers among the types; refuses what could never be called or would fight over one place.</summary>
    public void AddTypes(IEnumerable<Type> types)
    {
        var concrete = types.Where(t => t is { IsAbstract: false, IsClass: true }).ToList();
        foreach (var type in concrete) AddAttributes(type);
        foreach (var type in concrete) if (type.IsAssignableTo(typeof(ISystemType))) AddSystem(Make<ISystemType>(type));
        foreach (var type in GetTypes(typeof(EventAttribute))) AddEvent(Make<IEvent>(type));
        foreach (var type in GetTypes(typeof(InvokeAttribute))) AddInvoke(Make<IInvoke>(type));
        foreach (var (record, handlers) in _allEvents) HandlerOrder.Sort(record, handlers);
    }

    void AddAttributes(Type type)
    {
        foreach (BaseAttribute attribute in type.GetCustomAttributes(typeof(BaseAttribute), inherit: true))
        {
            if (attribute.Slot is { } slot && _types[attribute.GetType()].FirstOrDefault(t => slot.Equals(Slot(t, attribute.GetType()))) is { } other)
                throw new InvalidOperationException($"{type.Name} and {other.Name} both claim {attribute.GetType().Name} {slot}: only one can have it");
            _types.Add(attribute.GetType(), type);
        }
        foreach (FoundByAttribute found in type.GetCustomAttributes(typeof(FoundByAttribute), inherit: true))
        {
            if (!_types.Contains(found.Attribute, type))
                throw new InvalidOperationException($"{type.Name} would never be called: give it the attribute {found.Attribute.Name}");
        }
    }

    static object? Slot(Type type, Type attribute) => ((BaseAttribute)type.GetCustomAttributes(attribute, inherit: true)[0]).Slot;

    static T Make<T>(Type type) where T : class => Activator.CreateInstance(type) as T
        ?? throw new InvalidOperationException($"{type.Name} carries the attribute of a handler but is no {typeof(T).Name}");

    void AddSystem(ISystemType system)
    {
        if (!systems.TryAdd((system.Type, system.Kind), system))
            throw new InvalidOperationException($"{system.GetType().Name} and {systems[(system.Type, system.Kind)].GetType().Name} are the same kind of system for {system.Type.Name}: make them one");
    }

    void AddEvent(IEvent handler) => _allEvents.Add(handler.Type, handler);

    void AddInvoke(IInvoke handler)
    {
        int id = ((InvokeAttribute)handler.GetType().GetCustomAttributes(typeof(InvokeAttribute), inherit: true)[0]).Type;
        _allInvokes.Add((handler.Type, id), handler);
    }

    // ---------- events

    /// <summary>Starts every handler of the record, in order, and waits for none.</summary>
    public void Publish<T>(EntityScene? scene, T a) where T : struct
    {
        if (_allEvents[typeof(T)] is not { } handlers) return;
        foreach (var handler in handlers) ((AEvent<T>)handler).Handle(scene!, a).Forget();
    }

    /// <summary>Starts every handler of the record, in order, and ends when all have ended.</summary>
    public async Task PublishAsync<T>(EntityScene? scene, T a) where T : struct
    {
        if (_allEvents[typeof(T)] is not { } handlers) return;
        using var tasks = ListComponent<Task>.Create();
        foreach (var handler in handlers) tasks.Add(((AEvent<T>)handler).Handle(scene!, a));
        foreach (var task in tasks) await task;
    }

    /// <summary>Calls the one handler of that number at once; its failure reaches the caller.</summary>
    public void Invoke<A>(int type, A args) where A : struct
    {
        if (!_allInvokes.TryGetValue((typeof(A), type), out var handler)) throw new InvalidOperationException($"Invoke error: {typeof(A).Name} {type}");
        ((AInvokeHandler<A>)handler).Handle(args);
    }
}
