namespace Varnholt;

/// <summary>Several values under a key, in the order they came; the keys in their own order.</summary>
sealed class MultiMap<K, V> : SortedDictionary<K, List<V>> where K : notnull
{
    /// <summary>The values of a key; an empty list that is not kept if it has none.</summary>
    public new List<V> this[K key] => TryGetValue(key, out var values) ? values : [];
}

/// <summary>Several values under a key, in the order they came.</summary>
sealed class UnOrderMultiMap<K, V> : Dictionary<K, List<V>> where K : notnull
{
    /// <summary>The values of a key; null if it has none.</summary>
    public new List<V>? this[K key] => TryGetValue(key, out var values) ? values : null;
}

/// <summary>Several different values under a key.</summary>
sealed class UnOrderMultiMapSet<K, V> : Dictionary<K, HashSet<V>> where K : notnull
{
    /// <summary>The values of a key; an empty set that is not kept if it has none.</summary>
    public new HashSet<V> this[K key] => TryGetValue(key, out var values) ? values : [];

    /// <summary>Of all values, whatever their key.</summary>
    public new int Count => Values.Sum(values => values.Count);
}

/// <summary>What all of them can do. A key is there as long as it has values.</summary>
static class MultiMaps
{
    public static void Add<K, V, C>(this IDictionary<K, C> map, K key, V value) where C : ICollection<V>, new()
    {
        if (!map.TryGetValue(key, out var values)) map.Add(key, values = new());
        values.Add(value);
    }

    public static bool Remove<K, V, C>(this IDictionary<K, C> map, K key, V value) where C : ICollection<V>
    {
        if (!map.TryGetValue(key, out var values) || !values.Remove(value)) return false;
        if (values.Count == 0) map.Remove(key);
        return true;
    }

    /// <summary>The first value of a key that is still there; none gives the type's empty value.</summary>
    public static V? GetOne<K, V>(this IDictionary<K, List<V>> map, K key) => map.TryGetValue(key, out var values) ? values[0] : default;

    /// <summary>A copy, to go through while the map changes.</summary>
    public static V[] GetAll<K, V>(this IDictionary<K, List<V>> map, K key) => map.TryGetValue(key, out var values) ? [.. values] : [];

    public static bool Contains<K, V, C>(this IDictionary<K, C> map, K key, V value) where C : ICollection<V> =>
        map.TryGetValue(key, out var values) && values.Contains(value);
}
