namespace Varnholt;

/// <summary>Large numbers with three digits and a unit: 1.23K, 45.6M.</summary>
static class NumberUnitConversion
{
    const double Step = 1000;

    public static string ToUnit(double value)
    {
        if (!double.IsFinite(value)) return "∞";
        if (value <= Step) return Math.Round(value, MidpointRounding.ToEven).ToString("F0");
        int units = 0;
        for (; value >= Step; value /= Step) units++;
        int digits = value < 10 ? 2 : value < 100 ? 1 : 0;
        return $"{Math.Round(value, digits, MidpointRounding.ToEven):G15}{GetUnit(units)}";
    }

    /// <summary>A price: rounded up, as what is there for it is cut off. Else both could show the same while a coin is missing.</summary>
    /// <param name="held">What it is paid from. If that is enough, though it would look like less, the price is cut off,
    /// too. What has only been counted up to the amount leaves that as it was told.</param>
    public static string Price(double value, double held = 0) =>
        held > value && Digits(held, Math.Floor) < Digits(value, Math.Ceiling) ? Held(value) : ToUnit(Digits(value, Math.Ceiling));
    public static string Held(double value) => ToUnit(Digits(value, Math.Floor));

    /// <summary>
    /// How far something has got on the way to an amount. A few coins towards millions are nothing yet: a number without
    /// a unit beside "5M" seems to be more than that.
    /// </summary>
    public static string Towards(double held, double wanted) =>
        TextFormat.TwoVarSplash(held >= wanted ? Price(wanted, held) : held < Step && wanted >= Step * Step ? "0" : Held(held),
        Price(wanted, held));

    /// <summary>Whole numbers, and the three digits that are shown of large ones.</summary>
    static double Digits(double value, Func<double, double> round)
    {
        if (!double.IsFinite(value)) return value;
        double last = Math.Pow(10,
            Math.Max(0, Math.Floor(Math.Log10(Math.Max(1, value))) - 2)), parts = value / last, whole = Math.Round(parts);
        return last * (Math.Abs(parts - whole) < 1e-9 ? whole : round(parts));      // 1.2 billions may be a trifle more as a fraction
    }

    /// <summary>The symbol for so many steps of a thousand. The table's last row is a spare.</summary>
    public static string GetUnit(int units) =>
        units >= 1 && units < Config.TbNumberUnit.DataList.Length ? Config.TbNumberUnit.Get(units - 1).Symbol : "";
}

enum ETimeFormatType
{
    None,
    One,      // "12.3s" behind a clock
    Two,      // "3": days, hours, minutes or seconds
    Three,      // "01H 01M"
    Four,      // "00H 01M 30S"
    Five,      // "02:05": minutes and seconds
    Six,      // "1.5": minutes
}

/// <summary>Durations, given in seconds.</summary>
static class TimeFormat
{
    public static string? Translate(ETimeFormatType type, double seconds) => type switch
    {
        ETimeFormatType.None => null,
        ETimeFormatType.One => ImageSecondFormat(seconds),
        ETimeFormatType.Two => OneUnitFormat(seconds),
        ETimeFormatType.Three => DayHourMinuteUnitFormatTwo(seconds),
        ETimeFormatType.Four => DayHourMinuteUnitFormatThree(seconds),
        ETimeFormatType.Five => MinuteSecondFormat(seconds),
        ETimeFormatType.Six => MinFormat(seconds),
        _ => throw new ArgumentOutOfRangeException(nameof(type), type, null),
    };

    static TimeSpan Span(double seconds) => TimeSpan.FromMilliseconds(Math.Round(seconds * 1000, MidpointRounding.AwayFromZero));

    /// <summary>Tenths of seconds behind a clock.</summary>
    public static string ImageSecondFormat(double seconds) =>
        RichTextHelper.GetTimeFormat(Seconds(Math.Truncate(Span(seconds).TotalSeconds * 10) / 10));
    public static string Seconds(double seconds) => L10NHelper.Text(TextKey.CommonSeconds, SecondsAlone(seconds));
    /// <summary>
    /// How long something takes to come, in whole seconds, minutes or hours: the nearest one, for who waits counts along.
    /// </summary>
    public static string Soon(double seconds) => seconds < 90 ? Seconds(Math.Ceiling(seconds))
        : seconds < 2 * 3600
        ? L10NHelper.Text(TextKey.HudMinutes, Math.Round(seconds / 60))
        : L10NHelper.Text(TextKey.HudHours, Math.Round(seconds / 3600));
    public static string SecondsAlone(double seconds) => seconds < 10 ? $"{seconds:0.##}" : $"{seconds:0.#}";

    static (int Count, string Unit) Largest(TimeSpan t) =>
        new[] { (t.Days, "days"), (t.Hours, "hours"), (t.Minutes, "minutes"),
        (t.Seconds, "seconds") }.FirstOrDefault(unit => unit.Item1 >= 1);

    /// <summary>The number of the largest unit alone; nothing for less than a second.</summary>
    public static string? OneUnitFormat(double seconds) => Largest(Span(seconds)) is (> 0, _) unit ? $"{unit.Count}" : null;
    /// <summary>The same with the unit: "3 hours".</summary>
    public static string? OneUnitFullFormat(double seconds) => Largest(Span(seconds)) is (> 0, _) unit ? $"{unit.Count} {unit.Unit}" : null;

    public static string DayHourMinuteUnitFormatTwo(double seconds) => Span(seconds) switch
    {
        { Days: >= 1 } t => $"{t.Days:D2}D {t.Hours:D2}H",
        { Hours: >= 1 } t => $"{t.Hours:D2}H {t.Minutes:D2}M",
        var t => $"{t.Minutes:D2}M {t.Seconds:D2}S",
    };

    public static string DayHourMinuteUnitFormatThree(double seconds) => Span(seconds) switch
    {
        { Days: >= 1 } t => $"{t.Days:D2}D {t.Hours:D2}H {t.Minutes:D2}M",
        var t => $"{t.Hours:D2}H {t.Minutes:D2}M {t.Seconds:D2}S",
    };

    public static string MinuteSecondFormat(double seconds) => $"{Span(seconds):mm\\:ss}";
    public static string HourMinuteSecondFormat(double seconds) => $"{Span(seconds):hh\\:mm\\:ss}";
    public static string MinFormat(double seconds) => $"{seconds / 60:0.#}";
}
