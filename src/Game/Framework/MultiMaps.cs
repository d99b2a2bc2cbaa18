namespace Varnholt;

/// <summary>Several values under a key, in the order they came.</summary>
sealed class UnOrderMultiMap<K, V> : Dictionary<K, List<V>> where K : notnull
{
    /// <summary>The values of a key; null if it has none.</summary>
    public new List<V>? this[K key] => TryGetValue(key, out var values) ? values : null;

    public void Add(K key, V value)
    {
        if (!TryGetValue(key, out var values)) Add(key, values = []);
        values.Add(value);
    }
}

/// <summary>Several different values under a key.</summary>
sealed class UnOrderMultiMapSet<K, V> : Dictionary<K, HashSet<V>> where K : notnull
{
    /// <summary>The values of a key; an empty set that is not kept if it has none.</summary>
    public new HashSet<V> this[K key] => TryGetValue(key, out var values) ? values : [];

    public void Add(K key, V value)
    {
        if (!TryGetValue(key, out var values)) Add(key, values = []);
        values.Add(value);
    }

    public bool Contains(K key, V value) => TryGetValue(key, out var values) && values.Contains(value);
}
