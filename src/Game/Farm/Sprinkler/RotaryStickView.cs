namespace Varnholt;

/// <summary>An arm of the sprinkler, or the harvester that the player drags.</summary>
sealed class RotaryStickView : Entity, IAwake, IDestroy
{
    public Node templateObjTransform;
    /// <summary>What swells when the player takes hold of it.</summary>
    public Node root;
    public Vector2 indexScale;
    /// <summary>Where hints point to.</summary>
    public Node? guildTransform;
}

static class RotaryStickViewSystem
{
    [Destroy] public static void RotaryStickViewDestroySystem(RotaryStickView self) => self.templateObjTransform.SetActive(false);


    /// <param name="index">Counts the arms of its kind from 1.</param>
    public static Task Load(this RotaryStickView self, Node hub, int index)
    {
        var stick = self.GetParent<RotaryStick>();
        var (arm, body, does) = stick.stickType switch
        {
            StickType.Sprinkle => (Arm(hub, $"洒水管{index}", "FarmWaterArm"), "洒水管", Touch.Sprinkle),
            StickType.Harvest => (Arm(hub, $"收割管{index}", "FarmBladeArm"), "收割管", Touch.Harvest),
            _ => (hub.Child("手动收割"), "手动收割", Touch.Harvest),
        };
        self.templateObjTransform = arm;
        self.root = self.templateObjTransform.Child("Root");
        self.indexScale = self.templateObjTransform.Scale;
        self.guildTransform = self.templateObjTransform.FindDeep("GuildTransform");
        var touching = self.root.Child(body);
        SceneObjectEntityIdComponent.Set(touching, stick);
        touching.Get<Collider>()!.Kinds = (int)does;
        self.RefreshLength();
        self.templateObjTransform.Active = true;
        return Task.CompletedTask;
    }

    /// <summary>One that was lent for a while is hidden since, and is used again.</summary>
    static Node Arm(Node hub, string name, string template)
    {
        if (hub.Find(name) is { } used) return used;
        var made = hub.Stage.Assets.Templates.Make(template, hub);
        made.Name = name;
        return made;
    }

    /// <summary>An arm reaches over as many rings of beds as it has pieces.</summary>
    public static void RefreshLength(this RotaryStickView self)
    {
        var body = self.root.Children[0];
        if (body.GetBelow<BoxCollider>() is not { } box) return;
        int length = self.GetParent<RotaryStick>().length;
        float reach = 2 * length + .5f * (length - 1);
        box.Size = new(reach, box.Size.Y);
        box.Offset = new(reach / 2 + 1, 0);
        for (int piece = 0; piece < length; piece++) body.Children[piece].Active = true;
        if (body.Find("洒水特效")?.Get<Effect>() is { } water) water.Width = length == RotaryStickComponentSystem.LongestArm ? 800 : 300 * length;
    }
}
