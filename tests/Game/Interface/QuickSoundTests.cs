namespace Varnholt.Tests;

public class QuickSoundTests
{
    [Fact]
    public void Machines_that_pick_all_day_murmur_and_the_players_own_stroke_rings_up_the_scale()
    {
        using var farm = new PlayedFarm();
        var player = farm.Scene.GetComponent<AudioPlayerViewComponent>();
        List<Voice> Heard(int harvests, double apart, bool byHand)
        {
            var heard = new HashSet<Voice>();
            for (int i = 0; i < harvests; i++)
            {
                player.PlayHarvestSound(byHand);
                heard.UnionWith(farm.Game.Stage.Sounds.Voices.Where(voice => voice.Key == ResourcesPathWrap.HarvestSound));
                farm.Wait(apart);
            }
            return [.. heard.OrderBy(voice => voice.Pitch)];
        }

        farm.Wait(10);
        var first = Assert.Single(Heard(1, 2, byHand: false));
        var busy = Heard(150, .2, byHand: false);
        Assert.InRange(busy.Count, 10, 20);
        Assert.All(busy, voice => Assert.True(voice.Volume < first.Volume / 2));

        farm.Wait(2);
        var stroke = Heard(4, .2, byHand: true);
        Assert.Equal([0, 2, 4, 5], stroke.Select(voice => (int)MathF.Round(voice.Pitch * 12)));
        Assert.All(stroke, voice => Assert.Equal(1, voice.Volume));
        farm.Wait(1);
        Assert.Single(Heard(5, 0, byHand: true));      // an arm touches several beds at once
    }

    [Fact]
    public void The_music_makes_room_for_good_news_and_comes_back()
    {
        using var farm = new PlayedFarm();
        farm.Wait(1);
        var music = farm.Game.Stage.Sounds.Voices.Single(voice => voice.Key == ResourcesPathWrap.BGM);
        foreach (string news in (string[])["s_star", "s_win"])
        {
            AudioHelper.Play(news);
            farm.Wait(.5);
            Assert.InRange(music.Volume, .1f, .6f);
            farm.Wait(farm.Game.Stage.Sounds.Length(news) + .5);
            Assert.Equal(1, music.Volume);
        }
    }

    [Fact]
    public void A_held_button_climbs_a_scale_and_a_later_press_begins_below()
    {
        using var farm = new PlayedFarm();
        List<int> steps = [];
        foreach (double after in (double[])[2, .2, .2, 1])
        {
            farm.Wait(after);
            AudioHelper.Click();
            steps.Add((int)MathF.Round(farm.Game.Stage.Sounds.Voices[^1].Pitch * 12));
        }
        Assert.Equal([0, 2, 4, 0], steps);
    }
}
