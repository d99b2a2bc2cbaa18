namespace Varnholt.Tests;

public sealed class QuestTests : IDisposable
{
    readonly Tuned tables = new();
    PlayedFarm farm = new();

    public void Dispose()
    {
        farm.Dispose();
        tables.Dispose();
    }

    Quest Current => QuestHelper.GetCurQuest(farm.Scene)!;
    (double Progress, bool CanFinish) State => (Current.progress, Current.CanFinish());
    void Claim(Quest quest) => QuestHelper.GetQuestReward(farm.Scene, quest.configId);

    /// <summary>A new game whose first quests are these.</summary>
    void Ask(params (QuestType Type, int Param, double Count)[] quests)
    {
        for (int i = 0; i < quests.Length; i++)
            tables.Set(Config.TbQuest.DataList[i], ("Type", quests[i].Type), ("Param", quests[i].Param), ("Count", quests[i].Count));
        farm.Dispose();
        farm = new();
        farm.Begin();
    }

    [Fact]
    public void Only_what_a_quest_asks_for_counts_and_it_pays_once()
    {
        Ask((QuestType.HarvestFruit, 1, 5), (QuestType.Unlock, 3, 1));
        var fruits = Current;
        void Harvest(int plot, int count) => farm.Plot(plot).Publish(new ProducerBeHarvest { data = farm.Plot(plot), count = count });

        Harvest(2, 9);
        Assert.Equal((0, false), State);
        Harvest(1, 3);
        Claim(fruits);
        Assert.Equal((3, false), State);
        Harvest(1, 3);
        Assert.Equal((5, true), State);

        double money = farm.Wallet.money + farm.Wallet.gem;
        Claim(fruits);
        Claim(fruits);
        Assert.Equal(money + fruits.DocData!.Reward.Count, farm.Wallet.money + farm.Wallet.gem);
        Assert.Equal((0, false), State);
        farm.Plant(3);
        Assert.Equal((1, true), State);
    }

    [Fact]
    public void What_was_done_before_counts_and_nobody_waits_for_what_cannot_happen()
    {
        Ask((QuestType.Unlock, 1, 1), (QuestType.UpgradeSprinkle, 0, 3), (QuestType.HarvestGrass, 0, 4));
        farm.Hub.sprinkleLevel = 7;
        Claim(Current);
        Assert.Equal((3, true), State);
        Claim(Current);
        Assert.Equal((0, false), State);

        foreach (var plot in farm.Lines.LinesOf(1).Concat(farm.Lines.LinesOf(2)).SelectMany(line => line.Plots().GetChildDict().dict.Values).Cast<Producer>())
            plot.UnlockFree(plot.GetProductionLine.Plots());
        Assert.Equal((4, true), State);
    }

    [Fact]
    public void The_next_start_goes_on_with_the_same_quest_and_with_those_written_since()
    {
        Ask((QuestType.Unlock, 1, 1), (QuestType.HarvestFruit, 0, 50));
        farm.Plant(4);
        Claim(Current);
        int drawn = Current.param;
        QuestHelper.CurrentQuestAddProgress(farm.Scene, QuestType.HarvestFruit, drawn, 12);
        int id = Current.configId;
        farm.Scene.GetComponent<QuestComponent>().availableList[^1].Dispose();

        var files = farm.Files;
        farm.Dispose();
        farm = new(files);
        Assert.Equal((id, drawn, 12), (Current.configId, Current.param, Current.progress));
        var quests = farm.Scene.GetComponent<QuestComponent>();
        Assert.Equal(Config.TbQuest.DataList[^1].Id, quests.availableList[^1].configId);

        quests.childDict[Config.TbQuest.DataList[0].Id].Dispose();      // written since, it stands before all others and asks what has been done
        tables.Set(Config.TbQuest.DataList[0], ("Type", QuestType.Guide));
        farm.Dispose();
        farm = new(files, now: new(2026, 5, 5, 12, 0, 0, TimeSpan.Zero));
        Assert.Equal((farm.Scene.GetComponent<GuideComponent>().IsFinish() ? 1 : 0, Config.TbQuest.DataList[0].Id), (Current.progress, Current.configId));
    }
}
