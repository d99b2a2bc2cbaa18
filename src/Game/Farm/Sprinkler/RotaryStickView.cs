namespace Varnholt;

/// <summary>An arm of the sprinkler, or the harvester that the player drags.</summary>
[DrawnAs("FarmWaterArm")]
sealed class RotaryStickView : Entity, IAwake, IDestroy
{
    public Node templateObjTransform;
    /// <summary>What swells when the player takes hold of it. Below it is what touches beds.</summary>
    [Bind("Root")] public Node root;
    /// <summary>Its water as it is seen near by, for each ring of beds.</summary>
    public Effect[] jets;
    public Vector2 indexScale;
    /// <summary>Where hints point to.</summary>
    [Bind("GuildTransform")] public Node guildTransform;
}

static class RotaryStickViewSystem
{
    [Destroy] public static void RotaryStickViewDestroySystem(RotaryStickView self) => self.templateObjTransform.SetActive(false);

    [Load]
    public static void Load(this RotaryStickView self, Node arm)
    {
        var stick = self.GetParent<RotaryStick>();
        self.templateObjTransform = arm;
        self.indexScale = arm.Scale;
        var touching = self.root.Children[0];
        self.jets = [.. touching.Children.Select(static piece => piece.Find("Nozzle")?.Get<Effect>()).OfType<Effect>()];
        SceneObjectEntityIdComponent.Set(touching, stick);
        touching.Get<Collider>()!.Kinds = (int)(stick.stickType switch
        {
            StickType.Sprinkle => Touch.Sprinkle,
            StickType.ManualHarvest => Touch.HarvestByHand,
            _ => Touch.Harvest,
        });
        self.RefreshLength();
        arm.Active = true;
    }

    /// <summary>
    /// Hoses lie on the ground, below all leaves. Only their water rises among the plants, and behind the one that it
    /// falls on: fruit is never veiled.
    /// </summary>
    public static void Turn(this RotaryStickView self, float degrees)
    {
        var arm = self.templateObjTransform;
        arm.Rotation = (arm.Rotation + degrees) % 360;
        foreach (var jet in self.jets) jet.Order = DepthOrder.Of(MathF.Max(jet.Node.WorldPosition.Y, jet.Node.Children[0].WorldPosition.Y));
    }

    /// <summary>From the hub, over so many rings of beds.</summary>
    public static float Reach(int rings) => 1 + 2 * rings + .5f * (rings - 1);

    /// <summary>An arm reaches over as many rings of beds as it has pieces.</summary>
    public static void RefreshLength(this RotaryStickView self)
    {
        var body = self.root.Children[0];
        if (body.GetBelow<BoxCollider>() is not { } box) return;
        int length = self.GetParent<RotaryStick>().length;
        float reach = Reach(length) - 1;
        box.Size = new(reach, box.Size.Y);
        box.Offset = new(reach / 2 + 1, 0);
        int rings = WorldHelper.GetCurrentWorld(self.DomainScene()).GetComponent<ProductionLineComponent>().nowUnlockLaps;
        int seen = Math.Clamp(rings, 1, length);      // a longer one would stick out over the fence
        for (int piece = 0; piece < seen; piece++) body.Children[piece].Active = true;
        if (body.Find("洒水特效") is { } water)
            water.Get<Effect>()!.Width = length == RotaryStickComponentSystem.LongestArm ? 800 : 300 * length;
    }
}
