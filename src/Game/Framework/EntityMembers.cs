/*
 * Creates entities or takes existing ones, hangs them under this entity as children or components,
 * and finds and removes them. An add with a type creates the object, attaches it and only then
 * runs its awake system, which therefore already sees parent, domain and instance id. Attach
 * throws if this entity is disposed or has not entered a scene, so trees are built from the scene
 * downwards. Lookups read the dictionaries that attaching fills, which are null as long as there
 * is nothing in them.
 */
#nullable disable annotations      // see Entity.cs

namespace Varnholt;

/// <summary>Adding, finding and removing members. The arguments of an add go to the awake system that takes exactly these types.</summary>
partial class Entity
{
    // ---------- children

    public T AddChild<T>(bool isFromPool = false) where T : Entity, IAwake =>
        AddChildWithId<T>(IdGenerator.Instance.GenerateId(), isFromPool);

    /// <summary>
    /// The compiler checks only that T declares IAwake&lt;A&gt;. Whether an awake system takes A
    /// shows at run time: if none does, Awake throws when the child already hangs here.
    /// </summary>
    public T AddChild<T, A>(A a, bool isFromPool = false) where T : Entity, IAwake<A> =>
        AddChildWithId<T, A>(IdGenerator.Instance.GenerateId(), a, isFromPool);

    public T AddChild<T, A, B>(A a, B b, bool isFromPool = false) where T : Entity, IAwake<A, B> =>
        AddChildWithId<T, A, B>(IdGenerator.Instance.GenerateId(), a, b, isFromPool);

    public T AddChild<T, A, B, C>(A a, B b, C c, bool isFromPool = false) where T : Entity, IAwake<A, B, C> =>
        AddChildWithId<T, A, B, C>(IdGenerator.Instance.GenerateId(), a, b, c, isFromPool);

    public T AddChild<T, A, B, C, D>(A a, B b, C c, D d, bool isFromPool = false) where T : Entity, IAwake<A, B, C, D>
    {
        var child = NewChild<T>(IdGenerator.Instance.GenerateId(), isFromPool);
        EntityEventSystem.Instance.Awake(child, a, b, c, d);
        return child;
    }

    /// <summary>
    /// The id must be free among the children here: if one with id 7 exists, adding another 7
    /// throws.
    /// </summary>
    public T AddChildWithId<T>(long id, bool isFromPool = false) where T : Entity, IAwake
    {
        var child = NewChild<T>(id, isFromPool);
        EntityEventSystem.Instance.Awake(child);
        return child;
    }

    public T AddChildWithId<T, A>(long id, A a, bool isFromPool = false) where T : Entity, IAwake<A>
    {
        var child = NewChild<T>(id, isFromPool);
        // An exception inside the awake system is logged and goes no further, so the child is
        // returned and stays attached even if its start broke off halfway.
        EntityEventSystem.Instance.Awake(child, a);
        return child;
    }

    public T AddChildWithId<T, A, B>(long id, A a, B b, bool isFromPool = false) where T : Entity, IAwake<A, B>
    {
        var child = NewChild<T>(id, isFromPool);
        EntityEventSystem.Instance.Awake(child, a, b);
        return child;
    }

    public T AddChildWithId<T, A, B, C>(long id, A a, B b, C c, bool isFromPool = false) where T : Entity, IAwake<A, B, C>
    {
        var child = NewChild<T>(id, isFromPool);
        EntityEventSystem.Instance.Awake(child, a, b, c);
        return child;
    }

    /// <summary>Hangs an existing entity here; no awake systems run.</summary>
    public Entity AddChild(Entity entity)
    {
        // Takes the entity away from its former parent first; if it hangs here already, nothing
        // changes. One that was read from a save and enters a scene for the first time runs its
        // deserialize systems now.
        entity.Attach(this, asComponent: false);
        return entity;
    }

    /// <summary>The child with that id, or null if there is none or it is no K.</summary>
    public K GetChild<K>(long id) where K : Entity =>
        children != null && children.TryGetValue(id, out var child) ? child as K : null;

    T NewChild<T>(long id, bool fromPool) where T : Entity
    {
        var child = (T)Create(typeof(T), fromPool);
        // Before Attach, which files the child under this id.
        child.Id = id;
        child.Attach(this, asComponent: false);
        return child;
    }

    // ---------- components

    public K AddComponent<K>(bool fromPool = false) where K : Entity, IAwake
    {
        var component = NewComponent<K>(fromPool);
        EntityEventSystem.Instance.Awake(component);
        return component;
    }

