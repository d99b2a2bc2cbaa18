namespace Varnholt;

/// <summary>The lane in which the carts take turns.</summary>
sealed class CashierCounterComponentView : Entity, IAwake
{
    public CashierCounterComponent data;
    public Node templateTransform;
    public Sheds sheds;
    /// <summary>Where a cart leaves, where it comes from, and where it sells.</summary>
    [Bind("point/LeftPoint")] public Node leftPoint;
    [Bind("point/RightPoint")] public Node rightPoint;
    [Bind("point/FinalPoint")] public Node finalPoint;
    /// <summary>Where carriers put fruits down.</summary>
    [Bind("point/搬运放置点")] public Node carrierTransform;
}

static class CashierCounterComponentViewSystem
{
    [Load]
    public static async Task Load(this CashierCounterComponentView self, Node lane)
    {
        self.data = self.GetParent<CashierCounterComponent>();
        self.templateTransform = lane;
        self.sheds = lane.Add(new Sheds());
        self.RefreshSheds();
        foreach (var counter in self.data.list) await self.AddCashierCounterView(counter);
    }

    public static void RefreshSheds(this CashierCounterComponentView self) =>
        self.sheds.Stand(self.data.GetParent<World>().GetComponent<ProductionLineComponent>().nowUnlockLaps);

    public static Task AddCashierCounterView(this CashierCounterComponentView self, CashierCounter counter) =>
        Views.Add<CashierCounterView>(counter, self.templateTransform.Child(counter.DocData.PrefabPath));

    public static void Refresh(this CashierCounterComponentView self)
    {
        foreach (var counter in self.data.list) counter.GetComponent<CashierCounterView>()?.Refresh();
    }

    [Refresh]
    public static void MoneyRefreshEventCashierRefresh(EntityScene scene, MoneyRefreshEvent a) =>
        scene.GetComponent<WorldComponent>()?.GetFirstChild()
            ?.GetComponent<CashierCounterComponent>()?.GetComponent<CashierCounterComponentView>()?.Refresh();

    [Event]
    public static Task CashierCounterShowEventRefreshCashierCounter(EntityScene scene, CashierCounterShowEvent a) =>
        a.data.GetParent<CashierCounterComponent>().GetComponent<CashierCounterComponentView>()?.AddCashierCounterView(a.data)
        ?? Task.CompletedTask;

    [Event]
    public static void CashierCounterRefreshEventRefreshCashierCounter(EntityScene scene, CashierCounterRefreshEvent a) =>
        a.data.GetComponent<CashierCounterView>()?.MoveToFinal().Forget();
}

static class CashierCounterViewHelper
{
    /// <summary>The cart that sells now; none before the first counter is open.</summary>
    public static CashierCounterView? GetCurCashierCountView(EntityScene scene) =>
        WorldHelper.GetCurrentWorld(scene).GetComponent<CashierCounterComponent>().curCashierCounter?.GetComponent<CashierCounterView>();
}
