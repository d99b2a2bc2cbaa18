namespace Varnholt;

/// <summary>What is seen of a line's little sprinkler: the offer, its work and the time that is left.</summary>
static class LittleSprinklerViewSystem
{
    /// <summary>Units from the hub, by open rings; with the third ring it has come to where the farm's plan puts it.</summary>
    static readonly float[] radius = [3.6f, 5.3f];
    /// <summary>
    /// Posts so far above the hub bear their words at their outer side, or on top where other beds lie beside them: below them
    /// crops grow, and above a small farm lie the counters and all notes. All others bear them below, where they are seen also at a
    /// narrow window's edge.
    /// </summary>
    const float High = 2;
    /// <summary>
    /// From the middle of a sign to the tip of its tail, which touches the post: below it and at its side. Below a post it hangs so
    /// far outwards, clear of the bed beside it, and beside one so much lower, clear of the card of a new crop. The outermost posts stand at
    /// the edge of a narrow window: it hangs right below them.
    /// </summary>
    const float Arm = 62, SideArm = 122, Outwards = 64, Lower = 16;
    /// <summary>Units from the hub, to its side, from which on a post stands at the hedge. Its sign hangs outside that, where it lies over no bed and nobody walks.</summary>
    const float AtHedge = 13;
    static readonly Vector2 outside = new(64, -100);
    /// <summary>Of its height, in units of the farm and of the sign.</summary>
    const float HalfPost = .5f, HalfIcon = 50;
    /// <summary>So much larger is one outside the third ring: with that the whole farm is seen, and from there it would be a speck.</summary>
    const float Outermost = 1.35f;
    static readonly Vector2 nozzle = new(0, 1.4f);
    const int Drops = 10;

    [Update]
    public static void ProductionLineViewUpdateSystem(ProductionLineView self)
    {
        if (self.data.SHHasTimer()) self.esProgressBar.SetFillAmount(self.data.shTime / self.data.GetDuration(), anim: true);
    }

    /// <summary>The little sprinkler works, or can be started, or is not offered here.</summary>
    public static void RefreshSH(this ProductionLineView self)
    {
        bool runs = self.data.activeSH && self.data.SHHasTimer();
        self.esLittleSprinklerAdBtn.Refresh();
        self.sh.Active = runs;
        self.esProgressBar.SetActive(runs);
        if (!self.data.activeSH) return;
        var (assets, skin) = (self.sh.Stage.Assets, LittleSprinklerSystem.GetSHSprite(self.DomainScene()));
        (self.shBody.Sprite, self.shHead.Sprite) = (assets.Sprite(skin + "_body", self), assets.Sprite(skin + "_head", self));
        self.esLittleSprinklerAdBtn.View.E_Icon.Sprite = self.esLittleSprinklerAdBtn.View.E_MoneyIcon.Sprite = assets.Sprite(skin, self);
    }

    /// <summary>It stands beside the outermost beds that there are: nobody buys what stands alone in the grass.</summary>
    public static void PlaceSH(this ProductionLineView self)
    {
        if (self.shOutermost == default) self.shOutermost = self.shPlace.WorldPosition;
        int laps = self.data.DocData.Region != FarmRegion.Hub ? 3 : self.data.GetParent<ProductionLineComponent>().nowUnlockLaps;
        var hub = self.data.GetWorld().GetComponent<RotaryStickComponent>().GetComponent<RotaryStickComponentView>().templateTransform.WorldPosition;
        bool outermost = laps > radius.Length;
        var goal = outermost ? self.shOutermost : hub + Vector2.Normalize(self.shOutermost - hub) * radius[laps - 1];
        var way = goal - self.shPlace.WorldPosition;
        foreach (var part in (Node[])[self.shPlace, self.esLittleSprinklerAdBtn.View.uiTransform, self.esProgressBar.View.uiTransform]) part.WorldPosition += way;
        bool high = goal.Y > hub.Y + High;
        var offer = self.esLittleSprinklerAdBtn.View;
        float size = outermost ? Outermost : 1;
        foreach (var post in (Node[])[self.sh, offer.E_Icon.Node, offer.E_MoneyIcon.Node]) post.Scale = new(size);
        float side = MathF.Sign(goal.X - hub.X);
        var (nail, arm) = !high && MathF.Abs(goal.X - hub.X) > AtHedge ? (new Vector2(0, -HalfIcon), outside * new Vector2(side, 1))
            : !high ? (new(0, -HalfIcon), new Vector2(outermost ? 0 : Outwards * Vector2.Normalize(goal - hub).X, -Arm))
            : outermost ? (new(0, HalfIcon), new(0, Arm)) : (new(side * HalfIcon, -Lower), new(side * SideArm, 0));
        foreach (var tag in (Button[])[offer.E_Tag, offer.E_MoneyTag])
        {
            tag.Node.Get<Legible>()!.Hang(offer.E_Icon.Node.Position + nail, arm);
            var tail = tag.Node.Child("Tail");
            (tail.Get<PriceTail>() ?? tail.Add(new PriceTail { Edge = HalfPost })).Bed = offer.E_Icon.Node.WorldPosition;
        }
        self.shBody.Order = self.shHead.Order = DepthOrder.Of(goal.Y);
    }

    /// <summary>Jets of water fly to the beds.</summary>
    public static void ShowSHWater(this ProductionLineView self)
    {
        foreach (var line in self.data.LinesOfSH())
            if (line.IsUnlockBigFruit()) self.Jet(line.GetComponent<BigFruit>().GetComponent<BigFruitView>()?.plant);
            else foreach (var plot in line.AllPlots()) if (plot.IsInLap()) self.Jet(plot.GetComponent<ProducerView>()?.plant);
    }

    static void Jet(this ProductionLineView self, Node? plant)
    {
        if (plant != null && plant.Stage.View.FarmInSight.Contains(self.sh.WorldPosition)) Effect.Burst("fx_jet", self.sh, self.sh.WorldPosition + nozzle * self.sh.Scale).Fly(plant, Drops);
    }

    [Event(9)]
    public static void ProducerUnlockEventActiveSH(EntityScene scene, ProducerUnlockEvent a)
    {
        if (a.data.GetProductionLine.OfferSH(a.data)) CurrentFarm.View(scene)?.RefreshSH();
    }

    [Event]
    public static void ProductionLineSHStartProductionLineViewRefresh(EntityScene scene, ProductionLineSHStart a)
    {
        CurrentFarm.View(scene)?.RefreshSH();
    }

    [Event] public static void ProductionLineSHWaterProductionLineViewShow(EntityScene scene, ProductionLineSHWater a) => a.data.GetComponent<ProductionLineView>()?.ShowSHWater();

    [Event]
    public static void ProductionLineSHFinishEventProductionLineViewRefresh(EntityScene scene, ProductionLineSHFinish a)
    {
        CurrentFarm.View(scene)?.RefreshSH();
    }
}
