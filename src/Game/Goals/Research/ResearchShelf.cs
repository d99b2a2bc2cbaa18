namespace Varnholt;

/// <summary>
/// What is offered of all ideas: first the best bargains, one for each crop or part of the sprinkler. None ever waits for another purchase.
/// Below them stays all else that the player has seen, until he buys it, whatever the farm earns by then: he may be saving for it.
/// </summary>
static class ResearchShelf
{
    /// <summary>As many as are seen without scrolling.</summary>
    internal const int Places = 4;

    /// <summary>The part of the farm's income that an idea has to add. Trifles would fill the best places for days.</summary>
    const double Noticed = .01;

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
        var open = self.childList.Where(self.IsOpen).ToList();
        var best = self.Choose(open);
        self.childToUpgradeList.Clear();
        self.childToUpgradeList.AddRange(best.Concat(open.Where(idea => self.seen?.Contains(idea.configId) == true).Except(best)));
    }

    /// <summary>It can be researched, and its crop grows on this farm.</summary>
    static bool IsOpen(this ResearchPage self, ResearchItem idea) =>
        !idea.IsMax() && !self.IsPassed(idea) && idea.DocData is var row && row.Condition <= self.offeredLine
        && (row.Condition == 0 || self.GetWorld().GetComponent<ProductionLineComponent>().UnlockedLines().Any(line => line.itemId == row.Condition && line.UnlockedPlots().Any()));

    static bool IsPassed(this ResearchPage self, ResearchItem idea) =>
        idea.DocData is { Type: ResearchItemType.ProductionLinePrice } row && row.AddValue < Step * (1 + self.GetOneTypeSum(row.Type, row.Condition));

    /// <summary>Not even a new line will bring anything more.</summary>
    public static bool IsFinished(this ResearchPage self) => self.childList.All(idea => idea.IsMax() || self.IsPassed(idea));

    /// <summary>What has soonest earned its price; trifles only where nothing else is left. The cheapest comes first.</summary>
    static List<ResearchItem> Choose(this ResearchPage self, List<ResearchItem> open) =>
        [.. open.GroupBy(static idea => (idea.DocData.Type, idea.DocData.Condition))
            .Select(levels => levels.Select(idea => (Idea: idea, Wait: self.GetWait(idea))).OrderBy(static level => level.Wait == null).First())
            .OrderBy(static level => level.Wait ?? double.MaxValue).Take(Places).Select(static level => level.Idea).OrderBy(static idea => idea.DocData.Cost)];

    /// <summary>Seconds in which the farm earns its price, and those in which it brings that in again; null if the farm would not notice it.</summary>
    static double? GetWait(this ResearchPage self, ResearchItem idea)
    {
        double enough = Noticed * self.offeredIncome, gain = idea.DocData.Type == ResearchItemType.GenFlowerPblAdd ? enough : idea.GetGain();      // flowers are no income, and always welcome
        double price = idea.GetCostValue(CurrencyType.Money).doubleValue;
        return gain > 0 && gain >= enough ? price / self.offeredIncome + price / gain : null;
    }

    /// <summary>What can be paid and is no poor bargain beside all else that coins buy. The very first one is always worth a look, and so is what a quest asks for.</summary>
    public static IEnumerable<ResearchItem> GetWorthwhile(this ResearchPage self)
    {
        bool wanted = !self.childList.Exists(static idea => idea.IsMax()) || QuestHelper.GetCurQuest(self.DomainScene()) is { DocData.Type: QuestType.Research };
        return self.Offer().Where(idea => idea.CanLevelUp(CurrencyType.Money) && (wanted || BargainsSystem.IsGood(idea)));
    }
}
