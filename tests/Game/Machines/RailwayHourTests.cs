using static Varnholt.Tests.Machines.RailwayTests;

namespace Varnholt.Tests.Machines;

public class RailwayHourTests
{
    /// <summary>A bed is watered or harvested only while such a car passes it, and all of them are.</summary>
    [Theory]
    [InlineData(1 / 60f), InlineData(.3f)]
    public void In_an_hour_of_rounds_it_always_stops_at_the_tower_and_serves_every_bed_that_its_cars_pass(float frame)
    {
        using var farm = new PlayedFarm();
        var train = Railway(farm, sprinklers: 2, harvesters: 1);
        var hub = train.GetComponent<TrainComponentView>().carTransform.WorldPosition;
        var beds = farm.Lines.LinesOf(FarmRegion.Track).SelectMany(line => line.AllPlots()).Select(bed =>
            farm.Plant(bed.DocData.Id)).ToList();
        foreach (var bed in beds)
        {
            farm.Harvester(bed);
            farm.Harvester(bed, comes: false);
        }
        HashSet<Producer> watered = [], harvested = [];
        int stops = 0;
        double stood = 0;
        for (double time = 0; time < 3600; time += frame)
        {
            var before = beds.Select(bed => (Water: bed.nowWaterCount, Plant: bed.plantLevel)).ToList();
            bool ran = train.IsRun();
            farm.Game.Frame(frame);
            if (ran && !train.IsRun()) stops++;
            stood = train.IsRun() ? 0 : stood + frame;
            if (stood > 3) Assert.Equal(0, Math.IEEERemainder(Heading(train), 360), .01);
            for (int i = 0; i < beds.Count; i++)
            {
                if (beds[i].nowWaterCount > before[i].Water)
                    Serves(watered, beds[i], train.Sprinklers.list.Select(car => car.GetComponent<TrainSprinkleView>()));
                if (beds[i].plantLevel < before[i].Plant)
                    Serves(harvested, beds[i], train.Harvesters.list.Select(car => car.GetComponent<TrainHarvestView>()));
            }
        }
        Assert.Equal((beds.Count, beds.Count), (watered.Count, harvested.Count));
        Assert.True(stops > 20);

        void Serves(HashSet<Producer> beds, Producer bed, IEnumerable<TrainCarView> cars)
        {
            beds.Add(bed);
            double at = Degrees(bed.GetComponent<ProducerView>().touch.WorldPosition);
            Assert.Contains(cars, car => Math.Abs(Math.IEEERemainder(at - Degrees(car.body.WorldPosition), 360)) < 14);
        }
        double Degrees(Vector2 place) => Math.Atan2(place.Y - hub.Y, place.X - hub.X) * 180 / Math.PI;
    }
}
