namespace Varnholt.Tests.Visitors.Gifts;

public class GiftTests
{
    static PlayedFarm Begun(IFileStore? files = null)
    {
        var farm = new PlayedFarm(files, news: true);
        if (farm.Plot(1).IsUnlock()) return farm;
        farm.Begin().Plant(1);
        farm.Scene.GetComponent<GuideComponent>().FinishAllGuide();
        return farm;
    }

    /// <summary>The height of the bar at the upper edge.</summary>
    const float Counters = 110;

    static FlyingObjectComponent Gifts(PlayedFarm farm) => farm.Scene.GetComponent<FlyingObjectComponent>();
    static FlyingObject Gift(PlayedFarm farm, EFlyingObjectType type) => Gifts(farm).GetChild(type)!;

    /// <summary>Opens the gates and lets only this kind fly.</summary>
    static FlyingObject Send(PlayedFarm farm, EFlyingObjectType type)
    {
        var gift = Gift(farm, type);
        Gifts(farm).wrapFeatureComponent.active = gift.featureComponent!.active = true;
        Gifts(farm).tempFlyingObjects.Clear();
        gift.AddTemp();
        Gifts(farm).FinishReappear().Forget();
        farm.Wait(2.5);
        return gift;
    }

    static void Catch(PlayedFarm farm, FlyingObject gift)
    {
        farm.Click(gift.GetComponent<FlyingObjectView>().templateObjTransform.Child("Gift/Button").Get<Button>()!);
        farm.Wait(1);
    }

    [Fact]
    public void The_first_gift_of_money_is_free_is_paid_once_and_may_fly_again()
    {
        using var farm = Begun();
        var gift = Send(farm, EFlyingObjectType.FreeMoney);
        Assert.Empty(Gifts(farm).tempFlyingObjects);
        Catch(farm, gift);
        double reward = gift.GetMoneyReward().doubleValue, before = farm.Wallet.Money;
        var window = UIHelper.Visible<UIFlyingObjectGift>()!.View;
        Assert.False(window.ESAdBtn.View.uiTransform.Active);
        farm.Click(window.ESGetBtn.View.E_GetButton);
        Assert.Equal(Math.Round(before + reward), farm.Wallet.Money);
        Assert.Equal(gift.DocData, Assert.Single(Gifts(farm).tempFlyingObjects));

        Catch(farm, Send(farm, EFlyingObjectType.FreeMoney));
        Assert.True(window.ESAdBtn.View.uiTransform.Active && !window.ESGetBtn.View.uiTransform.Active);
    }

    [Theory]
    [InlineData(1080, 1920), InlineData(360, 640), InlineData(1200, 900), InlineData(1920, 1080)]
    public void A_gift_can_be_caught_wherever_it_flies(int width, int height)
    {
        using var farm = Begun();
        farm.Game.Stage.View.Window = new(width, height);
        var main = UIHelper.Get<UIMain>()!.View;
        foreach (var button in (Widget[])[main.ESDailyQuestBtn, main.ESPiggyBankBtn, main.ESFlowerBtn, main.ESSlewingBtn, main.ESEmployee,
            main.ESSideBarAdDoubleIncome]) button.SetActive(true);
        main.EG_CommonBar.Active = main.EG_RightGroup.Active = true;
        var balloon = Send(farm, EFlyingObjectType.AutomaticCollection)
            .GetComponent<FlyingObjectView>().templateObjTransform.Child("Gift/Button").Box!;
        for (int second = 0; second < Config.TbCommonConfig.FlyingObjectTotalTime; second++)
        {
            foreach (float side in (float[])[-.9f, 0, .9f])
            {
                var at = balloon.MiddleInWindow + new Vector2(side * balloon.Extent.X / 2 * farm.Game.Stage.View.CanvasScale, 0);
                Assert.Equal(balloon.Node, farm.Game.Stage.Pointer.NodeAt(at));
            }
            farm.Wait(1);
        }
    }

    [Fact]
    public void A_gift_that_nobody_wants_leaves_and_midnight_sends_no_second_one_after_it()
    {
        using var farm = Begun();
        var gift = Send(farm, EFlyingObjectType.Speed);
        EntityEventSystem.Instance.Publish(farm.Scene, new DailyMidnightCycleEvent());
        Gifts(farm).FinishReappear().Forget();
        var balloon = gift.GetComponent<FlyingObjectView>().templateObjTransform.Child("Gift/Button").Box!;
        for (int second = 0; second < Config.TbCommonConfig.FlyingObjectTotalTime + 2 * Config.TbCommonConfig.FlyingObjectMoveDuration
            + 15; second++)
        {
            if (gift.GetComponent<FlyingObjectView>() != null)
                Assert.True(balloon.Local.Through(balloon.Node.World).Top < farm.Game.Stage.View.CanvasSize.Y / 2 - Counters,
                    "a part of it flies behind the counters");
            farm.Wait(1);
        }
        Assert.Null(gift.GetComponent<FlyingObjectView>());
        Assert.Contains(gift.DocData, Gifts(farm).tempFlyingObjects);
        Assert.True(Gifts(farm).reappearTimer.HasTimer());
    }

    [Fact]
    public void Tailwind_turns_the_sprinkler_faster_also_after_a_restart_and_can_be_made_longer_once()
    {
        var files = new MemoryFileStore();
        float calm;
        using (var farm = Begun(files))
        {
            calm = farm.Hub.GetSprinkleRotateTime();
            Catch(farm, Send(farm, EFlyingObjectType.Speed));
            farm.Click(UIHelper.Visible<UIFlyingObjectGift>()!.View.ESGetBtn.View.E_GetButton);
            farm.Wait(10);
            Assert.True(farm.Hub.GetSprinkleRotateTime() < calm);
            var clock = UIHelper.Get<UIMain>()!.View.ESFlyingObjectCountDownAdvancedPipe.View.E_CountDown.Node;
            Assert.True(clock.Shown);
            Assert.NotEqual(clock, farm.Game.Stage.Pointer.NodeAt(clock.Box!.MiddleInWindow));      // it is only looked at
        }
        using (var farm = Begun(files))
        {
            var gift = Gift(farm, EFlyingObjectType.Speed);
            Assert.True(farm.Hub.GetSprinkleRotateTime() < calm);
            farm.Wait(gift.DocData.RewardDuration);
            Assert.Equal(calm, farm.Hub.GetSprinkleRotateTime());
            var again = UIHelper.Visible<UIFlyingObjectGiftExtend>()!;
            farm.Wallet.AdCount = 1;
            farm.Click(again.View.ESAdBtn.View.E_AdButton);
            Assert.True(farm.Hub.GetSprinkleRotateTime() < calm);
            farm.Wait(gift.DocData.ExtendDuration + 2);
            Assert.Null(UIHelper.Visible<UIFlyingObjectGiftExtend>());
            Assert.Contains(gift.DocData, Gifts(farm).tempFlyingObjects);
        }
    }
}
