namespace Varnholt;

/// <summary>
/// Gathers the signs of all plots and lines on a few canvases, one for each kind: they are drawn together and lie before all
/// plants. What grows gets its place in the depth of the farm.
/// </summary>
[DrawnAs("Farm")]
sealed class SharedCanvases : Entity, IAwake
{
    [Bind("图集优化/升级红点/3DCanvas")] public Node marks;
    [Bind("图集优化/洒水进度/3DCanvas")] public Node water;
    [Bind("图集优化/洒水器按钮/3DCanvas")] public Node sprinklers;
    [Bind("图集优化/解锁按钮/3DCanvas")] public Node prices;
    [Bind("图集优化/洒水器倒计时/3DCanvas")] public Node countdowns;
    [Bind("图集优化/种植按钮/3DCanvas")] public Node planting;
    [Bind("图集优化/植物星星/3DCanvas")] public Node stars;
    [Bind("图集优化/巨大果实按钮/3DCanvas")] public Node giants;
}

static class SharedCanvasesSystem
{
    [Load]
    public static void Load(this SharedCanvases self, Node place)
    {
        var farm = self.GetParent<WorldView>().data;
        foreach (var line in farm.GetComponent<ProductionLineComponent>().AllLines())
        {
            if (line.GetComponent<ProductionLineView>() is { } view) self.Gather(view);
            if (line.GetComponent<BigFruit>().GetComponent<BigFruitView>() is { } giant) self.Gather(giant);
            foreach (var plot in line.AllPlots()) if (plot.GetComponent<ProducerView>() is { } bed) self.Gather(bed);
        }
    }

    static void Gather(this SharedCanvases self, ProductionLineView line)
    {
        Move(line.esLittleSprinklerAdBtn.View.uiTransform, self.sprinklers);
        Move(line.esProgressBar.View.uiTransform, self.countdowns);
        Move(line.selectBtn.Node, self.planting);
        line.PlaceSH();
    }

    static void Gather(this SharedCanvases self, BigFruitView giant)
    {
        Move(giant.progress.Node, self.water);
        Move(giant.uiLockTransform, self.giants);
        Move(giant.star, self.stars);
        giant.plant.Get<SortingGroup>()!.Order = DepthOrder.Of(giant.plant.WorldPosition.Y);
    }

    static void Gather(this SharedCanvases self, ProducerView bed)
    {
        Move(bed.upgradeIcon, self.marks);
        Move(bed.progress.Node, self.water);
        Move(bed.esProducerUnlockInfo.View.uiTransform, self.prices);
        Move(bed.sprinkleIconBtn.Node, self.planting);
        Move(bed.star, self.stars);
        bed.plant.Get<SortingGroup>()!.Order = DepthOrder.Of(bed.plant.WorldPosition.Y);
    }

    static void Move(Node sign, Node canvas) => sign.SetParent(canvas, keepWorld: true);
}
