using System.Reflection;

namespace Varnholt.Tests;

/// <summary>Puts other numbers into a config record for the length of a test, so that sums can be done by hand.</summary>
sealed class Tuned : IDisposable
{
    /// <summary>Changes the tables that the next game will read, not those that a test with files of its own has left behind.</summary>
    public Tuned()
    {
        if (ConfigTablesComponent.Instance == null) new PlayedFarm().Dispose();
        ConfigTablesComponent.Instance!.tables = ConfigTablesComponentSystem.Read(TestContent.Assets);
    }

    readonly Stack<(FieldInfo Field, object Record, object? Before)> changes = new();

    public Tuned Set(object record, params (string Field, object Value)[] values)
    {
        foreach (var (name, value) in values)
        {
            FieldInfo? field = null;
            for (var type = record.GetType(); field == null; type = type.BaseType!)
                field = type.GetField(name, BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly);
            changes.Push((field, record, field.GetValue(record)));
            field.SetValue(record, value);
        }
        return this;
    }

    public void Dispose()
    {
        while (changes.TryPop(out var change)) change.Field.SetValue(change.Record, change.Before);
    }
}
