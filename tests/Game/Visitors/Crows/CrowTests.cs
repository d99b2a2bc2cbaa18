namespace Varnholt.Tests;

public class CrowTests
{
    /// <summary>A farm with a grown plant in every bed of the first ring, and crows that come when they are called.</summary>
    static PlayedFarm Grown()
    {
        var farm = new PlayedFarm(news: true);
        farm.Begin();
        for (int id = 1; id <= 10; id++) farm.Plant(id);
        farm.Scene.GetComponent<GuideComponent>().FinishAllGuide();
        return farm;
    }

    static CrowComponent Crows(PlayedFarm farm) => farm.World.GetComponent<CrowComponent>();
    static CrowView[] Seen(PlayedFarm farm) => [.. Crows(farm).list.Select(crow => crow.GetComponent<CrowView>()).OfType<CrowView>()];

    [Fact]
    public void Left_alone_crows_peck_a_plant_to_death_and_leave_and_the_sprinkler_revives_it()
    {
        using var farm = Grown();
        using var near = new Tuned().Set(Config.TbCrowConfig, ("CrowPlantDistance", 60f), ("CrowSpawnInterval", 5000));
        farm.Hand.Press(new Vector2(20, 900));
        Crows(farm).SpawnCrow();
        farm.Wait(2);
        Assert.NotNull(UIHelper.Visible<UICrow>());      // the first wave explains itself, also to who is busy
        UIHelper.Hide<UICrow>();
        var dead = new HashSet<Producer>();
        for (int second = 0; second < 60; second++) dead.UnionWith(farm.Wait(1).Lines.producerDic.Values.Where(plot => plot.IsDead()));
        Assert.NotEmpty(dead);
        Assert.Empty(Seen(farm));
        Assert.DoesNotContain(dead, plot => plot.IsDead());
    }

    [Fact]
    public void Behind_a_window_crows_neither_come_nor_peck()
    {
        using var farm = Grown();
        using var near = new Tuned().Set(Config.TbCrowConfig, ("CrowPlantDistance", 60f), ("CrowSpawnInterval", 5000));
        Crows(farm).count = 1;
        UIHelper.Show<UISetting>();
        CrowComponentSystem.CrowComponentReappearTimer(Crows(farm));
        farm.Wait(2);
        Assert.Empty(Seen(farm));
        UIHelper.Hide<UISetting>();
        farm.Wait(2);
        Assert.NotEmpty(Seen(farm));
        UIHelper.Show<UISetting>();
        farm.Wait(60);
        Assert.NotEmpty(Seen(farm));
        Assert.All(Seen(farm), crow => Assert.True(crow.inAir));      // they do not even land
        Assert.DoesNotContain(farm.Lines.producerDic.Values, plot => plot.IsDead());
        UIHelper.Hide<UISetting>();
        farm.Wait(3);
        Assert.DoesNotContain(farm.Lines.producerDic.Values, plot => plot.IsDead());      // all the time to chase them is still there
    }

    [Theory, InlineData(0), InlineData(2), InlineData(9)]
    public void A_press_or_a_quick_stroke_chases_crows_from_any_distance_before_all_else_on_the_farm_and_a_bare_mouse_does_not(int seconds)
    {
        using var farm = Grown();
        using var calm = new Tuned().Set(Config.TbCrowConfig, ("CrowStayDuration", 1000));
        Crows(farm).count = 1;
        Crows(farm).SpawnCrow();
        farm.Wait(2 + seconds);      // in the air, just down, among the beds
        var (pointer, view) = (farm.Game.Stage.Pointer, farm.Game.Stage.View);
        var card = farm.Scene.UpgradePanel()!;
        card.Show(farm.Plot(1)).Forget();
        bool strokes = false;
        foreach (var crow in Seen(farm))
        {
            Vector2 Here() => view.FarmToWindow.Map(crow.templateObjTransform.WorldPosition);
            pointer.Move(Here());
            farm.Wait(.05);
            Assert.False(crow.data.isLevel);
            var away = new Vector2(strokes ? 200 : 0, 0);
            pointer.Down(Here() - away);
            farm.Wait(.05);
            pointer.Move(Here() + away);      // in one leap
            farm.Wait(.05);
            pointer.Up(Here() + away);
            Assert.True(crow.data.isLevel);
            if (!strokes) Assert.Equal(farm.Plot(1), card.lastProducer);      // it stays as it was
            strokes = true;
        }
        farm.Wait(5);
        Assert.Empty(Seen(farm));
    }

