#nullable disable annotations      // who asks for a parent or a member knows whether it is there: no '!' at thousands of calls

namespace Varnholt;

[Flags]
enum EntityStatus : byte
{
    None = 0,
    /// <summary>Goes back to the object pool when it is disposed.</summary>
    IsFromPool = 1,
    /// <summary>Known to <see cref="Root"/> and to the frame queues.</summary>
    IsRegister = 2,
    /// <summary>Hangs under its parent as a component, else as a child.</summary>
    IsComponent = 4,
    /// <summary>Its deserialize systems have run or are not needed.</summary>
    IsCreated = 8,
    /// <summary>Made in this run, not read from a save.</summary>
    IsNew = 16,
}

/// <summary>
/// An object of the game: data only, with components (one of each type) and children (by <see cref="Id"/>) below it.
/// What happens to it is written in systems, found by its exact type.
/// </summary>
abstract partial class Entity : IDisposable
{
    /// <summary>The saved components and children; after a load the members are found again from here.</summary>
    [SaveMember(1)] public HashSet<Entity> componentsDB;
    [SaveMember(2)] public HashSet<Entity> childrenDB;

    Dictionary<Type, Entity> components;
    Dictionary<long, Entity> children;
    Entity parent;
    private protected Entity domain;
    private protected EntityStatus status;

    /// <summary>Lasts through saves; the key among the parent's children. Components have none.</summary>
    [SaveMember] public long Id { get; set; }

    /// <summary>The entity's number in this run; 0 before it enters the scene and once it is disposed.</summary>
    public long InstanceId { get; private protected set; }

    public bool IsDisposed => InstanceId == 0;
    /// <summary>What it hangs under, as component or child.</summary>
    public Entity Parent => parent;
    /// <summary>The scene it belongs to.</summary>
    public Entity Domain => domain;
    public Dictionary<Type, Entity> Components => components ??= ObjectPool.Instance.Fetch<Dictionary<Type, Entity>>();
    public Dictionary<long, Entity> Children => children ??= ObjectPool.Instance.Fetch<Dictionary<long, Entity>>();

    bool Is(EntityStatus flag) => (status & flag) != 0;

    void Set(EntityStatus flag, bool on) => status = on ? status | flag : status & ~flag;

    private protected void BecomeScene(Entity under)
    {
        InstanceId = Id = IdGenerator.Instance.GenerateInstanceId();
        status = EntityStatus.IsCreated | EntityStatus.IsNew;
        domain = this;
        parent = under ?? this;
        under?.Children.Add(Id, this);
        Register();
    }

    void Register()
    {
        Set(EntityStatus.IsRegister, true);
        Root.Instance.Add(this);
        EntityEventSystem.Instance.RegisterSystem(this);
    }

    // ---------- attaching

    void Attach(Entity to, bool asComponent)
    {
        if (to == null) throw new InvalidOperationException($"cant set parent null: {GetType().Name}");
        if (to == this) throw new InvalidOperationException($"cant set parent self: {GetType().Name}");
        // While something is disposed it still has its domain, but what joined it now would never be disposed.
        if (to.domain == null || to.IsDisposed)
            throw new InvalidOperationException($"cant set parent because parent domain is null: {GetType().Name} {to.GetType().Name}");
        if (parent == to) return;
        parent?.Release(this);

        parent = to;
        Set(EntityStatus.IsComponent, asComponent);
        to.Hold(this);
        Enter(to.domain);
    }

    void Hold(Entity member)
    {
        bool asComponent = member.Is(EntityStatus.IsComponent);
        if (asComponent) Components.Add(member.GetType(), member);
        else Children.Add(member.Id, member);
        if (member is not ISerializeToEntity) return;
        if (asComponent) (componentsDB ??= ObjectPool.Instance.Fetch<HashSet<Entity>>()).Add(member);
        else (childrenDB ??= ObjectPool.Instance.Fetch<HashSet<Entity>>()).Add(member);
    }

