using System.Globalization;

namespace Varnholt.Tests;

public sealed class DailyQuestTests : IDisposable
{
    static readonly DateTimeOffset sundayEvening = new(2026, 5, 10, 23, 59, 0, TimeSpan.Zero);

    readonly Tuned tables = new();
    readonly MemoryFileStore files = new();
    PlayedFarm farm;

    public void Dispose()
    {
        farm.Dispose();
        tables.Dispose();
    }

    void Restart(DateTimeOffset? later = null, bool news = false)
    {
        farm.Dispose();
        farm = new(files, now: later ?? farm.Clock.GetUtcNow(), news: news);
    }

    DailyQuestComponent Quests => farm.Scene.GetComponent<DailyQuestComponent>();
    DailyQuest Quest(DailyQuestType set, QuestType type) => Quests.list.First(quest => quest.DocData.DailyQuestType == set && quest.DocData.Type == type);

    /// <summary>How a player does once what the quests of day and week ask for. Whoever brings a new kind of them adds it here.</summary>
    static readonly Dictionary<QuestType, Action<PlayedFarm>> deeds = new()
    {
        [QuestType.HarvestGrass] = PullWeed,
        [QuestType.Income] = farm =>
        {
            farm.Wait(4);      // for the next cart
            var cart = farm.World.GetComponent<CashierCounterComponent>().curCashierCounter;
            cart.Sell(1, 1, 1e15);
            farm.Click(cart!.GetComponent<CashierCounterView>().collectButton);
        },
        [QuestType.Package] = farm =>
        {
            var merchant = BusinessmanHelper.GetComponent(farm.Scene);
            merchant.FinishReappear();
            merchant.Accept();
            merchant.AddCount(merchant.GetNeedCount());
            merchant.Finish();
            farm.Wait(10);      // the parcel is stowed and he drives off
        },
        [QuestType.Market] = farm =>
        {
            MarketHelper.GetComponent(farm.Scene).Unlock(99, 99);
            var order = MarketHelper.GetComponent(farm.Scene).list[0];
            order.Accept();
            order.AddItem(order.GetNeedCount());
            order.Complete();
        },
        [QuestType.ShopBuy] = farm =>
        {
            farm.Wallet.Money += 1e15;
            StoreHelper.GetSeedStoreComponent(farm.Scene).BuyForMoney();
        },
        [QuestType.HarvestBigFruit] = farm =>
        {
            var line = farm.Plot(1).GetProductionLine;
            if (!line.GetComponent<BigFruit>().IsUnlock()) line.DoBigFruit();
            line.GetComponent<BigFruit>().plantLevel = 2;
            line.GetComponent<BigFruit>().Harvest();
        },
        [QuestType.GetStar] = farm =>
        {
            int stars = farm.Plot(10).GetStar();
            while (farm.Plot(10).GetStar() == stars) Assert.True(farm.Plot(10).LevelUp());
            farm.Wait(5);
            farm.Scene.GetComponent<UIComponent>().UncoverFarm();
        },
        [QuestType.SellFlower] = farm =>
        {
            for (int flowers = 0; flowers < Config.TbFlowerSell.DataList[0].Cost; flowers++) FlowerHelper.GetComponent(farm.Scene).AddCount();
            UIHelper.Show<UIFlowerBasket>();
            farm.Wait(1);
            farm.Click(UIHelper.Visible<UIFlowerBasket>()!.View.ESSellItem1.View.ESGetBtn.View.E_GetButton);
            UIHelper.Hide<UIFlowerBasket>();
            farm.Wait(1);
        },
        [QuestType.Research] = farm =>
        {
            farm.Wallet.Money = 1e30;
            Assert.True(ResearchHelper.GetComponent(farm.Scene).GetPage(ResearchPageType.One)!.Offer()[0].LevelUp(CurrencyType.Money));
        },
        [QuestType.UnlockIllustrated] = farm =>
        {
            var found = farm.World.GetComponent<IllustratedComponent>().dict.Values.SelectMany(page => page.Values).First(entry => !entry.hasGetReward);
            found.Unlock();
            found.GetReward();
        },
        [QuestType.GameTime] = farm => farm.Wait(1),
    };

    static void PullWeed(PlayedFarm farm)
    {
        farm.Wait(.1);
        var ground = farm.Plot(5);
        (ground.haveWeed, ground.weedBeFlowers) = (true, false);
        farm.Lines.weedCount++;
        farm.Harvester(ground, with: farm.Hub.manualRotaryStick);
        farm.Harvester(ground, comes: false);
    }

