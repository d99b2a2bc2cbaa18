namespace Varnholt.Tests;

public class RailwayTests
{
    static TrainComponent TrainOf(PlayedFarm farm) => farm.World.GetComponent<TrainComponent>();
    static BigWaterTankComponent TowerOf(PlayedFarm farm) => farm.World.GetComponent<BigWaterTankComponent>();

    /// <summary>A farm with all its ground, a full tower and a locomotive with so many cars.</summary>
    static TrainComponent Railway(PlayedFarm farm, int sprinklers = 0, int harvesters = 0)
    {
        farm.Begin();
        while (farm.Lines.nowUnlockLaps < 5) farm.Lines.AddLap();
        TowerOf(farm).Unlock();
        TowerOf(farm).water = TowerOf(farm).GetWaterMaxValue();
        var train = TrainOf(farm);
        train.Unlock();
        train.FinishAvailable();
        train.UnlockTrain();
        for (int i = 0; i < sprinklers; i++) train.Sprinklers.UnlockSprinkle();
        for (int i = 0; i < harvesters; i++) train.Harvesters.UnlockHarvest();
        farm.Scene.GetComponent<UIComponent>().UncoverFarm();
        return train;
    }

    static float Heading(TrainComponent train) => train.GetComponent<TrainComponentView>().carTransform.WorldRotation;

    [Fact]
    public void The_track_is_laid_while_the_game_runs_and_not_while_it_is_closed()
    {
        using var tuned = new Tuned().Set(Config.TbAvailable.Get(Config.TbTrainConfig.AvailableId), ("CostTime", 120_000));
        var files = new MemoryFileStore();
        var now = new DateTimeOffset(2026, 5, 4, 12, 0, 0, TimeSpan.Zero);
        using (var farm = new PlayedFarm(files, now: now))
        {
            farm.Begin();
            TrainOf(farm).Unlock();
            Assert.NotNull(UIHelper.Visible<UITrainTrackStart>());
            farm.Wait(40);
            Assert.Equal(1 / 3f, TrainOf(farm).GetBuilt(), .02f);
        }
        using (var farm = new PlayedFarm(files, now: now.AddHours(8)))
        {
            var train = TrainOf(farm);
            Assert.Equal(1 / 3f, train.GetBuilt(), .02f);
            var view = train.GetComponent<TrainComponentView>();
            Assert.Equal(2, view.trackTransform.Children.Count(piece => piece.Active));
            train.SpeedUpAvailable();      // four hours of work in each hour
            farm.Wait(10);
            Assert.Equal(2 / 3f, train.GetBuilt(), .03f);
        }
        using (var farm = new PlayedFarm(files, now: now.AddHours(9)))
        {
            farm.Wait(12);
            Assert.True(TrainOf(farm).IsAvailable());
            Assert.NotNull(UIHelper.Visible<UITrainTrackComplete>());
            Assert.All(TrainOf(farm).GetComponent<TrainComponentView>().trackTransform.Children, piece => Assert.True(piece.Active));
            Assert.All(AdvancedResearchHelper.GetComponent(farm.Scene).AllOf(AdvancedResearchItemType.BuildRoil), item => Assert.True(item.isComplete));
        }
    }
}
