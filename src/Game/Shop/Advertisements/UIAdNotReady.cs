namespace Varnholt;

sealed class UIAdNotReadyViewComponent : ViewComponent
{
    [Bind("Bg/E_TextBg")] public Image E_TextBg;
    [Bind("Bg/E_TextBg/E_TipText")] public Label E_TipText;
}
/// <summary>Tells in passing that there is no advertisement just now.</summary>
sealed class UIAdNotReady : WindowModel<UIAdNotReadyViewComponent>;

[AUIEvent(typeof(UIAdNotReady), "UI_AdNotReady")]
sealed class UIAdNotReadyEventHandler : AUIEventHandler<UIAdNotReady>
{
    const int Milliseconds = 2000;

    public override UIWindowType WindowType => UIWindowType.Other;
    public override bool CoversFarm => false;

    protected override void Show(UIAdNotReady self, Entity? contextData)
    {
        Leave().Forget();
    }

    static async Task Leave()
    {
        await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync(Milliseconds);
        UIHelper.Hide<UIAdNotReady>();
    }
}
