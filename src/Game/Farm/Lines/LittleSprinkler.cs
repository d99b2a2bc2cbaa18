namespace Varnholt;

struct ProductionLineSHStart { public ProductionLine data; }
/// <summary>It has just watered its beds.</summary>
struct ProductionLineSHWater { public ProductionLine data; }
/// <summary>It has no water, and has had some until now or not since the game was started.</summary>
struct ProductionLineSHFinish { public ProductionLine data; public bool ran; }

/// <summary>A sprinkler for one line and the one before it. It runs for a while each time it is bought.</summary>
static class LittleSprinklerSystem
{
    static TbProductionLineConfig Rules => Config.TbProductionLineConfig;

    public static bool IsFirstSH(this ProductionLine self) => self.GetParent<ProductionLineComponent>().unlockSHCount == 0;
    public static bool SHHasTimer(this ProductionLine self) => self.shTime > 0;
    public static float GetDuration(this ProductionLine self) => self.shDuration;
    /// <summary>Seconds that the next run will last.</summary>
    public static float GetNextDuration(this ProductionLine self) => self.IsFirstSH() ? Rules.FirstSHDuration : Rules.SHDuration;
    public static string GetSHSprite(EntityScene scene) => FarmBonus.GoldenSprinkler(scene) ? "Prop_GoldenSprinkler" : "LittleSprinkler";

    /// <summary>It stands between two lines and waters both.</summary>
    public static IEnumerable<ProductionLine> LinesOfSH(this ProductionLine self)
    {
        if (self.LineBefore() is { } before) yield return before;
        yield return self;
    }

    static ProductionLine? LineBefore(this ProductionLine self) => self.GetParent<ProductionLineComponent>().GetChild(self.DocData.Id - 1);

    /// <summary>Its own runs, or that of the next line, which stands between both.</summary>
    public static bool HasSHWater(this ProductionLine self) =>
        self.SHHasTimer() || self.GetParent<ProductionLineComponent>().GetChild(self.DocData.Id + 1) is { } next && next.SHHasTimer();

    /// <summary>Some plots bring the offer of a little sprinkler to their line. True if this one did.</summary>
    public static bool OfferSH(this ProductionLine self, Producer bought)
    {
        if (self.activeSH || !BringsSH(bought)) return false;
        return self.activeSH = true;
    }

    static bool BringsSH(Producer plot) => Rules.SHProductionLineIds.Contains(plot.DocData.Id);

    /// <summary>Sooner or later one stands there.</summary>
    public static bool HasSHPlace(this ProductionLine self) => self.AllPlots().Any(BringsSH);

    /// <summary>Of a farm's first run.</summary>
    public static CurrencyInfo Price => CurrencyInfo.Money(Rules.UnlockSHCost);

    public static bool BuySH(this ProductionLine self)
    {
        if (!self.IsFirstSH() || !NumericHelper.CostCurrency(Price)) return false;
        self.UnlockSH();
        return true;
    }

    /// <summary>What a bed drinks of so much water a second: of the last fall before its plant grows, a quarter is lost on average.</summary>
    public static float GetDrunk(float water, int need) => water * need / (need + water * Interval / 4);

    /// <summary>What it adds to the farm's income in a second while it runs, by the beds that it waters.</summary>
    /// <param name="besides">So much more falls there from the sprinkler by then.</param>
    static double GetSHGain(this ProductionLine self, bool golden, float besides = 0)
    {
        float water = GetSHWater(golden) / Interval;
        return self.GetShowerGain(water, besides) + (self.LineBefore()?.GetShowerGain(water, besides) ?? 0);
    }

