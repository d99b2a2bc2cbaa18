namespace Varnholt.Tests;

public class ShortArmTests
{
    [Fact]
    public void From_afar_no_arm_lies_over_a_plant_and_each_purchase_shows_in_them()
    {
        using var farm = new PlayedFarm();
        farm.Begin();
        farm.OpenRings(4);
        foreach (int bed in (int[])[1, 11, 21]) farm.Plant(bed);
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
}
