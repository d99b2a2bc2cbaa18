namespace Varnholt;

/// <summary>
/// What is offered of all ideas: the best bargains, one for each crop or part of the sprinkler, the very best on top. None ever waits for another purchase.
/// Below them stays all else that the player has seen, until he buys it or it has become a trifle: he may be saving for it. What he has seen keeps its place.
/// </summary>
static class ResearchShelf
{
    /// <summary>As many as are seen without scrolling.</summary>
    internal const int Places = 4;

    /// <summary>The part of the farm's income that an idea has to add. Trifles would fill the best places for days.</summary>
    const double Noticed = .01;

    /// <summary>So many times as good is seen to be better.</summary>
    const double Clearly = 1.5;

    /// <summary>What adds a smaller part of what the best idea does is not shown beside it.</summary>
    const double Trifle = .01;

    /// <summary>A price has to rise by this part: the small steps that were passed over add nothing beside a great one.</summary>
    const float Step = .1f;

    /// <summary>A farm that earns so many times as much notices other ideas.</summary>
    const double Grown = 1.2;

    public static List<ResearchItem> Offer(this ResearchPage self)
    {
        if (self.offeredLine != self.LastLine() || self.GetIncome() > Grown * self.offeredIncome) self.PopulateToUpgradeList();
        return self.childToUpgradeList;
    }

    static int LastLine(this ResearchPage self) => self.GetWorld().GetComponent<ProductionLineComponent>().GetLastUnlockChild()?.DocData.Id ?? 1;
    static double GetIncome(this ResearchPage self) => EarningsSystem.Lasting(self.GetWorld(), NumericalCalculationComponent.Instance.GetBearable(self.GetWorld(), lasting: true));

    /// <summary>The shelf is before the player's eyes.</summary>
    public static void See(this ResearchPage self, IEnumerable<ResearchItem> shelf) => self.seen = [.. shelf.Select(static idea => idea.configId)];

    public static void PopulateToUpgradeList(this ResearchPage self)
    {
        self.offeredLine = self.LastLine();
        self.offeredIncome = self.GetIncome();
        var open = self.childList.Where(self.IsOpen).Select(self.Weigh).ToList();
        var best = Choose(open);
        double least = best.Count > 0 ? Trifle * best[0].Gain : 0;
        var offers = best.Concat(open.Where(offer => self.seen?.Contains(offer.Idea.configId) == true)).Where(offer => offer.Gain >= least).Select(static offer => offer.Idea).Distinct().ToList();
        self.childToUpgradeList.Clear();
        self.childToUpgradeList.AddRange(self.KeepPlaces(offers) ?? offers);
    }

    /// <summary>The shelf as the player knows it, what is new in the places of what has gone; null if that does not suffice, or would hide the best.</summary>
    static List<ResearchItem>? KeepPlaces(this ResearchPage self, List<ResearchItem> offers)
    {
        if (self.seen is not { } seen) return null;
        var fresh = new Queue<ResearchItem>(offers.Where(idea => !seen.Contains(idea.configId)));
        var shelf = seen.Select(id => offers.Find(idea => idea.configId == id) ?? (fresh.TryDequeue(out var idea) ? idea : null)).OfType<ResearchItem>().ToList();
        return fresh.Count == 0 && shelf.Take(Places).Contains(offers.FirstOrDefault()) ? shelf : null;
    }

    /// <summary>It can be researched, and its crop grows on this farm.</summary>
    static bool IsOpen(this ResearchPage self, ResearchItem idea) =>
        !idea.IsMax() && !self.IsPassed(idea) && idea.DocData is var row && row.Condition <= self.offeredLine
        && (row.Condition == 0 || self.GetWorld().GetComponent<ProductionLineComponent>().UnlockedLines().Any(line => line.itemId == row.Condition && line.UnlockedPlots().Any()));

    static bool IsPassed(this ResearchPage self, ResearchItem idea) =>
        idea.DocData is { Type: ResearchItemType.ProductionLinePrice } row && row.AddValue < Step * (1 + self.GetOneTypeSum(row.Type, row.Condition));

    /// <summary>Not even a new line will bring anything more.</summary>
    public static bool IsFinished(this ResearchPage self) => self.childList.All(idea => idea.IsMax() || self.IsPassed(idea));

    /// <param name="Gain">What it adds to the income.</param>
    /// <param name="Wait">Seconds in which the farm earns its price, and those in which it brings that in again.</param>
    readonly record struct Offered(ResearchItem Idea, double Gain, double Wait, bool IsNoticed);

    static Offered Weigh(this ResearchPage self, ResearchItem idea)
    {
        double enough = Noticed * self.offeredIncome, gain = idea.DocData.Type == ResearchItemType.GenFlowerPblAdd ? enough : idea.GetGain();      // flowers are no income, and always welcome
        double price = idea.GetCostValue(CurrencyType.Money).doubleValue;
        return new(idea, gain, gain > 0 ? price / self.offeredIncome + price / gain : double.MaxValue, gain > 0 && gain >= enough);
    }

    /// <summary>
    /// Of each thing the cheapest step that the farm notices. What has soonest earned its price comes first, of those about as good the cheapest, and what nobody would notice last.
    /// </summary>
    static List<Offered> Choose(List<Offered> open)
    {
        var best = open.GroupBy(static offer => (offer.Idea.DocData.Type, offer.Idea.DocData.Condition)).Select(static steps => steps.OrderByDescending(static step => step.IsNoticed).First())
            .OrderByDescending(static offer => offer.IsNoticed).ThenBy(static offer => offer.Wait).Take(Places).ToList();
        return [.. best.OrderByDescending(static offer => offer.IsNoticed).ThenBy(offer => Math.Floor(Math.Log(offer.Wait / best[0].Wait, Clearly))).ThenBy(static offer => offer.Idea.DocData.Cost)];
    }
}
