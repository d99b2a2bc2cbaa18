namespace Varnholt.Desktop;

/// <summary>What the window shows by itself: the game's name until the game can draw, and why it could not start.</summary>
static class Boards
{
    static readonly Color ink = new(0x6B, 0x3E, 0x1E), paper = new(0xFF, 0xF7, 0xE2), sun = new(0xFF, 0xD6, 0x5A);

    /// <summary>A stage with nothing but the name, painted and ready to be drawn. The loading window has it in the same place.</summary>
    public static Stage Name(Point window)
    {
        var stage = new Stage(new AssetStore());
        stage.View.Window = window;
        Box(Screen(stage), new(0, 610), new(1000, 260)).Add(new Label { Text = "Varnholt", FontSize = 190, Color = sun, Outline = ink });
        stage.Painter.Paint();
        return stage;
    }

    public static void ShowFailure(Stage stage, string text)
    {
        var board = Box(Screen(stage), default, new(960, 700));
        board.Add(new Image { Color = paper });
        Box(board, default, new(860, 620)).Add(new Label { Text = text, FontSize = 44, Wraps = true, Color = ink });
    }

    static Node Screen(Stage stage)
    {
        var screen = new Node("Board", stage.Root);
        screen.Add(new Canvas { OnScreen = true, Order = 1000 });
        return screen;
    }

    static Node Box(Node parent, Vector2 at, Vector2 size)
    {
        var node = new Node("Box", parent) { Position = at };
        node.MakeBox().Size = size;
        return node;
    }
}
