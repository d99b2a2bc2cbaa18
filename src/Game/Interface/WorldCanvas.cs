namespace Varnholt;

/// <summary>The canvas in the farm for texts and effects that belong to no plot or machine.</summary>
sealed class CanvasViewComponent : Entity, IAwake
{
    public Node threeDCanvasTrans;
}

static class CanvasViewComponentSystem
{
    [Awake]
    public static void CanvasViewComponentAwakeSystem(CanvasViewComponent self)
    {
        self.threeDCanvasTrans = new Node(ResourcesPathWrap.ThreeDCanvas, Global.Instance.Stage.Root);
        self.threeDCanvasTrans.Add(new Canvas { Order = 7 });      // before all bars, stars and little sprinklers, behind what is for sale
    }
}
