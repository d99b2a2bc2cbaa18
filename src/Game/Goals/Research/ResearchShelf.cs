namespace Varnholt;

/// <summary>
/// What is offered of all ideas: one for each crop or part of the sprinkler, the cheapest that the farm will notice.
/// What the player has seen keeps its place until he buys it, whatever the farm earns by then: he may be saving for it.
/// </summary>
static class ResearchShelf
{
    const int Places = 4;

    /// <summary>The part of the farm's income that an idea has to add. Trifles would fill the shelf for days, and hide those behind them.</summary>
    const double Noticed = .01;

    /// <summary>A price has to rise by this part: the small steps that were passed over add nothing beside a great one.</summary>
    const float Step = .1f;

    /// <summary>Seconds of income that the idea which adds most may lack: one can save for it.</summary>
    const double Saving = 600;

    /// <summary>It may be so many times worse for its price than the others, and adds so many times as much.</summary>
    const double Dearer = 2, Greater = 2;

    /// <summary>A farm that earns so many times as much notices other ideas.</summary>
    const double Grown = 1.2;

    public static List<ResearchItem> Offer(this ResearchPage self)
    {
        if (self.offeredLine != self.LastLine() || self.GetIncome() > Grown * self.offeredIncome) self.PopulateToUpgradeList();
        return self.childToUpgradeList;
    }

    static int LastLine(this ResearchPage self) => self.GetWorld().GetComponent<ProductionLineComponent>().GetLastUnlockChild()?.DocData.Id ?? 1;
    static double GetIncome(this ResearchPage self) => EarningsSystem.Arriving(self.GetWorld(), NumericalCalculationComponent.Instance.GetBearable(self.GetWorld()));

    /// <summary>The shelf is before the player's eyes.</summary>
    public static void See(this ResearchPage self, IEnumerable<ResearchItem> shelf) => self.seen = [.. shelf.Select(static idea => idea.configId)];

    public static void PopulateToUpgradeList(this ResearchPage self)
    {
        self.offeredLine = self.LastLine();
        self.offeredIncome = self.GetIncome();
        var open = self.childList.Where(self.IsOpen).ToList();
        var seen = (self.seen ?? []).Select(id => self.childList.Find(idea => idea.configId == id)).OfType<ResearchItem>().ToList();
        var kept = seen.Where(open.Contains).ToList();
        var added = self.Choose(open, kept);
        var shelf = seen.ConvertAll(idea => kept.Contains(idea) ? idea : Take(idea.IsLevelOf));
        for (int place = 0; place < shelf.Count; place++) shelf[place] ??= Take(static _ => true);
        self.childToUpgradeList.Clear();
        self.childToUpgradeList.AddRange(shelf.OfType<ResearchItem>().Concat(added));

        ResearchItem? Take(Predicate<ResearchItem> wanted)
        {
            var idea = added.Find(wanted);
            if (idea != null) added.Remove(idea);
            return idea;
        }
    }

    /// <summary>It can be researched, and its crop grows on this farm.</summary>
    static bool IsOpen(this ResearchPage self, ResearchItem idea) =>
        !idea.IsMax() && !self.IsPassed(idea) && idea.DocData is var row && row.Condition <= self.offeredLine
        && (row.Condition == 0 || self.GetWorld().GetComponent<ProductionLineComponent>().UnlockedLines().Any(line => line.itemId == row.Condition));

    static bool IsPassed(this ResearchPage self, ResearchItem idea) =>
        idea.DocData is { Type: ResearchItemType.ProductionLinePrice } row && row.AddValue < Step * (1 + self.GetOneTypeSum(row.Type, row.Condition));

    /// <summary>Not even a new line will bring anything more.</summary>
    public static bool IsFinished(this ResearchPage self) => self.childList.All(idea => idea.IsMax() || self.IsPassed(idea));

    /// <summary>For the free places: the cheapest, and one to save for; trifles only where nothing else is left.</summary>
    static List<ResearchItem> Choose(this ResearchPage self, List<ResearchItem> open, List<ResearchItem> kept)
    {
        int free = Places - kept.Count;
        if (free <= 0) return [];
        var levels = open.Where(idea => !kept.Exists(idea.IsLevelOf)).GroupBy(static idea => (idea.DocData.Type, idea.DocData.Condition))
            .Select(levels => levels.FirstOrDefault(self.IsNoticed) is { } noticed ? (Idea: noticed, IsTrifle: false) : (Idea: levels.First(), IsTrifle: true))
            .OrderBy(static level => (level.IsTrifle, level.Idea.DocData.Cost)).ToList();
        var chosen = levels.Take(free).Select(static level => level.Idea).ToList();
        if (levels.Count > free && !levels[free - 1].IsTrifle && GetGreatest(levels.Skip(free).Select(static level => level.Idea), kept.Concat(chosen).Select(Purchase.Of).ToList()) is { } greatest) chosen[^1] = greatest;
        return chosen;

        static ResearchItem? GetGreatest(IEnumerable<ResearchItem> others, List<Purchase> usual)
        {
            double reach = NumericHelper.GetMoney() + Saving * NumericalCalculationComponent.Instance.GetRealIncomeInSecond();
            double gain = Greater * usual.Max(static offer => offer.Gain), worth = usual.Max(static offer => offer.Worth) / Dearer;
            return others.Select(Purchase.Of).Where(offer => offer.Price <= reach && offer.Gain > gain && offer.Worth >= worth).DefaultIfEmpty().MaxBy(static offer => offer.Gain).Thing as ResearchItem;
        }
    }

    /// <summary>Flowers and the like are no income, and always welcome.</summary>
    static bool IsNoticed(this ResearchPage self, ResearchItem idea) =>
        idea.GetGain() is var gain && (gain > 0 ? gain >= Noticed * self.offeredIncome : idea.DocData.Type != ResearchItemType.ProductionLinePrice);

    /// <summary>What can be paid and is no poor bargain beside all else that coins buy. The very first one is always worth a look, and so is what a quest asks for.</summary>
    public static IEnumerable<ResearchItem> GetWorthwhile(this ResearchPage self)
    {
        bool wanted = !self.childList.Exists(static idea => idea.IsMax()) || QuestHelper.GetCurQuest(self.DomainScene()) is { DocData.Type: QuestType.Research };
        return self.Offer().Where(idea => idea.CanLevelUp(CurrencyType.Money) && (wanted || BargainsSystem.IsGood(idea)));
    }
}