    [Fact]
    public void The_arms_leave_the_weeds_of_the_day_to_the_player()
    {
        var (ground, day) = (farm.Plot(5), Quest(DailyQuestType.Daily, QuestType.HarvestGrass));
        (ground.haveWeed, farm.Lines.weedCount) = (true, 1);
        foreach (double done in (double[])[0, day.totalProgress])
        {
            day.progress = done;
            farm.Harvester(ground);
            farm.Harvester(ground, comes: false);
            Assert.Equal(done == 0, ground.haveWeed);
        }
    }

    [Fact]
    public void What_the_farm_has_no_more_of_counts_as_done_today_and_tomorrow_and_nobody_is_asked_or_paid_for_weeds_that_cannot_come()
    {
        (DailyQuestType Set, QuestType Type)[] weeds = [(DailyQuestType.Daily, QuestType.HarvestGrass), (DailyQuestType.Weekly, QuestType.HarvestGrass), (DailyQuestType.Daily, QuestType.SellFlower)];
        var lavender = Config.TbItem.DataList.First(static seed => seed.ItemEffectType == ItemEffectType.Flower);
        PullWeed(farm);      // one of the week's, and of today's
        Quest(DailyQuestType.Daily, QuestType.HarvestGrass).progress = 0;
        Assert.True(lavender.HasGift());
        foreach (var plot in farm.Lines.producerDic.Values) if (!plot.IsUnlock() && plot.GetProductionLine.DocData.Region == FarmRegion.Hub) plot.UnlockFree(plot.GetProductionLine.Plots());
        Assert.True(lavender.HasGift());      // there will be weeds again once a train waters the land along its track
        Assert.Equal([false, true, false], weeds.Select(quest => Quest(quest.Set, quest.Type).IsInReach()));      // what was begun is honoured
        Assert.Equal([false, true, false], weeds.Select(quest => Quest(quest.Set, quest.Type).CanFinish()));
        Assert.Equal((20, 0), (Quests.GetCurrentCount(DailyQuestType.Daily), Quests.GetCurrentCount(DailyQuestType.Weekly)));      // the chests stay in reach
        Quests.Reset(DailyQuestType.Daily);
        Assert.Equal(20, Quests.GetCurrentCount(DailyQuestType.Daily));
        Assert.False(Quest(DailyQuestType.Daily, QuestType.Market).IsMax());
        foreach (var found in farm.World.GetComponent<IllustratedComponent>().typeList.SelectMany(static page => page)) found.Unlock();
        farm.World.GetComponent<IllustratedComponent>().ClaimAll();
        farm.Wait(120);
        Assert.True(Quest(DailyQuestType.Daily, QuestType.UnlockIllustrated).CanFinish());
    }

    [Fact]
    public void Every_quest_can_be_done_in_play_and_pays_once()
    {
        Assert.All(Quests.list, quest => Assert.False(quest.IsMax()));
        foreach (var type in Quests.list.Select(quest => quest.DocData.Type).Distinct().ToList())
        {
            Assert.True(deeds.TryGetValue(type, out var deed), $"{type}: tell in 'deeds' how a player does it");
            var quests = Quests.list.FindAll(quest => quest.DocData.Type == type);
            for (int tries = 0; !quests.TrueForAll(quest => quest.IsMax()); tries++)
            {
                Assert.True(tries < 100, $"{type} does not count");
                deed(farm);
            }
            foreach (var quest in quests)
            {
                var (row, gems, points) = (quest.DocData, farm.Wallet.Gem, Quests.GetCurrentCount(quest.DocData.DailyQuestType));
                Assert.True(quest.Finish());
                Assert.Equal((gems + row.Reward.Count, points + row.CurrencyCount), (farm.Wallet.Gem, Quests.GetCurrentCount(row.DailyQuestType)));
                deed(farm);
                Assert.False(quest.Finish());
            }
        }
    }

