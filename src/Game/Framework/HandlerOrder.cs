namespace Varnholt;

/// <summary>
/// The order in which the handlers of an event run, from HandlerOrder.txt. It is written down because the order in which
/// classes are found changes with the name of a file.
/// </summary>
static class HandlerOrder
{
    static readonly IReadOnlyDictionary<string, List<string>> Table = Read();

    /// <summary>Several handlers of one event must all be listed, and nothing else.</summary>
    public static void Sort(Type record, List<EventHandler> handlers)
    {
        var order = Table.GetValueOrDefault(record.Name) ?? [];
        if (handlers.Count < 2 && order.Count == 0) return;
        foreach (var handler in handlers)
        {
            if (!order.Contains(handler.Name))
                throw new InvalidOperationException($"{handler.Name} is one of several handlers of {record.Name}: say in HandlerOrder.txt when it runs");
        }
        if (order.Find(name => !handlers.Exists(handler => handler.Name == name)) is { } gone)
            throw new InvalidOperationException($"HandlerOrder.txt names {gone}, which is no handler of {record.Name}");
        handlers.Sort((a, b) => order.IndexOf(a.Name).CompareTo(order.IndexOf(b.Name)));
    }

    static Dictionary<string, List<string>> Read()
    {
        using var file = typeof(HandlerOrder).Assembly.GetManifestResourceStream("HandlerOrder.txt")!;
        using var reader = new StreamReader(file);
        Dictionary<string, List<string>> table = [];
        List<string> handlers = [];
        while (reader.ReadLine() is { } line)
        {
            if (line.Length == 0 || line[0] == '#') continue;
            if (line[0] != ' ') table.Add(line, handlers = []);
            else handlers.Add(line.Trim());
        }
        return table;
    }
}
