using System.Globalization;

namespace Varnholt;

/// <summary>
/// A small sum such as "60 * 1.6 ^ Level": numbers, the fields further left in the row, + - * / % ^, brackets, and the functions
/// below. What begins with a capital is a field, what begins with a small letter a function.
/// </summary>
ref struct Formula(ReadOnlySpan<char> text, Func<string, double> field)
{
    ReadOnlySpan<char> rest = text.TrimStart();
    readonly Func<string, double> field = field;

    public static double Calculate(string text, Func<string, double> field)
    {
        var formula = new Formula(text, field);
        double value = formula.Sum();
        if (!formula.rest.IsEmpty) throw new FormatException($"'{formula.rest}' is left over");
        return value;
    }

    double Sum()
    {
        double value = Product();
        while (true)
        {
            if (Take('+')) value += Product();
            else if (Take('-')) value -= Product();
            else return value;
        }
    }

    double Product()
    {
        double value = Power();
        while (true)
        {
            if (Take('*')) value *= Power();
            else if (Take('/')) value /= Power();
            else if (Take('%')) value %= Power();
            else return value;
        }
    }

    double Power()
    {
        double value = Atom();
        return Take('^') ? Math.Pow(value, Power()) : value;
    }

    double Atom()
    {
        if (Take('-')) return -Power();
        if (Take('(')) return InBrackets();
        int length = 0;
        while (length < rest.Length && (char.IsAsciiLetterOrDigit(rest[length]) || rest[length] == '.')) length++;
        if (length == 0)
            throw new FormatException(rest.IsEmpty ? "a number is missing at the end" : $"a number is missing before '{rest}'");
        string word = rest[..length].ToString();
        rest = rest[length..].TrimStart();
        if (char.IsAsciiLetterUpper(word[0])) return field(word);
        if (!char.IsAsciiLetterLower(word[0])) return double.Parse(word, CultureInfo.InvariantCulture);
        if (!Take('(')) throw new FormatException($"'{word}' needs brackets");
        double inner = InBrackets();
        return word switch
        {
            "floor" => Math.Floor(inner),
            "round" => Math.Round(inner),
            "nice" => Nice(inner),
            _ => throw new FormatException($"there is no function '{word}'")
        };
    }

    double InBrackets()
    {
        double value = Sum();
        return Take(')') ? value : throw new FormatException("a bracket is not closed");
    }

    /// <summary>Two digits and then zeros, as a price tag likes it.</summary>
    static double Nice(double value)
    {
        if (value < 10) return Math.Round(value);
        double step = Math.Pow(10, Math.Floor(Math.Log10(value)) - 1);
        return Math.Round(value / step) * step;
    }

    bool Take(char sign)
    {
        if (rest.IsEmpty || rest[0] != sign) return false;
        rest = rest[1..].TrimStart();
        return true;
    }
}