    [Theory]
    [InlineData("played through", 0)]
    [InlineData("asleep", 100)]
    [InlineData("closed", 100)]
    [InlineData("closed", 8 * 86400)]
    public void A_day_and_a_week_begin_anew_once(string way, int seconds)
    {
        var (day, week) = (Quest(DailyQuestType.Daily, QuestType.HarvestGrass), Quest(DailyQuestType.Weekly, QuestType.HarvestGrass));
        PullWeed(farm);
        Assert.Equal((1, 1), (day.progress, week.progress));
        Quests.GetAdReward();

        if (way == "asleep") farm.Clock.Advance(seconds);
        else if (way == "closed") Restart(farm.Clock.GetUtcNow().AddSeconds(seconds));
        farm.Wait(70);
        (day, week) = (Quest(DailyQuestType.Daily, QuestType.HarvestGrass), Quest(DailyQuestType.Weekly, QuestType.HarvestGrass));
        Assert.Equal((0, 0, 0), (day.progress, week.progress, Quests.dailyCurrencyCount));

        PullWeed(farm);
        farm.Wait(60);
        Restart();
        Assert.Equal((1, 1), (Quest(DailyQuestType.Daily, QuestType.HarvestGrass).progress, Quest(DailyQuestType.Weekly, QuestType.HarvestGrass).progress));

        Restart(farm.Clock.GetUtcNow().AddDays(1));
        Assert.Equal((0, 1), (Quest(DailyQuestType.Daily, QuestType.HarvestGrass).progress, Quest(DailyQuestType.Weekly, QuestType.HarvestGrass).progress));
    }

    [Fact]
    public void A_boost_that_runs_at_midnight_does_not_double_what_a_day_and_a_week_ask_for()
    {
        double[] Asked() => [Quest(DailyQuestType.Daily, QuestType.Income).totalProgress, Quest(DailyQuestType.Weekly, QuestType.Income).totalProgress];
        double[] before = Asked();
        farm.Scene.GetComponent<SideBarAdComponent>().GetChild(ESideBarAdType.DoubleIncome)!.ClaimAdReward();
        farm.Wait(70);
        Assert.True(FarmBonus.DoubleIncome(farm.Scene) > 1);
        Assert.All(before.Zip(Asked()), static asked => Assert.InRange(asked.Second / asked.First, .8, 1.25));
    }

    [Fact]
    public void An_older_farm_gets_what_was_written_since_with_something_to_do()
    {
        PullWeed(farm);
        int count = Quests.list.Count;
        Quest(DailyQuestType.Daily, QuestType.Income).Dispose();
        Restart();
        Assert.Equal(count, Quests.list.Count);
        Assert.Equal(1, Quest(DailyQuestType.Daily, QuestType.HarvestGrass).progress);
        Assert.True(Quest(DailyQuestType.Daily, QuestType.Income).totalProgress > 0);

        farm.Scene.GetComponent<SaveComponent>().GetCurrent()!.entities.Remove(Quests);      // as before there were such quests
        Restart();
        Assert.True(Quests.IsActive());
        Assert.All(Quests.list, quest => Assert.False(quest.IsMax()));
    }

    [Fact]
    public void Claims_fill_the_bar_and_open_its_chests()
    {
        var button = UIHelper.Get<UIMain>()!.View.ESDailyQuestBtn.View;
        Assert.False(button.E_RedDot.Node.Active);
        for (int weeds = 0; weeds < 8; weeds++) PullWeed(farm);
        Assert.True(button.E_RedDot.Node.Active);
        Quests.dailyCurrencyCount = Config.TbQuestConfig.DailyQuestCurrencyRewardCount - 10;
        farm.Wait(5);
        farm.Click(button.E_Button);
        farm.Wait(1);

        var view = UIHelper.Visible<UIDailyQuest>()!.View;
        var (bar, first) = (view.ESDailyQuestRewardBar.View, view.ESDailyQuest.Children.Values.OfType<Scroll_ItemDailyQuest>().First(row => row.index == 0));
        Assert.False(bar.E_Button.Node.Active);
        farm.Click(first.ESGetBtn.View.E_GetButton);
        farm.Wait(3);
        Assert.Equal("50/80", bar.E_ProgressText.Text);
        Assert.True(first.EG_Finish.Active);

        int gems = farm.Wallet.Gem;
        farm.Click(bar.ESDailyQuestRewardItem1.View.E_Button);
        Assert.Equal(gems + Config.TbDailyQuestReward.DataList[0].Reward.Count, farm.Wallet.Gem);
        Assert.True(bar.ESDailyQuestRewardItem1.View.E_FinishIcon.Node.Active);

        farm.Wallet.AdCount = 1;
        farm.Wait(3);
        farm.Click(bar.E_Button);
        farm.Wait(1);
        Assert.Equal("70/80", bar.E_ProgressText.Text);
        farm.Click(view.E_WeeklyButton);
        farm.Wait(.1);
        Assert.Equal("0/70", view.ESWeeklyQuestRewardBar.View.E_ProgressText.Text);
        Assert.False(bar.E_ProgressText.Node.Shown);
    }

