/*
 * Estimates what a player gets besides the fruit: regular sources, daily gems and the chain of
 * quests, booked by reason into the purses of the PaceRun. Take sets the quest after the first
 * hour, NewDay gives what comes once a day, and Second, called for each later second of play, pays
 * the sources that are due and claims a finished quest. Most money rewards are seconds of the
 * farm's stated income, so they grow with the farm. PaceRun also asks Wants when it weighs
 * purchases and reports them through Bought.
 */
namespace Varnholt.Content;

/// <summary>Visitors, gifts, orders and quests: what comes to a player who takes most of it, but few ads.</summary>
sealed class PaceRewards
{
    /// <summary>How many of the offered ads the player watches.</summary>
    const double Ads = 0.3;

    /// <summary>
    /// Every is the interval in seconds, Income a number of seconds of stated income and Gems a
    /// plain amount, both for one arrival. Gate 0 means open from the start. Each arrival also
    /// counts once towards quests of the type in Quest.
    /// </summary>
    sealed record Source(string Name, int Gate, double Every, double Income, double Gems, QuestType? Quest = null)
    {
        /// <summary>
        /// The second of play from which the source pays again. It starts at 0, so a source that is
        /// already open pays in the first second after the first hour.
        /// </summary>
        public double Next;
    }

    readonly PaceRun run;
    readonly Tables tables;
    readonly List<Source> sources;
    /// <summary>
    /// Running totals that are not reset when a quest ends; Progress subtracts what was there at
    /// its start.
    /// </summary>
    readonly Dictionary<QuestType, double> counts = [];
    DocQuest? quest;
    /// <summary>
    /// Where the measure of the current quest stood when it began: an amount, a count or, for
    /// quests judged by elapsed time, a second of play.
    /// </summary>
    double seeded;
    /// <summary>
    /// What is left of today's daily quest gems; Second pays it out in parts.
    /// </summary>
    double dailyGems;

    /// <summary>
    /// Reads the farm's tables at once, so the PaceRun must have its Farm before it makes this.
    /// </summary>
    public PaceRewards(PaceRun run)
    {
        this.run = run;
        tables = run.Farm.Tables;
        var merchant = tables.TbBusinessConfig;
        var offers = tables.TbSideBarInformation.DataList;
        var gifts = tables.TbFlyingObjectConfig;
        var monster = tables.TbSeedMonsterConfig;
        var doubled = tables.TbSideBarAd[1];
        var ticket = tables.TbTransactionTicket[2];
        // Values are averages for one arrival, with ads weighed by the share that is watched. An
        // offer behind an ad that triples its value counts 0.3 * (1 + 0.3 * 2) = 0.48 of it.
        // Double income is paid as the extra seconds of income that its duration brings, once in
        // each cycle of cooldown and duration.
        sources =
        [
            new("merchant", merchant.BusinessmanFeatureId, merchant.BusinessmanCooldown + 60, merchant.BusinessmanMoney / 2.0, merchant.BusinessmanGem / 2.0,
                QuestType.Package),
            new("offers", tables.TbSideBarInformationConfig.SideBarInformationFeatureId, tables.TbSideBarInformationConfig.SideBarInformationInterval,
                offers.Average(o => o.Value * (o.Type == ESideBarInformationType.Ad ? Ads : 1) * (1 + Ads * (o.RewardValue - 1))), 0),
            new("flying gifts", gifts.FlyingObjectFeatureId, gifts.FlyingObjectSpawnDuration / 1000, tables.TbFlyingObject[1].RewardValue / 3 * Ads, 0),
            new("rest", tables.TbAdConfig.AdInterstitialFeatureId, tables.TbAdConfig.AdInterstitialLoopSpawnDuration / 1000, tables.TbAdConfig.HaveARestRewardValue, 0),
            new("seed monster", monster.SeedMonsterFeatureId, monster.SeedMonsterCooldown, monster.SeedMonsterMoneyReward * 0.5, 0),
            new("weeds", 0, 20, tables.TbProducerConfig.WeedIncomeMul, 0, QuestType.HarvestGrass),
            new("flowers", 0, 500, 0, tables.TbFlowerSell.DataList[0].Reward / (double)tables.TbFlowerSell.DataList[0].Cost, QuestType.Flower),
            new("market", tables.TbMarketConfig.MarketFeatureId, 150, 10, ticket.GemReward, QuestType.Market),
            new("collection book", tables.TbIllustratedConfig.IllustratedFeatureId, 240, 0, tables.TbIllustratedConfig.IllustratedFinishProgressReward / 4.0),
            new("double income", doubled.FeatureId, doubled.CoolDownDuration + doubled.RewardDuration, Ads * doubled.RewardDuration, 0),
        ];
    }

    /// <summary>Goes on with this quest.</summary>
    public void Take(int current) => quest = tables.TbQuest.GetOrDefault(current);

    /// <summary>The quest in hand asks for this.</summary>
    public bool Wants(string offer) => quest is { } q && q.Type switch
    {
        QuestType.Upgrade => offer == $"bed {q.Param}",
        QuestType.Unlock => offer == $"new bed {q.Param}",
        QuestType.UpgradeSprinkle => offer == "sprinkler",
        QuestType.UpgradeHarvest => offer == "harvest arm",
        QuestType.Research => offer.StartsWith("research", StringComparison.Ordinal),
        QuestType.Employee => offer == "worker",
        _ => false
    };

