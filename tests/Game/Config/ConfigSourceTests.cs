namespace Varnholt.Tests.ConfigTables;

public class ConfigSourceTests
{
    [Fact]
    public void A_few_lines_of_text_make_many_records()
    {
        var beds = Read<DocAvailable>("""
            # the first three in one line
            Id	CostTime	CostType	Cost	CostReduce	#Remark
            1..3	=1000 * Id	Gem	=nice(12.34 * 10 ^ Id) - 2 * (Id % 2)		three in one
            8	60000	Ad	1	1
            """);
        Assert.Equal([(1, 1000, CurrencyType.Gem, 118, 0), (2, 2000, CurrencyType.Gem, 1200, 0), (3, 3000, CurrencyType.Gem, 11998, 0),
            (8, 60000, CurrencyType.Ad, 1, 1)],
            beds.Select(row => (row.Id, row.CostTime, row.CostType, row.Cost, row.CostReduce)));

        var wheel = Read<DocTurntable>("Id\tRewards\n1\tMoney coin 120 30; Diamond gem 2.5 10").Single().Rewards;
        Assert.Equal([(TurntableRewardType.Money, "coin", 120f, 30), (TurntableRewardType.Diamond, "gem", 2.5f, 10)],
            wheel.Select(field => (field.Reward.Type, field.Reward.SpritePath, field.Reward.Count, field.Weight)));
    }

    [Theory]
    [InlineData("Id\tCostTime\tCostType\tCost\n1\t5\tGem\t1", "(2): CostReduce is missing")]
    [InlineData("Id\tCostTime\tCostType\tCost\tCostReduce\tColour\n1\t5\tGem\t1\t1\tred", "(2): DocAvailable has no field Colour")]
    [InlineData("Id\tCostTime\tCostType\tCost\tCostReduce\n\n1\t5\tGold\t1\t1", "(3): CostType 'Gold': one of None, Money, Gem")]
    [InlineData("Id\tCostTime\tCostType\tCost\tCostReduce\n1\t1.5\tGem\t1\t1", "(2): CostTime '1.5': 1.5 is not a whole number")]
    [InlineData("Id\tCostTime\tCostType\tCost\tCostReduce\n1\t=2 * Cost\tGem\t1\t1",
    "(2): CostTime '=2 * Cost': there is no number Cost further left")]
    [InlineData("Id\tCostTime\tCostType\tCost\tCostReduce\n1\t=(2 + 3\tGem\t1\t1", "a bracket is not closed")]
    [InlineData("Id\tCostTime\tCostType\tCost\tCostReduce\n1\t5\tGem\t1\t1\t7", "(2): there are 6 cells for 5 names")]
    public void A_mistake_in_a_table_is_told_with_its_line(string text, string message) =>
        Assert.Contains(message, Assert.Throws<ConfigSourceError>(() => Read<DocAvailable>(text)).Message);

    static TRecord[] Read<TRecord>(string text) where TRecord : ConfigRecord =>
        [.. Written(text, SourceTable.Read).SelectMany(row => RecordSource.Records(typeof(TRecord), row)).Cast<TRecord>()];

    static T Written<T>(string text, Func<string, T> read)
    {
        string file = Path.GetTempFileName();
        File.WriteAllText(file, text);
        try { return read(file); }
        finally { File.Delete(file); }
    }
}
