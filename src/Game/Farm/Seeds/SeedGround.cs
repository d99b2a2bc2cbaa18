namespace Varnholt;

/// <summary>Where a seed is best planted, and the way there.</summary>
static class SeedGround
{
    /// <summary>
    /// Where nothing grows yet, or else the row that this seed, or the best one, makes most of, and last one that is there for its
    /// gift. Beds round the sprinkler keep their own crops.
    /// </summary>
    public static ProductionLine? Find(EntityScene scene, DocItem? seed = null) => WorldHelper.GetCurrentWorld(scene).GetComponent<ProductionLineComponent>().UnlockedLines()
        .Where(static line => line.DocData.Region > 1 && line.UnlockedPlots().Any())
        .MaxBy(line => (line.DocItem == null ? 2 : line.KeepsGift() ? 0 : 1, seed != null ? line.GetIncomeChange(seed) : line.FindBest().Gain));

    /// <summary>
    /// Where a seed is best planted, and what it would add there in a second; less than 0 if it would take some away. Store, bag and advice
    /// all tell this: it is what the player gets who plants it now. Beds that are for sale do not count, or gems would be paid for what only coins bring.
    /// </summary>
    public static (ProductionLine? Ground, double Gain) Weigh(EntityScene scene, DocItem seed) => Find(scene, seed) is { } ground ? (ground, ground.GetIncomeChange(seed)) : default;

    /// <summary>The part of the farm's income that a packet has to add before it calls for the player.</summary>
    const double Noticed = .01;

    public static bool IsNoticed(double gain) => gain > Noticed * NumericalCalculationComponent.Instance.GetLastingIncome();

    /// <summary>It is worth its packet there.</summary>
    public static bool IsHelpedBy(this ProductionLine line, DocItem seed) => line.DocItem == null || line.HasBareBed() || seed.IsPriceless()
        || (line.GetWay(seed) != null ? line.GetIncomeChange(seed) > 0 : seed.HasGift() || line.GetGain(seed) > 0);      // what the train will be worth is unknown as long as there is none

    /// <summary>No bed is better off with it.</summary>
    public static bool IsSpare(EntityScene scene, DocItem seed) => Find(scene, seed)?.IsHelpedBy(seed) == false;

    /// <summary>Milliseconds in which the player sees which beds are meant, before the window hides them. He waits for that.</summary>
    const int Shown = 300;

    /// <summary>The farm moves there and the beds are ringed. Then he chooses, and the seed is chosen already.</summary>
    public static async Task Lead(this ProductionLine line, DocItem seed)
    {
        var scene = line.DomainScene();
        if (line.GetComponent<ProductionLineView>() is { } view) CameraHelper.LeadTo(scene, view.selectBtn.Node);      // he sees his seeds come up
        line.Ring(true);
        await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync(Shown);
        if (line.IsDisposed) return;
        line.Ring(false);
        if (scene.GetComponent<UIComponent>().IsFarmCovered()) return;      // he has opened something else meanwhile
        UIHelper.Show<UISeedSelect>(line);
        UIHelper.Get<UISeedSelect>()!.Choose(seed.Id);
    }

    static void Ring(this ProductionLine line, bool ringed)
    {
        foreach (var bed in line.UnlockedPlots().Select(static plot => plot.GetComponent<ProducerView>()).OfType<ProducerView>())
        {
            bed.partner.Active = ringed;
            if (ringed) bed.tweenAnimation.Play("hop");
        }
    }
}
