namespace Varnholt.Engine.Tests;

/// <summary>Small scenes of the engine's pieces, for the eye and for the tests: <c>--scene NAME</c> opens one in a window.</summary>
static class Scenes
{
    public static readonly Dictionary<string, Action<Stage>> All = new()
    {
        ["text"] = TextScene.Build,
        ["farm"] = FarmScene.Build,
        ["widgets"] = stage => WidgetScene.Build(stage, "widgets", chinese: false),
        ["widgets-cn"] = stage => WidgetScene.Build(stage, "widgets", chinese: true),
        ["motion"] = MotionScene.Build,
    };

    /// <summary>A scene, or a template by its key; with -cn behind it in Chinese.</summary>
    public static void Build(string name, Stage stage)
    {
        bool chinese = name.EndsWith("-cn", StringComparison.Ordinal);
        if (All.TryGetValue(name, out var build)) build(stage);
        else if (stage.Assets.Templates.Has(chinese ? name[..^3] : name)) WidgetScene.Show(stage, chinese ? name[..^3] : name, chinese);
        else throw new ArgumentException($"there is no template '{name}' and no such scene, only {string.Join(", ", All.Keys)}");
    }

    public static Node Screen(Stage stage)
    {
        var node = new Node("Screen", stage.Root);
        node.Add(new Canvas { OnScreen = true });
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
