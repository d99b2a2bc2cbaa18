namespace Varnholt.Tests;

public class WindowKeysTests
{
    [Fact]
    public void Escape_closes_one_window_after_the_other_from_the_front()
    {
        using var farm = new PlayedFarm();
        farm.Begin().Scene.GetComponent<GuideComponent>().FinishAllGuide();
        string Open() => $"{UIHelper.Visible<UISetting>() != null} {UIHelper.Visible<UIBag>() != null}";
        UIHelper.Show<UISetting>();
        UIHelper.Show<UIBag>();
        farm.Wait(1);
        foreach (string expected in (string[])["True False", "False False", "False False"])
        {
            farm.Game.Stage.Keyboard.Press("Escape");
            farm.Wait(1);
            Assert.Equal(expected, Open());
        }
    }

    [Fact]
    public void The_space_bar_leads_Marta_on()
    {
        using var farm = new PlayedFarm(tutorial: true);
        farm.Wait(1);
        int step = farm.Scene.GetComponent<GuideComponent>().curId;
        for (int press = 0; press < 2; press++)      // the first one lets her finish her words
        {
            farm.Game.Stage.Keyboard.Press("Space");
            farm.Wait(.5);
        }
        Assert.NotEqual(step, farm.Scene.GetComponent<GuideComponent>().curId);
    }
}
