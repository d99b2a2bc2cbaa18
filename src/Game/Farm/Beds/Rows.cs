namespace Varnholt;

/// <summary>
/// Round the sprinkler the beds of a row lie one behind the other. From afar, where that would be a tangle of thirty plants, they come together: the outermost bed leads,
/// and the others nestle against it, each much smaller and still to be seen and pressed. Machines go on as if nothing had moved.
/// </summary>
static class Rows
{
    /// <summary>How fast a bed comes to its place, in a second; and the rest of the way that it goes at once.</summary>
    const float Pace = 10, Rest = .01f;

    [LateUpdate]
    public static void ProductionLineViewLateUpdateSystem(ProductionLineView self)
    {
        if (self.data is not { DocData.Region: FarmRegion.Hub } || self.data.IsUnlockBigFruit()) return;
        ProducerView? leader = null;
        int planted = 0;
        var plots = self.data.Plots().GetChildDict().dict;      // each frame: without garbage
        foreach (var (_, child) in plots)
        {
            var plot = (Producer)child;
            if (!plot.IsManualAvailable() || plot.GetComponent<ProducerView>() is not { plant: not null } bed) continue;
            planted++;
            if (leader == null || leader.data.DocData.InLap < plot.DocData.InLap) leader = bed;
        }
        foreach (var (_, child) in plots)
        {
            var plot = (Producer)child;
            if (plot.GetComponent<ProducerView>() is not { plant: not null } bed) continue;
            if (plot.IsManualAvailable()) bed.Follow(leader!, planted);
            else bed.Follow(bed, together: 1);
        }
    }

    static void Follow(this ProducerView self, ProducerView leader, int together)
    {
        if ((self.leader, self.together) != (leader, together))
        {
            (self.leader, self.together) = (leader, together);
            self.canvas.Order = self.Leads() && together > 1 ? -1 : 0;      // what nestles against it is pressed where it is seen
            self.RefreshOneFruit();
        }
        self.Look();
        bool nestles = !self.Leads() && self.afar;
        var goal = nestles ? leader.home + self.nest.Position * leader.Spread() - self.home : Vector2.Zero;
        if (self.aside != goal) self.uiUnlockedTransform.Scale = new(nestles ? leader.size * Pressed / self.size : 1);
        self.Come(goal);
    }

    public static void Look(this ProducerView self)
    {
        bool afar = Calm.IsWanted(self.plant.Stage.View);
        (self.afar, self.swaps) = (afar, afar != self.afar);
    }

    /// <summary>So far from where it was bought.</summary>
    public static void Come(this ProducerView self, Vector2 aside)
    {
        var next = self.Approach(self.aside, aside);
        if (next != self.aside) self.Shift(next);
    }

    /// <summary>Smoothly; but with its other pictures it is at its other place at once.</summary>
    public static Vector2 Approach(this ProducerView self, Vector2 now, Vector2 goal) =>
        self.swaps || Vector2.Distance(now, goal) < Rest ? goal : Vector2.Lerp(now, goal, 1 - MathF.Exp(-Pace * self.plant.Stage.FrameSeconds));

    /// <summary>The ring next to the hub in which something grows when the farm is seen from afar. A fourth if only giant crops do.</summary>
    public static int InnermostRing(World farm)
    {
        int ring = 4;
        foreach (var (_, plot) in farm.GetComponent<ProductionLineComponent>().producerDic)
            if (plot.DocData.InLap < ring && plot.IsManualAvailable() && plot.GetComponent<ProducerView>() is { } bed && bed.Leads() && !plot.GetProductionLine.IsUnlockBigFruit()) ring = plot.DocData.InLap;
        return ring;
    }

    /// <summary>What is left of the plants of a row that come together: of the one that leads, and of the others; and of what can be pressed of these, or no finger would find them.</summary>
    const float Leading = 1.06f, Nestling = .43f, Pressed = .46f;

    /// <summary>Those stand back in the shade, so that the eye goes to the one that leads.</summary>
    static readonly Color shaded = new(0xF8, 0xF4, 0xEE, 0xFF);

    public static Color Light(this ProducerView self) => self.Leads() || self.IsAlongTheRailway() ? Color.White : shaded;

    public static float Share(this ProducerView self) => self.IsAlongTheRailway() ? self.ShareInOrchard() : self.together <= 1 ? 1 : self.Leads() ? Leading : Nestling;
    public static bool Leads(this ProducerView self) => self.leader == null || self.leader == self;

    /// <summary>Further in there is less room: so much of that in the third ring.</summary>
    static float Spread(this ProducerView leader) => Vector2.Distance(leader.home, FarmPlan.Hub) / Rim;
    const float Rim = 7;

    /// <summary>Plants that come together stand in one bed. It is drawn round the hub and as wide as the row, so that between two rows there is a way for the arms.</summary>
    public static void ShareSoil(this ProducerView leader) => leader.LayRow(leader.Spread());

    /// <summary>A row with nothing but its bed next to the hub has the same soil, as large as there is room before the next bed: so the wheel is whole.</summary>
    public static void LayInnermostSoil(this ProducerView self) => self.LayRow(Innermost);
    const float Innermost = .37f;

    static void LayRow(this ProducerView self, float size)
    {
        self.soil.Lay(self.plant.Stage.Assets.Sprite("plot_row"), self.home - FarmPlan.Hub, size, self.groundSize);
        self.soilAt = FarmPlan.Hub;
        self.HoldSoil();
    }

    /// <summary>A giant crop has the row for itself. Its bed is larger than one that is shared and touches its neighbours: soil is to show round a plant that large.</summary>
    /// <param name="middle">Of the soil.</param>
    public static void LayRow(this Node soil, Vector2 middle)
    {
        var away = middle - FarmPlan.Hub;
        soil.Lay(soil.Stage.Assets.Sprite("plot_row"), away, Giant);
        soil.WorldPosition = middle - Giant * Middle * Vector2.Normalize(away);
    }

    /// <summary>Of the picture of a row's bed: its size under a giant crop, and how far from the hub its middle is drawn.</summary>
    const float Giant = 1.06f, Middle = 5.85f;

    /// <summary>The soil of a bed by itself.</summary>
    public static void LaySoil(this ProducerView self)
    {
        self.soil.Lay(self.plant.Stage.Assets.Sprite("plot_plain"), size: 1, holder: 1, turn: 0, flipped: false, raised: false);
        self.soil.Position = Vector2.Zero;
    }

    /// <summary>With all its signs. Only what machines touch stays where it is: what the sprinkler waters must not depend on who looks from where.</summary>
    static void Shift(this ProducerView self, Vector2 aside)
    {
        var step = aside - self.aside;
        self.aside = aside;
        self.templateObjTransform.WorldPosition = self.home + aside;
        self.touch.WorldPosition = self.home;
        if (self.together > 1 || self.data.GetProductionLine.IsFramed()) self.HoldSoil();
        foreach (var sign in (ReadOnlySpan<Node>)[self.upgradeIcon, self.progress.Node, self.star]) sign.WorldPosition += step;
        self.plant.Get<SortingGroup>()!.Order = DepthOrder.Of(self.plant.WorldPosition.Y);
    }
}
