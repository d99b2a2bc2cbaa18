namespace Varnholt.Tests.ConfigTables;

public class ConfigTests
{
    static readonly string assets = Path.Combine(AssetStore.FindFolder(), "..", "..", "assets");
    static readonly Dictionary<string, byte[]> files = new ConfigSources(assets).Files();

    static Tables Load(IReadOnlyDictionary<string, byte[]> files) =>
        new(name => files.TryGetValue(name, out var bytes) ? new(bytes) : null);

    [Theory]
    [InlineData("00", 0), InlineData("7F", 127), InlineData("80 80", 128), InlineData("81 2C", 300), InlineData("BF FF", 16383),
    InlineData("C0 40 00", 16384)]
    [InlineData("CF 42 40", 1000000), InlineData("E0 20 00 00", 1 << 21), InlineData("F0 10 00 00 00", 1 << 28),
    InlineData("F0 FF FF FF FF", -1), InlineData("F0 80 00 00 00", int.MinValue)]
    [InlineData("E5 26 5C 00", 86400000L), InlineData("F8 08 00 00 00 00", 1L << 35), InlineData("FC 04 00 00 00 00 00", 1L << 42),
    InlineData("FE 00 20 00 00 00 00 00", 1L << 45)]
    [InlineData("FF 01 00 00 00 00 00 00 00", 1L << 56), InlineData("FF FF FF FF FF FF FF FF FF", -1L)]
    [InlineData("03 61 62 63", "abc"), InlineData("06 E8 83 A1 E8 90 9D", "胡萝"), InlineData("00", ""), InlineData("01", true),
    InlineData("00 00 C0 3F", 1.5f)]
    public void Values_have_the_bytes_that_config_files_always_had(string hex, object value)
    {
        byte[] bytes = Convert.FromHexString(hex.Replace(" ", ""));
        var writer = new ConfigByteWriter();
        var reader = new ConfigByteReader(bytes);
        object read;
        switch (value)
        {
            case int v: writer.WriteInt(v); read = reader.ReadInt(); break;
            case long v: writer.WriteLong(v); read = reader.ReadLong(); break;
            case string v: writer.WriteString(v); read = reader.ReadString(); break;
            case bool v: writer.WriteBool(v); read = reader.ReadBool(); break;
            default: writer.WriteFloat((float)value); read = reader.ReadFloat(); break;
        }
        Assert.Equal((value, 0, hex), (read, reader.BytesLeft, string.Join(' ', writer.ToArray().Select(b => $"{b:X2}"))));
    }

    [Theory]
    [InlineData("tbitem", null, "'tbitem' is missing")]
    [InlineData("tbitem", "", "'tbitem' is damaged: the file is empty")]
    [InlineData("tbfeature", "02 01 01 08 00 02 0B", "'tbfeature' is damaged after row 1: DocFeature.ActiveValue: the file ends too early")]
    [InlineData("tbfeature", "02 01 01 08 00 01 01 08 00", "An item with the same key has already been added. Key: 1")]
    [InlineData("tbrateconfig", "02 01 01", "'tbrateconfig' is damaged: table mode=one, but size != 1")]
    [InlineData("tbitemconfig", "01 F0 FF FF FF FF", "'tbitemconfig' is damaged: TbItemConfig.WaterNeedLevelMul")]
    public void A_broken_file_stops_the_start_and_is_named(string name, string? hex, string message)
    {
        var broken = new Dictionary<string, byte[]>(files);
        if (hex == null) broken.Remove(name);
        else broken[name] = Convert.FromHexString(hex.Replace(" ", ""));
        Assert.Contains(message, Assert.Throws<ConfigFormatError>(() => Load(broken)).Message);
    }

    [Fact]
    public void What_the_tables_plan_breaks_no_rule() => Assert.Empty(Faults(Load(files)));

