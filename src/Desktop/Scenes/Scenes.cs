namespace Varnholt.Desktop;

/// <summary>Small scenes of the engine's pieces, for the eye: <c>--scene NAME</c> opens one in a window.</summary>
static class Scenes
{
    static readonly Dictionary<string, Action<Stage>> all = new()
    {
        ["text"] = TextScene.Build,
        ["farm"] = FarmScene.Build,
        ["motion"] = MotionScene.Build,
    };

    public static void Build(string name, Stage stage)
    {
        if (all.TryGetValue(name, out var build)) build(stage);
        else if (!WidgetScene.Build(name, stage))
            throw new ArgumentException($"there is no template '{name}' and no such scene, only {string.Join(", ", all.Keys)}");
    }
}
