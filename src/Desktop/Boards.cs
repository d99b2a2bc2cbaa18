namespace Varnholt.Desktop;

/// <summary>What the window shows by itself: a sunrise until the game can draw, and why it could not start.</summary>
static class Boards
{
    static readonly Color ink = new(0x6B, 0x3E, 0x1E), paper = new(0xFF, 0xF7, 0xE2), sun = new(0xFF, 0xD6, 0x5A);

    /// <summary>The colours of the loading window and how far down they are.</summary>
    static readonly (float At, Color Color)[] sunrise =
        [(0, new(0x6C, 0xC6, 0xF6)), (.27f, new(0xDC, 0xBC, 0xE4)), (.42f, new(0xFF, 0xD9, 0x72)), (.5f, new(0xB9, 0xD9, 0x62)),
        (1, new(0x98, 0xA8, 0x4A))];

    /// <summary>
    /// The loading window as if out of focus, with the name where that has it; painted and ready to be drawn. It needs no
    /// file, so it can be the first picture.
    /// </summary>
    public static Stage Name(Point window)
    {
        var stage = new Stage(new AssetStore());
        stage.View.Window = window;
        var screen = Boxes.Screen(stage);
        var size = stage.View.CanvasSize;
        const int strips = 120;
        for (int i = 0; i < strips; i++)
        {
            float at = (i + .5f) / strips;
            screen.Box("sky", new(0, size.Y * (.5f - at)), new(size.X, size.Y / strips + 1)).Add(new Image { Color = Sky(at) });
        }
        screen.Box("name", new(0, 610), new(1000, 260)).Add(new Label { Text = GameInfo.Name, FontSize = 190, Color = sun, Outline = ink });
        stage.Painter.Paint();
        return stage;
    }

    static Color Sky(float at)
    {
        int next = 1;
        while (sunrise[next].At < at) next++;
        var (from, to) = (sunrise[next - 1], sunrise[next]);
        return Color.Lerp(from.Color, to.Color, (at - from.At) / (to.At - from.At));
    }

    public static void ShowFailure(Stage stage, string text)
    {
        var board = Boxes.Screen(stage, order: 1000).Box("board", default, new(960, 700));
        board.Add(new Image { Color = paper });
        board.Box("text", default, new(860, 620)).Add(new Label { Text = text, FontSize = 44, Wraps = true, Color = ink });
    }
}
