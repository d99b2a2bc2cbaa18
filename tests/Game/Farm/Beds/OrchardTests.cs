namespace Varnholt.Tests;

public class OrchardTests
{
    const int Pea = 13, GoldApple = 18;

    /// <summary>Along the railway lie 31, 41, 32, 42, 33, 43, 34, 44, 35, 45, the water tower and 46, 36, 47, 37; the last digit is that of the row.</summary>
    [Theory]
    [InlineData("a row", new[] { 31, 41 }, new[] { Pea }, "31 41")]
    [InlineData("rows that grow the same", new[] { 41, 32, 42, 33 }, new[] { Pea, Pea, Pea }, "41 32 42 33")]
    [InlineData("rows that grow other things", new[] { 31, 41, 32, 42 }, new[] { Pea, GoldApple }, "31 41, 32 42")]
    [InlineData("an empty bed between them", new[] { 31, 32, 33, 43 }, new[] { Pea, Pea, Pea }, "31, 32, 33 43")]
    [InlineData("the water tower between them", new[] { 35, 45, 46, 36 }, new[] { Pea, Pea, Pea, Pea, Pea, Pea }, "35 45, 46 36")]
    public void From_afar_neighbours_along_the_railway_that_grow_the_same_share_one_arc_of_soil(string between, int[] beds, int[] seeds, string orchards)
    {
        using var farm = new PlayedFarm();
        farm.Begin().OpenRings(5);
        for (int i = 0; i < seeds.Length; i++) farm.Plot(31 + i).GetProductionLine.SetItem(seeds[i]);
        var views = beds.Select(id => farm.Plant(id).GetComponent<ProducerView>()).ToList();
        farm.Wait(2);
        Assert.True(Calm.IsWanted(farm.Game.Stage.View));
        string seen = "";
        for (int i = 0; i < views.Count; i++)
        {
            // One arc: the pieces lie round the same middle.
            bool joined = i > 0 && Vector2.Distance(views[i].soil.WorldPosition, views[i - 1].soil.WorldPosition) < .01f && views[i].leader == views[i - 1].leader;
            seen += (i == 0 ? "" : joined ? " " : ", ") + beds[i];
        }
        Assert.True(orchards == seen, $"{between}: {seen}");
    }

