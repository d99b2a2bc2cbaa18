/*
 * Checks how the camera answers fingers, mouse, keys and the game, and how signs and moving things
 * adapt to the size of the view. The constructor gives the camera its range and sizes; a test then
 * sends input through the stage's pointer or keyboard, or places the camera directly. Input and
 * changes of size take effect as the stage advances, so a Wait stands between an act and what is
 * read after it. The later tests watch Legible and Calm while the view's size changes.
 */
namespace Varnholt.Engine.Tests;

public class FarmCameraTests
{
    readonly Stage stage = new(new AssetStore());
    readonly FarmCamera camera;

    public FarmCameraTests()
    {
        // The range holds the camera's middle to 5 units each way, and the sizes bound the
        // player's zoom. A size is half the height of the view in farm units: at 10, a window 1920
        // high has 96 pixels to a unit.
        camera = new Node("Camera", stage.Root).Add<FarmCamera>();
        (camera.Range, camera.SmallestSize, camera.LargestSize) = (new(-5, -5, 5, 5), 5, 20);
        camera.PlaceSize(10);
    }

    void Wait(float seconds)
    {
        // Steps are .05 long, and a wait shorter than that still takes a whole one.
        for (; seconds > 0; seconds -= .05f) stage.Advance(.05f);
    }

    [Fact]
    public void The_ground_stays_under_the_finger_and_slips_back_within_the_limits()
    {
        var before = stage.View.WindowToFarm(new(500, 900));
        stage.Pointer.Down(new(500, 900));
        stage.Pointer.Move(new(700, 1000));
        Wait(1);
        Assert.True(Vector2.Distance(before, stage.View.WindowToFarm(new(700, 1000))) < .02f);
        // Far below the window: pulling the ground down moves the camera up, past its limit of 5.
        // It may stay beyond as long as the finger holds it.
        stage.Pointer.Move(new(700, 5000));
        Wait(1);
        Assert.True(camera.Position.Y > 5.1f);
        stage.Pointer.Up(new(700, 5000));
        Wait(2);
        // Letting go brings it back to the limit.
        Assert.Equal(5, camera.Position.Y, 2);
    }

    /// <summary>
    /// The sizes lie at, above and below WholeSize, so the ground must stay put even where the
    /// whole farm is in view.
    /// </summary>
    [Theory]
    [InlineData(12), InlineData(14), InlineData(6)]
    public void Dragged_ground_stays_where_it_was_put_from_any_distance_until_the_player_zooms_out(float size)
    {
        (camera.Home, camera.WholeSize) = (new(0, 2), 12);
        camera.PlaceSize(size);
        camera.Place(camera.Home);
        stage.Pointer.Down(new(500, 900));
        stage.Pointer.Move(new(300, 950));
        Wait(1);
        var there = camera.Position;
        Assert.True(Vector2.Distance(camera.Home, there) > 1);
        stage.Pointer.Up(new(300, 950));
        Wait(2);
        Assert.True(Vector2.Distance(there, camera.Position) < .1f, $"it lay at {there} and slid to {camera.Position}");
        // Turning the wheel back zooms out, and only this takes the camera home again.
        stage.Pointer.Wheel(new(300, 950), -100);
        Wait(2);
        Assert.Equal(camera.Home, camera.Position);
    }

    [Fact]
    public void Thrown_ground_glides_on_and_comes_to_rest_but_a_finger_that_has_stopped_throws_nothing()
    {
        foreach (bool stops in new[] { false, true })
        {
            camera.Place(default);
            stage.Pointer.Down(new(500, 900));
            // Ten frames of 15 pixels make 900 pixels a second, a bit over 9 units at this size.
            for (int frame = 1; frame <= 10; frame++)
            {
                stage.Pointer.Move(new(500, 900 + frame * 15));
                stage.Advance(1 / 60f);
            }
            // Half a second of rest before letting go uses up the speed of the finger, so there is
            // nothing left to throw with.
            if (stops) Wait(.5f);
            float there = camera.Position.Y;
            stage.Pointer.Up(new(500, 1050));
            Wait(2);
            // The distance counts from just before the finger is lifted: .5 to 2 units for a
            // throw, next to nothing after a stop.
            Assert.InRange(camera.Position.Y - there, stops ? -.01f : .5f, stops ? .05f : 2);
        }
    }

