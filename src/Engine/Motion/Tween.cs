namespace Varnholt.Engine;

/// <summary>One value on its way. It ends silently, without <see cref="Then"/>, when it is killed or its node is destroyed.</summary>
public sealed class Tween
{
    internal Node Owner = null!;
    internal Action<float> Apply = null!;
    internal Action? Finished;
    internal float Duration, Elapsed;
    internal Ease Easing;
    internal bool Endless;

    public bool Running { get; internal set; } = true;

    /// <summary>What follows when the end is reached.</summary>
    public Tween Then(Action finished)
    {
        if (Running) Finished += finished;
        else finished();          // a duration of 0 was over at once
        return this;
    }

    /// <summary>Starts over each time it ends.</summary>
    public Tween Loop() { Endless = true; return this; }

    /// <summary>Stops where it is.</summary>
    public void Kill() => Running = false;
}

/// <summary>All running tweens of a stage; they advance with its scaled frame time.</summary>
public sealed class Tweens
{
    readonly List<Tween> running = [];

    /// <summary>Calls <paramref name="apply"/> each frame with 0 to 1, eased. A duration of 0 or less jumps to the end.</summary>
    public Tween Start(Node owner, float seconds, Action<float> apply, Ease ease = Ease.OutQuad)
    {
        var tween = new Tween { Owner = owner, Duration = seconds, Apply = apply, Easing = ease };
        if (seconds > 0) running.Add(tween);
        else { apply(1); tween.Running = false; }
        return tween;
    }

    public void Kill(Node owner)
    {
        foreach (var tween in running) if (tween.Owner == owner) tween.Running = false;
    }

    internal void Advance(float seconds)
    {
        if (seconds <= 0) return;
        int count = running.Count, kept = 0;
        for (int i = 0; i < count; i++)
        {
            var tween = running[i];
            if (tween.Running && !tween.Owner.IsDestroyed) Advance(tween, seconds);
            else tween.Running = false;
            if (tween.Running) running[kept++] = tween;
        }
        for (int i = count; i < running.Count; i++) running[kept++] = running[i];      // started meanwhile
        running.RemoveRange(kept, running.Count - kept);
    }

    static void Advance(Tween tween, float seconds)
    {
        tween.Elapsed += seconds;
        if (tween.Endless) tween.Elapsed %= tween.Duration;
        bool end = !tween.Endless && tween.Elapsed >= tween.Duration;
        float part = end ? 1 : tween.Elapsed / tween.Duration;
        try
        {
            tween.Apply(Easing.Of(tween.Easing, part));
            if (!end || !tween.Running) return;
            tween.Running = false;
            tween.Finished?.Invoke();
        }
        catch (Exception e)
        {
            tween.Running = false;
            LogPrinter.Error(e);
        }
    }
}