    [Theory]
    [InlineData(5, 50, 70)]
    [InlineData(6, 60, 80)]
    public void Once_a_day_an_advertisement_brings_the_next_chest_nearer_however_many_quests_were_claimed_at_once(int done, int points, int then)
    {
        var daily = Quests.list.FindAll(quest => quest.DocData is { DailyQuestType: DailyQuestType.Daily, CurrencyCount: 10 });
        foreach (var quest in daily.Take(done)) quest.progress = quest.totalProgress;
        farm.Wallet.AdCount = 2;
        UIHelper.Show<UIDailyQuest>();
        farm.Wait(1);
        var view = UIHelper.Visible<UIDailyQuest>()!.View;
        var bar = view.ESDailyQuestRewardBar.View;
        farm.Click(view.ESDailyQuest.Children.Values.OfType<Scroll_ItemDailyQuest>().First(row => row.index == 0).ESGetBtn.View.E_GetButton);
        farm.Wait(3);
        Assert.Equal(($"{points}/80", true), (bar.E_ProgressText.Text, bar.E_Button.Node.Shown));
        farm.Click(bar.E_Button);
        farm.Wait(1);
        Assert.Equal(($"{then}/80", false), (bar.E_ProgressText.Text, bar.E_Button.Node.Shown));
    }

    [Fact]
    public void What_is_not_done_yet_leads_to_where_it_is_done_unless_only_time_has_to_pass()
    {
        UIHelper.Show<UIDailyQuest>();
        farm.Wait(1);
        var list = UIHelper.Visible<UIDailyQuest>()!.View.ESDailyQuest;
        Scroll_ItemDailyQuest Row(QuestType type)
        {
            list.View.E_ScrollView.Reveal(Array.FindIndex(list.list, quest => quest.DocData.Type == type));
            farm.Wait(.5);
            return list.Children.Values.OfType<Scroll_ItemDailyQuest>().First(row => row.uiTransform.Active && row.data.DocData.Type == type);
        }
        var time = Row(QuestType.GameTime);
        Assert.Equal((false, true), (time.ESWayBtn.View.uiTransform.Active, time.ESGrayGetBtn.View.uiTransform.Active));
        farm.Click(Row(QuestType.Income).ESWayBtn.View.E_GetButton);
        farm.Wait(1);
        Assert.Equal((null, CashierCounterViewHelper.GetCurCashierCountView(farm.Scene)!.collectGuide), (UIHelper.Visible<UIDailyQuest>(), UIHelper.Get<UIMain>()!.View.ESQuestBar.wayTo));
    }

    [Fact]
    public void The_window_opens_where_something_waits_and_one_press_claims_all_of_it()
    {
        void Open(DailyQuestType page)
        {
            UIHelper.Show<UIDailyQuest>();
            farm.Wait(1);
            Assert.Equal(page, UIHelper.Visible<UIDailyQuest>()!.dailyQuestType);
        }
        var week = Quests.list.FindAll(quest => quest.DocData.DailyQuestType == DailyQuestType.Weekly);
        foreach (var quest in week) quest.progress = quest.totalProgress;
        Open(DailyQuestType.Weekly);
        farm.Click(UIHelper.Visible<UIDailyQuest>()!.View.ESWeelQuest.Children.Values.OfType<Scroll_ItemDailyQuest>().First(row => row.index == 0).ESGetBtn.View.E_GetButton);
        farm.Wait(.25 * week.Count + 1);
        Assert.All(week, quest => Assert.True(quest.isFinish));
        UIHelper.Hide<UIDailyQuest>();
        foreach (var chest in Quests.rewardList) chest.isFinish = true;
        Open(DailyQuestType.Daily);
    }

