namespace Varnholt.Tests;

public class PriceSignTests
{
    /// <summary>With gain and arrow, wherever the farm is looked at and from any distance.</summary>
    [Theory]
    [InlineData(2, 540, 960), InlineData(2, 1200, 900)]
    public void No_price_lies_over_another_and_each_hangs_close_to_its_bed(int days, int width, int height)
    {
        const float close = 1.3f, inside = .5f;      // of its own width; units of the farm that are seen beyond the middle of its bed
        using var farm = PlayedFarm.AfterDays(days);
        var (stage, camera) = (farm.Game.Stage, CameraHelper.Camera(farm.Scene));
        stage.View.Window = new(width, height);
        farm.Wait(1);
        farm.Wallet.Money = 1e30;
        var faults = new List<string>();
        var beds = farm.Lines.producerDic.Values.Where(static bed => bed.IsForSale()).Select(static bed => bed.GetComponent<ProducerView>()).ToList();
        foreach (float size in (float[])[camera.SmallestSize, 11, 14, 16.5f, camera.WholeSize])
            foreach (var middle in beds)
            {
                CameraHelper.SetSize(farm.Scene, size);
                CameraHelper.SetPosition(farm.Scene, camera.Within(middle.sprinklerTransform.WorldPosition, size));
                farm.Wait(.8);
                static Area Of(Node node) => node.Box!.Local.Through(node.World);
                var signs = beds.Where(static bed => bed.esProducerUnlockInfo.sign.IsSeen).Select(static bed => (Bed: bed, Parts: new[] { bed.esProducerUnlockInfo.View.uiTransform, bed.esProducerUnlockInfo.View.E_Gain.Node, bed.esProducerUnlockInfo.View.best.View.uiTransform }
                    .Where(static part => part.Shown && part.Get<Fade>() is not { Alpha: 0 }).Select(static part => Of(part)).ToList())).ToList();
                foreach (var (bed, parts) in signs)
                {
                    foreach (var other in signs)
                        if (other.Bed != bed && parts.Any(part => part.Grown(-.1f).Overlaps(other.Parts[0]))) faults.Add($"size {size}: the price of bed {bed.data.DocData.Id} lies over that of {other.Bed.data.DocData.Id}");
                    var sight = stage.View.FarmInSight;
                    if (sight.Grown(-inside).Contains(bed.sprinklerTransform.WorldPosition) && sight.With(parts[0]) != sight) faults.Add($"size {size}: the price of bed {bed.data.DocData.Id} is cut off by the window");
                    var nearest = Vector2.Clamp(bed.sprinklerTransform.WorldPosition, new(parts[0].Left, parts[0].Bottom), new(parts[0].Right, parts[0].Top));
                    if (sight.Contains(bed.sprinklerTransform.WorldPosition) && Vector2.Distance(nearest, bed.sprinklerTransform.WorldPosition) is var way && way > close * parts[0].Width)
                        faults.Add($"size {size}: the price of bed {bed.data.DocData.Id} hangs {way / parts[0].Width:0.0} widths away");
                }
            }
        Assert.True(faults.Count == 0, string.Join("\n", faults.Distinct()));
    }

    /// <summary>Under the counters lies its place; beside that grow other crops.</summary>
    [Fact]
    public void A_price_comes_out_from_under_the_interface_and_tells_its_gain_once_it_can_be_paid()
    {
        using var farm = PlayedFarm.AfterDays(4);
        var (stage, camera) = (farm.Game.Stage, CameraHelper.Camera(farm.Scene));
        stage.View.Window = new(540, 960);
        farm.Wallet.Money = 0;
        farm.Wait(1);
        var dear = farm.Lines.producerDic.Values.Where(static bed => bed.IsForSale()).Select(static bed => bed.GetComponent<ProducerView>()).Where(static bed => !bed.next.Active).ToList();
        Assert.All(dear, static bed => Assert.False(bed.esProducerUnlockInfo.View.E_Gain.Node.Active));
        var lowest = dear.MinBy(static bed => bed.sprinklerTransform.WorldPosition.Y)!;
        CameraHelper.SetSize(farm.Scene, 11);
        var (at, seen) = (lowest.sprinklerTransform.WorldPosition, stage.View.FarmInSight);
        CameraHelper.SetPosition(farm.Scene, camera.Within(seen.Centre + at - stage.View.FarmToWindow.Inverse().Map(new(110, 100)), 11));
        farm.Wait(1);
        var sign = lowest.esProducerUnlockInfo;
        Assert.False(sign.sign.IsSeen);
        farm.Wallet.Money = 1e30;
        farm.Wait(2);
        Assert.True(sign.sign.IsSeen && sign.View.E_Gain.Node.Active);
    }

