namespace Varnholt;

/// <summary>
/// Outside the railway each plant stands in a framed bed that follows the ring, when the farm is seen from afar, and neighbours of one kind in an arc of it. Where nothing was bought
/// yet there is only a hint of a bed: the eye has sand to rest on between what grows. On the small ground of the dice that would look like a gap: there it lies fallow.
/// </summary>
static class Frames
{
    /// <summary>How high a frame rises from the ground.</summary>
    const float Front = .15f;

    /// <summary>How large a bed lies fallow that dice have yet to win.</summary>
    const float Prize = 1.7f;

    /// <summary>From the hub to the middle of the frames along the railway.</summary>
    const float Middle = 11.6f;

    /// <summary>From the middle of the soil to a plant's foot: so its fruits lie on the soil, on whichever side of the hub.</summary>
    public static readonly Vector2 Foot = new(0, -.4f);

    public static bool IsFramed(this ProductionLine line) => line.DocData.Region != FarmRegion.Hub;

    /// <summary>Each bed brings its piece. Those of an orchard lie over each other, so that nobody sees where one ends.</summary>
    public static void LayFrame(this ProducerView self)
    {
        var pictures = self.plant.Stage.Assets;
        bool shares = self.together > 1, last = self.nth == self.together - 1;
        self.soilAt = shares ? FarmPlan.Hub : self.PlaceInSoil();
        if (self.data.IsUnlock())
        {
            string picture = !self.IsAlongTheRailway() ? "plot_bank" : !shares ? self.squeezed ? "plot_orchard_slim" : "plot_orchard_one" : self.nth == 0 || last ? "plot_orchard_end" : "plot_orchard";
            self.soil.Lay(pictures.Sprite(picture), self.PlaceInSoil() - FarmPlan.Hub, size: 1, self.groundSize, mirrored: shares && last);
        }
        else
        {
            var (picture, size) = self.IsAlongTheRailway() ? ("plot_hint", 1) : ("plot_later", Prize);
            (self.fallow.Get<SpriteView>()!.Sprite, self.fallow.Scale) = (pictures.Sprite(picture), new(size / self.FallowSize()));
        }
        self.HoldSoil();
    }

    static float FallowSize(this ProducerView self) => self.groundSize * self.lockGround.Scale.X;

    /// <summary>The light on the bed to buy next has the form of the frames, too.</summary>
    public static void LayLight(this ProducerView self)
    {
        var fromHub = self.PlaceInSoil() - FarmPlan.Hub;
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
        if (self.IsAlongTheRailway()) self.light.Position = (self.soilAt - gone) / self.next.Scale.X;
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
