namespace Varnholt;

enum TimerClass { None, OnceTimer, OnceWaitTimer, RepeatedTimer }

/// <summary>One timer. <see cref="Object"/> is the owner that its handler gets, or the wait that it ends.</summary>
sealed class TimerAction
{
    public long Id;
    public TimerClass TimerClass;
    public object? Object;
    public double StartTime, Time;
    public int Type;

    public void Recycle()
    {
        (Id, TimerClass, Object, StartTime, Time, Type) = (0, TimerClass.None, null, 0, 0, 0);
        ObjectPool.Instance.Recycle(this);
    }
}

/// <summary>
/// The timers of one clock, in milliseconds. They fire in the order they are due, those due together in the order they
/// came.
/// </summary>
sealed class TimerQueue(Func<double> now)
{
    /// <summary>Repeating faster than this is a slip: a period given in seconds, or one that came out as 0.</summary>
    public const int ShortestPeriod = 100;

    readonly PriorityQueue<long, (double Due, long Order)> timeId = new();
    readonly Dictionary<long, TimerAction> timerActions = [];
    readonly Queue<long> timeOutTimerIds = new();
    long idGenerator, order;

    /// <summary>A removed timer counts until it would have been due.</summary>
    public bool IsEmpty => timeId.Count == 0;

    public long NewOnceTimer(double tillTime, int type, object? args)
    {
        double start = now();
        if (tillTime < start) LogPrinter.Error($"new once time too small: {tillTime}");
        return Add(TimerClass.OnceTimer, start, tillTime - start, type, args);
    }

    /// <summary>Returns 0 and makes no timer when the period is too short.</summary>
    public long NewRepeatedTimer(double time, int type, object? args)
    {
        if (time >= ShortestPeriod) return Add(TimerClass.RepeatedTimer, now(), time, type, args);
        LogPrinter.Error($"time too small: {time}");
        return 0;
    }

    /// <summary>Fires with every look at the clock.</summary>
    public long NewFrameTimer(int type, object? args) => Add(TimerClass.RepeatedTimer, now(), 0, type, args);

    /// <summary>It is still to fire.</summary>
    public bool Has(long id) => timerActions.ContainsKey(id);

    public bool Remove(long id)
    {
        if (!timerActions.Remove(id, out var action)) return false;
        action.Recycle();
        return true;
    }

    /// <summary>Ends when the time has passed, and just as quietly when the token is cancelled: who cares asks the token.</summary>
    public Task WaitAsync(double time, CancellationToken token)
    {
        if (time == 0) return Task.CompletedTask;
        var passed = new TaskCompletionSource();
        long id = Add(TimerClass.OnceWaitTimer, now(), time, 0, passed);
        return token.CanBeCanceled ? Cancellable(id, passed, token) : passed.Task;
    }

    async Task Cancellable(long id, TaskCompletionSource passed, CancellationToken token)
    {
        using var cancel = token.UnsafeRegister(_ => { if (Remove(id)) passed.SetResult(); }, null);
        await passed.Task;
    }

    long Add(TimerClass kind, double start, double time, int type, object? owner)
    {
        var action = ObjectPool.Instance.Fetch<TimerAction>();
        (action.Id, action.TimerClass, action.Object) = (++idGenerator, kind, owner);
        (action.StartTime, action.Time, action.Type) = (start, time, type);
        Enqueue(action);
        return action.Id;
    }

    void Enqueue(TimerAction action)
    {
        timerActions[action.Id] = action;
        timeId.Enqueue(action.Id, (action.StartTime + action.Time, order++));
    }

    /// <summary>Fires all that is due. What is added meanwhile waits for the next call, even if it is due at once.</summary>
    public void Fire(double until)
    {
        while (timeId.TryPeek(out long id, out var place) && place.Due <= until)
        {
            timeId.Dequeue();
            timeOutTimerIds.Enqueue(id);
        }
        while (timeOutTimerIds.TryDequeue(out long id))
        {
            if (!timerActions.Remove(id, out var action)) continue;
            try { Run(action); }
            catch (Exception e) { LogPrinter.Error(e); }      // the others are due as well
        }
    }

    void Run(TimerAction action)
    {
        var (kind, type, owner) = (action.TimerClass, action.Type, action.Object);
        if (kind == TimerClass.RepeatedTimer)
        {
            action.StartTime = now();      // counts from here, before the handler runs: that may remove the timer
            Enqueue(action);
        }
        else action.Recycle();

        if (kind == TimerClass.OnceWaitTimer) ((TaskCompletionSource)owner!).SetResult();
        else EntityEventSystem.Instance.Invoke(type, owner);
    }
}
