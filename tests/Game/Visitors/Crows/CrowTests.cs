namespace Varnholt.Tests.Visitors.Crows;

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
    public void A_new_flock_takes_the_place_of_the_old_one()
    {
        using var farm = Grown();
        foreach (int _ in (int[])[1, 2])
        {
            Crows(farm).SpawnCrow();
            farm.Wait(1);
            Assert.Equal(Crows(farm).list.ToHashSet(), Crows(farm).Children.Values.OfType<Crow>().ToHashSet());
        }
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
            Assert.Null(farm.Scene.UpgradePanel()!.lastProducer);      // it was not meant for a bed
            strokes = true;
        }
        farm.Wait(5);
        Assert.Empty(Seen(farm));
    }
}
