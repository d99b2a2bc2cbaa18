using System.Reflection;

namespace Varnholt;

/// <summary>
/// Finds what has signed up by an attribute: methods that the framework calls, windows, parts of the farm and their views.
/// Refuses what could never be called or would fight over one place.
/// </summary>
sealed class Registry
{
    [ThreadStatic] static Registry? game;

    readonly UnOrderMultiMapSet<Type, Type> _types = new();
    readonly Dictionary<(Type Entity, Type Kind), (object System, string Name)> systems = [];
    readonly UnOrderMultiMap<Type, EventHandler> _allEvents = new();
    readonly Dictionary<int, (ITimerHandler Handler, string Name)> _allInvokes = [];
    readonly Dictionary<(int Type, Type Record), Delegate> invoked = [];
    readonly Dictionary<string, Type> _allTypes = [];
    readonly Dictionary<Type, SortedList<int, Type>> parts = [];
    readonly SortedList<int, (Type Model, ShownByAttribute By)> views = [];
    readonly Dictionary<Type, SortedList<int, (string Name, Delegate Run)>> steps = [];

    /// <summary>
    /// Everything that the game consists of. Sought once, however many games a thread starts; a handler keeps what is to
    /// be drawn anew in its own.
    /// </summary>
    public static Registry OfGame => game ??= new(typeof(Registry).Assembly.GetTypes());

    public Registry(IEnumerable<Type> types)
    {
        foreach (var type in types)
        {
            if (type.FullName is { } name) _allTypes[name] = type;
            if (type is { IsAbstract: true, IsSealed: true }) AddMethods(type);
            else if (type is { IsAbstract: false, IsClass: true }) AddAttributes(type);
        }
        // by name where the order does not matter: that in which classes are found changes with the name of a file
        foreach (var handlers in _allEvents.Values) handlers.Sort((a, b) => (a.Order, a.Name).CompareTo((b.Order, b.Name)));
    }

    // ---------- what was found

    /// <summary>The classes that carry an attribute, in the order they were found.</summary>
    public IReadOnlySet<Type> GetTypes(Type attribute) => _types[attribute];

    public IEnumerable<Type> Types => _allTypes.Values;

    /// <summary>The type of a full name.</summary>
    public Type GetType(string typeName) =>
        _allTypes.TryGetValue(typeName, out var type) ? type : throw new KeyNotFoundException($"there is no type '{typeName}'");

    /// <summary>The system of a kind for exactly this type of entity, or null.</summary>
    public S? System<S>(Type entity) where S : class => systems.GetValueOrDefault((entity, typeof(S))).System as S;

    /// <summary>The handlers of an event record in the order they run, or null.</summary>
    public List<EventHandler>? Handlers(Type record) => _allEvents[record];

    public ITimerHandler? Timer(int type) => _allInvokes.GetValueOrDefault(type).Handler;

    public Delegate? Invoked(int type, Type record) => invoked.GetValueOrDefault((type, record));

    public IEnumerable<Type> PartsOf(Type owner) => parts.GetValueOrDefault(owner)?.Values ?? [];

    /// <summary>The parts of the farm that are shown, in the order in which their views load.</summary>
    public IEnumerable<(Type Model, ShownByAttribute By)> Views => views.Values;

    /// <summary>Runs all steps of that kind, in order. One that fails is logged, and the others still run.</summary>
    public void Run<TStep, T>(T about) where TStep : StepAttribute
    {
        if (!steps.TryGetValue(typeof(TStep), out var all)) return;
        foreach (var (_, run) in all.Values)
        {
            try { ((Action<T>)run)(about); }
            catch (Exception e) { LogPrinter.Error(e); }
        }
    }

    // ---------- finding

    void AddMethods(Type type)
    {
        const BindingFlags Own = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        foreach (var method in type.GetMethods(Own))
        {
            if (!method.IsDefined(typeof(CalledAttribute), inherit: false)) continue;
            foreach (CalledAttribute attribute in method.GetCustomAttributes(typeof(CalledAttribute), inherit: false))
                attribute.Register(this, method);
        }
    }

    void AddAttributes(Type type)
    {
        foreach (Attribute attribute in type.GetCustomAttributes(inherit: true))
        {
            switch (attribute)
            {
                case BaseAttribute found:
                    if (found.Slot is { } slot
                        && _types[found.GetType()].FirstOrDefault(t => slot.Equals(Slot(t, found.GetType()))) is { } other)
                        throw Fight(type.Name, other.Name, $"{found.GetType().Name} {slot}");
                    _types.Add(found.GetType(), type);
                    break;
                case PartOfAttribute part:
                    if (!parts.TryGetValue(part.Owner, out var all)) parts.Add(part.Owner, all = []);
                    if (!all.TryAdd(part.Order, type))
                        throw Fight(type.Name, all[part.Order].Name, $"place {part.Order} among the parts of {part.Owner.Name}");
                    break;
                case ShownByAttribute view:
                    if (!views.TryAdd(view.Order, (type, view)))
                        throw Fight(type.Name, views[view.Order].Model.Name, $"place {view.Order} among the views of the farm");
                    break;
                case FoundByAttribute found when !type.IsDefined(found.Attribute, inherit: true):
                    throw new InvalidOperationException($"{type.Name} would never be called: give it the attribute {found.Attribute.Name}");
            }
        }
    }

    static object? Slot(Type type, Type attribute) => ((BaseAttribute)type.GetCustomAttributes(attribute, inherit: true)[0]).Slot;

    static InvalidOperationException Fight(string one, string other, string place) =>
        new($"{one} and {other} both claim {place}: only one can have it");

    internal void AddSystem(Type entity, object system, string name)
    {
        var kind = system.GetType().GetInterfaces()[0];
        if (!systems.TryAdd((entity, kind), (system, name)))
            throw Fight(name, systems[(entity, kind)].Name, $"{kind.Name} of {entity.Name}");
    }

    internal void AddHandler(Type record, EventHandler handler, string name)
    {
        handler.Name = name;
        if (handler.Order != int.MaxValue && _allEvents[record]?.Find(other => other.Order == handler.Order) is { } claimed)
            throw Fight(name, claimed.Name, $"place {handler.Order} among the handlers of {record.Name}");
        _allEvents.Add(record, handler);
    }

    internal void AddTimer(int type, ITimerHandler handler, string name)
    {
        if (!_allInvokes.TryAdd(type, (handler, name))) throw Fight(name, _allInvokes[type].Name, $"timer {type}");
    }

    internal void AddInvoked(int type, Type record, Delegate handler)
    {
        if (!invoked.TryAdd((type, record), handler))
            throw Fight(handler.Method.Name, invoked[(type, record)].Method.Name, $"{record.Name} {type}");
    }

    internal void AddStep(Type kind, int order, string name, Delegate run)
    {
        if (!steps.TryGetValue(kind, out var all)) steps.Add(kind, all = []);
        if (!all.TryAdd(order, (name, run))) throw Fight(name, all[order].Name, $"{kind.Name} {order}");
    }
}