    /// <summary>What the next run will add. The sprinkler's next arm leaves little of that: where the player can have it before an advertisement has paid off, he is promised no more than will come then.</summary>
    static double GetNextSHGain(this ProductionLine self)
    {
        var scene = self.DomainScene();
        float arm = self.IsFirstSH() || self.DocData.Region != FarmRegion.Hub ? 0 : self.GetWorld().GetComponent<RotaryStickComponent>()
            .GetWaterOfNextArm(BargainsSystem.GetCoins(scene) + Rules.SHDuration * NumericalCalculationComponent.Instance.GetRealIncomeInSecond());
        return self.GetSHGain(FarmBonus.GoldenSprinkler(scene), arm);
    }

    static double GetShowerGain(this ProductionLine self, float water, float besides)
    {
        double sum = 0;
        if (self.DocItem == null) return sum;
        // Without helpers: a note about the offer asks in each frame, and that must leave no garbage.
        foreach (var bed in self.Plots().GetUnlockChildDict().list) sum += NumericalCalculationComponent.Instance.GetShowerGain((Producer)bed, water, besides);
        return sum;
    }

    /// <summary>Of the farm's income, so much is missed when it is gone.</summary>
    const double Missed = .1;

    /// <summary>While it runs, a good part of all income is its work.</summary>
    public static bool IsSHMissed(this ProductionLine self) =>
        self.GetSHGain(FarmBonus.GoldenSprinkler(self.DomainScene())) > Missed * NumericalCalculationComponent.Instance.GetRealIncomeInSecond();

    /// <summary>What little sprinklers shed on each of a line's beds in a second.</summary>
    public static float GetSHWaterNow(this ProductionLine self) => self.HasSHWater() ? self.GetSHWater() / Interval : 0;

    /// <summary>What the next run brings in.</summary>
    public static double GetSHYield(this ProductionLine self) => EarningsSystem.During(self.DomainScene(), self.GetNextDuration(), self.GetNextSHGain());

    /// <summary>What is left of that when the price is paid; an advertisement costs no money.</summary>
    public static double GetSHProfit(this ProductionLine self) => self.LessPrice(self.GetSHYield());
    static double LessPrice(this ProductionLine self, double yield) => yield - (self.IsFirstSH() ? Price.doubleValue : 0);

    /// <summary>So many times as much as was told is another promise. Downwards far less is enough: hardly more than comes may be told.</summary>
    const double More = 2, Less = 1.05;

    /// <summary>The same as it is told: it keeps still while the offer stands, unless the farm has become another one.</summary>
    public static double GetSHPromise(this ProductionLine self)
    {
        double yield = self.GetSHYield();
        if (yield > More * self.shPromise || yield * Less < self.shPromise) self.shPromise = yield;
        return self.LessPrice(self.shPromise);
    }

    /// <summary>What the next run costs, and adds to the income while it lasts.</summary>
    public static Purchase OfferRun(this ProductionLine self) =>
        new(self, self.IsFirstSH() ? Price : new(CurrencyType.Ad, 1), self.GetNextSHGain());

    /// <summary>What a golden one would add to a run for good, whatever boosts there are just now.</summary>
    public static double GetGoldenGain(this ProductionLine self) => self.GetNextDuration() * (self.GetSHGain(golden: true) - self.GetSHGain(golden: false));

    /// <summary>With each run it adds at least what the farm earns during an advertisement: nobody is told of less as of something great.</summary>
    public static bool IsGoldenNoticed(World farm) => FindBestSH(farm)?.GetGoldenGain() >= UISponsor.Seconds * NumericalCalculationComponent.Instance.GetLastingIncome();

    /// <summary>Where a run brings in most; null before there is any.</summary>
    public static ProductionLine? FindBestSH(World farm) => farm.GetComponent<ProductionLineComponent>().AllLines().Where(static line => line.activeSH).MaxBy(GetSHYield);

    /// <summary>A run has to bring in as much as the farm does in so many seconds to be worth a thought.</summary>
    const double Least = 5;
    /// <summary>Seconds in which hands rest for an advertisement.</summary>
    const double Advertisement = 30;
    /// <summary>And those of the whole farm's work that it has to bring at least, and as long as the offer stands: the farm stands still meanwhile, and what is given for that must be worth clearly more.</summary>
    const double Trifle = 1.7 * UISponsor.Seconds, Loss = 1.4 * UISponsor.Seconds;

