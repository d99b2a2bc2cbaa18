namespace Varnholt;

/// <summary>Every chance of the game is drawn here, so that a seed repeats a whole run.</summary>
static class RandomGenerator
{
    [ThreadStatic] static Random? own;
    static Random random => own ??= new();

    public static void Seed(int seed) => own = new(seed);

    /// <summary>From lower up to, but not including, upper; lower if both are the same.</summary>
    public static int RandomNumber(int lower, int upper) => random.Next(lower, upper);

    public static bool RandomBool() => random.Next(2) == 0;

    /// <summary>One of 0, 0.000001 … 0.999999.</summary>
    public static float RandFloat01() => RandomNumber(0, 1000000) / 1000000f;

    /// <summary>In steps of 1 / count. The lower bound loses its fraction: from .5 it starts at 0.</summary>
    public static float RandFloat(float min, float max, int count) => RandomNumber((int)min * count, (int)(max * count)) / (float)count;

    /// <summary>A way of at most this length, to any side.</summary>
    public static Vector2 InDisc(float radius)
    {
        var (y, x) = MathF.SinCos(RandFloat01() * MathF.Tau);
        return new Vector2(x, y) * (radius * MathF.Sqrt(RandFloat01()));
    }

    /// <summary>From 0 up to, but not including, the highest int.</summary>
    public static int RandInt32() => random.Next();
    public static uint RandUInt32() => (uint)RandInt32();
    /// <summary>Two draws side by side, so the top bit of either half is never set.</summary>
    public static long RandInt64() => (long)RandInt32() << 32 | RandUInt32();
    public static ulong RandUInt64() => (ulong)RandInt64();

    /// <summary>Brings a list into another order. It takes as many draws as there are elements.</summary>
    public static void BreakRank<T>(IList<T>? list)
    {
        if (list is not { Count: > 1 }) return;
        for (int i = 0; i < list.Count; i++)
        {
            int other = RandomNumber(0, list.Count);
            (list[i], list[other]) = (list[other], list[i]);
        }
    }

    public static T RandomArray<T>(IReadOnlyList<T> from) => from[RandomNumber(0, from.Count)];
}