    /// <summary>
    /// Only research is counted here, because progress on beds, sprinkler, harvest arms and workers
    /// is read from the farm itself.
    /// </summary>
    public void Bought(PaceOffer offer)
    {
        if (offer.Name.StartsWith("research", StringComparison.Ordinal)) Count(QuestType.Research);
    }

    public void NewDay()
    {
        var farm = run.Farm;
        if (farm.Gates.Contains(tables.TbQuestConfig.DailyQuestFeatureId))
        {
            static double ADay(DailyQuestType type, DocReward reward) => type == DailyQuestType.Weekly ? reward.Count / 7.0 : reward.Count;
            // Set anew, not added to: what was not paid out yesterday is lost. The player is taken
            // to earn 70 % of the rewards, with a weekly one spread over seven days.
            dailyGems = 0.7 * (tables.TbDailyQuest.DataList.Sum(quest => ADay(quest.DailyQuestType, quest.Reward))
                + tables.TbDailyQuestReward.DataList.Sum(chest => ADay(chest.DailyQuestType, chest.Reward)));
        }
        if (farm.Gates.Contains(tables.TbSeedStoreConfig.StoreFeatureId)) run.Gems.Earn("packs", tables.TbGemStoreItem.DataList.Sum(pack => pack.GemCount));
        if (farm.Gates.Contains(tables.TbTurntableConfig.FeatureId))
        {
            run.Gems.Earn("wheel", 5);
            // Comes to 0.3 * 3 * 150 = 135 seconds of stated income.
            run.Money.Earn("wheel", Ads * 3 * 150 * farm.StatedIncome);
        }
    }

    public void Second()
    {
        foreach (var source in sources)
        {
            // While the gate is closed the due time is pushed ahead, so the first reward comes
            // half an interval after the gate opens, not at once.
            if (source.Gate != 0 && !run.Farm.Gates.Contains(source.Gate)) { source.Next = run.Time + source.Every / 2; continue; }
            if (run.Time < source.Next) continue;
            source.Next = run.Time + source.Every;
            run.Money.Earn(source.Name, source.Income * run.Farm.StatedIncome);
            run.Gems.Earn(source.Name, source.Gems);
            if (source.Quest is { } type) Count(type);
            // Frequent sources such as the weeds, every 20 seconds, do not end a wait; otherwise
            // PaceRun would hardly record any.
            if (source.Every > 60) run.Act();
        }
        // A visit of 600 seconds has three such moments, so the four visits of a day pay at most
        // 12 * 8 = 96 gems. The exact test works because Time goes up in whole seconds.
        if (dailyGems > 0 && run.Time % 200 == 0)
        {
            double part = Math.Min(dailyGems, 8);
            run.Gems.Earn("daily quests", part);
            dailyGems -= part;
            run.Act();
        }
        if (quest != null && Progress(quest) >= quest.Count) Claim(quest);
    }

    void Count(QuestType type) => counts[type] = counts.GetValueOrDefault(type) + 1;

    /// <summary>
    /// Beds, sprinkler, arms and workers are compared by their present level or number, whenever it
    /// was reached; the rest counts from the start of the quest. Harvested fruit is estimated from
    /// the time passed and the present rate of the line's beds, and shop purchases as one a minute.
    /// </summary>
    double Progress(DocQuest quest) => quest.Type switch
    {
        QuestType.Upgrade or QuestType.Unlock => run.Farm.Beds[quest.Param - 1].Level,
        QuestType.UpgradeSprinkle => run.Farm.Sprinkler,
        QuestType.UpgradeHarvest => run.Farm.HarvestArms,
        QuestType.Employee => run.Farm.Workers,
        QuestType.Guide => 1,
        QuestType.Income => run.Money.In.GetValueOrDefault("fruit") - seeded,
        QuestType.GetStar => run.Farm.Stars - seeded,
        QuestType.HarvestFruit => (run.Time - seeded) * run.Farm.Working.Where(bed => bed.Line == Math.Max(1, quest.Param)).Sum(run.Farm.Fruits),
        QuestType.ShopBuy => (run.Time - seeded) / 60,
        _ => counts.GetValueOrDefault(quest.Type) - seeded
    };

    /// <summary>
    /// Quest rewards are fixed amounts, unlike those of the sources, which grow with income.
    /// </summary>
    void Claim(DocQuest done)
    {
        (done.Reward.Type == ERewardType.Gem ? run.Gems : run.Money).Earn("quests", done.Reward.Count);
        run.Tell($"quest {done.Id} {done.Type} {(done.Param > 0 ? $"{done.Param} " : "")}{done.Count}");
        run.Act();
        quest = tables.TbQuest.GetOrDefault(done.NextId);
        // Must come after the next quest is set, since its type decides what to measure from. Each
        // case has to match the unit that Progress subtracts from.
        seeded = quest?.Type switch
        {
            QuestType.Income => run.Money.In.GetValueOrDefault("fruit"),
            QuestType.GetStar => run.Farm.Stars,
            QuestType.HarvestFruit or QuestType.ShopBuy => run.Time,
            { } type => counts.GetValueOrDefault(type),
            null => 0
        };
    }
}
