namespace Varnholt.Tests.Farm;

public class GreenhouseTests
{
    [Fact]
    public void A_farm_has_none_and_one_that_gets_one_keeps_it()
    {
        var files = new MemoryFileStore();
        using (var farm = new PlayedFarm(files))
        {
            Assert.Null(GreenhouseHelper.GetGreenhouseComponent(farm.Scene));
            var house = farm.World.AddComponent<GreenhouseComponent>();
            house.AddComponent<CustomerComponent>();
            house.AddChild<Greenhouse>().AddChild<GreenhouseSlot>().itemId = 3;
        }
        using var again = new PlayedFarm(files);
        var slot = GreenhouseHelper.GetGreenhouseComponent(again.Scene)!.Children.Values.Single().Children.Values.OfType<GreenhouseSlot>()
            .Single();
        Assert.Same(Config.TbItem.Get(3), slot.DocItem);
        Assert.Empty(CustomerHelper.GetComponent(again.Scene).list);
    }
}
