/*
 * Checks how a clip text becomes a figure and how the figure then plays its states, from the
 * parsed lines to the world positions and turns of its parts. The constructor puts the four
 * sprites the text names into the stage's assets, Bird registers the text and makes a figure from
 * it, and Advance moves the stage's clock, after which the tests read the parts.
 */
namespace Varnholt.Engine.Tests;

public class ClipTests
{
    readonly Stage stage = new(new AssetStore());

    public ClipTests()
    {
        foreach (string key in new[] { "body", "wing", "red", "fruit" })
            stage.Assets.Add(new Sprite { Key = key, Page = 0, Uv = Area.Unit, Place = Area.Around(default, new(100)) });
    }

    Figure Bird()
    {
        // Places and moves are in hundredths of a farm unit, so "at 0 50" puts the body at .5. A
        // key is written time:value, and its value is added to where the part lies by the lines
        // above.
        stage.Assets.Clips.Add("bird", """
            # a comment
            figure
            body body at 0 50
            wing wing in body at 10 0 turn 20
            claw - in body at 0 -40 scale .5
            skin red
            body red at 0 60

            Fly 0.5 loop
              wing turn linear 0:0 .25:40 .5:0
              body move linear 0:0,0 .5:0,100
            Sit 1
              wing move linear 0:0,0 1:0,100
              claw show 0:1 .5:0
              body turn every .2 linear 0:0 .2:20
            """);
        return Figure.Make("bird", stage.Root);
    }

    void Advance(float seconds)
    {
        for (int i = 0; i < 10; i++) stage.Advance(seconds / 10);
    }

    [Fact]
    public void States_move_parts_on_top_of_where_they_lie()
    {
        var bird = Bird();
        Node body = bird.Part("body"), wing = bird.Part("wing");
        Assert.Equal(.5f, wing.WorldPosition.Y, 3);
        bird.Play("Fly");
        Advance(.25f);
        // The wing's own 20 and the 40 of the key at .25 make 60; the body has gone half of its
        // way, from .5 to 1.
        Assert.Equal(60, wing.WorldRotation, 2);
        Assert.Equal(1, wing.WorldPosition.Y, 3);
        Advance(.375f);
        Assert.Equal(40, wing.WorldRotation, 2);      // the second round has begun

        // Sit does not move the body, so the height that Fly had added is gone at once, before any
        // time passes.
        bird.Play("Sit");
        Assert.Equal(.5f, body.WorldPosition.Y, 3);
        Advance(.5f);
        // "every .2" repeats the turn within the state: .5 lies .1 into the third round, which is
        // half of 20.
        Assert.Equal(10, body.WorldRotation, 2);
        Assert.False(bird.Part("claw").Active);
        bird.Speed = 2;
        Advance(1);
        Assert.False(bird.Animator.Playing);
        // Hold takes a share of the state's length, not seconds: half of Fly's .5 is .25, where
        // the wing stands at 20 + 40. Fly has no line for the claw, so it shows again.
        bird.Animator.Hold("Fly", .5f);
        Assert.True(bird.Part("claw").Active);
        Assert.Equal(60, wing.WorldRotation, 2);
        Assert.Equal((.5f, 1), (bird.Length("Fly"), bird.Length("Sit")));
    }

    [Fact]
    public void A_figure_moves_in_a_window_as_it_does_in_the_farm()
    {
        var window = new Node("window", stage.Root);
        window.Add(new Canvas { OnScreen = true });
        var place = new Node("place", window) { Scale = new(200) };
        // Bird has to come first, since it registers the text that the second figure is made from.
        var (outside, inside) = (Bird(), Figure.Make("bird", place));
        outside.Play("Fly");
        inside.Play("Fly");
        Advance(.2f);
        var (farm, shown) = (outside.Part("body").WorldPosition, inside.Part("body").WorldPosition - place.WorldPosition);
        Assert.Equal(200 * farm.Y, shown.Y, .1f);
    }

    /// <summary>
    /// Fly at .1 of a new round gives 20 + 16 and .5 + .2. Had it gone on from .2, the wing would
    /// stand at 52.
    /// </summary>
    [Theory]
    [InlineData("Fly", .2f, 36, .7f)]      // a loop starts anew and has run for the tenth of a second since
    [InlineData("Sit", .5f, 20, .5f)]      // what happens once is over
    public void Whoever_is_shown_again_starts_sensibly(string state, float before, float turn, float height)
    {
        var bird = Bird();
        bird.Play(state);
        Advance(before);
        bird.Node.Active = false;
        Advance(.3f);
        bird.Node.Active = true;
        Advance(.1f);
        Assert.Equal(turn, bird.Part("wing").WorldRotation, 2);
        Assert.Equal(height, bird.Part("body").WorldPosition.Y, 2);
        bird.Node.Active = false;
        bird.Play("Sit");
        bird.Node.Active = true;
        Advance(.1f);
        Assert.Equal("Sit", bird.Animator.State);
        Assert.True(bird.Animator.Playing);
    }

    [Fact]
    public void A_figure_changes_its_clothes_and_holds_things()
    {
        var bird = Bird();
        bird.Put("claw", stage.Assets.Sprite("fruit"));
        // The skin is set after the fruit was put in the claw and takes it out again, as the claw
        // has no picture of its own.
        bird.Skin = "red";
        Assert.Equal("red", bird.Part("body").Get<SpriteView>()!.Sprite!.Key);
        Assert.Equal(.6f, bird.Part("body").Position.Y, 3);
        Assert.Null(bird.Part("claw").Get<SpriteView>()!.Sprite);
        bird.FlipX = true;
        Assert.Equal(-.1f, bird.Part("wing").WorldPosition.X, 3);
        Assert.Throws<KeyNotFoundException>(() => bird.Skin = "blue");
    }

    /// <summary>
    /// Lines count from 1. A key must lie within the state's length and later than the key before
    /// it, hence the first two cases.
    /// </summary>
    [Theory]
    [InlineData("Fly 1\nwing turn 0:0 2:5", "x(2): the key '2:5'")]
    [InlineData("Fly 1\nwing turn 0:0 0:5", "x(2): the key '0:5'")]
    [InlineData("Fly 1\nwing spin 0:0", "x(2): expected a part")]
    [InlineData("Fly 1\nwing turn smooth 0:0", "x(2): 'smooth' is neither")]
    [InlineData("Fly 1\nwing move 0:4", "x(2): '4' is no move")]
    [InlineData("Fly 1 twice", "x(1): 'twice'")]
    [InlineData("Fly 1\nFly 1", "x(2): the state 'Fly'")]
    [InlineData("wing wing", "x(1): first comes a state")]
    [InlineData("figure\nwing wing on 3", "x(2): 'on' is none of")]
    [InlineData("figure\nwing wing at 3", "x(2): the line ends too early")]
    [InlineData("figure\nskin a\nwing wing", "x(3): the figure has no part")]
    public void Mistakes_are_told_with_their_line(string text, string message) =>
        Assert.StartsWith(message, Assert.Throws<ClipError>(() => stage.Assets.Clips.Add("x", text)).Message);
}
