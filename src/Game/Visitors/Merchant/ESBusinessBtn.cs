namespace Varnholt;

sealed class ESBusinessBtnViewComponent : ViewComponent
{
    [Bind("E_AcceptButton")] public Button E_AcceptButton;
    [Bind("E_AcceptButton/E_Text")] public Label E_Text;
    [Bind("E_PackButton")] public Button E_PackButton;
    [Bind("EG_XingXingLight")] public Node EG_XingXingLight;
    [Bind("EG_Guide")] public Node EG_Guide;
}
/// <summary>Leads to the merchant: to accept his wish, or to pack it.</summary>
sealed class ESBusinessBtn : Widget<ESBusinessBtnViewComponent>, IShortcut
{
    public BeginnerGuideFingerView? beginnerGuideFingerView;
    public bool IsNeeded { get; set; }
    public Node? Place => BusinessmanHelper.GetComponent(this.DomainScene()).GetComponent<BusinessComponentView>() is { isThere: true } view ? view.Place() : null;
}

static class ESBusinessBtnSystem
{
    [Bound]
    public static void RegisterUIEvent(this ESBusinessBtn self)
    {
        self.View.E_AcceptButton.AddListener(self.OnClick);
        self.View.E_PackButton.AddListener(self.OnClick);
    }

    /// <summary>It is there as long as he stands at the kerb.</summary>
    [Redraw]
    public static void Refresh(this ESBusinessBtn self)
    {
        var merchant = BusinessmanHelper.GetComponent(self.DomainScene());
        self.SetActive(self.IsNeeded && merchant.GetComponent<BusinessComponentView>()?.isThere == true && merchant.curFruit != 0);
        self.View.E_AcceptButton.SetActive(!merchant.CanFinish());
        self.View.E_PackButton.SetActive(merchant.CanFinish());
        self.View.E_Text.Text = merchant.accept ? $"{merchant.curCount}/{merchant.curTotalCount}" : L10NHelper.Text("hud/trade");
        self.View.EG_XingXingLight.SetActive(!merchant.accept);
        self.RefreshGuide();
    }

    static void RefreshGuide(this ESBusinessBtn self)
    {
        bool wanted = !self.HasReached(GameStatsType.HasClickBusiness);
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, wanted, EBeginnerGuideFingerType.UI, self.View.EG_Guide);
    }

    /// <summary>Deals with him. The farm moves only to show what he still needs.</summary>
    static void OnClick(this ESBusinessBtn self)
    {
        AudioHelper.Click();
        var scene = self.DomainScene();
        if (BusinessmanHelper.GetComponent(scene).GetComponent<BusinessComponentView>() is { data: var merchant } view)
        {
            if (merchant.accept && !merchant.CanFinish()) CameraHelper.LeadTo(scene, view.Place());
            view.Deal();
        }
        scene.Reach(GameStatsType.HasClickBusiness);
        self.RefreshGuide();
    }
}
