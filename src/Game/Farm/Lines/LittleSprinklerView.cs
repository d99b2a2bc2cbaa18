namespace Varnholt;

/// <summary>What is seen of a line's little sprinkler: the offer, its work and the time that is left.</summary>
static class LittleSprinklerViewSystem
{
    /// <summary>Units from the hub, by open rings; with the third ring it has come to where the farm's plan puts it.</summary>
    static readonly float[] radius = [3.6f, 5.3f];
    /// <summary>
    /// So much larger is one outside the third ring: with that the whole farm is seen, and from there it would be a
    /// speck.
    /// </summary>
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
        var (body, head) = skin == PictureKey.LittleSprinkler
            ? (PictureKey.LittleSprinkler_body, PictureKey.LittleSprinkler_head)
            : (PictureKey.Prop_GoldenSprinkler_body, PictureKey.Prop_GoldenSprinkler_head);
        (self.shBody.Sprite, self.shHead.Sprite) = (assets.Sprite(body, self), assets.Sprite(head, self));
        self.esLittleSprinklerAdBtn.View.E_Icon.Sprite = self.esLittleSprinklerAdBtn.View.E_MoneyIcon.Sprite = assets.Sprite(skin, self);
    }

    /// <summary>It stands beside the outermost beds that there are: nobody buys what stands alone in the grass.</summary>
    public static void PlaceSH(this ProductionLineView self)
    {
        if (self.shOutermost == default) self.shOutermost = self.shPlace.WorldPosition;
        int laps = self.data.DocData.Region != FarmRegion.Hub ? 3 : self.data.GetParent<ProductionLineComponent>().nowUnlockLaps;
        var hub = self.data.GetWorld().GetComponent<RotaryStickComponent>()
            .GetComponent<RotaryStickComponentView>().templateTransform.WorldPosition;
        bool outermost = laps > radius.Length;
        var goal = outermost ? self.shOutermost : hub + Vector2.Normalize(self.shOutermost - hub) * radius[laps - 1];
        var way = goal - self.shPlace.WorldPosition;
        foreach (var part in (Node[])[self.shPlace, self.esLittleSprinklerAdBtn.View.uiTransform, self.esProgressBar.View.uiTransform])
            part.WorldPosition += way;
        var offer = self.esLittleSprinklerAdBtn.View;
        float size = outermost ? Outermost : 1;
        foreach (var post in (Node[])[self.sh, offer.E_Icon.Node, offer.E_MoneyIcon.Node]) post.Scale = new(size);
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
        if (plant != null && plant.Stage.View.FarmInSight.Contains(self.sh.WorldPosition))
            Effect.Burst(EffectKey.FxJet, self.sh, self.sh.WorldPosition + nozzle * self.sh.Scale).Fly(plant, Drops);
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

    [Event]
    public static void ProductionLineSHWaterProductionLineViewShow(EntityScene scene, ProductionLineSHWater a) =>
        a.data.GetComponent<ProductionLineView>()?.ShowSHWater();

    [Event]
    public static void ProductionLineSHFinishEventProductionLineViewRefresh(EntityScene scene, ProductionLineSHFinish a)
    {
        CurrentFarm.View(scene)?.RefreshSH();
    }
}
