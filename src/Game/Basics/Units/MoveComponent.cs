namespace Varnholt;

/// <summary>What a unit's numbers are about. <see cref="MoveSpeed"/> is in units of the farm a second.</summary>
enum NumericType
{
    MoveSpeed = 1001, MoveSpeedBase = 10011, MoveSpeedAdd = 10012, MoveSpeedPct = 10013, MoveSpeedFinalAdd = 10014,
    MoveSpeedFinalPct = 10015,
    Money = 2001, MoneyAdd = 20012,
}

/// <summary>The numbers of a unit, in ten-thousandths.</summary>
[SaveTag(11002)]
sealed class NumericComponent : Entity, IAwake, IUnitCache
{
    const float One = 10000;

    [SaveMember] public Dictionary<NumericType, long> values = [];

    public float GetAsFloat(NumericType type) => values.GetValueOrDefault(type) / One;
    public void Set(NumericType type, float value) => values[type] = (long)MathF.Round(value * One);
}

/// <summary>Lets its unit walk, as fast as the unit's numbers say.</summary>
sealed class MoveComponent : Entity, IAwake;

static class MoveComponentSystem
{
    /// <summary>Nobody makes a step for less.</summary>
    const float Near = .1f;

    static float Speed(this MoveComponent self) => self.Parent.GetComponent<NumericComponent>().GetAsFloat(NumericType.MoveSpeed);

    /// <summary>One step; the task ends in the next frame.</summary>
    public static Task MoveDirection(this MoveComponent self, Vector3 direction, CancellationToken token = default)
    {
        var time = TimeScaleComponent.Instance;
        if (direction.LengthSquared() >= Near * Near)
            self.GetParent<Unit>().position += Vector3.Normalize(direction) * self.Speed() * time.GetDeltaTime();
        return time.ScaleTimerComponent.WaitAsync(1, token);
    }

    /// <summary>One step towards a place.</summary>
    public static Task Move(this MoveComponent self, Vector3 target, CancellationToken token = default) =>
        self.MoveDirection(target - self.GetParent<Unit>().position, token);

    /// <summary>One step up or down, until it is as high as the place.</summary>
    public static Task MoveAlongAxis(this MoveComponent self, Vector3 target, CancellationToken token = default) =>
        self.MoveDirection(new(0, target.Y - self.GetParent<Unit>().position.Y, 0), token);

    /// <summary>The whole way to a place.</summary>
    public static async Task MoveToPos(this MoveComponent self, Vector3 target, CancellationToken token = default)
    {
        var unit = self.GetParent<Unit>();
        while (!self.IsDisposed && !token.IsCancellationRequested)
        {
            if (Vector3.Distance(unit.position, target) <= MathF.Max(Near, self.Speed() * TimeScaleComponent.Instance.GetDeltaTime()))
            {
                unit.position = target;
                return;
            }
            await self.Move(target, token);
        }
    }
}