    /// <summary>An offer that stands ends only when it has become so small a part of what it had to be: purchases beside it change that a little.</summary>
    const double Stays = .5;

    /// <summary>It can be started and is worth it: what is paid for the first one comes back twice.</summary>
    public static bool IsSHOffered(this ProductionLine self)
    {
        if (!self.activeSH || self.SHHasTimer()) return false;
        if (self.shStands) return self.IsFirstSH() ? self.GetSHProfit() > 0 : self.IsSHWorth(AdComponent.Instance.IsRewardAdEnable() ? Loss : Stays * Least);
        if (self.IsFirstSH()) return self.GetSHProfit() >= Price.doubleValue;
        if (AdComponent.Instance.IsRewardAdEnable() && (!self.IsSHWorth(Trifle) || self.GetSHYield() < Advertisement * NumericalCalculationComponent.Instance.GetHandIncome(self.GetWorld()))) return false;
        return self.IsSHWorth(Least);
    }

    /// <summary>Of the whole farm's work: so much is worth a sign that is seen from anywhere.</summary>
    const double Notable = 15;

    /// <param name="before">It was when somebody last looked: such a sign must not come and go.</param>
    public static bool IsSHNotable(this ProductionLine self, bool before) => self.IsSHWorth(before ? Stays * Notable : Notable);

    /// <summary>The next run brings in as much as the whole farm in so many seconds.</summary>
    public static bool IsSHWorth(this ProductionLine self, double seconds) => self.GetSHYield() >= seconds * NumericalCalculationComponent.Instance.GetRealIncomeInSecond();

    static float Interval => Math.Max(.1f, Rules.SHAddWaterDuration);

    static int GetSHWater(this ProductionLine self) => GetSHWater(FarmBonus.GoldenSprinkler(self.DomainScene()));
    static int GetSHWater(bool golden) => (int)(golden ? Config.TbStoreSpecialItemConfig.GoldSHValue * (int)Rules.SHAddWater : Rules.SHAddWater);

    /// <summary>Starts a run, which was paid with money or an advertisement.</summary>
    public static void UnlockSH(this ProductionLine self)
    {
        self.shTime = self.shDuration = self.GetNextDuration();
        self.shPromise = 0;
        self.GetParent<ProductionLineComponent>().unlockSHCount++;
        self.StartSH().Forget();
    }

    [FarmShown(2)]
    public static void StartAllSH(World farm)
    {
        foreach (var line in farm.GetComponent<ProductionLineComponent>().AllLines()) line.StartSH().Forget();
    }

    /// <summary>Waters at once and then at intervals, until the time is used up; also goes on with a run of the last game.</summary>
    public static async Task StartSH(this ProductionLine self)
    {
        self.Publish(new ProductionLineSHStart { data = self });      // also when it is filled again while its last drops fall
        if (self.shRunning) return;
        self.shRunning = true;
        bool ran = self.shTime > 0;
        while (self.shTime > 0 && !self.IsDisposed)
        {
            self.SH();
            self.shTime = Math.Max(0, self.shTime - Interval);      // a save with less than nothing would be doubted
            await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync(Interval * 1000);
        }
        self.shRunning = false;
        if (!self.IsDisposed) self.Publish(new ProductionLineSHFinish { data = self, ran = ran });
    }

    static void SH(this ProductionLine self)
    {
        foreach (var line in self.LinesOfSH()) line.AddProductionLineWater(self.GetSHWater());
        self.Publish(new ProductionLineSHWater { data = self });
    }

    static void AddProductionLineWater(this ProductionLine self, int water)
    {
        if (self.IsUnlockBigFruit()) { self.GetComponent<BigFruit>().AddWater(water).Forget(); return; }
        foreach (var plot in self.AllPlots()) plot.AddWater(water).Forget();
    }
}
