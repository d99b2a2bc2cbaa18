namespace Varnholt.Tests.Interface;

public sealed class FormatTests : IDisposable
{
    readonly PlayedFarm farm = new();
    public void Dispose() => farm.Dispose();

    [Theory]
    [InlineData(0.5, "0")]
    [InlineData(2.5, "2")]
    [InlineData(999.5, "1000")]
    [InlineData(-5000, "-5000")]
    [InlineData(1000, "1000")]
    [InlineData(1000.4, "1K")]
    [InlineData(1234.5, "1.23K")]
    [InlineData(12_345, "12.3K")]
    [InlineData(123_456, "123K")]
    [InlineData(999_999, "1000K")]
    [InlineData(999.6e9, "1000B")]
    [InlineData(1_234_567, "1.23M")]
    [InlineData(double.MaxValue, "180dt")]
    [InlineData(double.PositiveInfinity, "∞")]
    public void Money_has_three_digits_and_a_unit(double value, string shown) => Assert.Equal(shown, NumberUnitConversion.ToUnit(value));

    [Theory]
    [InlineData(855.4e9, 855.2e9, "856B", "855B")]
    [InlineData(855e9, 854.6e9, "855B", "854B")]
    [InlineData(1.2e9, 1.199e9, "1.2B", "1.19B")]
    [InlineData(12.3, 12.2, "13", "12")]
    [InlineData(999.6e6, 999.5e6, "1B", "999M")]
    [InlineData(1000, 999.9, "1000", "999")]
    public void Coins_that_are_too_few_never_look_like_the_price(double price, double held, string told, string shown) =>
        Assert.Equal((told, shown, $"{shown}/{told}"),
        (NumberUnitConversion.Price(price), NumberUnitConversion.Held(held), NumberUnitConversion.Towards(held, price)));

    [Theory]
    [InlineData(2.092e6, 2.095e6, "2.09M")]
    [InlineData(60_620, 60_680, "60.6K")]
    [InlineData(12.3, 12.4, "12")]
    public void A_price_that_can_be_paid_never_looks_like_more_than_there_is(double price, double held, string told) =>
        Assert.Equal((told, told, $"{told}/{told}"),
        (NumberUnitConversion.Price(price, held), NumberUnitConversion.Held(held), NumberUnitConversion.Towards(held, price)));

    [Fact]
    public void A_price_stays_the_same_when_there_is_enough_for_it() =>
        Assert.Equal(("4.79K", "4.79K", "4.79K/4.79K"),
        (NumberUnitConversion.Price(4785, 0), NumberUnitConversion.Price(4785, 5000), NumberUnitConversion.Towards(5000, 4785)));

    [Fact]
    public void What_was_to_be_collected_is_no_less_once_it_is_there() =>
        Assert.Equal(("11.4T", "11.4T/11.4T"),
        (NumberUnitConversion.Price(11.35e12, 11.35e12), NumberUnitConversion.Towards(11.35e12, 11.35e12)));

    [Theory]
    [InlineData(11, 5e18, "0/5ab")]
    [InlineData(11, 20e3, "11/20K")]
    [InlineData(2.5e15, 5e18, "2.5aa/5ab")]
    public void A_few_coins_never_seem_to_be_more_than_the_millions_that_are_wanted(double held, double wanted, string told) =>
        Assert.Equal(told, NumberUnitConversion.Towards(held, wanted));

    [Theory]
    [InlineData(1, 12.37, "<sprite name=T_时间>12.3s ")]
    [InlineData(2, 259_200, "3")]
    [InlineData(2, .4, null)]
    [InlineData(3, 59.9996, "01M 00S")]
    [InlineData(3, 3661, "01H 01M")]
    [InlineData(3, 90_061, "01D 01H")]
    [InlineData(4, 0, "00H 00M 00S")]
    [InlineData(5, 3725, "02:05")]
    [InlineData(6, 90, "1.5")]
    [InlineData(6, 119, "2")]
    public void Durations_have_six_forms(int form, double seconds, string? shown) =>
        Assert.Equal(shown, TimeFormat.Translate((ETimeFormatType)form, seconds));

    [Theory]
    [InlineData(259_200, "3 days")]
    [InlineData(7300, "2 hours")]
    [InlineData(.4, null)]
    public void The_largest_unit_can_be_named(double seconds, string? shown) => Assert.Equal(shown, TimeFormat.OneUnitFullFormat(seconds));

    [Theory]
    [InlineData(50.2, "51s")]
    [InlineData(61, "61s")]      // not 2 min
    [InlineData(100, "2\u00A0min")]
    [InlineData(140, "2\u00A0min")]
    [InlineData(9000, "2\u00A0h")]
    public void A_wait_is_told_as_long_as_it_takes(double seconds, string shown) => Assert.Equal(shown, TimeFormat.Soon(seconds));
}