    [Fact]
    public void The_wheel_zooms_to_the_mouse()
    {
        var mouse = new Vector2(700, 1100);
        var before = stage.View.WindowToFarm(mouse);
        stage.Pointer.Wheel(mouse, 3);
        Wait(1);
        Assert.True(stage.View.Size < 8);
        // The farm under the mouse keeps its place while the size changes, so the camera has to
        // move as well.
        Assert.True(Vector2.Distance(before, stage.View.WindowToFarm(mouse)) < .05f);
        stage.Pointer.Wheel(mouse, 100);
        Wait(1);
        // However far the wheel is turned, the size ends at SmallestSize.
        Assert.Equal(5, stage.View.Size, 2);
    }

    [Fact]
    public void Who_zooms_in_anywhere_and_out_again_sees_the_whole_farm_as_before()
    {
        camera.Home = new(0, 2);
        foreach (var corner in (Vector2[])[new(0, 0), new(1080, 0), new(0, 1920), new(1080, 1920)])
        {
            stage.Pointer.Wheel(corner, 100);
            Wait(1);
            // Zooming in on a corner draws the camera towards it, which gives the way home
            // something to undo.
            Assert.True(Math.Abs(camera.Position.X) > 2);
            stage.Pointer.Wheel(corner, -100);
            Wait(1);
            // Compared without tolerance: the camera must end exactly at Home and at LargestSize,
            // or small errors would add up from corner to corner.
            Assert.Equal((new Vector2(0, 2), 20f), (camera.Position, stage.View.Size));
        }
    }

    [Fact]
    public void However_far_the_game_zooms_it_is_there_within_a_second()
    {
        // 30 lies beyond LargestSize, which binds the player but not the game.
        foreach (float size in (float[])[30, 6])
        {
            camera.MoveToSize(size);
            Wait(1);
            Assert.Equal(size, stage.View.Size, .2f);
        }
    }

    [Fact]
    public void Two_fingers_zoom_the_farm_and_carry_it_along()
    {
        var (left, right) = (new Vector2(400, 900), new Vector2(600, 900));
        stage.Pointer.Down(left);
        stage.Pointer.Down(right, 1);
        Wait(.1f);
        // The spots under both fingers, taken before they move. The fingers go from 200 to 300
        // pixels apart, so the view must shrink to two thirds of its size and shift too for both
        // spots to stay under them.
        var (atLeft, atRight) = (stage.View.WindowToFarm(left), stage.View.WindowToFarm(right));
        (left, right) = (new(450, 1000), new(750, 1000));
        stage.Pointer.Move(left);
        stage.Pointer.Move(right, 1);
        Wait(1);
        Assert.True(Vector2.Distance(atLeft, stage.View.WindowToFarm(left)) < .05f);
        Assert.True(Vector2.Distance(atRight, stage.View.WindowToFarm(right)) < .05f);

        stage.Pointer.Up(left);
        var there = camera.Position;
        // The finger that is left after a pinch does not go on to drag the farm.
        stage.Pointer.Move(new(900, 300), 1);
        Wait(1);
        Assert.Equal(there, camera.Position);
    }

    [Fact]
    public void Another_button_drags_the_farm_wherever_it_is_pressed()
    {
        var signs = new Node("signs", stage.Root);
        signs.Add(new Canvas { OnScreen = false });
        var sign = signs.Box("sign", default, new(2000));
        bool pressed = false;
        sign.Add<Button>().AddListener(() => pressed = true);
        // Makes sure that the button really lies under the pointer; otherwise the missing press
        // below would prove nothing.
        Assert.Equal(sign, stage.Pointer.NodeAt(new(500, 900)));
        stage.Pointer.Down(new(500, 900), Finger.Grab);
        stage.Pointer.Move(new(500, 1000), Finger.Grab);
        Wait(1);
        Assert.True(camera.Position.Y > .3f);
        // Let go over the same sign again, where an ordinary finger could have pressed it.
        stage.Pointer.Up(new(500, 900), Finger.Grab);
        Wait(.1f);
        Assert.False(pressed);
    }