    public K AddComponent<K, A>(A a, bool fromPool = false) where K : Entity, IAwake<A>
    {
        var component = NewComponent<K>(fromPool);
        EntityEventSystem.Instance.Awake(component, a);
        return component;
    }

    public K AddComponent<K, A, B>(A a, B b, bool fromPool = false) where K : Entity, IAwake<A, B>
    {
        var component = NewComponent<K>(fromPool);
        EntityEventSystem.Instance.Awake(component, a, b);
        return component;
    }

    public K AddComponent<K, A, B, C>(A a, B b, C c, bool fromPool = false) where K : Entity, IAwake<A, B, C>
    {
        var component = NewComponent<K>(fromPool);
        EntityEventSystem.Instance.Awake(component, a, b, c);
        return component;
    }

    /// <summary>A component of a type known only now.</summary>
    public Entity AddComponent(Type type, bool isFromPool = false)
    {
        // Asked before Create, so that a refused call takes no object from the pool that nobody
        // would give back.
        RefuseSecond(type);
        var component = Create(type, isFromPool);
        component.Attach(this, asComponent: true);
        // No constraint guards the type here: one without an awake system that takes no arguments
        // is added all the same and just not started.
        EntityEventSystem.Instance.Awake(component);
        return component;
    }

    /// <summary>Hangs an existing entity here; no awake systems run.</summary>
    public Entity AddComponent(Entity component)
    {
        // Throws even if this very component hangs here already. A refused component stays with
        // its former parent.
        RefuseSecond(component.GetType());
        component.Attach(this, asComponent: true);
        return component;
    }

    public K AddOrGetComponent<K>() where K : Entity, IAwake => GetComponent<K>() ?? AddComponent<K>();

    /// <summary>
    /// The argument counts only when the component is made now; one that exists is returned as it
    /// is and does not see it.
    /// </summary>
    public K AddOrGetComponent<K, A>(A a) where K : Entity, IAwake<A> => GetComponent<K>() ?? AddComponent<K, A>(a);

    /// <summary>The component of exactly this type, or null.</summary>
    public K GetComponent<K>() where K : Entity => (K)GetComponent(typeof(K));

    /// <summary>
    /// Reads the field, not the property, which would fetch a dictionary from the pool for a mere
    /// question.
    /// </summary>
    public Entity GetComponent(Type type) => components != null && components.TryGetValue(type, out var component) ? component : null;

    public void RemoveComponent<K>() where K : Entity
    {
        if (!IsDisposed && GetComponent<K>() is { } component) RemoveComponent(component);
    }

    /// <summary>Ends the component if it is still the one that hangs here.</summary>
    public void RemoveComponent(Entity component)
    {
        if (IsDisposed || GetComponent(component.GetType()) != component) return;
        // The component still knows its parent until Dispose clears it. Dispose calls Release once
        // more, which then finds nothing, or a successor of the same type, and leaves that alone.
        Release(component);      // first, so that nobody finds it while its destroy systems run
        component.Dispose();
    }

    K NewComponent<K>(bool fromPool) where K : Entity
    {
        RefuseSecond(typeof(K));
        var component = (K)Create(typeof(K), fromPool);
        component.Attach(this, asComponent: true);
        return component;
    }

    /// <summary>
    /// Without this check a duplicate would fail only in Hold, after Attach had already taken the
    /// entity from its old parent.
    /// </summary>
    void RefuseSecond(Type type)
    {
        if (components != null && components.ContainsKey(type))
            throw new InvalidOperationException($"entity already has component: {type.FullName}");
    }

    // ---------- both

    /// <summary>The parent if it is a T, else null.</summary>
    public T GetParent<T>() where T : Entity => parent as T;

    static Entity Create(Type type, bool fromPool)
    {
        var entity = (Entity)(fromPool ? ObjectPool.Instance.Fetch(type) : Activator.CreateInstance(type)!);
        // Dispose resets the status, so a reused object needs its flags anew. This one decides
        // whether Dispose hands it back to the pool.
        entity.Set(EntityStatus.IsFromPool, fromPool);
        // IsCreated makes Enter skip the deserialize systems, which are meant for entities from a
        // save. IsNew lets emptied sets of saved members return to the pool.
        entity.Set(EntityStatus.IsCreated | EntityStatus.IsNew, true);
        return entity;
    }
}
