using System.Reflection;
using System.Runtime.CompilerServices;

namespace Varnholt;

/// <summary>Finds a table's bytes by the name of its file, or nothing.</summary>
delegate ConfigByteReader? TableLoader(string assetName);

/// <summary>All config tables, one field each, loaded in this order.</summary>
sealed class Tables
{
    public readonly TbAchievement TbAchievement;
    public readonly TbAchievementConfig TbAchievementConfig;
    public readonly TbAvailable TbAvailable;
    public readonly TbCamera TbCamera;
    public readonly TbCashierCounter TbCashierCounter;
    public readonly TbCashierCounterConfig TbCashierCounterConfig;
    public readonly TbCommonConfig TbCommonConfig;
    public readonly TbDesignEventConfig TbDesignEventConfig;
    public readonly TbFeature TbFeature;
    public readonly TbFlyingObject TbFlyingObject;
    public readonly TbFlyingObjectConfig TbFlyingObjectConfig;
    public readonly TbGuideConfig TbGuideConfig;
    public readonly TbGuide TbGuide;
    public readonly TbIllustratedConfig TbIllustratedConfig;
    public readonly TbIllustrated TbIllustrated;
    public readonly TbItem TbItem;
    public readonly TbItemConfig TbItemConfig;
    public readonly TbMarketConfig TbMarketConfig;
    public readonly TbTransactionTicket TbTransactionTicket;
    public readonly TbPopularityLevel TbPopularityLevel;
    public readonly TbOfflineRevenueConfig TbOfflineRevenueConfig;
    public readonly TbPiggyBankConfig TbPiggyBankConfig;
    public readonly TbProp TbProp;
    public readonly TbQuestConfig TbQuestConfig;
    public readonly TbQuest TbQuest;
    public readonly TbDailyQuest TbDailyQuest;
    public readonly TbDailyQuestReward TbDailyQuestReward;
    public readonly TbRateConfig TbRateConfig;
    public readonly TbResearch TbResearch;
    public readonly TbResearchPage TbResearchPage;
    public readonly TbResearchItem TbResearchItem;
    public readonly TbResearchConfig TbResearchConfig;
    public readonly TbAdvancedResearchItem TbAdvancedResearchItem;
    public readonly TbRewardRewardPack TbRewardRewardPack;
    public readonly TbSprinkleConfig TbSprinkleConfig;
    public readonly TbHarvestConfig TbHarvestConfig;
    public readonly TbSprinkleLevel TbSprinkleLevel;
    public readonly TbHarvestLevel TbHarvestLevel;
    public readonly TbBigWaterTankConfig TbBigWaterTankConfig;
    public readonly TbTrainConfig TbTrainConfig;
    public readonly TbTrainSprinkle TbTrainSprinkle;
    public readonly TbTrainHarvest TbTrainHarvest;
    public readonly TbTrainSprinkleLevel TbTrainSprinkleLevel;
    public readonly TbTrainSprinkleParticle TbTrainSprinkleParticle;
    public readonly TbSprinkleSliderConfig TbSprinkleSliderConfig;
    public readonly TbSprinkleSliderLevel TbSprinkleSliderLevel;
    public readonly TbElectricityConfig TbElectricityConfig;
    public readonly TbSolarEnergyLevel TbSolarEnergyLevel;
    public readonly TbTurntableConfig TbTurntableConfig;
    public readonly TbTurntableReward TbTurntableReward;
    public readonly TbUnit TbUnit;
    public readonly TbUnitConfig TbUnitConfig;
    public readonly TbUnlockCondition TbUnlockCondition;
    public readonly TbWorld TbWorld;
    public readonly TbWorldProgressReward TbWorldProgressReward;
    public readonly TbWorldConfig TbWorldConfig;
    public readonly TbRegion TbRegion;
    public readonly TbAdConfig TbAdConfig;
    public readonly TbAdEventConfig TbAdEventConfig;
    public readonly TbProducer TbProducer;
    public readonly TbProducerConfig TbProducerConfig;
    public readonly TbProducerStar TbProducerStar;
    public readonly TbProducerReset TbProducerReset;
    public readonly TbEmployee TbEmployee;
    public readonly TbBusinessConfig TbBusinessConfig;
    public readonly TbSeedMonsterConfig TbSeedMonsterConfig;
    public readonly TbDiceConfig TbDiceConfig;
    public readonly TbCrowConfig TbCrowConfig;
    public readonly TbFlowerSell TbFlowerSell;
    public readonly TbProductionLine TbProductionLine;
    public readonly TbProductionLineConfig TbProductionLineConfig;
    public readonly TbIAPData TbIAPData;
    public readonly TbSeedStoreConfig TbSeedStoreConfig;
    public readonly TbSeedStoreItem TbSeedStoreItem;
    public readonly TbRemoveAdStoreItem TbRemoveAdStoreItem;
    public readonly TbGemStoreItem TbGemStoreItem;
    public readonly TbStoreSpecialItemConfig TbStoreSpecialItemConfig;
    public readonly TbAdTicketStoreItem TbAdTicketStoreItem;
    public readonly TbSideBarAd TbSideBarAd;
    public readonly TbSpecialAd TbSpecialAd;
    public readonly TbSideBarInformation TbSideBarInformation;
    public readonly TbSideBarInformationConfig TbSideBarInformationConfig;
    public readonly TbL10N TbL10N;
    public readonly TbNumberUnit TbNumberUnit;

    public Tables(TableLoader load)
    {
        foreach (var field in Fields) field.SetValue(this, Load(field, load));
    }

    /// <summary>One for each table in the order of loading.</summary>
    public static readonly FieldInfo[] Fields = RecordSchema.FieldsInOrder(typeof(Tables));

    /// <summary>"tbitem"; the tables about worlds have their module's name before it.</summary>
    public static string AssetName(string table) =>
        (table is "TbWorld" or "TbWorldProgressReward" or "TbWorldConfig" or "TbRegion" ? "worldconfig_" : "") + table.ToLowerInvariant();

    /// <summary>A table by its class, for code that goes through all of them.</summary>
    public TTable Get<TTable>() where TTable : MapTable => (TTable)typeof(Tables).GetField(typeof(TTable).Name)!.GetValue(this)!;

    static object Load(FieldInfo field, TableLoader load)
    {
        var name = AssetName(field.Name);
        var reader = load(name) ?? throw new ConfigFormatError($"The config table '{name}' is missing.");
        var row = 0;
        try
        {
            var count = reader.ReadCount();
            if (!field.FieldType.IsSubclassOf(typeof(MapTable)))
                return count == 1
                    ? RecordSchema.Of(field.FieldType).Read(reader)
                    : throw new ConfigFormatError("table mode=one, but size != 1");

            var table = (MapTable)RuntimeHelpers.GetUninitializedObject(field.FieldType);
            var schema = RecordSchema.Of(table.RecordType);
            // A broken count must not reserve more rows than there are bytes.
            var records = (ConfigRecord[])Array.CreateInstance(table.RecordType, Math.Clamp(count, 0, reader.BytesLeft));
            for (; row < records.Length; row++) records[row] = schema.Read(reader);
            table.Fill(records);
            return table;
        }
        catch (Exception e) when (e is ConfigFormatError or ArgumentException)
        {
            string place = row > 0 ? $" after row {row}" : "", what = e.Message == "" ? "the file is empty" : e.Message;
            throw new ConfigFormatError($"The config table '{name}' is damaged{place}: {what}", e);
        }
    }
}
