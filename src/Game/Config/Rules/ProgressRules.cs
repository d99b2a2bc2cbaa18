using static Varnholt.AdvancedResearchItemType;

namespace Varnholt;

/// <summary>Quests, research, achievements and the collection book: nothing may wait for what cannot happen.</summary>
static class ProgressRules
{
    public static IEnumerable<ConfigFault> Faults(Tables t) =>
        Quests(t).Concat(QuestOrder.Faults(t)).Concat(DailyQuests(t)).Concat(Research(t)).Concat(AdvancedResearch(t))
        .Concat(Collections(t));

    /// <summary>What the main chain never hears of, so that a quest about it would block all that follow.</summary>
    static readonly QuestType[] unheard = [QuestType.GameTime, QuestType.BuyBlindBox, QuestType.HarvestBigFruit, QuestType.SellFlower,
        QuestType.UnlockIllustrated];

    static IEnumerable<ConfigFault> Quests(Tables t)
    {
        foreach (var quest in t.TbQuest.DataList)
        {
            if (unheard.Contains(quest.Type))
                yield return new("TbQuest", quest.Id, "Type", "only daily quests hear of this: the chain would stop here");
            if (quest.Type is QuestType.Upgrade or QuestType.Unlock ? t.TbProducer.GetOrDefault(quest.Param) == null
                : quest.Param != 0 && (quest.Type != QuestType.HarvestFruit || t.TbItem.GetOrDefault(quest.Param) == null))
                yield return new("TbQuest", quest.Id, "Param", "there is no such bed or crop, or this kind of quest is about none");
            double most = quest.Type switch
            {
                QuestType.Unlock => 1,
                QuestType.Upgrade => t.TbProductionLineConfig.LapUnlockMaxLevel[2],
                QuestType.UpgradeSprinkle => t.TbSprinkleConfig.MaxLevel,
                QuestType.UpgradeHarvest => t.TbHarvestConfig.MaxLevel,
                QuestType.Employee => t.TbEmployee.DataList.Length,
                _ => double.MaxValue,
            };
            if (quest.Count > most) yield return new("TbQuest", quest.Id, "Count", "is never reached");
        }
    }

    static IEnumerable<ConfigFault> DailyQuests(Tables t)
    {
        foreach (var type in Enum.GetValues<DailyQuestType>())
        {
            int[] points = [.. t.TbDailyQuest.DataList.Where(quest => quest.DailyQuestType == type).Select(quest => quest.CurrencyCount)];
            int[] chests = [.. t.TbDailyQuestReward.DataList.Where(chest => chest.DailyQuestType == type).Select(chest => chest.Count)];
            if (chests.Length != 2 || chests[0] >= chests[1])
                yield return new("TbDailyQuestReward", "", "Count", $"{type} quests have two chests, the smaller one first");
            else if (points.Sum() < chests[1])
                yield return new("TbDailyQuestReward", "", "Count",
                    $"{points.Sum()} points of all {type} quests never open the second chest");
            if (type == DailyQuestType.Weekly && Sums(points).Contains(t.TbQuestConfig.DailyQuestCurrencyRewardCount))
                yield return new("TbQuestConfig", "", "DailyQuestCurrencyRewardCount",
                    "weekly quests must not add up to this: the ad's points always go to the daily chests");
        }
        foreach (var quest in t.TbDailyQuest.DataList.Where(quest => quest.Reward.Type != ERewardType.Gem))
            yield return new("TbDailyQuest", quest.Id, "Reward", "the window shows gems");
    }

    static HashSet<int> Sums(int[] numbers)
    {
        HashSet<int> sums = [0];
        foreach (int number in numbers) sums.UnionWith(sums.Select(sum => sum + number).ToArray());
        return sums;
    }

    static IEnumerable<ConfigFault> Research(Tables t)
    {
        var page = t.TbResearchPage[t.TbResearch[t.TbWorld[1].ResearchId].Page1Id];
        if (page.Type != ResearchPageType.One) yield return new("TbResearchPage", page.Id, "Type", "the window shows the page of type One");
        foreach (var item in t.TbResearchItem.DataList)
        {
            if (item.Type == ResearchItemType.ProductionLinePrice ? t.TbItem.GetOrDefault(item.Condition) == null : item.Condition != 0)
                yield return new("TbResearchItem", item.Id, "Condition",
                    "names the crop whose fruits get dearer; all other kinds have 0, or they never count");
        }
    }