    /// <summary>It is over the farm of a player who can pay for the next bed.</summary>
    static PlayedFarm WithACrow()
    {
        var farm = new PlayedFarm(news: true);
        farm.Begin().Plant(1);
        farm.Scene.GetComponent<GuideComponent>().FinishAllGuide();
        farm.Wallet.Money = 1e9;
        Crows(farm).count = 1;
        Crows(farm).SpawnCrow();
        farm.Wait(1);
        return farm;
    }

    [Fact]
    public void A_crow_that_flies_over_a_sign_does_not_take_the_press_that_means_the_sign()
    {
        using var farm = WithACrow();
        var next = farm.Lines.producerDic.Values.First(plot => plot.IsForSale());
        var price = next.GetComponent<ProducerView>().esProducerUnlockInfo.View.ESMoneyBtn.View.E_MoneyButton;
        var crow = Seen(farm)[0];
        crow.templateObjTransform.WorldPosition = price.Node.WorldPosition;
        Assert.True(crow.inAir);
        farm.Click(price);
        Assert.True(crow.data.isLevel);
        Assert.False(next.IsForSale());
    }

    [Fact]
    public void A_press_on_a_bed_beside_a_crow_opens_it_and_chases_the_crow_and_one_on_the_crow_opens_no_bed()
    {
        using var farm = Grown();
        using var calm = new Tuned().Set(Config.TbCrowConfig, ("CrowStayDuration", 1000));
        Crows(farm).count = 1;
        Crows(farm).SpawnCrow();
        farm.Wait(6);
        foreach (var one in Seen(farm)) one.flight!.Cancel();
        var (view, crow, bed) = (farm.Game.Stage.View, Seen(farm)[0], farm.Plot(1).GetComponent<ProducerView>().openUpgradeUIButton);
        foreach (var other in Seen(farm)) other.templateObjTransform.WorldPosition = new(20, 0);
        float beside = view.WindowToFarm(new(60 * view.CanvasScale, 0)).X - view.WindowToFarm(default).X;
        crow.templateObjTransform.WorldPosition = bed.Node.WorldPosition;
        crow.templateObjTransform.WorldPosition += new Vector2(bed.Node.WorldPosition.X - crow.reach.Box!.Local.Through(crow.reach.World).Left + beside, 0);
        farm.Click(bed);
        Assert.True(crow.data.isLevel);
        Assert.Equal(farm.Plot(1), farm.Scene.UpgradePanel()!.lastProducer);
        farm.Wait(1);
        var (second, far) = (Seen(farm).First(one => !one.data.isLevel), farm.Plot(10).GetComponent<ProducerView>().openUpgradeUIButton);
        second.templateObjTransform.WorldPosition = far.Node.WorldPosition;
        farm.Click(far);
        Assert.True(second.data.isLevel);
        Assert.Equal(farm.Plot(1), farm.Scene.UpgradePanel()!.lastProducer);
    }

    [Theory, InlineData(20), InlineData(120)]
    public void Who_misses_a_crow_and_hits_the_sprinkler_chases_it_and_opens_no_window(float missed)
    {
        using var farm = Grown();
        Crows(farm).count = 1;
        Crows(farm).SpawnCrow();
        farm.Wait(1);
        foreach (var one in Seen(farm)) one.flight!.Cancel();
        var (view, crow, aim) = (farm.Game.Stage.View, Seen(farm)[0], farm.Hub.GetComponent<RotaryStickComponentView>().upgradeBtn);
        foreach (var other in Seen(farm)) other.templateObjTransform.WorldPosition = new(300, 0);
        float beside = view.WindowToFarm(new(missed * view.CanvasScale, 0)).X - view.WindowToFarm(default).X;
        crow.templateObjTransform.WorldPosition = aim.Node.Box!.Middle;
        crow.templateObjTransform.WorldPosition += new Vector2(aim.Node.Box.Middle.X - crow.reach.Box!.Local.Through(crow.reach.World).Left + beside, 0);
        farm.Click(aim);
        farm.Wait(1);
        Assert.Equal((true, false), (crow.data.isLevel, farm.Scene.GetComponent<UIComponent>().IsFarmCovered()));
        farm.Click(aim);
        farm.Wait(1);
        Assert.True(farm.Scene.GetComponent<UIComponent>().IsFarmCovered());      // the others are far away
    }

