namespace Varnholt;

/// <summary>Where many things wait to be claimed, one press takes them all: one after the other, faster and faster.</summary>
static class Claims
{
    /// <summary>Seconds from the first to the second, and later from one to the next.</summary>
    const float Slow = .25f, Quick = .1f, Hurry = .85f;

    /// <summary>Goes on through a list after its first claim, until nothing waits any more or the player presses anything.</summary>
    /// <param name="next">The place in the list where something waits; negative if nothing does.</param>
    /// <param name="claim">Takes one thing in that row, which can be seen by then.</param>
    public static async Task ClaimRest<T>(this ListView list, Entity owner, Func<int> next, Action<T> claim) where T : ScrollItem
    {
        var pointer = list.Stage.Pointer;
        bool pressed = false;
        void Stop(Finger finger) => pressed = true;
        pointer.FingerDown += Stop;
        try
        {
            for (float pause = Slow; ; pause = MathF.Max(Quick, pause * Hurry))
            {
                await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync(pause * 1000);
                if (pressed || !list.Running || next() is not (>= 0 and int index)) return;
                if (list.Reveal(index)) claim(owner.Children.Values.OfType<T>().First(row => row.index == index && row.uiTransform.Active));
            }
        }
        finally { pointer.FingerDown -= Stop; }
    }
}
