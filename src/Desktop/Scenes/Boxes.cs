namespace Varnholt.Desktop;

/// <summary>A screen and boxes on it, made by hand: for the small scenes, the window's own boards and the engine's tests.</summary>
static class Boxes
{
    public static Node Screen(Stage stage, int order = 0)
    {
        var node = new Node("Screen", stage.Root);
        node.Add(new Canvas { OnScreen = true, Order = order });
        return node;
    }

    public static Node Box(this Node parent, string name, Vector2 at, Vector2 size)
    {
        var node = new Node(name, parent);
        node.MakeBox().Size = size;
        node.Position = at;
        return node;
    }
}
