namespace Varnholt;

/// <summary>
/// Money that waits in a thing on which the player reads how much it is. It grows with the income, but what he has read stays his for as long as he plays, also when a boost ends before his press.
/// </summary>
struct WaitingIncome
{
    double best;

    public CurrencyInfo Of(double seconds) => CurrencyInfo.Money(Math.Round((best = Math.Max(best, NumericalCalculationComponent.Instance.GetRealIncomeInSecond())) * seconds));
}

/// <summary>A price or a grant.</summary>
struct CurrencyInfo(CurrencyType type, int value)
{
    public CurrencyType type = type;
    /// <summary>The amount of money.</summary>
    public double doubleValue;
    /// <summary>The amount of anything else.</summary>
    public int value = value;

    public static CurrencyInfo Money(double amount) => new(CurrencyType.Money, 0) { doubleValue = amount };

    /// <summary>
    /// What the farm really earns in so many seconds, in whole coins. Who offers that makes it once, shows it and pays that very thing: income
    /// changes while an advertisement runs.
    /// </summary>
    public static CurrencyInfo OfIncome(double seconds) => Money(Math.Round(NumericalCalculationComponent.Instance.GetRealIncomeInSecond() * seconds));

    /// <summary>The same of what is promised for later: boosts will have ended by then.</summary>
    public static CurrencyInfo OfLastingIncome(double seconds) => Money(Math.Round(NumericalCalculationComponent.Instance.GetLastingIncome() * seconds));

    public static CurrencyInfo Gem(int amount) => new(CurrencyType.Gem, amount);

    /// <summary>A price from a table that has a column for each: money in one, all else in the other.</summary>
    public static CurrencyInfo Of(CurrencyType type, double amount) => type == CurrencyType.Money ? Money(amount) : new(type, (int)amount);
}
