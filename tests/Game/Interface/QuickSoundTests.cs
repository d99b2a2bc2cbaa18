namespace Varnholt.Tests.Interface;

public class QuickSoundTests
{
    [Fact]
    public void Harvests_pluck_at_most_every_so_often_and_softly_where_machines_pick_all_day()
    {
        using var farm = new PlayedFarm();
        var player = farm.Scene.GetComponent<AudioPlayerViewComponent>();
        List<Voice> Heard(int harvests, double apart)
        {
            var heard = new HashSet<Voice>();
            for (int i = 0; i < harvests; i++)
            {
                player.PlayHarvestSound();
                heard.UnionWith(farm.Game.Stage.Sounds.Voices.Where(voice => voice.Key == ResourcesPathWrap.HarvestSound));
                farm.Wait(apart);
            }
            return [.. heard.OrderByDescending(voice => voice.Volume)];
        }
        farm.Wait(10);
        Assert.Equal(1, Assert.Single(Heard(5, 0)).Volume);      // an arm touches several beds at once
        farm.Wait(3);
        var busy = Heard(20, .1);
        Assert.Equal(10, busy.Count);
        Assert.All(busy.Skip(1), voice => Assert.InRange(voice.Volume, .1f, .2f));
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
