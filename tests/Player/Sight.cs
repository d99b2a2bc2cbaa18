namespace Varnholt.Player;

/// <summary>What a player sees: everything that is shown at a moment and of which it matters what it is.</summary>
sealed class Sight
{
    public readonly List<Button> Buttons = [];
    /// <summary>The tips of pointing fingers.</summary>
    public readonly List<Node> Fingers = [];
    /// <summary>Arrows that lead through the farm.</summary>
    public readonly List<Node> Arrows = [];
    /// <summary>Red dots and sparkles: behind the button there is something to take.</summary>
    public readonly List<Node> Marks = [];
    public readonly List<string> Texts = [];
    readonly Dictionary<Node, float> sizes = [];

    /// <summary>Something that stood there has jumped since: so it says "here".</summary>
    public bool HasJumped(Sight before) => sizes.Any(now => before.sizes.TryGetValue(now.Key, out float size) && now.Value > size * 1.05f);
    /// <summary>Words on buttons, each with the button it belongs to.</summary>
    public readonly List<(Label Label, Button Button)> Captions = [];

    public static Sight Of(Stage stage)
    {
        var sight = new Sight();
        sight.Look(stage.Root, onScreen: false, null);
        return sight;
    }

    /// <summary>Tells two moments apart: by what is written on the screen and what can be pressed.</summary>
    public string Summary =>
        string.Join('|', Texts) + string.Join(' ', Buttons.Select(button => button.Node).Concat(Fingers).Concat(Arrows).Select(node => node.Id));

    void Look(Node node, bool onScreen, Button? on)
    {
        if (!node.Shown) return;
        if (node.Box != null) sizes[node] = node.Scale.X;
        if (onScreen
            && (node.Name.Contains("RedDot", StringComparison.Ordinal) || node.Name.Contains("XingXing", StringComparison.Ordinal)
            || node.Name == "Best" && node.Find("Arrow") is { Shown: true })) Marks.Add(node);
        foreach (var part in node.Components)
        {
            if (part is Canvas { OnScreen: true }) onScreen = true;
            else if (part is Button button) Buttons.Add(on = button);
            else if (part is Label { Text.Length: > 0 } label)
            {
                if (onScreen) Texts.Add(label.Text);
                if (on != null) Captions.Add((label, on));
            }
        }
        if (node.Box != null && node.Find("Hand") != null && node.Find("Ring") != null) Fingers.Add(node);
        if (node.Find("3DCanvas/Dots") != null) Arrows.Add(node);
        foreach (var child in node.Children) Look(child, onScreen, on);
    }
}
