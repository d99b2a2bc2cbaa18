namespace Varnholt;

enum LanguageType { Cn = 1, En = 2 }

/// <summary>
/// The scene's end of the game, on the node "Global": drives the singletons each frame and knows the nodes that all share.
/// </summary>
sealed class Global : Component, IUpdate
{
    public static Global Instance = null!;

    /// <summary>Stands before the names of reported events.</summary>
    public string GameShortenedName { get; init; } = "VH";
    public LanguageType languageType = LanguageType.En;

    // The layers of windows, from back to front.
    public Node uiUnderRoot, uiNormalRoot, uiFixedRoot, uiPopupRoot, uiOtherRoot;

    protected override void OnAwake()
    {
        Instance = this;
        uiUnderRoot = Layer("Under", 0);
        uiNormalRoot = Layer("Normal", 1);
        uiFixedRoot = Layer("Fixed", 2);
        uiPopupRoot = Layer("PopUp", 3);
        uiOtherRoot = Layer("Other", 4);
    }

    Node Layer(string name, int order)
    {
        var layer = new Node(name, Node) { Layer = LayerName.ui };
        layer.Add(new Canvas { OnScreen = true, Order = order });
        return layer;
    }

    public void Update(float seconds) => Game.Update();
}

/// <summary>Layers of nodes that clicks and triggers ask for.</summary>
static class LayerName
{
    public const string ui = "UI", trigger2D = "Trigger2D", raycastInteractive = "RaycastInteractive";
}
