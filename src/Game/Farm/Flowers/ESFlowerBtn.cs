namespace Varnholt;

sealed class ESFlowerBtnViewComponent : ViewComponent
{
    [Bind("E_Button")] public Button E_Button;
    [Bind("E_RedDot")] public Image E_RedDot;
    [Bind("EG_Guide")] public Node EG_Guide;
}

/// <summary>The basket on the main screen, into which all finds fly.</summary>
sealed class ESFlowerBtn : Widget<ESFlowerBtnViewComponent>;

static class ESFlowerBtnSystem
{
    [Bound]
    public static void RegisterUIEvent(this ESFlowerBtn self)
    {
        self.View.E_Button.AddListener(OnClick);
        self.View.uiTransform.Add<Says>().Words = self.Tell;
    }

    /// <summary>What the window behind it shows, too.</summary>
    static string Tell(this ESFlowerBtn self)
    {
        var flowers = FlowerHelper.GetComponent(self.DomainScene());
        return L10NHelper.Text("flower/count", flowers.count, flowers.petalCount);
    }

    /// <summary>
    /// The basket is there once something has lain in it, for who leaves and comes again finds another place; its dot tells that they fetch the best price: whoever sells sooner gets less for each.
    /// Once no weeds grow any more, it calls to sell what can be sold, and then it is gone.
    /// </summary>
    [Redraw]
    public static void Refresh(this ESFlowerBtn self)
    {
        var flowers = FlowerHelper.GetComponent(self.DomainScene());
        bool more = ProducerHelper.CanSpawnGrass(self.DomainScene());
        var sales = Config.TbFlowerSell.DataList.Where(sale => flowers.count >= sale.Cost);
        self.SetActive(more ? flowers.petalCount > 0 || flowers.count > 0 || flowers.totalCount > 0 : sales.Any());
        NewsDot.Show<UIFlowerBasket>(self.View.E_RedDot, sales.Where(sale => !more || sale == Config.TbFlowerSell.DataList[^1]).Select(static sale => sale.Id));
    }

    static void OnClick()
    {
        AudioHelper.Click();
        UIHelper.Show<UIFlowerBasket>();
    }

    [Event] public static void FlowerChangeEventUIMainRefresh(EntityScene scene, FlowerChangeEvent a) => MainScreen.Refresh<ESFlowerBtn>();
    [Event] public static void ProducerUnlockEventFlowersRefresh(EntityScene scene, ProducerUnlockEvent a) => MainScreen.Refresh<ESFlowerBtn>();

    [Event]
    public static void FlowerFoundEventFly(EntityScene scene, FlowerFoundEvent a)
    {
        string sprite = a.isFlower ? ResourcesPathWrap.FlowerSprite : ResourcesPathWrap.PetalSprite;
        if (UIHelper.Get<UIMain>() is { } main) UIUtil.ShowParticle(scene, null, a.from, main.View.ESFlowerBtn.View.uiTransform, 1, sprite, new(1, 1), "飞花瓣").Forget();
    }
}
