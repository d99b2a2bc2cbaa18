using Varnholt.Player;

namespace Varnholt.Tests;

public class NewcomerTests
{
    [Fact]
    public void Whoever_has_never_seen_the_game_gets_on_by_pressing_what_is_shown()
    {
        using var hour = new Playthrough(TestContent.Assets, seed: 7);
        string? trouble = hour.Play(h => h.Quest >= 6, minutes: 12);
        Assert.True(trouble == null, trouble);
        Assert.Empty(hour.Player.Complaints);
    }

    [Fact]
    public void Closing_the_game_at_any_step_of_the_tutorial_leads_on_to_its_end()
    {
        GuideStep[] steps =
        [
            GuideStep.Welcome, GuideStep.WakeBed, GuideStep.BedWakes, GuideStep.Plant, GuideStep.StartSprinkler, GuideStep.Watch,
                GuideStep.Grow,
            GuideStep.CartComes, GuideStep.TakeHarvester, GuideStep.Harvest, GuideStep.FruitFlies, GuideStep.Collect, GuideStep.Upgrade,
                GuideStep.Farewell, 0,
        ];
        var files = new MemoryFileStore();
        for (int i = 0; i < steps.Length; i++)
        {
            using var sitting = new Playthrough(TestContent.Assets, seed: 7, files);
            var guide = sitting.Game.Scene.GetComponent<GuideComponent>();
            string? trouble = sitting.Play(_ => Array.IndexOf(steps, (GuideStep)guide.curId) >= i, minutes: 2);
            Assert.True(trouble == null, $"before {steps[i]}: {trouble}");
            Assert.Empty(sitting.Player.Complaints);
        }
    }
}