    static IEnumerable<ConfigFault> AdvancedResearch(Tables t)
    {
        var items = t.TbAdvancedResearchItem.DataList;
        DocAdvancedResearchItem? previous = null;
        foreach (var item in items.Where(item => item.Main))
        {
            if (item.Condition != (previous?.Id ?? 0))
                yield return new("TbAdvancedResearchItem", item.Id, "Condition", "each main item follows the one above it");
            previous = item;
        }
        foreach (var branches in items.Where(item => !item.Main).GroupBy(item => item.Condition))
            if (branches.Key == 0 || !t.TbAdvancedResearchItem[branches.Key].Main || branches.Count() > 1)
                yield return new("TbAdvancedResearchItem", branches.Last().Id, "Condition", "a main item has at most one branch");

        foreach (var item in items)
        {
            if (once.Contains(item.Type) && item.MaxLevel != 1)
                yield return new("TbAdvancedResearchItem", item.Id, "MaxLevel", "each level would do the whole work again");
            if (item.NeedCompleteId != 0 && t.TbAdvancedResearchItem[item.NeedCompleteId] is var work
                && (!endsSomeTime.Contains(work.Type) || t.TbL10N.GetOrDefault(work.WaitDesc) == null))
                yield return new("TbAdvancedResearchItem", item.Id, "NeedCompleteId",
                    "names track, plow or power box, with a text in its WaitDesc: nothing else ever ends");
        }
        foreach (var type in needed)
            if (items.Count(item => item.Type == type) is var count && count != 1 && (count == 0 || once.Contains(type)))
                yield return new("TbAdvancedResearchItem", "", "Type", $"there are {count} items of type {type}");
        foreach (var (first, then) in order)
            if (items.FindIndex(first) > items.FindIndex(then))
                yield return new("TbAdvancedResearchItem", "", "Type", $"{first} comes before {then}, which can do nothing without it");
        if (items.Where(item => item.Type == UnlockSolarEnergy).Sum(item => item.AddValue * item.MaxLevel) != 4)
            yield return new("TbAdvancedResearchItem", "", "AddValue", "UnlockSolarEnergy must add up to the four levels of panels");
    }

    static readonly AdvancedResearchItemType[] endsSomeTime = [BuildRoil, PlantNewGround, UnlockElectricity];

    static readonly AdvancedResearchItemType[] once =
    [
        PlantNewGround, BuildRoil, UnlockTrain, UnlockWaterTank,
        UnlockElectricity, AdvancedResearchItemType.BigFruit, GoldTicket, AdTicket
    ];

    static readonly AdvancedResearchItemType[] needed =
    [
        .. once[..6], UnlockTrainSprinkle, UnlockTrainHarvest, AdvancedResearchItemType.Drone, UnlockSolarEnergy
    ];

    static readonly (AdvancedResearchItemType First, AdvancedResearchItemType Then)[] order =
    [
        (UnlockWaterTank, UnlockTrain), (BuildRoil, UnlockTrain),
        (UnlockTrain, UnlockTrainSprinkle), (UnlockTrain, UnlockTrainHarvest),
        (UnlockElectricity, UnlockSolarEnergy)
    ];

    static int FindIndex(this DocAdvancedResearchItem[] items, AdvancedResearchItemType type) =>
        Array.FindIndex(items, item => item.Type == type);

    static IEnumerable<ConfigFault> Collections(Tables t)
    {
        int due = 0;
        foreach (var entry in t.TbIllustrated.DataList)
        {
            if (entry.ItemId != due / 8 + 1 || entry.Level != due % 8 + 1)
                yield return new("TbIllustrated", entry.Id, "", $"is due to be level {due % 8 + 1} of crop {due / 8 + 1}");
            if (entry.RewardValue > t.TbIllustratedConfig.IllustratedFinishProgressValue)
                yield return new("TbIllustrated", entry.Id, "RewardValue", "fills the book's bar more than once");
            due++;
        }
        if (due != t.TbItem.DataList.Length * 8) yield return new("TbIllustrated", "", "", "each crop has eight entries");
    }
}