    [Theory]
    // rules that stand at a field, one of each kind
    [InlineData("TbHarvestConfig", "", "HarvestBaseRotateTime", 0f, "TbHarvestConfig, HarvestBaseRotateTime: 0 is not above 0")]
    [InlineData("TbProducer", 3, "InLap", 7, "TbProducer 3, InLap: 7 is more than 6")]
    [InlineData("TbCommonConfig", "", "OriginMoney", -1, "TbCommonConfig, OriginMoney: -1 is less than 0")]
    [InlineData("TbProducer", 7, "AvailableId", 99, "TbProducer 7, AvailableId: TbAvailable has no row 99")]
    [InlineData("TbProducer", 7, "NextId", 7, "TbProducer 7, NextId: the chain runs in a circle")]
    [InlineData("TbItem", 3, "SpritePath", "fruit_plastic", "TbItem 3, SpritePath: there is no picture 'fruit_plastic'")]
    [InlineData("TbDailyQuest", 1, "Type", QuestType.Employee, "TbDailyQuest 1, Type: there is no picture 'quest_Employee'")]
    [InlineData("TbItem", 3, "ItemName", "crop/plastic", "TbItem 3, ItemName: there is no text 'crop/plastic'")]
    [InlineData("TbResearchItem", 3, "Desc", "crop/corn", "has no place for {0}")]
    [InlineData("TbFlyingObject", 1, "PrefabPath", "gift_nothing", "there is no template 'gift_nothing'")]
    [InlineData("TbAdEventConfig", "", "SHReward", "", "is empty")]
    [InlineData("TbItem", 3, "WaterNeed", new[] { 30, 60 }, "TbItem 3, WaterNeed: needs 6 values and has 2")]
    [InlineData("TbProductionLineConfig", "", "LapUnlockMaxLevel", new[] { 15, 10, 60 }, "must not fall")]
    [InlineData("TbPopularityLevel", 2, "ProbabilityList", new[] { .5f, .5f, .5f, 0f }, "add up to 1.5, more than 1")]
    [InlineData("TbSpecialAd", 2, "Id", 4, "stands where 2 is due")]
    // rules between tables, one of each group
    [InlineData("TbProductionLine", 20, "Region", 3, "lines 21 to 30, and no others, are region 3")]
    [InlineData("TbWorld", 1, "UnlockCost", 50, "a new player cannot pay it")]
    [InlineData("TbFeature", 26, "ActiveValue", 91, "is never reached")]
    [InlineData("TbProducerStar", 4, "StarInterval", 60, "earns five stars")]
    [InlineData("TbCommonConfig", "", "BaseUpgradeCostMul", 40f, "the first upgrade costs")]
    [InlineData("TbGuide", 9, "LoadId", 12, "would leave out steps")]
    [InlineData("TbTrainConfig", "", "TrainAddWaterPreSecond", .0001f, "the train never leaves")]
    [InlineData("TbBusinessConfig", "", "BusinessmanFruitMinCount", 14, "is below the least")]
    [InlineData("TbQuest", 3, "Type", QuestType.SellFlower, "the chain would stop here")]
    [InlineData("TbFeature", 3, "ActiveValue", 80, "TbQuest 16, Type: cannot be done yet")]
    [InlineData("TbQuest", 20, "Count", 3, "TbQuest 20, Type: cannot be done yet")]
    [InlineData("TbQuestConfig", "", "DailyQuestCurrencyRewardCount", 45, "weekly quests must not add up to this")]
    [InlineData("TbAdvancedResearchItem", 3, "CostType", CurrencyType.Ad,
    "TbAdvancedResearchItem 3, CostType: Ad does nothing here: take Money or Gem")]
    [InlineData("TbAdvancedResearchItem", 2, "MaxLevel", 2, "would do the whole work again")]
    [InlineData("TbGemStoreItem", 5, "GemCount", 50, "more than the")]
    [InlineData("TbL10N", "crop/corn", "TextCn", "玉米{0}", "TbL10N crop/corn: {0} stands in one language only")]
    public void A_broken_rule_names_table_row_and_field(string table, object key, string field, object value, string what)
    {
        var tables = Load(files);
        object home = typeof(Tables).GetField(table)!.GetValue(tables)!;
        var record = home as ConfigRecord ?? ((MapTable)home).Records.Single(row => key.Equals(row.GetType().GetFields()[0].GetValue(row)));
        record.GetType().GetField(field)!.SetValue(record, value);
        Assert.Contains(Faults(tables), fault => fault.ToString().Contains(what));
    }

    static ConfigFault[] Faults(Tables tables) => [.. ConfigCheck.Faults(new(tables, TestContent.Assets))];
}
