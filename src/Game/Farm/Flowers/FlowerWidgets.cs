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
    [Bound] public static void RegisterUIEvent(this ESFlowerBtn self) => self.View.E_Button.AddListener(OnClick);

    /// <summary>The basket is there once something lies in it; its dot tells that the market would take some.</summary>
    [Redraw]
    public static void Refresh(this ESFlowerBtn self)
    {
        var flowers = FlowerHelper.GetComponent(self.DomainScene());
        self.SetActive(flowers.petalCount > 0 || flowers.count > 0);
        self.View.E_RedDot.SetActive(flowers.count >= Config.TbFlowerSell.DataList[0].Cost);
    }

    static void OnClick()
    {
        AudioHelper.Click();
        UIHelper.Show<UIFlowerBasket>();
    }

    [Event] public static void FlowerChangeEventUIMainRefresh(EntityScene scene, FlowerChangeEvent a) => MainScreen.Refresh<ESFlowerBtn>();

    [Event]
    public static void FlowerFoundEventFly(EntityScene scene, FlowerFoundEvent a)
    {
        string sprite = a.isFlower ? ResourcesPathWrap.FlowerSprite : ResourcesPathWrap.PetalSprite;
        if (UIHelper.Get<UIMain>() is { } main) UIUtil.ShowParticle(scene, typeof(UIMain), a.from, main.View.ESFlowerBtn.View.uiTransform, 1, sprite, new(1, 1), "飞花瓣").Forget();
    }
}

sealed class ESFlowerCollectProgressViewComponent : ViewComponent
{
    [Bind("E_State")] public Image E_State;
    [Bind("E_NewText")] public Label E_NewText;
}

/// <summary>A flower, or as much of it as has been found.</summary>
sealed class ESFlowerCollectProgress : Widget<ESFlowerCollectProgressViewComponent>, IDestroy;

static class ESFlowerCollectProgressSystem
{
    [Destroy] public static void ESFlowerCollectProgressDestroySystem(ESFlowerCollectProgress self) => TemplatePool.Recycle(self.View.uiTransform);
}

sealed class ESFlowerCollectViewComponent : ViewComponent;

/// <summary>All flowers in the basket, and last the one that still lacks petals.</summary>
sealed class ESFlowerCollect : Widget<ESFlowerCollectViewComponent>
{
    public readonly List<ESFlowerCollectProgress> list = [];
    /// <summary>Ends the filling that is under way.</summary>
    public CancellationTokenSource? cancellationToken;
}

static class ESFlowerCollectSystem
{
    const int Petals = 5;
    /// <summary>From so many flowers on they come one after the other, all within this time.</summary>
    const int Many = 4, Milliseconds = 500;

    /// <param name="showNew">Marks what was found last.</param>
    public static async Task ShowWindowAsync(this ESFlowerCollect self, bool showNew)
    {
        self.cancellationToken?.Cancel();
        var token = (self.cancellationToken = new()).Token;
        self.Clear();
        var flowers = FlowerHelper.GetComponent(self.DomainScene());
        bool newFlower = showNew && flowers.count > 0 && (flowers.isFlower || flowers.petalCount == 0);
        for (int full = flowers.count - (newFlower ? 1 : 0); full > 0; full--)
        {
            await self.AddESFlower(Petals, isNew: false);
            if (flowers.count >= Many) await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync((float)Milliseconds / flowers.count, token);
            if (token.IsCancellationRequested || self.IsDisposed) return;
        }
        if (newFlower) await self.AddESFlower(Petals, isNew: true);
        if (flowers.petalCount > 0 && !flowers.IsMax()) await self.AddESFlower(flowers.petalCount, showNew && !flowers.isFlower);
    }

    static async Task AddESFlower(this ESFlowerCollect self, int petals, bool isNew)
    {
        var made = await self.DomainScene().GetComponent<TemplatePoolContainer>().FetchAsync("ES_FlowerCollectProgress", self.View.uiTransform);
        var flower = Binder.Widget<ESFlowerCollectProgress>(self, made);
        self.list.Add(flower);
        flower.View.E_State.Sprite = made.Stage.Assets.Sprite($"Flower_Petal{petals}", self);
        flower.View.E_NewText.SetActive(isNew);
        made.Get<Animator>()!.Play("come");
    }

    static void Clear(this ESFlowerCollect self)
    {
        foreach (var flower in self.list) flower.Dispose();
        self.list.Clear();
    }
}

sealed class ESSellItemViewComponent : ViewComponent
{
    [Bind("E_Bg/E_FlowerText")] public Label E_FlowerText;
    [Bind("E_Bg/E_IncomeText")] public Label E_IncomeText;
    [Bind("E_Bg/ES_GetBtn")] public ESGetBtn ESGetBtn;
    [Bind("E_Bg/ES_GrayGetBtn")] public ESGrayGetBtn ESGrayGetBtn;
}

/// <summary>Buys some flowers for gems.</summary>
sealed class ESSellItem : Widget<ESSellItemViewComponent> { public DocFlowerSell data; }

static class ESSellItemSystem
{
    [Bound] public static void RegisterUIEvent(this ESSellItem self) => self.View.ESGetBtn.AddListener(self.OnSell);

    public static void Refresh(this ESSellItem self, DocFlowerSell data)
    {
        self.data = data;
        self.View.E_FlowerText.Text = $"{data.Cost}";
        self.View.E_IncomeText.Text = $"{data.Reward}";
        bool enough = FlowerHelper.GetComponent(self.DomainScene()).count >= data.Cost;
        self.View.ESGetBtn.SetActive(enough);
        self.View.ESGrayGetBtn.SetActive(!enough);
    }

    static void OnSell(this ESSellItem self)
    {
        AudioHelper.Money();
        if (!FlowerHelper.GetComponent(self.DomainScene()).Sell(self.data)) return;
        UIUtil.FlyCurrency(self.DomainScene(), self.View.ESGetBtn.View.uiTransform.Box!.Middle, self.data.Reward, CurrencyType.Gem, typeof(UIFlowerBasket));
    }
}
