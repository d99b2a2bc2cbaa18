namespace Varnholt;

/// <summary>Runs the systems of entities. Each run has its own guard: a failure is logged and the others go on.</summary>
partial class EntityEventSystem
{
    readonly Queue<Updated> updates = new(), lateUpdates = new();

    /// <summary>The instance id tells whether the entity still lives the life for which it was queued.</summary>
    readonly record struct Updated(Entity Entity, long InstanceId, Action<Entity> Run);

    public void RegisterSystem(Entity entity)
    {
        if (System<IUpdateSystem>(entity) is { } system) updates.Enqueue(new(entity, entity.InstanceId, system.Run));
        if (System<ILateUpdateSystem>(entity) is { } late) lateUpdates.Enqueue(new(entity, entity.InstanceId, late.Run));
    }

    public void Update() => Run(updates);

    /// <summary>Updates every living entity once, in the order they came; who comes meanwhile starts next frame.</summary>
    static void Run(Queue<Updated> queue)
    {
        for (int left = queue.Count; left > 0; left--)
        {
            var next = queue.Dequeue();
            if (next.Entity.InstanceId != next.InstanceId) continue;
            queue.Enqueue(next);
            try { next.Run(next.Entity); }
            catch (Exception e) { LogPrinter.Error(e); }
        }
    }

    public void Awake(Entity entity)
    {
        if (System<IAwakeSystem>(entity) is not { } system) return;      // an entity may need no start
        try { system.Run(entity); }
        catch (Exception e) { LogPrinter.Error(e); }
    }

    public void Awake<A>(Entity entity, A a)
    {
        var system = System<IAwakeSystem<A>>(entity) ?? throw Unheard(entity, typeof(A));
        try { system.Run(entity, a); }
        catch (Exception e) { LogPrinter.Error(e); }
    }

    public void Awake<A, B>(Entity entity, A a, B b)
    {
        var system = System<IAwakeSystem<A, B>>(entity) ?? throw Unheard(entity, typeof(A), typeof(B));
        try { system.Run(entity, a, b); }
        catch (Exception e) { LogPrinter.Error(e); }
    }

    public void Awake<A, B, C>(Entity entity, A a, B b, C c)
    {
        var system = System<IAwakeSystem<A, B, C>>(entity) ?? throw Unheard(entity, typeof(A), typeof(B), typeof(C));
        try { system.Run(entity, a, b, c); }
        catch (Exception e) { LogPrinter.Error(e); }
    }

    public void Awake<A, B, C, D>(Entity entity, A a, B b, C c, D d)
    {
        var system = System<IAwakeSystem<A, B, C, D>>(entity) ?? throw Unheard(entity, typeof(A), typeof(B), typeof(C), typeof(D));
        try { system.Run(entity, a, b, c, d); }
        catch (Exception e) { LogPrinter.Error(e); }
    }

    public void Deserialize(Entity entity)
    {
        if (System<IDeserializeSystem>(entity) is not { } system) return;
        try { system.Run(entity); }
        catch (Exception e) { LogPrinter.Error(e); }
    }

    /// <summary>A widget whose buttons cannot be hooked up is as broken as one without them: whoever binds it is told.</summary>
    public void Bound(Entity widget) => System<IBoundSystem>(widget)?.Run(widget);

    public void Redraw(Entity widget)
    {
        if (System<IRedrawSystem>(widget) is not { } system) return;
        try { system.Run(widget); }
        catch (Exception e) { LogPrinter.Error(e); }
    }

    public Task Load(Entity view, Node place) => System<ILoadSystem>(view)?.Run(view, place) ?? Task.CompletedTask;

    public void Destroy(Entity entity)
    {
        if (System<IDestroySystem>(entity) is not { } system) return;
        try { system.Run(entity); }
        catch (Exception e) { LogPrinter.Error(e); }
    }

    S? System<S>(Entity entity) where S : class => registry.System<S>(entity.GetType());

    // Arguments that nobody takes are a slip: the types given at the call decide, not those of the values.
    static InvalidOperationException Unheard(Entity entity, params Type[] arguments)
    {
        string list = string.Join(", ", arguments.Select(t => t.Name));
        return new($"{entity.GetType().Name} was added with ({list}), but no [Awake] method takes ({entity.GetType().Name}, {list})");
    }
}
