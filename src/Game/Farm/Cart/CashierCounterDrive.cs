namespace Varnholt;

/// <summary>The ways of the carts: in from the right, a stop at the counter, out to the left. Sheds hide both ends.</summary>
static class CashierCounterDrive
{
    const float DriveSeconds = 1;
    /// <summary>How far to the right of the counter the others wait; where the shed stands closer, so far inside it.</summary>
    const float WaitingDistance = 9, Inside = .5f;

    /// <summary>After a collection it comes round again.</summary>
    internal static async Task ReCar(this CashierCounterView self)
    {
        var run = self.Begin();
        if (await self.Leave(run)) await self.Come(run);
    }

    /// <summary>Drives to the counter if it is its turn, else to where carts wait.</summary>
    public static Task MoveToFinal(this CashierCounterView self) => self.Come(self.Begin());

    /// <summary>A new drive; the one before would else go on to where it was bound.</summary>
    static CancellationTokenSource Begin(this CashierCounterView self)
    {
        self.drive?.Cancel();
        return self.drive = new CancellationTokenSource();
    }

    static async Task Come(this CashierCounterView self, CancellationTokenSource run)
    {
        bool current = self.data.IsCur();
        var goal = self.lane.finalPoint.Position
            + new Vector2(current ? 0 : MathF.Min(WaitingDistance, self.lane.rightPoint.Position.X - Inside), 0);
        // Carts never drive backwards: who is past the goal leaves first.
        if (self.templateObjTransform.Position.X <= goal.X && !await self.Leave(run)) return;
        if (!await self.Move(goal, run)) return;
        self.drive = null;
        if (!current) return;
        self.data.Arrive();
        self.Refresh();
    }

    static async Task<bool> Leave(this CashierCounterView self, CancellationTokenSource run)
    {
        if (!await self.Move(self.lane.leftPoint.Position, run)) return false;
        self.templateObjTransform.Position = self.lane.rightPoint.Position;
        return true;
    }

    /// <summary>False if a newer drive has begun meanwhile. The cart brakes while it still rolls.</summary>
    static async Task<bool> Move(this CashierCounterView self, Vector2 to, CancellationTokenSource run)
    {
        var cart = self.templateObjTransform;
        cart.Stage.Tweens.Kill(cart);
        cart.MoveLocalTo(to, DriveSeconds, Ease.InOutQuad);
        self.cart.Play(StateKey.Walk, loop: true);
        var timer = TimeScaleComponent.Instance.UnscaleTimerComponent;
        await timer.WaitAsync(700 * DriveSeconds, run.Token);
        if (run.IsCancellationRequested) return false;
        self.cart.Play(StateKey.Brake, loop: false);
        await timer.WaitAsync(300 * DriveSeconds + 100, run.Token);
        return !run.IsCancellationRequested;
    }
}
