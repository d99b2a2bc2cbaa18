namespace Varnholt;

/// <summary>
/// Round the sprinkler the plant in the third ring stands for those of its row further in when the farm is seen from afar, which would be a tangle otherwise.
/// As long as the player has to do with a row all its plants show, or he would miss what he has chosen or sown.
/// </summary>
static class Rows
{
    /// <summary>Seconds in which a row parts or gathers, and for which it stays apart after something was sown.</summary>
    const float Moving = .35f, Sown = 5;
    /// <summary>The outermost ring in which the beds of a row lie one behind the other, seen from the hub. Along the railway they lie side by side, and there is room for all.</summary>
    const int Outer = 3;

    /// <summary>The plant that stands for this one; null if it is seen itself.</summary>
    public static Producer? FindStandIn(this Producer plot) =>
        plot.DocData.InLap >= Outer ? null : plot.GetProductionLine.AllPlots().FirstOrDefault(static other => other.DocData.InLap == Outer && other.IsManualAvailable());

    public static bool StandsForOthers(this Producer plot) => plot.GetProductionLine.AllPlots().Any(other => other.IsManualAvailable() && other.FindStandIn() == plot);

    public static void ShowSown(this ProductionLineView self)
    {
        var row = self.templateObjTransform;
        self.sown?.Kill();
        self.sown = row.Stage.Tweens.Start(row, Sown, static _ => { }).Then(self.Part);
        self.Part();
    }

    /// <summary>Or gathers it, whichever is right now: the plants slide out of the one that stands for them, and back to it.</summary>
    public static void Part(this ProductionLineView self)
    {
        float from = self.apart, to = self.sown is { Running: true } || self.Beds().Any(IsMeant) || !self.data.AllPlots().Any(StandsForOthers) ? 1 : 0;
        if (self.parts == (to == 1)) return;
        self.parts = to == 1;
        self.moving?.Kill();
        var row = self.templateObjTransform;
        self.moving = row.Stage.Tweens.Start(row, Moving, t =>
        {
            self.apart = float.Lerp(from, to, t);
            foreach (var bed in self.Beds()) bed.RefreshOneFruit();
        }, Ease.InOutSine);
    }

    /// <summary>It is chosen, or an arrow or a hand points at it: at bare lawn they would say nothing.</summary>
    static bool IsMeant(ProducerView bed) =>
        bed.chosen.Active || bed.partner.Active || bed.data.FindStandIn() != null && (bed.upgradeIcon.Active || UIHelper.Get<UIMain>()?.View.ESQuestBar.wayTo == bed.flyTransform);

    static IEnumerable<ProducerView> Beds(this ProductionLineView self) => self.data.AllPlots().Select(static plot => plot.GetComponent<ProducerView>()).OfType<ProducerView>();
}
