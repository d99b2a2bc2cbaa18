using Varnholt.Player;

namespace Varnholt.Tests.ConfigTables;

public sealed class StrangeValueTests : IDisposable
{
    readonly Tuned tuned = new();
    public void Dispose() => tuned.Dispose();

    /// <summary>Nothing takes any time, costs or pays anything, or there is far more of it than usual.</summary>
    void Exaggerate()
    {
        var t = Config;
        tuned.Set(t.TbWorld.Get(1), ("UnlockCost", 5)).Set(t.TbRegion.Get(FarmRegion.Dice), ("UnlockId", 5), ("UnlockLevel", 10))
            .Set(t.TbProductionLine.Get(11), ("ItemId", 11)).Set(t.TbQuest.Get(2), ("Param", 45))
            .Set(t.TbProducerConfig, ("ProducerFramingTime", 0), ("AddWaterTime", 0f), ("WeedIncomeMul", 0f))
            .Set(t.TbProductionLineConfig, ("UnlockBigFruitGemCount", 0)).Set(t.TbBusinessConfig, ("BusinessmanFruitMinLevel", 0))
            .Set(t.TbCrowConfig, ("CrowStayDuration", 0), ("CrowSpawnInterval", 5), ("CrowCountRange", (int[])[3, 3]))
            .Set(t.TbAdConfig, ("AdInterstitialUITipDuration", 300), ("HaveARestDuration", 0L), ("NoThanksCount", 0))
            .Set(t.TbPiggyBankConfig, ("PiggyBankNeedStarCount", 20)).Set(t.TbOfflineRevenueConfig, ("OfflineRevenueCalDuration", 0))
            .Set(t.TbFlyingObjectConfig, ("FlyingObjectSpawnDuration", 0L)).Set(t.TbCommonConfig, ("FlyingObjectWaitTime", 0f))
            .Set(t.TbSideBarInformationConfig, ("SideBarInformationInterval", 0), ("SideBarTipInformationInterval", 0))
            .Set(t.TbTurntableConfig, ("FlickerIntervalTime", 0f), ("FlickerCount", 0), ("RotationMinTime", 0f), ("DailyFreeTimes", 50))
            .Set(t.TbTrainConfig, ("BaseDuration", 0f), ("BaseSprinkleValue", 0), ("TrainAddWaterPreSecond", 5f))
            .Set(t.TbBigWaterTankConfig, ("BaseAddWaterDuration", 0f)).Set(t.TbMarketConfig, ("MarketRefreshGemCount", 0));
        Each(t.TbGuide, ("LoadId", 0));
        Each(t.TbAvailable, ("CostTime", 0));
        Each(t.TbSpecialAd, ("CoolDownDuration", 0));
        Each(t.TbSideBarAd, ("CoolDownDuration", 0));
        Each(t.TbGemStoreItem, ("DayTimes", 3));
        Each(t.TbSeedStoreItem, ("CostValue", 0d));
        Each(t.TbSprinkleLevel, ("LevelUpCost", 0d));
        Each(t.TbResearchItem, ("Cost", 0d));
        Each(t.TbAdvancedResearchItem, ("Cost", 0d), ("CostGem", 0));
        Each(t.TbTransactionTicket, ("MoneyReward", 0), ("GemReward", 100));
        Each(t.TbPopularityLevel, ("ProbabilityList", (float[])[.1f, .1f, .1f, .1f]));
        foreach (var quest in t.TbDailyQuest.DataList) tuned.Set(quest.Reward, ("Count", quest.Id % 2 * 100));
    }

    void Each(MapTable table, params (string Field, object Value)[] values)
    {
        foreach (var row in table.Records) tuned.Set(row, values);
    }

    [Fact]
    public void What_the_checks_let_through_can_be_played()
    {
        Exaggerate();
        Assert.Empty(ConfigCheck.Faults(new(Config, TestContent.Assets)));

        var files = new MemoryFileStore();      // closed early, the tutorial is over: nobody brings cart and sprinkler any more
        foreach (int quest in (int[])[0, 0, 2])
        {
            using var sitting = new Playthrough(TestContent.Assets, seed: 7, files);
            var guide = sitting.Game.Scene.GetComponent<GuideComponent>();
            string? trouble = sitting.Play(one => one.Quest >= quest && (guide.IsFinish() || guide.Is(GuideStep.Plant)), minutes: 5);
            Assert.True(trouble == null, trouble);
        }
        Assert.Empty(Monkey.Play(TestContent.Assets, PlayedFarm.SaveAfterDays(12), acts: 200, seed: 1));
    }
}
