namespace Varnholt.Tests.Farm.Scenery;

public class WoodTests
{
    [Fact]
    public void The_wood_reaches_as_far_as_the_widest_window_sees_and_keeps_off_the_farm_and_the_road()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        var widest = Config.TbCamera.DataList[^1];
        float height = widest.SizeRange[1], width = height * 21 / 9;
        var plants = Wood.Read(TestContent.Assets).Plants().ToList();
        Assert.True(plants.Min(plant => plant.Foot.X) < widest.XRange[0] - width);
        Assert.True(plants.Max(plant => plant.Foot.X) > widest.XRange[1] + width);
        Assert.True(plants.Min(plant => plant.Foot.Y) < widest.YRange[0] - height);
        Assert.True(plants.Max(plant => plant.Foot.Y) > widest.YRange[1] + height);
        Assert.DoesNotContain(plants, plant => plant.Foot.Y is > -19 and < -14 || Vector2.Distance(plant.Foot, new(0, 5)) < 16);
    }
}
