namespace Varnholt;

sealed class UIRateViewComponent : ViewComponent
{
    [Bind("Panel/ES_CloseBtn")] public ESCloseBtn ESCloseBtn;
    [Bind("Panel/E_YesButton")] public Button E_YesButton;
}

/// <summary>Thanks the player, once, when the farm has come far. There is no store here in which the game could be rated.</summary>
sealed class UIRate : WindowModel<UIRateViewComponent>;

/// <summary>The farm has come far enough.</summary>
struct RateFeatureActivateEvent;

[AUIEvent(typeof(UIRate), "UI_Rate")]
sealed class UIRateEventHandler : AUIEventHandler<UIRate>
{
    protected override void RegisterUIEvent(UIRate self) => self.View.E_YesButton.AddListener(self.OnYes);
}

static class UIRateSystem
{
    public static void OnYes(this UIRate self)
    {
        AudioHelper.Click();
        UIHelper.Hide<UIRate>();
    }

    [Gate(2)]
    public static void RateFeatureActivate(FeatureOffer offer)
    {
        if (offer.Scene.GetComponent<RateComponent>().featureComponent.Activate(offer.Line, offer.Level))
            offer.Scene.Publish(new RateFeatureActivateEvent());
    }

    [Event]
    public static Task RateFeatureActivateEventUIRateShow(EntityScene scene, RateFeatureActivateEvent a) =>
        scene.GetComponent<UIComponent>().ShowOnce<UIRate>(GameStatsType.HasRate);
}