    /// <summary>Lets go of a member without disposing it. Another one may have taken its place already.</summary>
    void Release(Entity member)
    {
        if (member.Is(EntityStatus.IsComponent))
        {
            if (GetComponent(member.GetType()) != member) return;
            components.Remove(member.GetType());
            if (components.Count == 0) GiveBack(ref components);
            Forget(ref componentsDB, member);
        }
        else
        {
            if (GetChild<Entity>(member.Id) != member) return;
            children.Remove(member.Id);
            if (children.Count == 0) GiveBack(ref children);
            Forget(ref childrenDB, member);
        }
    }

    void Forget(ref HashSet<Entity> saved, Entity member)
    {
        if (saved == null || member is not ISerializeToEntity) return;
        saved.Remove(member);
        if (saved.Count == 0 && Is(EntityStatus.IsNew)) GiveBack(ref saved);
    }

    // Emptied by Remove alone, the containers would list what comes next backwards: saves rely on their order.
    static void GiveBack<TKey>(ref Dictionary<TKey, Entity> map)
    {
        map.Clear();
        ObjectPool.Instance.Recycle(map);
        map = null;
    }

    static void GiveBack(ref HashSet<Entity> set)
    {
        set.Clear();
        ObjectPool.Instance.Recycle(set);
        set = null;
    }

    /// <summary>
    /// Joins a scene with everything below. What was read from a save finds its members again here, and its deserialize
    /// systems run once, the deepest entities first.
    /// </summary>
    void Enter(Entity scene)
    {
        if (domain == scene || domain == this) return;      // a scene stays its own
        bool first = domain == null;
        domain = scene;
        if (first)
        {
            InstanceId = IdGenerator.Instance.GenerateInstanceId();
            Register();
            FindMembersAgain();
        }

        if (children != null) EnterAll(children.Values);
        if (components != null) EnterAll(components.Values);

        if (Is(EntityStatus.IsCreated)) return;
        Set(EntityStatus.IsCreated, true);
        EntityEventSystem.Instance.Deserialize(this);
    }

    void EnterAll(IEnumerable<Entity> members)
    {
        using var walk = ListComponent<Entity>.Create();      // the systems that run meanwhile may add and remove members
        walk.AddRange(members);
        foreach (var member in walk) if (member.parent == this) member.Enter(domain);
    }

    void FindMembersAgain()
    {
        if (componentsDB != null)
        {
            foreach (var member in componentsDB)
            {
                member.Set(EntityStatus.IsComponent, true);
                Components.Add(member.GetType(), member);
                member.parent = this;
            }
        }
        if (childrenDB != null)
        {
            foreach (var member in childrenDB)
            {
                member.Set(EntityStatus.IsComponent, false);
                Children.Add(member.Id, member);
                IdGenerator.Instance.StayAbove(member.Id);
                member.parent = this;
            }
        }
    }

    // ---------- the end

    /// <summary>
    /// Ends components, children, then itself. Destroy systems see a disposed entity without members that still has its
    /// parent and domain.
    /// </summary>
    public virtual void Dispose()
    {
        if (IsDisposed) return;
        Root.Instance.Remove(InstanceId);
        InstanceId = 0;

        DisposeMembers(ref components, ref componentsDB);
        DisposeMembers(ref children, ref childrenDB);
        if (this is IDestroy) EntityEventSystem.Instance.Destroy(this);

        domain = null;
        if (parent is { IsDisposed: false }) parent.Release(this);
        parent = null;
        bool pooled = Is(EntityStatus.IsFromPool);
        status = EntityStatus.None;
        if (pooled) ObjectPool.Instance.Recycle(this);
    }

    void DisposeMembers<TKey>(ref Dictionary<TKey, Entity> members, ref HashSet<Entity> saved)
    {
        if (members == null) return;
        using (var walk = ListComponent<Entity>.Create())
        {
            walk.AddRange(members.Values);
            foreach (var member in walk) if (member.parent == this) member.Dispose();
        }
        if (members != null) GiveBack(ref members);
        if (saved == null) return;
        if (Is(EntityStatus.IsNew)) GiveBack(ref saved);
        else saved.Clear();
    }
}
