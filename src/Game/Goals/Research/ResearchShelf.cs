namespace Varnholt;

/// <summary>
/// What is offered of all ideas: the best bargains, one for each crop or part of the sprinkler. None ever waits for another purchase.
/// With them stays all else that the player has seen, until he buys it or it has become a trifle: he may be saving for it.
/// </summary>
static class ResearchShelf
{
    /// <summary>As many as are seen without scrolling.</summary>
    internal const int Places = 4;

    /// <summary>The part of the farm's income that an idea has to add. Trifles would fill the best places for days.</summary>
    const double Noticed = .01;

    /// <summary>What adds a smaller part of what the best idea does is not shown beside it.</summary>
    const double Trifle = .01;

    /// <summary>What takes so many times as long as the best idea, or as one gladly saves, to earn its price is no offer beside that.</summary>
    const double Absurd = 25;

    /// <summary>A cheaper step that brings such a part of what a dearer one does comes before it.</summary>
    const double Good = .5;

    /// <summary>A farm that earns so many times as much notices other ideas, and so does a purse that holds so many times as much.</summary>
    const double Grown = 1.2;

    public static List<ResearchItem> Offer(this ResearchPage self)
    {
        if (self.offeredLine != self.LastLine() || self.GetIncome() > Grown * self.offeredIncome || self.GetMoney() > Grown * self.offeredMoney) self.PopulateToUpgradeList();
        return self.childToUpgradeList;
    }

    static double GetMoney(this ResearchPage self) => self.DomainScene().GetComponent<PlayerInfoComponent>().Money;

    static int LastLine(this ResearchPage self) => self.GetWorld().GetComponent<ProductionLineComponent>().GetLastUnlockChild()?.DocData.Id ?? 1;
    static double GetIncome(this ResearchPage self) => EarningsSystem.Lasting(self.GetWorld(), NumericalCalculationComponent.Instance.GetBearable(self.GetWorld(), lasting: true));

    /// <summary>Seconds of income for which one gladly saves.</summary>
    const double Near = 1200;

    /// <summary>As a window shows it: by price, whatever is the best now. So each idea is found again where it was, below what is cheaper.</summary>
    public static IEnumerable<ResearchItem> InOrder(this IEnumerable<ResearchItem> shelf) => shelf.OrderBy(static idea => idea.DocData.Cost).ThenBy(static idea => idea.configId);

    /// <summary>Seconds in which the farm earns what is missing of its price, and those in which the idea brings that in again.</summary>
    static double GetTime(Purchase idea, double income)
    {
        if (idea.Gain <= 0) return double.MaxValue;
        double money = idea.Thing!.DomainScene().GetComponent<PlayerInfoComponent>().Money;
        return 1 / Appraisal.GetAppeal(idea, income, money) + Math.Max(0, idea.Price - money) / Math.Max(income, double.Epsilon);
    }

    /// <summary>The shelf is before the player's eyes.</summary>
    public static void See(this ResearchPage self, IEnumerable<ResearchItem> shelf) => self.seen = [.. shelf.Select(static idea => idea.configId)];

    public static void PopulateToUpgradeList(this ResearchPage self)
    {
        self.offeredLine = self.LastLine();
        (self.offeredIncome, self.offeredMoney) = (self.GetIncome(), self.GetMoney());
        var open = self.childList.Where(self.IsOpen).Select(self.Weigh).ToList();
        var best = Choose(open);
        double least = best.Count > 0 ? Trifle * best[0].Gain : 0;
        var seen = open.Where(offer => self.seen?.Contains(offer.Idea.configId) == true);
        self.childToUpgradeList.Clear();
        self.childToUpgradeList.AddRange(best.Concat(seen).Where(offer => offer.Gain >= least).Select(static offer => offer.Idea)
            .GroupBy(Thing).Select(static steps => steps.MinBy(static idea => idea.DocData.Cost)!));      // no dearer step takes the place of one that was seen
    }

    /// <summary>What comes after a step that was bought, be it no bargain yet: the player sees what he may save for. Null if it was the last one that brings something.</summary>
    public static ResearchItem? NextAfter(this ResearchPage self, ResearchItem bought)
    {
        if (self.Offer().Find(bought.IsStepOf) is { } offered) return offered;
        var steps = bought.Steps().Where(self.IsOpen).Select(self.Weigh).Where(static offer => offer.Gain > 0).ToList();
        return steps.Count > 0 ? Next(steps).Idea : null;
    }

    /// <summary>It can be researched, and its crop grows on this farm.</summary>
    static bool IsOpen(this ResearchPage self, ResearchItem idea) =>
        !idea.IsMax() && !idea.IsPassed() && idea.DocData.Condition <= self.offeredLine && self.Grows(idea.DocData.Condition);

    static bool Grows(this ResearchPage self, int crop) =>
        crop == 0 || self.GetWorld().GetComponent<ProductionLineComponent>().UnlockedLines().Any(line => line.itemId == crop && line.UnlockedPlots().Any());

    /// <summary>Not even a new line will bring anything more: what is left is about seeds that the player does not sow.</summary>
    public static bool IsFinished(this ResearchPage self) =>
        self.childList.All(idea => idea.IsMax() || idea.IsPassed() || idea.DocData.Condition <= self.LastLine() && !self.Grows(idea.DocData.Condition));

    /// <param name="Gain">What it adds to the income.</param>
    /// <param name="Wait">See <see cref="GetTime"/>.</param>
    readonly record struct Offered(ResearchItem Idea, double Gain, double Wait, bool IsNoticed);

    static Offered Weigh(this ResearchPage self, ResearchItem idea)
    {
        double enough = Noticed * self.offeredIncome, gain = idea.DocData.Type == ResearchItemType.GenFlowerPblAdd ? enough : idea.GetGain();      // flowers are no income, and always welcome
        return new(idea, gain, GetTime(new(idea, idea.GetCostValue(CurrencyType.Money).doubleValue, gain), self.offeredIncome), gain > 0 && gain >= enough);
    }

    static (ResearchItemType, int) Thing(ResearchItem idea) => (idea.DocData.Type, idea.DocData.Condition);

    /// <summary>What has soonest earned its price comes first, and what nobody would notice last.</summary>
    static List<Offered> Choose(List<Offered> open)
    {
        var steps = open.GroupBy(static offer => Thing(offer.Idea)).Select(Next).OrderByDescending(static offer => offer.IsNoticed).ThenBy(static offer => offer.Wait).Take(Places).ToList();
        return [.. steps.Where(offer => offer.Wait <= Absurd * Math.Max(steps[0].Wait, Near))];
    }

    /// <summary>The cheapest step for a thing that the farm notices, or one before it that is nearly as good.</summary>
    static Offered Next(IEnumerable<Offered> steps)
    {
        var next = steps.OrderByDescending(static step => step.IsNoticed).First();
        return steps.First(step => step.Gain >= Good * next.Gain) with { IsNoticed = next.IsNoticed };
    }
}
