namespace Varnholt;

sealed class ESAdBtnViewComponent : ViewComponent
{
    [Bind("E_AdButton")] public Button E_AdButton;
    [Bind("E_AdButton/E_AdText")] public Label E_AdText;
    [Bind("E_AdButton/E_AdImg")] public Image E_AdImg;
}
/// <summary>Offers something for watching an advertisement, or for a ticket if the player has one. It is away once advertisements are removed.</summary>
sealed class ESAdBtn : Widget<ESAdBtnViewComponent>;

static class ESAdBtnSystem
{
    public static void SetActive(this ESAdBtn self, bool active)
    {
        self.View.uiTransform.SetActive(active && AdComponent.Instance.IsRewardAdEnable());
        if (NumericHelper.HasAd()) self.View.E_AdText.SetTextByKey(ResourcesPathWrap.AdTicketBtn);
        else self.View.E_AdText.SetTextL10N();
        self.View.E_AdImg.SetActive(!NumericHelper.HasAd());
    }

    public static void AddListener(this ESAdBtn self, Action action) => self.View.E_AdButton.SetListener(action);
}
