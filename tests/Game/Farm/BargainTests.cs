namespace Varnholt.Tests;

/// <summary>What is best to buy next, and where that is seen.</summary>
public class BargainTests
{

    [Fact]
    public void No_hand_points_at_the_next_level_of_a_bed_before_it_can_be_paid()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.Hub.Unlock();
        var bed = farm.Plant(1);
        foreach (int money in (int[])[0, 100000])
        {
            farm.Wallet.Money = money;
            farm.Wait(1);
            QuestWay.LeadTo(bed);
            farm.Wait(1);
            Assert.Equal((bed, money > 0), (farm.Scene.UpgradePanel()!.lastProducer, UIHelper.Get<UIMain>()!.View.ESQuestBar.way != null));
        }
    }

    [Theory]
    [InlineData(1, 1e9, 1)]      // what the quest asks for
    [InlineData(9, 200, 2)]      // the third one costs six times as much
    [InlineData(9, 1e9, 9)]      // which is a trifle to the rich
    [InlineData(9, 21, 2)]       // it spends the last coins, too
    public void A_held_price_ends_with_the_quest_and_before_it_has_become_another_one(double asked, double money, int level)
    {
        using var tuned = new Tuned();
        tuned.Set(Config.TbQuest.DataList[0], ("Type", QuestType.UpgradeSprinkle), ("Count", asked));
        foreach (var row in Config.TbSprinkleLevel.DataList) tuned.Set(row, ("LevelUpCost", row.Level < 3 ? 10.0 : 60));
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.Hub.Unlock();
        for (int bed = 1; bed <= 10; bed++) farm.Plant(bed);
        farm.Hub.harvestLevel = 1;      // else the window opens at the first harvest arm
        farm.Wallet.Money = money;
        UIHelper.Show<UIRotaryStickUpgrade>(farm.Hub);
        farm.Wait(1);
        farm.Hand.Hold(UIHelper.Visible<UIRotaryStickUpgrade>()!.View.ESSprikler.View.ESMoneyBtn.View.E_MoneyButton, 5);
        Assert.Equal(level, farm.Hub.sprinkleLevel);
    }
}
