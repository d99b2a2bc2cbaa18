namespace Varnholt.Tests;

/// <summary>Entities, events and timers without a farm around them. Keeps what was logged as an error.</summary>
sealed class BareFramework : IDisposable
{
    readonly Action<string, string> output = LogPrinter.Output;
    readonly SynchronizationContext? context = SynchronizationContext.Current;
    public readonly SteppedClock Clock = new(new(2026, 5, 4, 12, 0, 0, TimeSpan.Zero));
    public readonly List<string> Errors = [];

    public BareFramework(params Type[] types)
    {
        LogPrinter.Output = (_, message) => Errors.Add(message);
        SynchronizationContext.SetSynchronizationContext(new MainThread());
        Game.Begin(Clock, new Registry(types));
        Game.AddSingleton<Root>();
    }

    public EntityScene Scene => Root.Instance.EntityScene;

    public void Frame(double seconds = .1)
    {
        Clock.Advance(seconds);
        TimeInfo.Instance.Update();
        Game.Update();
        Game.LateUpdate();
    }

    public void Dispose()
    {
        Game.Close();
        SynchronizationContext.SetSynchronizationContext(context);
        LogPrinter.Output = output;
    }
}
