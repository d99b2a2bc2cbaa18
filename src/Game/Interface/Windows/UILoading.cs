namespace Varnholt;

sealed class UILoadingViewComponent : ViewComponent { [Bind("Panel/Bar/E_Progress")] public Image E_Progress; }

/// <summary>The picture behind which the game starts.</summary>
sealed class UILoading : WindowModel<UILoadingViewComponent>;

[AUIEvent(typeof(UILoading), "UI_Loading")]
sealed class UILoadingEventHandler : AUIEventHandler<UILoading>
{
    /// <summary>Before all others: it goes away from over the finished farm.</summary>
    public override UIWindowType WindowType => UIWindowType.Other;
}

static class UILoadingSystem
{
    [Update]
    public static void UILoadingUpdateSystem(UILoading self)
    {
        var bar = self.View.E_Progress;
        if (bar.Running) bar.Fill += (GameHost.Current!.Progress - bar.Fill) * .3f;
    }
}
