namespace Varnholt.Player;

/// <summary>What a player sees: everything that is shown at a moment and of which it matters what it is.</summary>
sealed class Sight
{
    public readonly List<Button> Buttons = [];
    /// <summary>The tips of pointing fingers.</summary>
    public readonly List<Node> Fingers = [];
    public readonly List<string> Texts = [];

    public static Sight Of(Stage stage)
    {
        var sight = new Sight();
        sight.Look(stage.Root, onScreen: false);
        return sight;
    }

    void Look(Node node, bool onScreen)
    {
        if (!node.Shown) return;
        foreach (var part in node.Components)
        {
            if (part is Canvas { OnScreen: true }) onScreen = true;
            else if (part is Button button) Buttons.Add(button);
            else if (part is Label { Text.Length: > 0 } label && onScreen) Texts.Add(label.Text);
        }
        if (node.Box != null && node.Find("Hand") != null && node.Find("Ring") != null) Fingers.Add(node);
        foreach (var child in node.Children) Look(child, onScreen);
    }
}
