namespace Varnholt.Engine.Tests;

public class HeldButtonTests
{
    readonly Stage stage = new(new AssetStore());
    readonly UIButton button;
    readonly Vector2 middle;
    int downs, ups;

    public HeldButtonTests()
    {
        var node = Boxes.Screen(stage).Box("button", default, new(200, 100));
        node.Add<Button>();
        button = node.Add<UIButton>();
        button.enableLongPress = true;
        button.pointDownAction += () => downs++;
        button.pointUpAction += () => ups++;
        middle = node.Box!.MiddleInWindow;
    }

    void Wait(int milliseconds) { for (int frames = milliseconds / 10; frames > 0; frames--) stage.Advance(.01f); }

    [Theory]
    [InlineData(true, 250, 1)]
    [InlineData(true, 350, 2)]
    [InlineData(true, 1050, 9)]
    [InlineData(false, 1000, 1)]
    public void A_held_button_repeats_itself_until_it_is_let_go(bool repeats, int milliseconds, int times)
    {
        button.enableLongPress = repeats;
        stage.TimeScale = 0;      // an advertisement does not hold it up
        stage.Pointer.Down(middle);
        Wait(milliseconds);
        stage.Pointer.Up(middle);
        Wait(500);
        Assert.Equal((times, 1), (downs, ups));
    }

    [Theory]
    [InlineData(false, 2)]
    [InlineData(true, 9)]
    public void It_repeats_nothing_once_other_words_stand_on_it_unless_they_are_a_mere_remark(bool remark, int times)
    {
        var words = button.Node.Box("words", default, new(100, 40)).Add<Label>();
        (words.Remark, words.Text) = (remark, "Upgrade");
        stage.Pointer.Down(middle);
        Wait(350);
        words.Text = "Best buy";
        Wait(700);
        Assert.Equal(times, downs);
    }

    [Fact]
    public void A_short_press_on_slow_frames_is_not_held()
    {
        stage.Pointer.Down(middle);
        for (int frames = 0; frames < 4; frames++) stage.Advance(Stage.LongestFrame);
        stage.Pointer.Up(middle);
        stage.Advance(Stage.LongestFrame);
        Assert.Equal((1, 1), (downs, ups));
    }

    [Fact]
    public void What_is_caught_up_after_a_long_frame_holds_no_button()
    {
        stage.Pointer.Down(middle);
        stage.Advance(Stage.LongestFrame);
        stage.CatchesUp = true;
        for (int steps = 0; steps < 30; steps++) stage.Advance(Stage.LongestFrame);
        stage.CatchesUp = false;
        stage.Pointer.Up(middle);
        stage.Advance(Stage.LongestFrame);
        Assert.Equal((1, 1), (downs, ups));
    }

    [Fact]
    public void A_button_that_ends_its_repeats_rises_under_the_finger()
    {
        button.pointDownAction += () => { if (downs == 3) button.Finish(); };
        stage.Pointer.Down(middle);
        Wait(350);
        Assert.True(button.Node.Get<Button>()!.IsPressed);
        Wait(2000);
        Assert.Equal((3, false), (downs, button.Node.Get<Button>()!.IsPressed));
    }

    [Theory]
    [InlineData(0, 200, 1, 0)]
    [InlineData(90, 0, 1, 0)]      // still on it, but far from where it was pressed: that was a drag
    [InlineData(15, 0, 4, 1)]
    public void Sliding_away_ends_the_repeats(int x, int y, int times, int lifted)
    {
        stage.Pointer.Down(middle);
        Wait(100);
        stage.Pointer.Move(middle + new Vector2(x, y));
        Wait(500);
        stage.Pointer.Up(middle + new Vector2(x, y));
        Wait(100);
        Assert.Equal((times, lifted), (downs, ups));
    }

    [Fact]
    public void Switching_it_off_ends_the_repeats()
    {
        stage.Pointer.Down(middle);
        Wait(600);
        Assert.True(button.IsLongPress);
        int before = downs;
        button.Enabled = false;
        Wait(500);
        Assert.Equal(before, downs);
    }
}
