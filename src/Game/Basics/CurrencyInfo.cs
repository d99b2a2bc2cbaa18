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
    public static CurrencyInfo Gem(int amount) => new(CurrencyType.Gem, amount);

    /// <summary>A price from a table that has a column for each: money in one, all else in the other.</summary>
    public static CurrencyInfo Of(CurrencyType type, double amount) => type == CurrencyType.Money ? Money(amount) : new(type, (int)amount);
}
