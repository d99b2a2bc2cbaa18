namespace Varnholt;

/// <summary>No quest of the main chain asks for what cannot be done yet: one before it has led to it.</summary>
static class QuestOrder
{
    /// <summary>The gate behind which lies what a quest asks for; 0 if it can be done from the start.</summary>
    public static int Gate(Tables t, DocQuest quest) => quest.Type switch
    {
        QuestType.Research => t.TbResearchConfig.ResearchFeatureId,
        QuestType.Package => t.TbBusinessConfig.BusinessmanFeatureId,
        QuestType.Market => t.TbMarketConfig.MarketFeatureId,
        QuestType.Employee => t.TbProducerConfig.EmployeeFeatureId,
        QuestType.ShopBuy => t.TbSeedStoreConfig.StoreFeatureId,
        QuestType.UpgradeHarvest => quest.Count > 1
            ? t.TbHarvestConfig.HarvestAddLengthUnlockFeatureId
            : t.TbHarvestConfig.HarvestUnlockFeatureId,
        _ => 0,
    };

    public static IEnumerable<ConfigFault> Faults(Tables t)
    {
        List<(int Line, int Level)> levels = [];
        var laps = t.TbProductionLineConfig;
        bool Leads(int line, int level) => levels.Any(asked => asked.Line >= line && asked.Level >= level);
        foreach (var quest in t.TbQuest.DataList.OrderBy(quest => quest.Id))
        {
            var bed = quest.Type is QuestType.Unlock or QuestType.Upgrade ? t.TbProducer.GetOrDefault(quest.Param) : null;
            var gate = t.TbFeature.GetOrDefault(Gate(t, quest));
            bool open = gate == null || levels.Any(asked => gate.Opens(asked.Line, asked.Level));
            if (bed?.InLap == 2) open = Leads(laps.SecondLapId, laps.SecondLapLevel);
            bool longArm = quest.Type == QuestType.UpgradeHarvest && quest.Count >= RotaryStickComponentSystem.LongestArm;
            if (bed?.InLap == 3 || longArm) open = Leads(laps.ThirdLapId, laps.ThirdLapLevel);
            if (!open)
                yield return new("TbQuest", quest.Id, "Type",
                    "cannot be done yet: a quest before it must ask for the level that leads there");
            if (bed != null) levels.Add((bed.ProductionLineId, (int)quest.Count));      // a bed is bought at level 1
        }
    }
}
