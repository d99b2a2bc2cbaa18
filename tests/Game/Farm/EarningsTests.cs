namespace Varnholt.Tests;

public class EarningsTests
{

    /// <summary>One bed that an arm harvests, as long as it takes to know what it brings.</summary>
    static PlayedFarm Known(IFileStore? files = null)
    {
        var farm = new PlayedFarm(files).Begin();
        farm.Scene.GetComponent<GuideComponent>().FinishAllGuide();
        farm.Hub.Unlock();
        farm.Hub.AddHarvestLength();
        farm.Plant(1);
        farm.Wallet.Money = 1e9;
        return farm.Wait(300);
    }

    /// <summary>A bed that grows fast waits for hands again and again: the promise knew nothing of it, and the income sank by itself after each throw of the dice.</summary>
    [Fact]
    public void Better_slides_bring_what_they_promised()
    {
        using var farm = new PlayedFarm();
        farm.Begin().Scene.GetComponent<GuideComponent>().FinishAllGuide();
        farm.OpenRings(6);
        EmployeeComponentSystem.EmployeeFeatureActivate(new(farm.Scene, farm.World, Line: 30, Level: 1000));
        for (int i = 0; i < 3; i++) EmployeeHelper.GetComponent(farm.Scene).UnlockChild().Forget();
        var bed = farm.Plant(54);
        var slides = bed.GetComponent<SprinkleSliderComponent>();
        while (!slides.IsMax()) slides.AddSprinkleSlider();
        farm.Wait(400);
        float before = bed.part;
        slides.AddAndLevelUpMax();
        farm.Wait(300);
        Assert.InRange(bed.part / before, .75, 1.3);
    }
}
