namespace Varnholt;

sealed class UILoadingViewComponent : ViewComponent
{
    [Bind("Panel/Bar/E_Progress")] public Image E_Progress;
    [Bind("Panel/E_WhiteLight")] public Image E_WhiteLight;
}

/// <summary>The picture behind which the game starts.</summary>
sealed class UILoading : WindowModel<UILoadingViewComponent>
{
    /// <summary>It still waits for the farm.</summary>
    public bool isShow;
}

[AUIEvent(typeof(UILoading), "UI_Loading")]
sealed class UILoadingEventHandler : AUIEventHandler<UILoading>
{
    /// <summary>Before all others: it goes away from over the finished farm.</summary>
    public override UIWindowType WindowType => UIWindowType.Other;
    /// <summary>Its large one is there before all others, and covers a farm that has none yet.</summary>
    public override bool WaitsForPictures => false;
    protected override void Show(UILoading self, Entity? contextData) => (self.isShow, self.View.E_WhiteLight.Alpha) = (true, 0);
}

static class UILoadingSystem
{
    [Update]
    public static void UILoadingUpdateSystem(UILoading self)
    {
        var bar = self.View.E_Progress;
        if (self.isShow && bar.Running) bar.Fill += (GameHost.Current!.Progress - bar.Fill) * .3f;
    }

    /// <summary>All is there: the picture goes under in light.</summary>
    public static Task DoFadeWindow(this UILoading self)
    {
        const float seconds = 1;
        (self.isShow, self.View.E_Progress.Fill) = (false, 1);
        self.View.E_WhiteLight.FadeTo(1, seconds);
        return TimeScaleComponent.Instance.ScaleTimerComponent.WaitAsync((long)(seconds * 1000));
    }
}
