namespace Varnholt;

/// <summary>
/// Along the railway neighbours often grow the same. From afar, where that would be twenty small pictures, they are one orchard: an even line in one arc of soil, a little closer
/// to each other than to the next kind. A plant that stands alone is larger.
/// </summary>
static class Orchards
{
    /// <summary>Beds further apart are no neighbours: the water tower stands between them.</summary>
    const float Near = 3.2f;

    /// <summary>How far from the hub all plants stand, so that they form a line.</summary>
    const float Middle = 11.4f;

    /// <summary>What is left of the way between two of them.</summary>
    const float Closer = .88f;

    /// <summary>How large a plant is that has none of its kind beside it, one in a line, and one by itself between beds that lie close.</summary>
    const float Alone = 1.12f, InLine = .96f, Squeezed = .84f;

    /// <summary>So far such a plant stands aside on its soil from a bed where nothing grows yet: that is to lie free.</summary>
    const float Shy = .25f;

    /// <summary>In the order in which they lie there.</summary>
    public static ProducerView[] AlongTheRailway(IEnumerable<Producer> plots) =>
        [.. plots.Select(static plot => plot.GetComponent<ProducerView>()).Where(IsAlongTheRailway).OrderBy(static bed => Angle(bed.home))];

    public static bool IsAlongTheRailway(this ProducerView self) => self.data.GetProductionLine.DocData.Region == FarmRegion.Track;

    [LateUpdate]
    public static void ProductionLineComponentViewLateUpdateSystem(ProductionLineComponentView self)
    {
        var ring = self.alongTheRailway;      // each frame: without garbage
        for (int first = 0, next; first < ring.Length; first = next)
        {
            for (next = first + 1; next < ring.Length && Join(ring[next - 1], ring[next]);) next++;
            bool anew = next == first + 1 && ring[first].MakesRoom(first > 0 ? ring[first - 1] : null, next < ring.Length ? ring[next] : null);
            for (int i = first; i < next; i++) ring[i].Follow(ring.AsSpan(first, next - first), i - first, anew);
        }
    }

    /// <summary>Between its neighbours a plant by itself has only half the room of a row.</summary>
    /// <returns>Whether it has another place than before.</returns>
    static bool MakesRoom(this ProducerView self, ProducerView? before, ProducerView? after)
    {
        var shy = Shy * (Away(before) + Away(after));
        bool squeezed = IsTaken(before) || IsTaken(after);
        bool anew = (self.squeezed, self.shy) != (squeezed, shy);
        (self.squeezed, self.shy) = (squeezed, shy);
        return anew;

        bool IsTaken(ProducerView? other) => other != null && Vector2.Distance(self.home, other.home) < Near && (other.next.Active || other.data.IsUnlock());
        Vector2 Away(ProducerView? other) => !IsTaken(other) || Grows(other!) || other!.data.GetProductionLine.IsUnlockBigFruit() ? Vector2.Zero
            : Vector2.Normalize(Frames.AlongTheRailway(self.home - FarmPlan.Hub) - Frames.AlongTheRailway(other.home - FarmPlan.Hub));
    }

    static bool Join(ProducerView one, ProducerView other) => Grows(one) && Grows(other) && one.data.DocItem == other.data.DocItem && Vector2.Distance(one.home, other.home) < Near;

    static bool Grows(ProducerView bed) => bed.data.IsManualAvailable() && !bed.data.GetProductionLine.IsUnlockBigFruit();

    static void Follow(this ProducerView self, ReadOnlySpan<ProducerView> orchard, int nth, bool anew)
    {
        var leader = orchard[orchard.Length / 2];
        if (anew || (self.leader, self.together, self.nth) != (leader, orchard.Length, nth))
        {
            (self.leader, self.together, self.nth) = (leader, orchard.Length, nth);
            self.inOrchard = Place(self.home, (Angle(orchard[0].home) + Angle(orchard[^1].home)) / 2) + self.InSoil() - self.home;
            self.RefreshOneFruit();
            self.LayLight();
        }
        self.Look();
        var place = self.afar ? self.inOrchard : Vector2.Zero;
        self.Come(Grows(self) ? place : Vector2.Zero);
        self.Lean(Grows(self) ? Vector2.Zero : place);
    }

    /// <summary>Of a bed on which nothing grows yet only what is pressed there goes along. Its price stays: that has found a place among others.</summary>
    static void Lean(this ProducerView self, Vector2 goal)
    {
        var next = self.Approach(self.leaning, goal);
        if (next == self.leaning) return;
        foreach (var thing in (ReadOnlySpan<Node>)[self.ground.Node, self.grass, self.flower, self.weed, self.sprinkleIconBtn.Node]) thing.WorldPosition += next - self.leaning;
        self.leaning = next;
    }

    static Vector2 Place(Vector2 home, float middle)
    {
        var (sin, cos) = MathF.SinCos(float.Lerp(middle, Angle(home), Closer));
        return FarmPlan.Hub + Middle * new Vector2(sin, -cos);
    }

    /// <summary>Counter-clockwise from straight below the hub, where the ring is open.</summary>
    static float Angle(Vector2 place) => MathF.Atan2(FarmPlan.Hub.X - place.X, place.Y - FarmPlan.Hub.Y) + MathF.PI;

    public static float ShareInOrchard(this ProducerView self) => self.together > 1 ? InLine : self.squeezed ? Squeezed : Alone;

    /// <summary>From the middle of its soil to the foot of the plant.</summary>
    static Vector2 InSoil(this ProducerView self) => self.together > 1 ? Frames.Foot : Frames.Foot + self.shy;

    /// <summary>Where the soil of this plant has its middle.</summary>
    public static Vector2 PlaceInSoil(this ProducerView self) => self.home + self.inOrchard - self.InSoil();
}
