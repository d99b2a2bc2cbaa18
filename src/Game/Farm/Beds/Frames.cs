namespace Varnholt;

/// <summary>
/// Outside the railway each row lies in a frame that follows the ring, when the farm is seen from afar: dark soil where something was bought, clover where nothing was yet. The
/// frames are all of one make, so that they are a garland of beds with paths between them and no crowd of round pots.
/// </summary>
static class Frames
{
    /// <summary>How high soil that plants share rises from the ground, as that of single plants does.</summary>
    const float Front = .3f;

    /// <summary>From the hub to the middle of the frames along the railway.</summary>
    const float Middle = 11.6f;

    /// <summary>From the middle of the soil to a plant's foot: so its fruits lie on the soil, on whichever side of the hub.</summary>
    public static readonly Vector2 Foot = new(0, -.4f);

    /// <summary>Where the frame of a plant has its middle.</summary>
    public static Vector2 Under(Vector2 plant, int region)
    {
        var fromHub = plant - Foot - FarmPlan.Hub;
        return FarmPlan.Hub + (region == FarmRegion.Track ? Middle / fromHub.Length() : 1) * fromHub;
    }

    public static bool IsFramed(this ProductionLine line) => line.DocData.Region != FarmRegion.Hub;

    /// <summary>Each bed brings its piece. Those of an orchard lie over each other, so that nobody sees where one ends.</summary>
    public static void LayFrame(this ProducerView self)
    {
        bool bought = self.data.IsUnlock(), last = self.nth == self.together - 1;
        var (picture, towards, pivot) = (self.IsAlongTheRailway(), self.together > 1) switch
        {
            (true, true) => (!bought ? "plot_orchard_later" : self.nth == 0 || last ? "plot_orchard_end" : "plot_orchard", self.PlaceInSoil(), FarmPlan.Hub),
            (true, _) => (bought ? "plot_orchard_one" : "plot_orchard_one_later", self.PlaceInSoil(), Under(self.home + self.inOrchard, FarmRegion.Track)),
            _ => (bought ? "plot_bank" : "plot_bank_later", self.home - Foot, self.home - Foot),
        };
        (self.soilAt, last) = (pivot, last && self.together > 1);
        var (soil, holder) = bought ? (self.soil, self.groundSize) : (self.fallow, self.groundSize * self.lockGround.Scale.X);
        soil.Lay(self.plant.Stage.Assets.Sprite(picture), towards - FarmPlan.Hub, 1, holder, last);
        soil.Position = (pivot - self.home - self.aside) / holder;
    }

    /// <summary>The light on the bed to buy next has the form of the frames, too.</summary>
    public static void LayLight(this ProducerView self)
    {
        var way = Vector2.Normalize(self.PlaceInSoil() - FarmPlan.Hub);
        var (light, holder) = (self.next.Children[0], self.next.Scale.X);
        self.next.Get<Calm>()!.Strength = 0;
        light.Get<SpriteView>()!.Sprite = self.plant.Stage.Assets.Sprite("plot_orchard_next");
        (light.Scale, light.Rotation) = (new(1 / holder), float.RadiansToDegrees(MathF.Atan2(way.Y, way.X)));
        light.Position = (FarmPlan.Hub + Middle * way - self.home) / holder;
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