    [Theory, InlineData(0), InlineData(2), InlineData(4), InlineData(12)]
    public void On_a_large_farm_a_press_on_its_sign_or_a_sweep_that_begins_beside_it_or_sets_out_for_it_scares_a_crow_and_does_nothing_else(float beside)
    {
        using var farm = PlayedFarm.AfterDays(4);
        farm.Game.Stage.View.Window = new(540, 960);
        farm.Wait(3);
        Crows(farm).SpawnCrow();
        farm.Wait(6);
        foreach (var one in Seen(farm)) one.flight!.Cancel();
        var (view, bed, crow) = (farm.Game.Stage.View, farm.Plot(12).GetComponent<ProducerView>().openUpgradeUIButton.Node, Seen(farm)[0]);
        foreach (var other in Seen(farm)) other.templateObjTransform.WorldPosition = new(30, 0);
        farm.Wait(1);
        crow.templateObjTransform.WorldPosition += bed.Box!.Middle - crow.sign.Box!.Middle;
        farm.Wait(.1);
        var (sign, camera, up) = (bed.Box!.Middle, view.Position, new Vector2(0, 3));
        if (beside > 0) farm.Drag(sign - new Vector2(beside, 0), sign + up);
        else farm.Hand.Press(view.FarmToWindow.Map(sign));
        farm.Wait(.2);
        Assert.True(crow.data.isLevel);
        Assert.Equal(camera, view.Position);
        Assert.Null(farm.Scene.UpgradePanel()!.lastProducer);
        farm.Drag(sign, sign + up);
        farm.Wait(.2);
        Assert.NotEqual(camera, view.Position);      // the farm follows the hand again
    }

    [Fact]
    public void Who_has_chased_a_crow_gets_no_lesson_about_it_any_more()
    {
        using var farm = Grown();
        farm.Hand.Press(new Vector2(20, 900));
        Crows(farm).SpawnCrow();
        farm.Wait(.5);
        Assert.True(farm.Scene.GetComponent<UIComponent>().IsComing<UICrow>());
        Seen(farm)[0].OnClick();
        farm.Wait(40);
        Assert.Null(UIHelper.Visible<UICrow>());
        Assert.True(farm.Scene.GetComponent<GameStatsComponent>().GetBool(GameStatsType.HasSeenCrows));
    }

    [Fact]
    public void A_crow_hides_no_price_behind_its_sign()
    {
        using var farm = WithACrow();
        var (crow, price) = (Seen(farm)[0], farm.Lines.producerDic.Values.First(plot => plot.IsForSale()).GetComponent<ProducerView>().esProducerUnlockInfo.View.ESMoneyBtn.View.E_MoneyButton);
        foreach (var one in Seen(farm)) one.flight!.Cancel();
        crow.templateObjTransform.WorldPosition += price.Node.WorldPosition - crow.sign.WorldPosition;
        farm.Wait(.1);
        Assert.False(crow.sign.Active);
        crow.templateObjTransform.WorldPosition += new Vector2(0, 20);
        farm.Wait(.1);
        Assert.True(crow.sign.Active);
    }

    [Fact]
    public void A_crow_that_sits_where_a_price_hangs_is_seen_before_it()
    {
        using var farm = WithACrow();
        var (crow, price) = (Seen(farm)[0], farm.Lines.producerDic.Values.First(plot => plot.IsForSale()).GetComponent<ProducerView>().esProducerUnlockInfo.View.uiTransform);
        farm.Wait(6);
        foreach (var one in Seen(farm)) one.flight!.Cancel();
        crow.templateObjTransform.WorldPosition = price.WorldPosition;
        farm.Wait(.1);
        Assert.Equal((false, SortLayers.Canvas), (crow.inAir, crow.model.SortLayer));
        crow.templateObjTransform.WorldPosition += new Vector2(0, 20);
        farm.Wait(.1);
        Assert.Equal(SortLayers.Plants, crow.model.SortLayer);
    }

    [Fact]
    public void Crows_that_sit_close_together_have_one_sign()
    {
        using var farm = Grown();
        using var calm = new Tuned().Set(Config.TbCrowConfig, ("CrowStayDuration", 1000), ("CrowCountRange", new[] { 3, 4 }));
        Crows(farm).count = 1;
        Crows(farm).SpawnCrow();
        farm.Wait(1);
        var (first, second, third) = (Seen(farm)[0], Seen(farm)[1], Seen(farm)[2]);
        foreach (var crow in Seen(farm)) crow.flight!.Cancel();
        second.templateObjTransform.WorldPosition = first.templateObjTransform.WorldPosition + new Vector2(.2f, .1f);
        third.templateObjTransform.WorldPosition = first.templateObjTransform.WorldPosition + new Vector2(20, 0);
        farm.Wait(.1);
        Assert.Equal((true, false, true), (first.sign.Active, second.sign.Active, third.sign.Active));
        first.OnClick();
        farm.Wait(.1);
        Assert.True(second.sign.Active);
    }
}
