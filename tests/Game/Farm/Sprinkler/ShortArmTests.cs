namespace Varnholt.Tests;

public class ShortArmTests
{
    [Fact]
    public void From_afar_no_arm_lies_over_a_plant_and_each_purchase_shows_in_them()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.OpenRings(4);
        foreach (int bed in Enumerable.Range(1, 30)) farm.Plant(bed);
        farm.Hub.Unlock();
        farm.Wait(2);
        float seen = 0;
        while (!farm.Hub.IsMaxHarvestCount())
        {
            farm.Hub.AddHarvestLength();
            farm.Wait(.1);
            var arms = farm.Hub.rotaryStickHarvest.Concat(farm.Hub.rotaryStickSprinkle).Select(static arm => arm.GetComponent<RotaryStickView>().afar!).ToArray();
            Assert.All(arms, arm => Assert.InRange(arm.Scale.X * arm.Get<SpriteView>()!.Sprite!.Place.Right / 100, 2, 3.5f));      // further out the plants' soil begins
            float now = arms.Sum(static arm => arm.Scale.X);
            Assert.True(now > seen);
            seen = now;
        }
    }

    [Theory]
    [InlineData(1), InlineData(2), InlineData(3)]
    public void No_flower_stands_where_a_saw_passes(int rings)
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.Hub.Unlock();
        for (int piece = 0; piece < rings; piece++) farm.Hub.AddHarvestLength();
        farm.OpenRings(rings);
        var arm = farm.Hub.rotaryStickHarvest[0].GetComponent<RotaryStickView>().root.Children[0];
        var saws = arm.Children.Where(static piece => piece.Active).Select(static piece => piece.Find("Saw")).OfType<Node>().ToList();
        Assert.Equal(rings, saws.Count);
        var mown = from plant in Growing(farm.World.GetComponent<WorldView>().templateObjTransform!.Child("环境"))
                   from saw in saws
                   let apart = MathF.Abs(FromHub(plant) - FromHub(saw))
                   where apart < saw.Get<SpriteView>()!.Sprite!.Place.Right / 100 * saw.World.MapDirection(Vector2.UnitX).Length()
                   select $"{plant.Name} at {plant.WorldPosition}";
        Assert.Empty(mown);

        static float FromHub(Node thing) => Vector2.Distance(thing.WorldPosition, FarmPlan.Hub);
        static IEnumerable<Node> Growing(Node thing) => !thing.Active ? [] : thing.Children.SelectMany(Growing).Concat(thing.Name is "daisy" or "poppies" or "cornflowers" or "buttercups" or "flowerbed" ? [thing] : []);
    }
}
