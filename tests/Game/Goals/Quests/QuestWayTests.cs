namespace Varnholt.Tests;

public class QuestWayTests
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
}
