namespace Varnholt.Desktop;

/// <summary>Small scenes of the engine's pieces, for the eye and for the tests: <c>--scene NAME</c> opens one in a window.</summary>
static class Scenes
{
    public static readonly Dictionary<string, Action<Stage>> All = new()
    {
        ["text"] = TextScene.Build,
        ["farm"] = FarmScene.Build,
        ["motion"] = MotionScene.Build,
    };

    public static void Build(string name, Stage stage)
    {
        if (All.TryGetValue(name, out var build)) build(stage);
        else if (!WidgetScene.Build(name, stage)) throw new ArgumentException($"there is no template '{name}' and no such scene, only {string.Join(", ", All.Keys)}");
    }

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
