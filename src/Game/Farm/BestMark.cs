namespace Varnholt;

sealed class BestMarkViewComponent : ViewComponent
{
    [Bind("Arrow")] public Node arrow;
    [Bind("Saving")] public Node saving;
    [Bind("Saving/E_Fill")] public Image E_Fill;
}

/// <summary>The one mark: an arrow at the best purchase, which fills while that is saved for.</summary>
sealed class BestMark : Widget<BestMarkViewComponent>;

static class BestMarkSystem
{
    /// <summary>Of its height, which is its shaft: a whole golden arrow means that it can be paid, also for somebody who only glances at it.</summary>
    const float Saved = .5f;

    /// <summary>Called whenever the wallet changes, too.</summary>
    public static void Show(this BestMark self, bool best)
    {
        var view = self.View;
        best = best && !QuestWay.LeadsElsewhere(self.DomainScene());
        view.uiTransform.Active = best;
        if (!best) return;
        var saved = BargainsSystem.GetSaved(self.DomainScene());
        view.arrow.Active = saved == null;
        view.saving.Active = saved != null;
        view.E_Fill.Fill = Saved * (saved ?? 0);
    }
}