    /// <summary>Between the first ring and the harvester is little room.</summary>
    [Theory, InlineData(540, 960), InlineData(1200, 900)]
    public void The_first_bed_of_a_new_ring_tells_what_it_will_earn(int width, int height)
    {
        using var farm = new PlayedFarm();
        farm.Game.Stage.View.Window = new(width, height);
        farm.Begin();
        for (int id = 1; id <= 10; id++) farm.Plant(id);
        farm.Hub.Unlock();
        farm.Hub.AddHarvestLength();
        farm.OpenRings(2);
        farm.Wallet.Money = 2 * farm.Plot(11).GetUnlockCost().doubleValue;
        farm.Wait(6);
        var price = farm.Plot(11).GetComponent<ProducerView>().esProducerUnlockInfo;
        Assert.True(price.sign.IsSeen && price.View.E_Gain.Node.Get<Legible>()!.IsSeen);
    }

    [Fact]
    public void Where_window_and_neighbours_leave_no_room_the_price_lies_on_the_edge_of_its_own_bed_and_hides_neither_its_soil_nor_a_crop()
    {
        const float corner = .1f;
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.OpenRings(5);
        foreach (int id in (int[])[31, 32, 33, 34, 41, 43, 44]) farm.Plant(id);
        farm.World.GetComponent<WorldView>().RefreshCameraMoveRange(isLoad: true, move: true);
        farm.Game.Stage.View.Window = new(540, 960);
        farm.Wallet.Money = 1e30;      // with its gain it is at its largest
        farm.Wait(6);
        var bed = farm.Plot(42).GetComponent<ProducerView>();
        (bed.esProducerUnlockInfo.sign.Matters, bed.esProducerUnlockInfo.sign.Weight) = (true, 3);
        farm.Wait(1);
        var sign = bed.esProducerUnlockInfo.View.uiTransform;
        var area = sign.Box!.Local.Through(sign.World);
        Assert.True(bed.esProducerUnlockInfo.sign.IsSeen && farm.Game.Stage.View.FarmInSight.Grown(.1f).With(area) == farm.Game.Stage.View.FarmInSight.Grown(.1f));
        Assert.True(area.Grown(area.Height).Contains(bed.sprinklerTransform.WorldPosition), $"the price at {area}, the bed at {bed.sprinklerTransform.WorldPosition}");
        var ground = bed.templateObjTransform.Child("地块");
        var soil = Area.Around(Vector2.Zero, ground.Get<Standing>()!.Size).Through(ground.World);
        Assert.True(Hidden(soil) < corner, $"the price at {area} hides {Hidden(soil):P0} of its bed at {soil}");
        foreach (var crop in ((int[])[31, 32, 33, 34, 41, 43, 44]).Select(id => farm.Plot(id).GetComponent<ProducerView>().oneFruit))
        {
            var seen = crop.Extent.Through(crop.Node.World);
            Assert.True(Hidden(Area.Around(seen.Centre, .6f * seen.Size)) < corner, $"the price at {area} hides what grows at {seen}");
        }

        float Hidden(in Area thing)
        {
            var common = Vector2.Max(Vector2.Zero, Vector2.Min(new(thing.Right, thing.Top), new(area.Right, area.Top)) - Vector2.Max(new(thing.Left, thing.Bottom), new(area.Left, area.Bottom)));
            return common.X * common.Y / (thing.Width * thing.Height);
        }
    }
}