    [Theory]
    [InlineData("beside the planted one of its row", 5, 41)]
    [InlineData("as long as there is no other in its row", 4, 32)]
    public void From_afar_a_bed_to_buy_is_pressed_where_it_is_seen(string which, int rings, int id)
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.OpenRings(rings);
        farm.Plant(31);
        var bed = farm.Plot(id).GetComponent<ProducerView>();
        farm.Wait(2);
        var stage = farm.Game.Stage;
        Assert.True(Calm.IsWanted(stage.View));
        Assert.True(bed.fallow.Shown, which);
        var seen = bed.fallow.WorldPosition;
        Assert.True(stage.Pointer.NodeAt(stage.View.FarmToWindow.Map(seen))?.IsIn(bed.templateObjTransform) == true, which);
        CameraHelper.SetSize(farm.Scene, 11);
        farm.Wait(2);
        Assert.True(Vector2.Distance(bed.home, bed.ground.Node.WorldPosition) < .2f, which);
    }

    [Fact]
    public void Each_plant_of_an_orchard_is_pressed_where_it_is_seen_watered_where_it_was_bought_and_stands_there_again_near_by()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.OpenRings(5);
        var beds = Enumerable.Range(31, 20).Select(id => farm.Plant(id).GetComponent<ProducerView>()).ToList();
        farm.Wait(3);
        var stage = farm.Game.Stage;
        foreach (var bed in beds)
        {
            bed.data.plantLevel = bed.data.GetMaxPlantLevel();
            bed.RefreshPlant();
        }
        var missed = from bed in beds
                     let front = stage.Pointer.NodeAt(stage.View.FarmToWindow.Map(bed.oneFruit.Node.World.Map(bed.oneFruit.Extent.At(new(.5f, .4f)))))
                     where front?.IsIn(bed.templateObjTransform) != true
                     select $"{bed.data.DocData.Id}: {front?.Path}";
        Assert.Empty(missed);
        Assert.All(beds, static bed => Assert.Equal((true, bed.home), (bed.plant.WorldPosition != bed.home, bed.touch.WorldPosition)));
        // The front of their soil is seen at its lower edge, however each piece is turned.
        Assert.All(beds, static bed => Assert.True(bed.soil.Child("Front").WorldPosition - bed.soil.WorldPosition is { X: > -.01f and < .01f, Y: < -.1f }));
        CameraHelper.SetSize(farm.Scene, 11);
        farm.Wait(2);
        Assert.All(beds, static bed => Assert.Equal(bed.home, bed.plant.WorldPosition));
    }

    /// <summary>The last ring fills the gaps between beds where something grows already.</summary>
    [Theory]
    [InlineData(540, 960), InlineData(1200, 900)]
    public void From_afar_the_bed_to_buy_next_lies_free_and_no_crop_lies_under_its_price(int width, int height)
    {
        const float seen = .75f, corner = .2f;      // of its soil, and of a crop without the tips of its leaves
        using var farm = new PlayedFarm();
        farm.Game.Stage.View.Window = new(width, height);
        farm.Begin().OpenRings(5);
        for (int id = 1; id <= 40; id++) farm.Plant(id);
        for (int id = 31; id <= 40; id++) farm.Plot(id).GetProductionLine.SetItem(Pea + id % 4);
        farm.World.GetComponent<WorldView>().RefreshCameraMoveRange(isLoad: true, move: true);
        var faults = new List<string>();
        for (int id = 41; id <= 50; id++)
        {
            foreach (var plot in farm.Lines.producerDic.Values.Where(static plot => plot.IsManualAvailable()))
            {
                plot.plantLevel = plot.GetMaxPlantLevel();
                plot.GetComponent<ProducerView>().RefreshPlant();
            }
            var bed = farm.Plot(id).GetComponent<ProducerView>();
            farm.Wallet.Money = 2 * bed.data.GetUnlockCost().doubleValue;
            farm.Wait(3);
            Assert.True(Calm.IsWanted(farm.Game.Stage.View) && bed.next.Active);
            var soil = Area.Around(bed.light.WorldPosition, new(1.7f, 1.7f));
            var price = bed.esProducerUnlockInfo.View.uiTransform;
            var sign = price.Box!.Local.Through(price.World);
            float free = 1 - Hidden(soil, sign);
            foreach (var plot in Enumerable.Range(31, 20).Select(farm.Plot).Where(static plot => plot.IsManualAvailable()))
            {
                var fruit = plot.GetComponent<ProducerView>().oneFruit;
                var whole = fruit.Extent.Through(fruit.Node.World);
                var crop = Area.Around(whole.Centre, .8f * whole.Size);
                free -= Hidden(soil, crop);
                if (Hidden(crop, sign) > corner) faults.Add($"the price of bed {id} hides {Hidden(crop, sign):P0} of what grows on {plot.DocData.Id}");
            }
            if (free < seen) faults.Add($"only {free:P0} of bed {id} are seen");
            farm.Plant(id);
        }
        Assert.True(faults.Count == 0, string.Join("\n", faults));

        static float Hidden(in Area thing, in Area by)
        {
            var common = Vector2.Max(Vector2.Zero, Vector2.Min(new(thing.Right, thing.Top), new(by.Right, by.Top)) - Vector2.Max(new(thing.Left, thing.Bottom), new(by.Left, by.Bottom)));
            return common.X * common.Y / (thing.Width * thing.Height);
        }
    }

    [Fact]
    public void When_a_neighbour_of_its_kind_joins_it_a_plant_bears_the_same_fruit_as_before_and_all_form_an_even_line()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.OpenRings(5);
        foreach (int id in (int[])[31, 32, 33]) farm.Plot(id).GetProductionLine.SetItem(GoldApple);
        var first = farm.Plant(32).GetComponent<ProducerView>();
        farm.Wait(2);
        var fruit = first.oneFruit.Sprite;
        ProducerView[] line = [first, .. new[] { 31, 41, 42, 33 }.Select(id => farm.Plant(id).GetComponent<ProducerView>())];
        farm.Wait(2);
        Assert.Equal(fruit, first.oneFruit.Sprite);
        Assert.All(line, bed =>
        {
            Assert.Same(first.leader, bed.leader);
            Assert.Equal(Vector2.Distance(first.plant.WorldPosition, FarmPlan.Hub), Vector2.Distance(bed.plant.WorldPosition, FarmPlan.Hub), .5f);
            Assert.Equal(first.oneFruit.Node.World.Scale.X, bed.oneFruit.Node.World.Scale.X, .05f);
        });
    }
}
