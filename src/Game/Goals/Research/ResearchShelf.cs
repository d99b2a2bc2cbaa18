namespace Varnholt;

/// <summary>
/// What is offered of all ideas: for each crop or part of the sprinkler its next step, where that or a later one is a good bargain.
/// With them stays all else that the player has seen, until he buys it or it has become a bad one: he may be saving for it.
/// </summary>
static class ResearchShelf
{
    /// <summary>As many as are seen without scrolling.</summary>
    internal const int Places = 4;

    /// <summary>What adds less than this part of the farm's income comes after all else: it would fill the best places for days. Flowers are no income, and always welcome: they count as much.</summary>
    const double Noticed = .01;

    /// <summary>What adds a smaller part of what the best idea does is not shown beside it.</summary>
    const double Trifle = .01;

    /// <summary>Seconds in which an idea has to have brought its price back: nobody wants a dearer one yet.</summary>
    const double Far = 8 * 3600;

    /// <summary>It may take so many times as long as that if the best takes as long, and if the player has seen it.</summary>
    const double Lenience = 3;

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

    /// <summary>
    /// As a window shows it: what bears the mark, what is worth saving for, then what pays off soonest, as the rows say. Many press the first
    /// one from habit.
    /// </summary>
    public static IEnumerable<ResearchItem> InOrder(this IEnumerable<ResearchItem> shelf) =>
        shelf.OrderByDescending(BargainsSystem.IsBest).ThenByDescending(static idea => BargainsSystem.GetAim(idea.DomainScene())?.Idea == idea)
            .ThenBy(static idea => idea.GetTold().Gain is > 0 and var gain ? idea.DocData.Cost / gain : double.MaxValue).ThenBy(static idea => idea.DocData.Cost).ThenBy(static idea => idea.configId);

    /// <summary>The shelf is before the player's eyes.</summary>
    public static void See(this ResearchPage self, IEnumerable<ResearchItem> shelf) => self.seen = [.. shelf.Select(static idea => idea.configId)];

    public static void PopulateToUpgradeList(this ResearchPage self)
    {
        self.offeredLine = self.LastLine();
        (self.offeredIncome, self.offeredMoney) = (self.GetIncome(), self.GetMoney());
        var things = self.Weigh();
        self.offeredBack = Math.Max(Far, Lenience * things.Select(static thing => thing.Back).DefaultIfEmpty().Min());
        var best = things.Where(thing => thing.Back <= self.offeredBack).Take(Places).ToList();
        double least = best.Count > 0 ? Trifle * best[0].Next.GetGain() : 0;
        self.childToUpgradeList.Clear();
        self.childToUpgradeList.AddRange(things.Where(thing => thing.Gain >= least && (best.Contains(thing) || thing.Back <= Lenience * self.offeredBack && self.seen?.Contains(thing.Next.configId) == true)).Select(static thing => thing.Next));
    }

    /// <summary>What comes after a step that was bought, though others may be better bargains. Null if there is none, or none that anybody could want yet.</summary>
    public static ResearchItem? NextAfter(this ResearchPage self, ResearchItem bought) =>
        self.Offer().Find(bought.IsStepOf) ?? self.Weigh().Where(thing => bought.IsStepOf(thing.Next) && thing.Gain > 0 && thing.Back <= self.offeredBack).Select(static thing => thing.Next).FirstOrDefault();

    /// <summary>It can be researched, and its crop grows on this farm, or weeds do where it lets them bloom.</summary>
    static bool IsOpen(this ResearchPage self, ResearchItem idea) => !idea.IsMax() && idea.DocData.Condition <= self.LastLine()
        && (idea.DocData.Type == ResearchItemType.GenFlowerPblAdd ? ProducerHelper.CanSpawnGrass(self.DomainScene()) : self.Grows(idea.DocData.Condition));

    static bool Grows(this ResearchPage self, int crop) =>
        crop == 0 || self.GetWorld().GetComponent<ProductionLineComponent>().UnlockedLines().Any(line => line.itemId == crop && line.UnlockedPlots().Any());

    /// <summary>Not even a new line will bring anything more: what is left is about seeds that the player does not sow, or had better replace.</summary>
    public static bool IsFinished(this ResearchPage self) => self.childList.All(idea => idea.IsMax() || idea.DocData.Condition <= self.LastLine()) && !self.Open().Any();

    /// <param name="Next">Its cheapest step, which alone is offered: a dearer one that brought it along would hide it.</param>
    /// <param name="Gain">What the best step adds to the income, with those before it.</param>
    /// <param name="Back">Seconds in which the farm earns what is missing of the price, and those in which that is brought in again.</param>
    /// <param name="Wait">The same where a trifle takes long, however cheap it is.</param>
    readonly record struct Thing(ResearchItem Next, double Gain, double Back, double Wait);

    /// <summary>The steps that are left, of each thing together. Not what is for a crop that the player had better replace: he would pay for what he soon digs up.</summary>
    static IEnumerable<IEnumerable<ResearchItem>> Open(this ResearchPage self) =>
        self.childList.Where(self.IsOpen).GroupBy(static idea => (idea.DocData.Type, idea.DocData.Condition)).Where(static steps => !steps.First().IsOutgrown());

    /// <summary>The best bargain first.</summary>
    static List<Thing> Weigh(this ResearchPage self) => [.. self.Open().Select(self.Weigh).OrderByDescending(self.IsNoticed).ThenBy(static thing => thing.Wait)];

    static bool IsNoticed(this ResearchPage self, Thing thing) => thing.Gain >= Noticed * self.offeredIncome;

    /// <summary>It is as good as the best step that is not too far: what a grown farm no longer notices may lead to something great.</summary>
    static Thing Weigh(this ResearchPage self, IEnumerable<ResearchItem> steps)
    {
        var (price, more, ways) = (0d, 0f, new List<Thing>());
        foreach (var step in steps)
        {
            price += step.GetCostValue(CurrencyType.Money).doubleValue;
            more += step.DocData.AddValue;
            double gain = step.DocData.Type == ResearchItemType.GenFlowerPblAdd ? Noticed * self.offeredIncome : step.GetGain(more);
            double saving = Math.Max(0, price - self.offeredMoney) / Math.Max(self.offeredIncome, double.Epsilon);
            ways.Add(gain <= 0 ? new(steps.First(), 0, double.MaxValue, double.MaxValue)
                : new(steps.First(), gain, saving + price / gain, saving + 1 / Appraisal.GetAppeal(new(step, price, gain), self.offeredIncome, self.offeredMoney)));
        }
        return ways.Where(static way => way.Back <= Far).DefaultIfEmpty(ways[0]).OrderByDescending(self.IsNoticed).ThenBy(static way => way.Wait).First();
    }
}