    [Fact]
    public void A_shaky_hand_presses_and_drags_nothing()
    {
        var signs = new Node("signs", stage.Root);
        signs.Add(new Canvas { OnScreen = false });
        int pressed = 0;
        signs.Box("sign", default, new(100)).Add<Button>().AddListener(() => pressed++);
        // A press that moves a little on its way, with time passing between its steps so that the
        // camera could follow.
        void Press(Vector2 at, Vector2 tremble)
        {
            stage.Pointer.Down(at);
            stage.Advance(.04f);
            stage.Pointer.Move(at + tremble);
            stage.Advance(.04f);
            stage.Pointer.Up(at + tremble);
            stage.Advance(.02f);
        }
        // 9 each way is about 13 pixels and still a press; the 30 further down are too many.
        Press(new(540, 960), new(9, 9));
        Assert.Equal((1, Vector2.Zero), (pressed, camera.Position));      // and it drags nothing
        Wait(1);
        Press(new(540, 960), new(30, 0));
        Assert.Equal(1, pressed);
    }

    [Fact]
    public void Held_keys_move_and_zoom_the_farm_until_they_are_let_go()
    {
        stage.Keyboard.Press("Right");
        stage.Keyboard.Press("+");
        Wait(.5f);
        Assert.True(camera.Position.X > 1);
        Assert.True(stage.View.Size < 9);
        stage.Keyboard.Release("Right");
        // Lets go of "+", which is still held, without naming it.
        stage.Keyboard.ReleaseAll();
        // The camera may glide for a while after the keys are up, so its place is taken only after
        // a second.
        Wait(1);
        var there = camera.Position;
        Wait(1);
        Assert.Equal(there, camera.Position);
    }

    [Fact]
    public void The_game_leads_beyond_the_limits_even_while_the_player_may_not_move()
    {
        camera.CanMove = false;
        // 30 is far beyond the range of 5, and the finger that pulls meanwhile must change
        // nothing.
        camera.MoveTo(new(0, 30));
        stage.Pointer.Down(new(500, 900));
        stage.Pointer.Move(new(500, 100));
        Wait(3);
        Assert.Equal(30, camera.Position.Y, 1);
    }

    [Fact]
    public void A_sign_keeps_its_size_from_afar_and_words_make_room_for_a_picture_that_can_be_pressed_only_then()
    {
        var farm = new Node("Farm", stage.Root);
        farm.MakeBox();
        farm.Add<Canvas>();
        Legible Sign(string name, Legible legible)
        {
            var node = new Node(name, farm);
            node.MakeBox().Size = new(4);
            node.Add<Button>();
            return node.Add(legible);
        }
        // From is the size at which the words begin to grow, Near the one beyond which they give
        // way. Instead names the node whose place the picture takes.
        Legible words = Sign("Words", new() { From = 8, Near = 15 }), picture = Sign("Picture", new() { Instead = "Words" });
        // Beyond 8 the scale is the size divided by From: 12 / 8 = 1.5 and 18 / 8 = 2.25. At 18
        // the words are past Near, and the picture is what the pointer finds; at 10 they are back.
        foreach (var (size, seen, scale) in new[] { (5f, words, 1f), (12, words, 1.5f), (18, picture, 2.25f), (10, words, 1.25f) })
        {
            camera.PlaceSize(size);
            Wait(.5f);
            Assert.Equal(scale, words.Node.Scale.X, 3);
            Assert.Equal(1, picture.Node.Scale.X, 3);
            Assert.Same(seen.Node, stage.Pointer.NodeAt(new(540, 960)));
        }
    }

    [Fact]
    public void Words_whose_capitals_would_be_smaller_than_eight_pixels_are_not_drawn_and_their_plate_gives_way_to_its_picture()
    {
        var farm = new Node("Farm", stage.Root);
        farm.Add<Canvas>();
        Node Sign(string name, Node parent, Legible legible)
        {
            var node = new Node(name, parent);
            node.MakeBox().Size = new(200, 50);
            node.Add(legible);
            return node;
        }
        // Near is larger than the sizes tried here, so the plate cannot give way because of the
        // distance, only because of its words.
        Node plate = Sign("Plate", farm, new() { Near = 30 }), picture = Sign("Picture", farm, new() { Instead = "Plate" });
        var words = Sign("Words", plate, new());
        words.Add(new Label { Text = "In use", FontSize = 20 });
        // Twice the size or half the window's height halves the pixels of a letter, so either one
        // makes the words too small.
        foreach (var (size, high, alpha) in new[] { (10f, 1920, 1f), (20, 1920, 0), (10, 1920, 1), (10, 960, 0) })
        {
            stage.View.Window = new(1080, high);
            camera.PlaceSize(size);
            Wait(.5f);
            // Size and height stand on both sides so that a failure names its row.
            Assert.Equal((size, high, alpha, alpha, 1 - alpha), (size, high, Alpha(words), Alpha(plate), Alpha(picture)));
        }

        // A sign without a Fade has not been faded and counts as fully seen.
        static float Alpha(Node sign) => sign.Get<Fade>()?.Alpha ?? 1;
    }

