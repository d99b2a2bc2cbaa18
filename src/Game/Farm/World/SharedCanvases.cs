namespace Varnholt;

/// <summary>
/// Gathers the signs of all plots and lines on a few canvases, one for each kind: they are drawn together and lie before all
/// plants. What grows gets its place in the depth of the farm.
/// </summary>
static class SharedCanvases
{
    public static void LoadWrapCanvas(this WorldView self)
    {
        var groups = self.templateObjTransform!.Child("图集优化");
        Node Canvas(string group) => groups.Child(group).Child("3DCanvas");
        Node marks = Canvas("升级红点"), water = Canvas("洒水进度"), sprinklers = Canvas("洒水器按钮"), prices = Canvas("解锁按钮"),
            countdowns = Canvas("洒水器倒计时"), planting = Canvas("种植按钮"), stars = Canvas("植物星星"), giants = Canvas("巨大果实按钮");

        foreach (var line in self.data.GetComponent<ProductionLineComponent>().AllLines())
        {
            if (line.GetComponent<ProductionLineView>() is not { } view) continue;
            Move(view.esLittleSprinklerAdBtn.View.uiTransform, sprinklers);
            Move(view.esProgressBar.View.uiTransform, countdowns);
            view.sh.Get<SpriteView>()!.Order = DepthOrder.Of(view.sh.Parent!.WorldPosition.Y);
            if (line.GetComponent<BigFruit>().GetComponent<BigFruitView>() is { } giant)
            {
                Move(giant.progress.Node, water);
                Move(giant.uiLockTransform, giants);
                Move(giant.star, stars);
                giant.plant.Get<SortingGroup>()!.Order = DepthOrder.Of(giant.plant.WorldPosition.Y);
            }
            foreach (var plot in line.AllPlots())
            {
                if (plot.GetComponent<ProducerView>() is not { } producer) continue;
                Move(producer.upgradeIcon, marks);
                Move(producer.progress.Node, water);
                Move(producer.esProducerUnlockInfo.View.uiTransform, prices);
                Move(producer.sprinkleIconBtn.Node, planting);
                Move(producer.star, stars);
                producer.plant.Get<SortingGroup>()!.Order = DepthOrder.Of(producer.plant.WorldPosition.Y);
            }
        }
        if (self.data.GetComponent<RotaryStickComponent>().GetComponent<RotaryStickComponentView>() is { } hub) Move(hub.upgradeIcon, water);
    }

    static void Move(Node sign, Node canvas) => sign.SetParent(canvas, keepWorld: true);
}
