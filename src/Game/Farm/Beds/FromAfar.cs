namespace Varnholt;

/// <summary>
/// From afar thirty plants in rings would be a tangle: there beds have the places and sizes that assets/farm/beds.txt
/// gives them for it, with a single large fruit each, and those of a row share their soil. Machines go on as if nothing
/// had moved.
/// </summary>
static class FromAfar
{
    [LateUpdate]
    public static void ProductionLineComponentViewLateUpdateSystem(ProductionLineComponentView self)
    {
        bool afar = Calm.IsWanted(self.templateObjTransform.Stage.View);
        if (self.afar == afar) return;
        self.afar = afar;
        foreach (var plot in self.GetParent<ProductionLineComponent>().producerDic.Values) plot.GetComponent<ProducerView>()?.Move(afar);
    }

    /// <summary>
    /// By this part of a bed's distance from the middle its price hangs nearer to that: the columns of a narrow window
    /// lie over the outermost beds.
    /// </summary>
    const float Inwards = .12f;

    static void Move(this ProducerView self, bool afar)
    {
        float before = self.templateObjTransform.WorldPosition.X;
        var (way, machines) = (afar ? self.afar.Position : -self.afar.Position, self.touch.WorldPosition);
        Node[] signs = [self.upgradeIcon, self.progress.Node, self.star, self.sprinkleIconBtn.Node,
            self.esProducerUnlockInfo.View.uiTransform];
        foreach (var thing in (Node[])[self.templateObjTransform, .. signs]) Shift(thing, way);
        float aside = Inwards * (afar ? -self.templateObjTransform.WorldPosition.X : before);
        Shift(self.esProducerUnlockInfo.View.uiTransform, new(aside, 0));
        self.plant.Scale = afar ? self.afar.Scale : Vector2.One;
        (self.touch.WorldPosition, self.touch.Scale) = (machines, Vector2.One / self.plant.Scale);
        self.plant.Get<SortingGroup>()!.Order = DepthOrder.Of(self.plant.WorldPosition.Y);
    }

    /// <summary>A sign may just be falling into its place.</summary>
    static void Shift(Node thing, Vector2 way) => thing.WorldPosition = thing.Unpressed.Origin + way;

    /// <summary>Of the single fruit: when the first can be picked, when all can, and of a seedling, which is drawn smaller.</summary>
    const float First = 1.35f, Ripe = 1.5f, Seedling = 1.58f;

    /// <summary>It grows with the fruits that it stands for.</summary>
    public static void RefreshOneFruit(this ProducerView self)
    {
        var (plot, fruit) = (self.data, self.oneFruit);
        fruit.Node.Active = plot.plantLevel > 0 && !plot.IsDead();
        if (plot.DocItem is not { } item) return;
        bool young = plot.plantLevel <= 1;
        float missing = (float)(plot.GetMaxPlantLevel() - plot.plantLevel) / Math.Max(1, plot.GetMaxPlantLevel() - 2);
        fruit.Sprite = fruit.Stage.Assets.Sprite(item.SpriteList[young ? 0 : 1], self);
        fruit.Node.Scale = new(young ? Seedling : float.Lerp(Ripe, First, missing));
    }
}