    [Fact]
    public void A_sign_that_the_interface_would_cut_off_fades_away_until_it_is_clear_of_it()
    {
        var screen = new Node("Screen", stage.Root);
        screen.Add(new Canvas { OnScreen = true });
        var panel = new Node("Panel", screen);
        panel.MakeBox().Size = new(200);
        panel.Add<Foreground>();
        var farm = new Node("Farm", stage.Root);
        farm.Add<Canvas>();
        var sign = new Node("Sign", farm);
        sign.MakeBox().Size = new(100);
        sign.Add<Legible>();
        camera.PlaceSize(10);
        // The panel reaches about one unit of the farm to each side, the sign half a one.
        foreach (var (x, alpha) in new[] { (3f, 1f), (1.3f, 0), (0, 0), (1.5f, 0), (1.6f, 1), (1.5f, 1) })
        {
            sign.WorldPosition = new(x, 0);
            Wait(.5f);
            Assert.Equal((x, alpha), (x, sign.Get<Fade>()?.Alpha ?? 1));
        }
        sign.WorldPosition = Vector2.Zero;
        // With no scale the panel covers nothing, so the sign shows even in its midst.
        panel.Scale = Vector2.Zero;      // a button that has no place
        Wait(.5f);
        Assert.Equal(1, sign.Get<Fade>()!.Alpha);
    }

    [Fact]
    public void What_moves_without_end_is_paler_and_smaller_from_afar_or_gives_way_to_something_plainer()
    {
        var arm = new Node("Arm", stage.Root);
        var look = arm.Add<SpriteView>();
        // A scale other than 1, so that Size has to multiply it and give it back afterwards.
        arm.Scale = new(2);
        arm.Add(new Calm { Strength = .4f, Size = .8f });
        var plain = new Node("Plain", arm).Add<SpriteView>();
        plain.Node.Add(new Calm { Plain = true });
        // At 15 the strength is half way between 1 and .4, while the scale and the plainer picture
        // have not yet changed. At 30 the scale is 2 * .8 = 1.6, and back at 8 it is 2 again.
        foreach (var (size, strength, instead, scale) in new[] { (8f, 1f, 0f, 2f), (30, .4f, 1, 1.6f), (15, .7f, 0, 2), (8, 1, 0, 2) })
        {
            camera.PlaceSize(size);
            Wait(.1f);
            Assert.Equal(strength, look.Strength, 3);
            Assert.Equal(instead, plain.Strength);
            Assert.Equal(scale, arm.Scale.X, 3);
        }
    }

    [Fact]
    public void A_picture_and_what_takes_its_place_from_afar_are_never_seen_both()
    {
        var fine = new Node("Fine", stage.Root).Add<SpriteView>();
        // A strength of 0 from afar means that this picture vanishes entirely and the plain one
        // has to stand in for it.
        fine.Node.Add(new Calm { Strength = 0 });
        var plain = new Node("Plain", stage.Root).Add<SpriteView>();
        plain.Node.Add(new Calm { Plain = true });
        camera.LargestSize = 20;
        camera.PlaceSize(8);
        var seen = new List<(float, float)>();
        foreach (float size in new[] { 20f, 8 })
        {
            camera.MoveToSize(size);
            for (int frame = 0; frame < 120; frame++)
            {
                // Each round passes one step of .05, so the strengths are looked at after every
                // step of the stage.
                Wait(1 / 60f);
                // Only changes are noted, so the list shows the order of the states however long
                // they last.
                if (seen.LastOrDefault() != (fine.Strength, plain.Strength)) seen.Add((fine.Strength, plain.Strength));
            }
        }
        // One swap on the way out and one on the way back; a pair with both seen, or one half
        // faded, would appear here as an extra entry.
        Assert.Equal([(1, 0), (0, 1), (1, 0)], seen);
    }
}