    [Fact]
    public void One_press_opens_both_chests_if_both_are_full()
    {
        Quests.dailyCurrencyCount = 80;
        UIHelper.Show<UIDailyQuest>();
        farm.Wait(1);
        int gems = farm.Wallet.Gem;
        farm.Click(UIHelper.Visible<UIDailyQuest>()!.View.ESDailyQuestRewardBar.View.ESDailyQuestRewardItem1.View.E_Button);
        Assert.Equal(gems + Quests.rewardList.Where(static chest => chest.DocData.DailyQuestType == DailyQuestType.Daily).Sum(static chest => chest.DocData.Reward.Count), farm.Wallet.Gem);
    }

    [Fact]
    public void What_is_not_open_yet_comes_after_what_can_be_done_and_says_what_opens_it()
    {
        farm.Wait(1);
        UIHelper.Show<UIDailyQuest>();
        farm.Wait(1);
        var list = UIHelper.Visible<UIDailyQuest>()!.View.ESDailyQuest;
        var closed = list.list.Select(quest => quest.ClosedGate() != null).ToList();
        Assert.Contains(true, closed);
        Assert.Equal(closed.Order(), closed);
        Assert.Equal(QuestType.Market, list.list[closed.IndexOf(true)].DocData.Type);
        foreach (var child in list.Children.Values) if (child is Scroll_ItemDailyQuest item) Assert.Equal(item.data.GetObstacle() != null, item.EG_Closed.Active);
        MarketHelper.GetComponent(farm.Scene).GetComponent<WrapFeatureComponent>().active = true;
        list.Refresh();
        Assert.Equal(closed.Count(c => c) - 1, list.list.Count(quest => quest.ClosedGate() != null));
    }

    [Fact]
    public void While_no_weed_stands_their_quest_says_that_some_will_sprout()
    {
        UIHelper.Show<UIDailyQuest>();
        farm.Wait(1);
        var row = UIHelper.Visible<UIDailyQuest>()!.View.ESDailyQuest.Children.Values.OfType<Scroll_ItemDailyQuest>().First(static row => row.data.DocData.Type == QuestType.HarvestGrass);
        Assert.Equal((true, L10NHelper.Text("daily/no-weeds")), (row.EG_Closed.Active, row.E_Opener.Text));
        (farm.Plot(5).haveWeed, farm.Lines.weedCount) = (true, 1);
        farm.Wait(.1);
        Assert.False(row.EG_Closed.Active);
    }

    [Fact]
    public void Giants_are_asked_for_only_once_the_farm_has_some()
    {
        bool IsAskedFor()
        {
            UIHelper.Show<UIDailyQuest>();
            farm.Wait(1);
            UIHelper.Visible<UIDailyQuest>()!.Turn(DailyQuestType.Weekly);
            return UIHelper.Visible<UIDailyQuest>()!.View.ESWeelQuest.list.Any(static quest => quest.DocData.Type == QuestType.HarvestBigFruit);
        }
        AdvancedResearchHelper.GetComponent(farm.Scene).GetComponent<WrapFeatureComponent>().active = true;
        Assert.False(IsAskedFor());
        int others = Quests.list.Where(static quest => quest.DocData.DailyQuestType == DailyQuestType.Weekly && quest.IsInReach()).Sum(static quest => quest.DocData.CurrencyCount);
        Assert.True(others >= Quests.rewardList.Where(static chest => chest.DocData.DailyQuestType == DailyQuestType.Weekly).Max(static chest => chest.DocData.Count));      // its points are not missed
        farm.Plot(1).GetProductionLine.DoBigFruit();
        Assert.True(IsAskedFor());
    }

    [Fact]
    public void The_window_tells_how_long_day_and_week_still_last()
    {
        farm.Wait(1);
        UIHelper.Show<UIDailyQuest>();
        var view = UIHelper.Visible<UIDailyQuest>()!.View;
        foreach (var (now, day, week) in new[] { ("2026-05-10 23:59:30", "00:00:30", "0d 0h"), ("2026-05-10 22:30", "01:30:00", "0d 1h"), ("2026-05-11 00:30", "23:30:00", "6d 23h") })
        {
            farm.Clock.Set(DateTimeOffset.Parse(now + "Z", CultureInfo.InvariantCulture));
            view.ESDailyQuestRewardBar.Refresh();
            view.ESWeeklyQuestRewardBar.Refresh();
            Assert.Contains(day, view.ESDailyQuestRewardBar.View.E_TimeText.Text);
            Assert.Contains(week, view.ESWeeklyQuestRewardBar.View.E_TimeText.Text);
        }
    }
}
