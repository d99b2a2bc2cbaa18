namespace Varnholt;

/// <summary>
/// Fills up in rounds of equal size. Full rounds are kept until they are used; with as many as it can keep it stays
/// empty.
/// </summary>
sealed class ProgressComponent : Entity, IAwake<int, int>
{
    public int current;
    public int max;
    public ProgressCountComponent rounds;
}

/// <summary>Full rounds that wait to be used.</summary>
sealed class ProgressCountComponent : Entity, IAwake<int>
{
    public int current;
    public int max;
}

/// <summary>How far one round was filled, so that a bar can run through all of them.</summary>
readonly record struct ProgressAddInfo(int targetCount, int needCount);

static class ProgressComponentSystem
{
    /// <param name="max">The size of a round.</param>
    /// <param name="maxRounds">How many full ones are kept.</param>
    [Awake]
    public static void ProgressComponentAwakeSystem(ProgressComponent self, int max, int maxRounds)
    {
        self.max = Math.Max(1, max);
        self.rounds = self.AddComponent<ProgressCountComponent, int>(maxRounds);
    }

    [Awake] public static void ProgressCountComponentAwakeSystem(ProgressCountComponent self, int max) => self.max = max;

    /// <summary>Returns what happened to each round that was touched.</summary>
    public static List<ProgressAddInfo> Add(this ProgressComponent self, int count)
    {
        var touched = new List<ProgressAddInfo>();
        while (count >= self.max - self.current && !self.rounds.IsMax())
        {
            count -= self.max - self.current;
            self.current = 0;
            self.rounds.current++;
            touched.Add(new(self.max, self.max));
        }
        if (!self.rounds.IsMax()) self.current += count;
        touched.Add(new(self.current, self.max));
        return touched;
    }

    public static bool IsMax(this ProgressCountComponent self) => self.current >= self.max;
    public static bool HasCount(this ProgressCountComponent self) => self.current > 0;

    /// <summary>Uses a full round; false if there is none.</summary>
    public static bool ReduceCount(this ProgressCountComponent self)
    {
        if (!self.HasCount()) return false;
        self.current--;
        return true;
    }
}
