namespace Varnholt;

enum LanguageType { Cn = 1, En = 2 }

/// <summary>What all parts share of the scene; it stands on the node "Global". The scene ends with it, after all entities.</summary>
sealed class Global : Singleton<Global>
{
    /// <summary>Stands before the names of reported events.</summary>
    public const string GameShortenedName = "VH";

    public readonly Stage Stage;
    public readonly Node Node;
    public readonly LanguageType languageType;
    public readonly DeviceControl deviceControl;
    /// <summary>The layers of windows, from back to front.</summary>
    public readonly Node uiUnderRoot, uiNormalRoot, uiFixedRoot, uiPopupRoot, uiOtherRoot;

    public Global(Stage stage, LanguageType language)
    {
        Stage = stage;
        languageType = language;
        Node = new Node("Global", stage.Root);
        Node.Add<Heartbeat>();
        stage.Settled += Game.LateUpdate;
        deviceControl = Node.Add<DeviceControl>();
        uiUnderRoot = Layer("Under", 0);
        uiNormalRoot = Layer("Normal", 1);
        uiFixedRoot = Layer("Fixed", 2);
        uiPopupRoot = Layer("PopUp", 3);
        uiOtherRoot = Layer("Other", 4);
    }

    protected override void End()
    {
        Stage.Settled -= Game.LateUpdate;
        Stage.Root.Clear();
    }

    Node Layer(string name, int order)
    {
        var layer = new Node(name, Node) { Layer = LayerName.ui };
        layer.Add(new Canvas { OnScreen = true, Order = order });
        return layer;
    }

    /// <summary>Gives the singletons their frames, before anything else in the scene moves.</summary>
    sealed class Heartbeat : Component, IUpdate
    {
        public void Update(float seconds) => Game.Update();
    }
}

/// <summary>Layers of nodes that clicks and triggers ask for.</summary>
static class LayerName
{
    public const string ui = "UI", trigger2D = "Trigger2D", raycastInteractive = "RaycastInteractive";
}

/// <summary>Leads entities to the scene.</summary>
sealed class GlobalComponent : Entity, IAwake
{
    public static GlobalComponent Instance => Root.Instance.EntityScene.GetComponent<GlobalComponent>();

    public Global Global;
    public Node Trans;
}

static class GlobalComponentSystem
{
    [Awake]
    public static void GlobalComponentAwakeSystem(GlobalComponent self)
    {
        self.Global = Global.Instance;
        self.Trans = self.Global.Node;
    }
}
