namespace Varnholt;

sealed class UIGiantCropsViewComponent : ViewComponent
{
    [Bind("Panel/E_Icon")] public Image E_Icon;
    [Bind("Panel/E_BigIcon")] public Image E_BigIcon;
    [Bind("Panel/ES_GemBtn")] public ESGemBtn ESGemBtn;
    [Bind("Panel/ES_GemGrayBtn")] public ESGemGrayBtn ESGemGrayBtn;
}

/// <summary>Offers to grow a whole line into one giant crop.</summary>
sealed class UIGiantCrops : WindowModel<UIGiantCropsViewComponent> { public BigFruit data; }

[AUIEvent(typeof(UIGiantCrops), "UI_GiantCrops")]
sealed class UIGiantCropsEventHandler : AUIEventHandler<UIGiantCrops>
{
    public override UIWindowType WindowType => UIWindowType.Fixed;

    protected override void RegisterUIEvent(UIGiantCrops self) => self.View.ESGemBtn.AddListener(self.OnGem);

    /// <param name="contextData">What the line would grow; without it that of the first line.</param>
    protected override void Show(UIGiantCrops self, Entity? contextData)
    {
        self.data = contextData as BigFruit
            ?? WorldHelper.GetCurrentWorld(self.DomainScene()).GetComponent<ProductionLineComponent>().AllLines().First()
                .GetComponent<BigFruit>();
        var (assets, item) = (self.View.E_Icon.Stage.Assets, self.data.DocItem!);
        self.View.E_Icon.Sprite = assets.Sprite(item.SpriteList[UIGiantCropsSystem.RipePicture], self);
        self.View.E_BigIcon.Sprite = assets.Sprite(item.BigSpriteList[1], self);
        self.Refresh();
    }
}

static class UIGiantCropsSystem
{
    internal const int RipePicture = 6;

    internal static void Refresh(this UIGiantCrops self)
    {
        var price = self.data.GetUnlockCurrencyInfo();
        UIButtonGroupHelper.SetGemBtnActive(self.View.ESGemBtn, self.View.ESGemGrayBtn, NumericHelper.CanCurrencyCost(price), price.value);
    }

    internal static void OnGem(this UIGiantCrops self)
    {
        if (!NumericHelper.CostCurrency(self.data.GetUnlockCurrencyInfo())) return;
        self.data.Unlock();
        UIHelper.Hide<UIGiantCrops>();
    }

    [Refresh]
    public static void GemRefreshEventUIGiantCropsRefresh(EntityScene scene, GemRefreshEvent a) =>
        UIHelper.Visible<UIGiantCrops>()?.Refresh();
}
