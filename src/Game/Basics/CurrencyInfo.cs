namespace Varnholt;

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
    /// What the farm earns in so many seconds, in whole coins. Who offers that makes it once, shows it and pays that very
    /// thing: income changes while an advertisement runs.
    /// </summary>
    public static CurrencyInfo OfIncome(double seconds) =>
        Money(Math.Round(NumericalCalculationComponent.Instance.GetTotalIncomeInSecond() * seconds));

    public static CurrencyInfo Gem(int amount) => new(CurrencyType.Gem, amount);

    /// <summary>A price from a table that has a column for each: money in one, all else in the other.</summary>
    public static CurrencyInfo Of(CurrencyType type, double amount) => type == CurrencyType.Money ? Money(amount) : new(type, (int)amount);
}
