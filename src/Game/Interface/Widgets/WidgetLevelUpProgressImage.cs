namespace Varnholt;

/// <summary>A bar that fills once for every level that was won, and then as far as the next one has come.</summary>
sealed class WidgetLevelUpProgressImage : Entity, IAwake<Image, int, float>
{
    public Image image;
    public int currentLevel, targetLevel;
    public float progress;
    /// <summary>Seconds to fill it.</summary>
    public float duration = .45f;
    public Action? oneLevelUpAction;
    public Tween? tweener;
    /// <summary>It fills; what is won meanwhile is added to that.</summary>
    public bool runs;
}

static class WidgetLevelUpProgressImageSystem
{
    [Awake]
    public static void WidgetLevelUpProgressImageAwakeSystem(WidgetLevelUpProgressImage self, Image image, int level, float progress)
    {
        (self.image, self.currentLevel, self.targetLevel, self.progress) = (image, level, level, progress);
        image.Fill = progress;
    }

    public static async Task RefreshProgress(this WidgetLevelUpProgressImage self, int targetLevel, float progress)
    {
        (self.targetLevel, self.progress) = (targetLevel, progress);
        if (self.runs) return;
        self.runs = true;
        while (self.currentLevel < self.targetLevel)
        {
            await self.DoRefresh(1);
            if (self.IsDisposed) return;
            self.image.Fill = 0;
            self.currentLevel++;
            self.oneLevelUpAction?.Invoke();
        }
        self.runs = false;
        await self.DoRefresh(self.progress);
    }

    static Task DoRefresh(this WidgetLevelUpProgressImage self, float fill)
    {
        self.tweener?.Kill();
        self.tweener = self.image.FillTo(fill, self.duration);
        return TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync(self.duration * 1000);
    }
}
