namespace Varnholt;

/// <summary>Rows in the order of the file and by their key, which is their first field.</summary>
abstract class MapTable
{
    public abstract Type RecordType { get; }

    /// <summary>Takes the rows over. Tables are made without running a constructor, see Tables.</summary>
    public abstract void Fill(ConfigRecord[] records);

    public abstract IReadOnlyList<ConfigRecord> Records { get; }

    public abstract bool Has(object key);
}

/// <inheritdoc/>
abstract class MapTable<TKey, TRecord> : MapTable where TKey : notnull where TRecord : ConfigRecord
{
    // The map holds the base class, so that fifty tables share one kind of dictionary: each further kind costs time at the start.
    Dictionary<TKey, ConfigRecord> byKey;

    public TRecord[] DataList { get; private set; }
    public override Type RecordType => typeof(TRecord);
    public override IReadOnlyList<ConfigRecord> Records => DataList;

    public TRecord this[TKey key] => Get(key);

    /// <summary>For ids that come from config or a save and must exist.</summary>
    public TRecord Get(TKey key) =>
        GetOrDefault(key) ?? throw new KeyNotFoundException($"The given key '{key}' was not present in the dictionary. ({GetType().Name})");

    /// <summary>For ids whose absence is an answer, such as the end of a chain.</summary>
    public TRecord? GetOrDefault(TKey key) => byKey.TryGetValue(key, out var record) ? (TRecord)record : null;

    public override bool Has(object key) => byKey.ContainsKey((TKey)key);

    public override void Fill(ConfigRecord[] records)
    {
        DataList = (TRecord[])records;
        byKey = new(records.Length);
        var key = RecordSchema.Of(typeof(TRecord)).Fields[0];
        foreach (var record in records) byKey.Add((TKey)key.GetValue(record)!, record);
    }
}
