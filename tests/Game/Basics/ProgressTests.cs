namespace Varnholt.Tests.Basics;

public sealed class ProgressTests : IDisposable
{
    readonly BareFramework framework = new(typeof(ProgressComponentSystem), typeof(WrapDailyTimesSystem), typeof(WrapLevelComponentSystem));
    public void Dispose() => framework.Dispose();

    [Theory]
    [InlineData(5, 5, "10/10 3/10")]
    [InlineData(15, 5, "10/10 10/10 3/10")]
    [InlineData(2, 5, "10/10 0/10")]
    [InlineData(1, 5, "9/10")]
    [InlineData(15, 1, "10/10 0/10")]      // no room for more rounds
    public void What_is_added_fills_round_after_round(int count, int maxRounds, string expected)
    {
        var bar = framework.Scene.AddComponent<ProgressComponent, int, int>(10, maxRounds);
        bar.current = 8;
        Assert.Equal(expected, string.Join(" ", bar.Add(count).Select(round => $"{round.targetCount}/{round.needCount}")));
        int full = expected.Split("10/10").Length - 1;
        while (bar.rounds.ReduceCount()) full--;
        Assert.Equal(0, full);
    }

    [Fact]
    public void Daily_times_end_at_their_maximum_until_the_next_day()
    {
        var spins = framework.Scene.AddComponent<WrapDailyTimes, int>(2);
        for (int i = 0; i < 3; i++) spins.AddTimes();
        Assert.Equal((2, true), (spins.times, spins.IsMax()));
        spins.ResetTimes();
        Assert.False(spins.IsMax());
    }

    [Fact]
    public void Experience_becomes_levels_one_by_one_up_to_the_top()
    {
        var skill = framework.Scene.AddComponent<WrapLevelComponent>();
        skill.SetMaxLevel(3);
        skill.SetTotalExp(40);
        skill.AddExp(30);
        Assert.Equal((false, true), (skill.CanLevelUpByExp(), skill.CanLevelUpByAddExp(10)));
        skill.AddExp(60);
        Assert.Equal((true, 2, 1.25f), (skill.LevelUpByAddExp(), skill.level, skill.GetProgress()));
        Assert.Equal((true, 3), (skill.LevelUpByAddExp(), skill.level));
        skill.AddExp(100);
        Assert.Equal((false, 10), (skill.LevelUpByAddExp(), skill.exp));
    }
}
