namespace Varnholt;

static class Loads
{
    /// <summary>Ends when all have ended. One that fails is logged and does not hold up the others.</summary>
    public static async Task All(IEnumerable<Task> loads)
    {
        using var running = ListComponent<Task>.Create();
        running.AddRange(loads);
        foreach (var load in running)
        {
            try { await load; }
            catch (Exception e) { LogPrinter.Error(e); }
        }
    }
}
