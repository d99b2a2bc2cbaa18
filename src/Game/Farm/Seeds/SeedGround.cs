namespace Varnholt;

/// <summary>Where a seed is best planted, and the way there.</summary>
static class SeedGround
{
    /// <summary>Where nothing grows yet, or else the row that this seed, or the best one, makes most of, and last one that is there for its gift. Beds round the sprinkler keep their own crops.</summary>
    public static ProductionLine? Find(EntityScene scene, DocItem? seed = null) => WorldHelper.GetCurrentWorld(scene).GetComponent<ProductionLineComponent>().UnlockedLines()
        .Where(static line => line.DocData.Region > 1 && line.UnlockedPlots().Any())
        .MaxBy(line => (line.DocItem == null ? 2 : line.KeepsGift() ? 0 : 1, seed != null ? line.GetIncomeChange(seed) : line.FindBest().Gain));

    /// <summary>Where a seed is best planted, and what it would add there in a second; less than 0 if it would take some away.</summary>
    public static (ProductionLine? Ground, double Gain) Weigh(EntityScene scene, DocItem seed) => Find(scene, seed) is { } ground ? (ground, ground.GetIncomeChange(seed)) : default;

    /// <summary>A bed that can be paid for after so many seconds is about to be bought.</summary>
    const double Soon = 1200;

    /// <summary>The same for a seed that the player does not have yet. It may add most to a bed that he is about to buy: then there is no ground so far.</summary>
    public static (ProductionLine? Ground, double Gain) WeighOffer(EntityScene scene, DocItem seed)
    {
        var prices = NumericalCalculationComponent.Instance;
        double means = scene.GetComponent<PlayerInfoComponent>().Money + Soon * prices.GetLastingIncome();
        double next = WorldHelper.GetCurrentWorld(scene).GetComponent<ProductionLineComponent>().producerDic.Values
            .Where(bed => bed is { DocItem: not null, GetProductionLine.ChoosesSeed: true } && bed.IsForSale() && !bed.GetProductionLine.KeepsGift() && bed.GetUnlockCost().doubleValue <= means)
            .Select(bed => bed.GetProductionLine.GetIncomeChange(seed, bed) - prices.GetNewBedGain(bed)).DefaultIfEmpty().Max();
        return Weigh(scene, seed) is var now && next > Math.Max(0, now.Gain) ? (null, next) : now;
    }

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
