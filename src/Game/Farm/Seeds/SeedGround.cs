namespace Varnholt;

/// <summary>Where a seed is best planted, and the way there.</summary>
static class SeedGround
{
    /// <summary>
    /// Where nothing grows yet, or else the row that this seed, or the best one, makes most of, and last one that is there for its
    /// gift or cost gems. Beds round the sprinkler keep their own crops.
    /// </summary>
    public static ProductionLine? Find(EntityScene scene, DocItem? seed = null) => Rows(scene)
        .MaxBy(line => (line.DocItem == null ? 2 : line.KeepsGift() || seed != null && line.KeepsJewel(seed) ? 0 : 1, seed != null ? line.GetIncomeChange(seed) : line.FindBest().Gain));

    static IEnumerable<ProductionLine> Rows(EntityScene scene) =>
        WorldHelper.GetCurrentWorld(scene).GetComponent<ProductionLineComponent>().UnlockedLines().Where(static line => line.DocData.Region != FarmRegion.Hub && line.UnlockedPlots().Any());

    /// <summary>How the player gets to a first bed for his seeds; null once he has one.</summary>
    public static string? DescribeFirstBed(EntityScene scene)
    {
        if (Rows(scene).Any()) return null;
        var farm = WorldHelper.GetCurrentWorld(scene);
        bool sold = farm.GetComponent<ProductionLineComponent>().producerDic.Values.Any(static bed => bed.GetProductionLine.DocData.Region != FarmRegion.Hub && bed.IsForSale());
        return L10NHelper.Text(sold ? "bag/no-bed" : FullLand.IsPlowing(farm) ? "bag/plowing" : "bag/no-ground");
    }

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
        || !line.KeepsJewel(seed) && (line.GetWay(seed) != null ? line.GetIncomeChange(seed) > 0 : seed.HasGift() && seed != line.DocItem || line.GetGain(seed) > 0);      // what the train will be worth is unknown as long as there is none

    /// <summary>No bed is better off with it.</summary>
    public static bool IsSpare(EntityScene scene, DocItem seed) => Find(scene, seed)?.IsHelpedBy(seed) == false;

    /// <summary>It would be planted in a bed that is for sale, whose price tag counts on it: whatever the other beds grow, it is good for something.</summary>
    public static bool IsForNextBed(EntityScene scene, DocItem seed) => WorldHelper.GetCurrentWorld(scene).GetComponent<ProductionLineComponent>().producerDic.Values
        .Any(bed => bed.GetProductionLine is { ChoosesSeed: true, DocItem: null } row && bed.IsForSale() && row.FindFirst(bed, seed) == seed);

    /// <summary>
    /// What can be planted from the bag instead, the same seed if it is there. Null unless the bag holds as good a packet for each row where nothing
    /// grows yet, or at least for the one where this seed is best: only then can another packet do no more for the beds.
    /// </summary>
    public static DocItem? FindInBag(EntityScene scene, DocItem seed)
    {
        if (Find(scene, seed) is not { } ground) return null;
        var packets = BagHelper.GetComponent(scene).list.FindAll(packet => packet.DocItem is { } own && ground.IsAsGood(own, seed));
        return packets.Sum(static packet => packet.count) < Math.Max(1, Rows(scene).Count(static line => line.DocItem == null)) ? null
            : packets.ConvertAll(static packet => packet.DocItem!).MaxBy(own => (own == seed, ground.GetWorth(own)));
    }

    public static bool IsInBag(EntityScene scene, DocItem seed) => FindInBag(scene, seed) != null;

    /// <summary>Another one would bring the player nothing now.</summary>
    public static bool IsSurplus(EntityScene scene, DocItem seed) => IsInBag(scene, seed) || IsSpare(scene, seed) && !IsForNextBed(scene, seed);

    /// <summary>No other seed stands in for a gift that is not counted in coins.</summary>
    static bool IsAsGood(this ProductionLine line, DocItem own, DocItem seed) => own == seed
        || !(seed.IsPriceless() || seed.HasGift() && line.GetWay(seed) == null) && (line.GetIncomeChange(own), line.GetWorth(own)).CompareTo((line.GetIncomeChange(seed), line.GetWorth(seed))) >= 0;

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

    /// <summary>Milliseconds in which the player sees his seed come up before the next row has its turn.</summary>
    const int Sown = 1500;
    /// <summary>Seconds of that without another press.</summary>
    const double Untouched = 1.4;

    /// <summary>
    /// Who sows what he has taken from the bag need not take each packet by itself: the next row follows where nothing grows, or where he will notice in
    /// his income what he has replaced, unless that would cost an advertisement or he has turned to something else.
    /// </summary>
    public static async Task LeadOn(EntityScene scene, DocItem seed)
    {
        await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync(Sown);
        if (Global.Instance.Stage.Pointer.Unpressed < Untouched || scene.GetComponent<UIComponent>().IsFarmCovered() || BagHelper.GetComponent(scene).GetCount(seed.Id) == 0) return;
        if (Weigh(scene, seed) is not { Ground: { } next } weighed || next.DocItem != null && !IsNoticed(weighed.Gain) || !next.ChoosesFreely()) return;
        await next.Lead(seed);
        UIHelper.Visible<UISeedSelect>()?.Window.Startle();      // its button lies where he has just pressed
    }

    static void Ring(this ProductionLine line, bool ringed)
    {
        foreach (var bed in line.UnlockedPlots().Select(static plot => plot.GetComponent<ProducerView>()).OfType<ProducerView>())
        {
            bed.Ring(ringed);
            if (ringed) bed.tweenAnimation.Play("hop");
        }
    }
}
