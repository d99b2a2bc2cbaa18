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
sealed class ESBusinessBtn : Widget<ESBusinessBtnViewComponent> { public BeginnerGuideFingerView? beginnerGuideFingerView; }

static class ESBusinessBtnSystem
{
    [Bound]
    public static void RegisterUIEvent(this ESBusinessBtn self)
    {
        self.View.E_AcceptButton.AddListener(self.OnClick);
        self.View.E_PackButton.AddListener(self.OnClick);
    }

    /// <summary>It is there as long as he is.</summary>
    [Redraw]
    public static void Refresh(this ESBusinessBtn self)
    {
        var merchant = BusinessmanHelper.GetComponent(self.DomainScene());
        self.SetActive(merchant.IsActivate() && !merchant.reappearTimer.HasTimer() && merchant.curFruit != 0);
        self.View.E_AcceptButton.SetActive(!merchant.CanFinish());
        self.View.E_PackButton.SetActive(merchant.CanFinish());
        self.View.E_Text.SetActive(merchant.accept);
        self.View.E_Text.Text = $"{merchant.curCount}/{merchant.curTotalCount}";
        self.View.EG_XingXingLight.SetActive(!merchant.accept);
        self.RefreshGuide();
    }

    static void RefreshGuide(this ESBusinessBtn self)
    {
        bool wanted = !self.HasReached(GameStatsType.HasClickBusiness);
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, wanted, EBeginnerGuideFingerType.UI, self.View.EG_Guide);
    }

    static void OnClick(this ESBusinessBtn self)
    {
        AudioHelper.Click();
        var scene = self.DomainScene();
        if (BusinessmanHelper.GetComponent(scene).GetComponent<BusinessComponentView>() is { } view)
            CameraHelper.MoveTo(scene, view.Place());
        self.Reach(GameStatsType.HasClickBusiness);
        self.RefreshGuide();
    }
}
