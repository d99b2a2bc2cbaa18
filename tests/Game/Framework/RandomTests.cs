namespace Varnholt.Tests.Framework;

public class RandomTests
{
    [Fact]
    public void A_list_in_another_order_still_has_all_it_had()
    {
        RandomGenerator.Seed(1);
        int[] beds = [.. Enumerable.Range(1, 60)], alone = [7];
        RandomGenerator.BreakRank(beds);
        RandomGenerator.BreakRank(alone);
        Assert.NotEqual(Enumerable.Range(1, 60), beds);
        Assert.Equal(Enumerable.Range(1, 60), beds.Order());
        Assert.Equal([7], alone);
    }

    [Fact]
    public void Fractions_are_drawn_in_steps_from_the_whole_number_below_the_least()
    {
        RandomGenerator.Seed(1);
        var drawn = Enumerable.Range(0, 2000).Select(_ => MathF.Round(RandomGenerator.RandFloat(.5f, 1.5f, 10), 4)).Distinct().Order();
        Assert.Equal(Enumerable.Range(0, 15).Select(step => MathF.Round(step / 10f, 4)), drawn);
    }
}
