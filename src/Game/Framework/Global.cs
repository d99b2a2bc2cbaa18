namespace Varnholt;

enum LanguageType { Cn = 1, En = 2 }

/// <summary>
/// The scene's end of the game, on the node "Global": gives the singletons their frames and knows what all parts share.
/// </summary>
sealed class Global : Component, IUpdate
{
    public static Global Instance = null!;

    public required LanguageType languageType { get; init; }
    /// <summary>Stands before the names of reported events.</summary>
    public string GameShortenedName => "VH";

    public DeviceControl deviceControl;
    // The layers of windows, from back to front.
    public Node uiUnderRoot, uiNormalRoot, uiFixedRoot, uiPopupRoot, uiOtherRoot;

    protected override void OnAwake()
    {
        Instance = this;
        deviceControl = Node.Add<DeviceControl>();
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

/// <summary>Leads entities to the scene.</summary>
sealed class GlobalComponent : Entity, IAwake
{
    public static GlobalComponent Instance = null!;

    public Global Global;
    public Node Trans;
}

sealed class GlobalComponentAwakeSystem : AwakeSystem<GlobalComponent>
{
    protected override void Awake(GlobalComponent self)
    {
        GlobalComponent.Instance = self;
        self.Global = Global.Instance;
        self.Trans = self.Global.Node;
    }
}
