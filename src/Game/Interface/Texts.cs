namespace Varnholt;

/// <summary>Forms that many texts share.</summary>
static class TextFormat
{
    public const string splashFormat = "{0}/{1}", mulFormat = "x{0}", levelFormat2 = "Lv.{0}", dollarFormat = "${0}";

    public static string TwoVarSplash(string a, string b) => $"{a}/{b}";
}

/// <summary>Values behind a small picture of what they count.</summary>
static class RichTextHelper
{
    public static string GetMoneyFormat(string value) => $"<sprite name={PictureKey.T_钱}>{value} ";
    public static string GetGemFormat(string value) => $"<sprite name={PictureKey.T_钻石}>{value} ";
    public static string GetAdFormat(string value) => $"<sprite name={PictureKey.T_广告}>{value} ";
    public static string GetAdTicketFormat(string value) => $"<sprite name={PictureKey.T_广告票}>{value} ";
    public static string GetTimeFormat(string value) => $"<sprite name={PictureKey.T_时间}>{value} ";
    public static string GetElectricFormat(int value) => $"{value} kW";

    /// <summary>In the first minutes parts of a coin count, too.</summary>
    public static string Rate(double money) => money < 10 ? $"{money:0.#}" : NumberUnitConversion.ToUnit(money);

    public static string Change(string now, string then) => $"{now}<sprite name={PictureKey.NextArrow}>{then}";

    /// <summary>A price as buttons show it.</summary>
    public static string Price(CurrencyInfo price) => price.type switch
    {
        CurrencyType.Money => GetMoneyFormat(NumberUnitConversion.ToUnit(price.doubleValue)),
        CurrencyType.Gem or CurrencyType.GemOrAd => GetGemFormat($"{price.value}"),
        CurrencyType.Ad => GetAdTicketFormat($"{price.value}"),
        _ => $"{price.value}",
    };

    /// <summary>Sets the words of a key, with values in their places. An empty key leaves the text alone.</summary>
    public static void SetTextByKey(this Label text, string? key, params object[] values)
    {
        if (!string.IsNullOrEmpty(key)) text.Text = L10NHelper.Text(key, values);
    }

    /// <summary>Sets the words of the key that the template gave this text, with values in their places.</summary>
    public static void SetTextL10N(this Label text, params object[] values) => text.SetTextByKey(text.Node.Get<L10NTextTag>()?.key, values);
}

static class L10NHelper
{
    /// <summary>The words of a key in the player's language. A key without words shows itself, so that it is noticed.</summary>
    public static string GetTextByLanguage(string key)
    {
        var texts = ConfigTablesComponent.Instance;
        return texts.CurrentLanguageType == LanguageType.Cn ? texts.TextL10NCn(key, key) : texts.TextL10NEn(key, key);
    }

    /// <summary>The same within a sentence: "Carrot", but "opens at carrot level 5".</summary>
    public static string Within(string key) => GetTextByLanguage(key).ToLowerInvariant();

    public static string Text(string key, params object[] values) =>
        values.Length == 0 ? GetTextByLanguage(key) : string.Format(GetTextByLanguage(key), values);
}
