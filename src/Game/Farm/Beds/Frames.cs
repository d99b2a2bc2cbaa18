namespace Varnholt;

/// <summary>
/// Outside the railway each row lies in a frame that follows the ring, when the farm is seen from afar: bare where something was bought, with wild flowers where nothing was yet. The
/// frames are all of one make, so that they are a garland of beds with paths between them and no crowd of round pots.
/// </summary>
static class Frames
{
    /// <summary>How high soil that plants share rises from the ground, as that of single plants does.</summary>
    const float Front = .3f;

    /// <summary>From the hub to the middle of the frames along the railway.</summary>
    const float Middle = 11.6f;

    /// <summary>So many pictures there are of wild flowers.</summary>
    const int Mixtures = 4;

    /// <summary>From the middle of the soil to a plant's foot: so its fruits lie on the soil, on whichever side of the hub.</summary>
    public static readonly Vector2 Foot = new(0, -.4f);

    public static bool IsFramed(this ProductionLine line) => line.DocData.Region != FarmRegion.Hub;

    /// <summary>Each bed brings its piece. Those of an orchard lie over each other, so that nobody sees where one ends.</summary>
    public static void LayFrame(this ProducerView self)
    {
        bool shares = self.together > 1, last = self.nth == self.together - 1;
        string picture = !self.IsAlongTheRailway() ? "plot_bank" : !shares ? "plot_orchard_one" : self.nth == 0 || last ? "plot_orchard_end" : "plot_orchard";
        var (soil, holder) = (self.soil, self.groundSize);
        if (!self.data.IsUnlock())
        {
            (soil, holder) = (self.fallow, self.FallowSize());
            self.SowWildflowers();
        }
        soil.Lay(self.plant.Stage.Assets.Sprite(picture), self.PlaceInSoil() - FarmPlan.Hub, size: 1, holder, mirrored: shares && last);
        self.soilAt = shares ? FarmPlan.Hub : self.PlaceInSoil();
        self.HoldSoil();
    }

    /// <summary>Beds side by side never bear the same mixture, whichever of them were bought, and the next one of its kind is mirrored. A weed stands alone, or nobody would find it.</summary>
    static void SowWildflowers(this ProducerView self)
    {
        int bed = self.data.DocData.Id;
        var flowers = self.wildflowers.Get<SpriteView>()!;
        (flowers.Sprite, flowers.FlipX) = (self.plant.Stage.Assets.Sprite($"wildflowers_{bed % Mixtures + 1}"), bed / Mixtures % 2 == 0);
        (self.wildflowers.Active, self.wildflowers.Scale) = (!self.data.haveWeed, new(1 / self.FallowSize()));
    }

    static float FallowSize(this ProducerView self) => self.groundSize * self.lockGround.Scale.X;

    /// <summary>The light on the bed to buy next has the form of the frames, too.</summary>
    public static void LayLight(this ProducerView self)
    {
        var fromHub = self.PlaceInSoil() - FarmPlan.Hub;
        self.lightAt = self.together > 1 ? AlongTheRailway(fromHub) : self.PlaceInSoil();
        self.next.Get<Calm>()!.Strength = 0;
        self.light.Get<SpriteView>()!.Sprite = self.plant.Stage.Assets.Sprite("plot_orchard_next");
        (self.light.Scale, self.light.Rotation) = (new(1 / self.next.Scale.X), float.RadiansToDegrees(MathF.Atan2(fromHub.Y, fromHub.X)));
        self.HoldSoil();
    }

    /// <summary>In the middle of the frames there.</summary>
    public static Vector2 AlongTheRailway(Vector2 fromHub) => FarmPlan.Hub + Middle * Vector2.Normalize(fromHub);

    /// <summary>Plants come and go, the soil that they share lies still.</summary>
    public static void HoldSoil(this ProducerView self)
    {
        var gone = self.home + self.aside;
        self.soil.Position = (self.soilAt - gone) / self.groundSize;
        if (!self.data.GetProductionLine.IsFramed()) return;
        self.fallow.Position = (self.soilAt - gone) / self.FallowSize();
        bool turns = self.IsAlongTheRailway();
        self.wildflowers.Position = ((turns ? self.lightAt : self.soilAt) - gone) / self.FallowSize();
        if (turns) self.light.Position = (self.lightAt - gone) / self.next.Scale.X;
    }

    /// <summary>For pictures that are drawn at the right of the hub: this one is turned to where it lies.</summary>
    /// <param name="holder">The scale of what it lies in.</param>
    public static void Lay(this Node soil, Sprite picture, Vector2 fromHub, float size = 1, float holder = 1, bool mirrored = false) =>
        soil.Lay(picture, size, holder, float.RadiansToDegrees(MathF.Atan2(fromHub.Y, fromHub.X)) + (mirrored ? 180 : 0), mirrored, raised: true);

    public static void Lay(this Node soil, Sprite picture, float size, float holder, float turn, bool flipped, bool raised)
    {
        (soil.Scale, soil.Rotation) = (new(size / holder), turn);
        var (view, front) = (soil.Get<SpriteView>()!, soil.Children[0].Get<SpriteView>()!);
        (view.Sprite, view.FlipX) = (picture, flipped);
        (front.Sprite, front.FlipX, front.Node.Active) = (picture, flipped, raised);
        var (sin, cos) = MathF.SinCos(float.DegreesToRadians(turn));
        front.Node.Position = -Front / size * new Vector2(sin, cos);      // straight down, however it is turned
    }
}
