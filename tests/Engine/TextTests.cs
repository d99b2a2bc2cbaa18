namespace Varnholt.Engine.Tests;

public class TextTests
{
    readonly AssetStore assets = new();
    readonly Stage stage;
    readonly Node screen;

    public TextTests()
    {
        assets.Add(new Sprite { Key = "T_钱", Page = 0, Uv = Area.Unit, Place = Area.Around(default, new(120)) });
        stage = new Stage(assets);
        screen = Boxes.Screen(stage);
    }

    Label Show(string text, Vector2 room, bool wraps = false) =>
        screen.Box("text", default, room).Add(new Label { Text = text, FontSize = 40, Wraps = wraps });

    [Theory]
    [InlineData("short", "Claim", 200, 60, false, 40, false)]
    [InlineData("a little too long", "Harvest tomatoes", 300, 60, false, 36, false)]
    [InlineData("far too long", "Harvest all of the tomatoes before the cart leaves", 300, 60, false, 28, true)]
    [InlineData("on lines of its own", "Harvest all of the tomatoes before the cart leaves", 300, 260, true, 40, false)]
    [InlineData("too many lines", "Harvest all of the tomatoes before the cart leaves, then come back", 300, 70, true, 28, true)]
    [InlineData("one long word", "Donaudampfschifffahrtsgesellschaft", 300, 200, true, 28, true)]
    public void A_text_never_leaves_its_rectangle(string what, string text, float width, float height, bool wraps, float size, bool cut)
    {
        var label = Show(text, new(width, height), wraps);
        Assert.True(label.ShownSize == size, $"{what}: size {label.ShownSize}");
        Assert.InRange(label.TextSize.X, 1, width);
        Assert.InRange(label.TextSize.Y, 1, height);
        Assert.True(label.LetterCount > text.Length == cut || wraps, what);
    }

    [Fact]
    public void A_rectangle_that_fits_its_text_grows_with_it()
    {
        var price = Show("5", new(10, 60));
        price.Fits = true;
        float narrow = price.Node.Box!.Extent.X;
        price.Text = "5,000,000";
        Assert.InRange(price.Node.Box.Extent.X, narrow * 4, narrow * 9);

        var story = Show("Donaudampfschifffahrtsgesellschaft", new(200, 10), wraps: true);
        story.Fits = true;
        Assert.Equal((200, true), (story.Node.Box!.Extent.X, story.Node.Box.Extent.Y > 80));
        Assert.Equal(story.Text.Length, story.LetterCount);
    }

    /// <summary>The numbers are those of the font, in thousandths of the size.</summary>
    [Theory]
    [InlineData("To", -60)]      // by class
    [InlineData("AV", -40)]      // by pair
    [InlineData("ry", 16)]
    [InlineData("Va", 0)]
    public void Letters_stand_as_close_as_the_font_wants(string pair, int kern)
    {
        float alone = pair.Sum(letter => Show($"{letter}", new(100)).TextSize.X);
        Assert.Equal(kern, (Show(pair, new(100)).TextSize.X - alone) / 40 * 1000, .1f);
    }

    [Theory]
    [InlineData("no mark begins a line", "洒水器转动时，手推车来了", 226, 3)]      // six characters a line
    [InlineData("the empty half of a last mark needs no room", "你可算来啦！我是玛塔。\n这座农场睡得够久了，对吧？", 520, 2)]
    [InlineData("nor does it make an empty line", "按住价格不放，就会一直买下去。\n剩下的你自己会的。母鸡叫我啦！", 590, 2)]
    public void Chinese_breaks_anywhere_but_before_a_punctuation_mark(string what, string text, float width, int lines)
    {
        var label = Show(text, new(width, 300), wraps: true);
        label.Align = TextAlign.Left;
        stage.Painter.Paint();
        Assert.True(lines == (int)MathF.Round((label.TextSize.Y / 40 - .607f) / 1.2f) + 1, what);
    }

    [Theory]
    [InlineData("at a sentence's end rather than at a comma", "A whole one, what luck! ", "It goes into your basket.", 560)]
    [InlineData("at a comma if there is no other pause", "居然是整整一朵，", "运气真好", 300)]
    [InlineData("as soon as one line would touch both edges", "暂时用不上：", "机器全速运转。", 470)]
    [InlineData("before a number rather than between it and its measure", "in ", "3\u00A0min", 130)]
    [InlineData("the same in Chinese", "等", "30分钟", 150)]
    [InlineData("nowhere else while one line has air", "暂时用不上：机器全速运转。", "", 510)]
    public void Two_lines_part_where_the_sentence_does(string what, string first, string second, float width)
    {
        float longest = MathF.Max(Show(first.Trim(), new(1000)).TextSize.X, Show(second, new(1000)).TextSize.X);
        var label = Show(first + second, new(width, 300), wraps: true);
        Assert.True(MathF.Abs(label.TextSize.X - longest) < 1 && label.TextSize.Y > 40 == second.Length > 0,
            $"{what}: {label.TextSize} for {longest}");
    }

    [Fact]
    public void Pictures_and_colours_stand_in_the_text_and_are_revealed_whole()
    {
        var label = Show("<sprite name=T_钱>12 <color=#FF0000>3</color> <b>", new(500, 60));
        Assert.Equal(9, label.LetterCount);
        stage.Painter.Paint();
        stage.Painter.Paint();
        Assert.Equal(7, stage.Painter.Front.Quads);
        Assert.Contains(new Color(255, 0, 0), stage.Painter.Front.Vertices.Select(v => v.Color));
        label.Reveal = 1;
        stage.Painter.Paint();
        Assert.Equal((1, 0), (stage.Painter.Front.Quads, stage.Painter.Front.Runs[0].Page));

        // What cannot be drawn is told and left out; the rest stays.
        var unknown = Show("<sprite name=\"T_coin\">", new(100));
        stage.Painter.Paint();
        Assert.Equal((false, 1), (unknown.Running, stage.Painter.Front.Quads));
    }
}
