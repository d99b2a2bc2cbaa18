namespace Varnholt;

/// <summary>Where many things wait to be claimed, one press takes them all: one after the other, faster and faster.</summary>
static class Claims
{
    /// <summary>Seconds from the first to the second, and later from one to the next.</summary>
    const float Slow = .25f, Quick = .1f, Hurry = .85f;

    /// <summary>Goes on after the first claim, until nothing waits any more or the player presses anything.</summary>
    /// <param name="place">Where it happens, as long as that is shown.</param>
    /// <param name="claimNext">Claims one more; false if there is none.</param>
    public static async Task ClaimRest(this Node place, Func<bool> claimNext)
    {
        var pointer = place.Stage.Pointer;
        bool pressed = false;
        void Stop(Finger finger) => pressed = true;
        pointer.FingerDown += Stop;
        try
        {
            float pause = Slow;
            do
            {
                await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync(pause * 1000);
                pause = MathF.Max(Quick, pause * Hurry);
            }
            while (!pressed && place.Shown && claimNext());
        }
        finally { pointer.FingerDown -= Stop; }
    }

    /// <summary>The same in a list, which follows.</summary>
    /// <param name="next">The place in the list where something waits; negative if nothing does.</param>
    /// <param name="claim">Takes one thing in that row, which can be seen by then.</param>
    public static Task ClaimRest<T>(this ListView list, Entity owner, Func<int> next, Action<T> claim) where T : ScrollItem => list.Node.ClaimRest(() =>
    {
        int index = next();
        if (index < 0) return false;
        if (list.Reveal(index)) claim(owner.Children.Values.OfType<T>().First(row => row.index == index && row.uiTransform.Active));
        return true;
    });
}
