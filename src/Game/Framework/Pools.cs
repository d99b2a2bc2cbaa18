namespace Varnholt;

/// <summary>Objects that wait to be used again, by exact type. Who gives one back has cleared it.</summary>
sealed class ObjectPool : Singleton<ObjectPool>
{
    /// <summary>What a burst leaves behind beyond this is dropped.</summary>
    const int Most = 1001;

    readonly Dictionary<Type, Queue<object>> pool = [];

    public T Fetch<T>() where T : class => (T)Fetch(typeof(T));

    public object Fetch(Type type) =>
        pool.TryGetValue(type, out var waiting) && waiting.TryDequeue(out var used) ? used : Activator.CreateInstance(type)!;

    public void Recycle(object used)
    {
        if (!pool.TryGetValue(used.GetType(), out var waiting)) pool[used.GetType()] = waiting = new();
        if (waiting.Count < Most) waiting.Enqueue(used);
    }
}

/// <summary>A list for a moment: <c>using var list = ListComponent&lt;T&gt;.Create();</c></summary>
sealed class ListComponent<T> : List<T>, IDisposable
{
    public static ListComponent<T> Create() => ObjectPool.Instance.Fetch<ListComponent<T>>();

    /// <summary>Once only: a list given back twice would get two owners.</summary>
    public void Dispose()
    {
        Clear();
        ObjectPool.Instance.Recycle(this);
    }
}
