namespace Varnholt;

sealed class UIAdInterstitialTipViewComponent : ViewComponent
{
    [Bind("E_AdInterstitialTip/E_Progress")] public Image E_Progress;
    [Bind("E_AdInterstitialTip/E_Countdown")] public Label E_Countdown;
}

/// <summary>Announces a break. Presses reach the farm all the same.</summary>
sealed class UIAdInterstitialTip : WindowModel<UIAdInterstitialTipViewComponent>;

[AUIEvent(typeof(UIAdInterstitialTip), "UI_AdInterstitialTip")]
sealed class UIAdInterstitialTipEventHandler : AUIEventHandler<UIAdInterstitialTip>
{
    public override UIWindowType WindowType => UIWindowType.Normal;

    protected override void Show(UIAdInterstitialTip self, Entity? contextData)
    {
        int time = Config.TbAdConfig.AdInterstitialUITipDuration;
        var (bar, text) = (self.View.E_Progress, self.View.E_Countdown);
        bar.Stage.Tweens.Kill(bar.Node);
        bar.Stage.Tweens.Start(bar.Node, time / 1000f, part =>
        {
            bar.Fill = 1 - part;
            text.Text = $"{MathF.Ceiling(time / 1000 * (1 - part))}";      // from whole seconds on
        }, Ease.Linear);
    }
}
