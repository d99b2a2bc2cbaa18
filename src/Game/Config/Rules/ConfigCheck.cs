using System.Reflection;

namespace Varnholt;

/// <summary>
/// A broken rule and its place. The key is empty in a table of one record, the field where the whole row or table is
/// meant.
/// </summary>
readonly record struct ConfigFault(string Table, object Key, string Field, string What)
{
    public override string ToString() => $"{Table}{(Key is "" ? "" : $" {Key}")}{(Field == "" ? "" : $", {Field}")}: {What}";
}

/// <summary>Holds the tables against the rules that stand at their fields, and against those between tables.</summary>
static class ConfigCheck
{
    public static IEnumerable<ConfigFault> Faults(ConfigSurroundings known)
    {
        var faults = Tables.Fields.SelectMany(table => TableFaults(table, known)).ToList();
        // The rules between tables look rows up and count on lists being long enough.
        return faults.Count > 0 ? faults : BetweenTables(known.Tables);
    }

    /// <summary>What no single field can tell: that the tables fit each other, the code's fixed numbers and the farm's places.</summary>
    static IEnumerable<ConfigFault> BetweenTables(Tables tables) =>
        FarmRules.Faults(tables).Concat(FacilityRules.Faults(tables)).Concat(ProgressRules.Faults(tables)).Concat(ShopRules.Faults(tables));

    static IEnumerable<ConfigFault> TableFaults(FieldInfo field, ConfigSurroundings known)
    {
        object table = field.GetValue(known.Tables)!;
        if (table is ConfigRecord one) return RecordFaults(field.Name, "", one, "", known);

        var records = ((MapTable)table).Records;
        var schema = RecordSchema.Of(((MapTable)table).RecordType);
        object[] keys = [.. records.Select(record => schema.Fields[0].GetValue(record)!)];
        return KeyFaults(field, keys)
            .Concat(schema.Fields.Where(f => f.IsDefined(typeof(NextAttribute)))
            .SelectMany(next => ChainFaults(field.Name, next, keys, records)))
            .Concat(records.SelectMany((record, i) => RecordFaults(field.Name, keys[i], record, "", known)));
    }

    static IEnumerable<ConfigFault> KeyFaults(FieldInfo table, object[] keys)
    {
        if (table.FieldType.GetCustomAttribute<RowsAttribute>() is { } rows && (keys.Length < rows.Least || keys.Length > rows.Most))
            yield return new(table.Name, "", "", $"has {keys.Length} rows and needs {rows}");
        if (table.FieldType.GetCustomAttribute<CountedFromAttribute>() is not { } counted) yield break;
        for (int i = 0; i < keys.Length; i++)
            if (!keys[i].Equals(counted.First + i))
            {
                yield return new(table.Name, keys[i], "",
                    $"stands where {counted.First + i} is due: these keys run on from {counted.First} without gaps");
                yield break;
            }
    }

    static IEnumerable<ConfigFault> ChainFaults(string table, FieldInfo field, object[] keys, IReadOnlyList<ConfigRecord> records)
    {
        var next = keys.Zip(records).ToDictionary(row => (int)row.First, row => (int)field.GetValue(row.Second)!);
        foreach (var (key, follower) in next)
        {
            if (follower != 0 && !next.ContainsKey(follower)) yield return new(table, key, field.Name, $"there is no row {follower}");
            int steps = 0;
            for (int at = follower; steps <= next.Count && next.TryGetValue(at, out at); steps++) { }
            if (steps > next.Count) yield return new(table, key, field.Name, "the chain runs in a circle");
        }
    }

    static IEnumerable<ConfigFault> RecordFaults(string table, object key, ConfigRecord record, string prefix, ConfigSurroundings known)
    {
        foreach (var field in RecordSchema.Of(record.GetType()).Fields)
        {
            if (field.IsDefined(typeof(UnusedAttribute))) continue;
            object value = field.GetValue(record)!;
            var values = value is Array list ? list.Cast<object>() : [value];
            foreach (var inner in values.OfType<ConfigRecord>())
                foreach (var fault in RecordFaults(table, key, inner, $"{prefix}{field.Name}.", known)) yield return fault;

            foreach (string what in FieldRuleAttribute.Of(field).SelectMany(rule => values.Select(v => rule.Fault(v, known)))
                .OfType<string>().Distinct())
                yield return new(table, key, prefix + field.Name, what);
            foreach (var rule in field.GetCustomAttributes<ListRuleAttribute>())
                if (rule.Fault((Array)value) is { } what) yield return new(table, key, prefix + field.Name, what);
        }
    }
}
