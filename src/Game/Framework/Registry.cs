namespace Varnholt;

/// <summary>
/// Finds systems and handlers among types and makes each once: they hold no state and serve every entity and call. Refuses
/// what could never be called or would fight over one place.
/// </summary>
sealed class Registry
{
    static readonly Lazy<Registry> game = new(() => new(typeof(Registry).Assembly.GetTypes()));

    readonly UnOrderMultiMapSet<Type, Type> _types = new();
    readonly Dictionary<(Type Entity, Type Kind), ISystemType> systems = [];
    readonly UnOrderMultiMap<Type, IEvent> _allEvents = new();
    readonly Dictionary<(Type Args, int Id), IInvoke> _allInvokes = [];

    /// <summary>Everything that the game consists of. Sought once, however many games a process starts.</summary>
    public static Registry OfGame => game.Value;

    public Registry(IEnumerable<Type> types)
    {
        var concrete = types.Where(t => t is { IsAbstract: false, IsClass: true }).ToList();
        foreach (var type in concrete) AddAttributes(type);
        foreach (var type in concrete) if (type.IsAssignableTo(typeof(ISystemType))) AddSystem(Make<ISystemType>(type));
        foreach (var type in GetTypes(typeof(EventAttribute))) AddHandler(Make<IEvent>(type));
        foreach (var type in GetTypes(typeof(InvokeAttribute))) AddHandler(Make<IInvoke>(type));
        foreach (var (record, handlers) in _allEvents) HandlerOrder.Sort(record, handlers);
    }

    /// <summary>The classes that carry an attribute, in the order they were found.</summary>
    public IReadOnlySet<Type> GetTypes(Type attribute) => _types[attribute];

    /// <summary>The system of a kind for exactly this type of entity, or null.</summary>
    public S? System<S>(Type entity) where S : class, ISystemType => systems.GetValueOrDefault((entity, typeof(S))) as S;

    /// <summary>The handlers of an event record in the order they run, or null.</summary>
    public List<IEvent>? Handlers(Type record) => _allEvents[record];

    public IInvoke? Handler(Type args, int id) => _allInvokes.GetValueOrDefault((args, id));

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

    void AddHandler(IEvent handler) => _allEvents.Add(handler.Type, handler);

    void AddHandler(IInvoke handler)
    {
        int id = ((InvokeAttribute)handler.GetType().GetCustomAttributes(typeof(InvokeAttribute), inherit: true)[0]).Type;
        _allInvokes.Add((handler.Type, id), handler);
    }
}
