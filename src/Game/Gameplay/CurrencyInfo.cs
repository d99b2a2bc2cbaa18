namespace Varnholt;

/// <summary>A price or a grant. Money counts in <see cref="doubleValue"/>, everything else in <see cref="value"/>.</summary>
struct CurrencyInfo
{
    public CurrencyType type;
    public double doubleValue;
    public int value;
}
