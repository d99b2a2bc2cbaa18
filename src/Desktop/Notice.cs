namespace Varnholt.Desktop;

/// <summary>A message instead of the game.</summary>
static class Notice
{
    public static void Show(Stage stage, string text)
    {
        var screen = new Node("Notice", stage.Root);
        screen.Add(new Canvas { OnScreen = true, Order = 1000 });
        var paper = Box(screen, new(960, 700));
        paper.Add(new Image { Color = new(0xFF, 0xF7, 0xE2) });
        Box(paper, new(860, 620)).Add(new Label { Text = text, FontSize = 44, Wraps = true, Color = new(0x6B, 0x3E, 0x1E) });
    }

    static Node Box(Node parent, Vector2 size)
    {
        var node = new Node("Box", parent);
        node.MakeBox().Size = size;
        return node;
    }
}
