using System.Globalization;
using System.Reflection;

namespace Varnholt;

/// <summary>In the file, but no code reads it: the source tables leave the field, or the whole table, out.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Class)]
sealed class UnusedAttribute : Attribute;

/// <summary>What the content check knows besides the tables.</summary>
sealed record ConfigSurroundings(Tables Tables, AssetStore Assets);

/// <summary>A rule for a field's value, or for each value of a list.</summary>
abstract class FieldRuleAttribute : Attribute
{
    /// <summary>What is wrong with the value; null if nothing is.</summary>
    public abstract string? Fault(object value, ConfigSurroundings known);

    /// <summary>What takes the place of a saved value that breaks the rule.</summary>
    /// <param name="fresh">What a new object has there.</param>
    public virtual object Instead(object value, object fresh, ConfigSurroundings known) => fresh;

    /// <summary>Those that stand at a field. A number without bounds may be 0 or more.</summary>
    public static FieldRuleAttribute[] Of(FieldInfo field)
    {
        FieldRuleAttribute[] rules = [.. field.GetCustomAttributes<FieldRuleAttribute>()];
        var type = field.FieldType.IsArray
            ? field.FieldType.GetElementType()!
            : field.FieldType.IsGenericType ? field.FieldType.GetGenericArguments()[^1] : field.FieldType;
        bool number = !type.IsEnum && Type.GetTypeCode(type) is TypeCode.Int32 or TypeCode.Int64 or TypeCode.Single or TypeCode.Double;
        return number && !rules.Any(rule => rule is WithinAttribute or PositiveAttribute) ? [.. rules, WithinAttribute.NotNegative] : rules;
    }
}

/// <summary>A rule for a list as a whole.</summary>
abstract class ListRuleAttribute : Attribute
{
    public abstract string? Fault(Array list);
}

/// <summary>Bounds of a number, both allowed. Without this rule a number may be 0 or more.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class WithinAttribute(double least, double most = double.MaxValue) : FieldRuleAttribute
{
    public static readonly WithinAttribute NotNegative = new(0);

    public override string? Fault(object value, ConfigSurroundings known)
    {
        double number = Convert.ToDouble(value);
        return !(number >= least) ? $"{number} is less than {least}" : number <= most ? null : $"{number} is more than {most}";
    }

    public override object Instead(object value, object fresh, ConfigSurroundings known) => Convert.ToDouble(value) > most ? most : least;
}

/// <summary>A number above 0: a duration that would loop without end, a divisor, a price.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class PositiveAttribute : FieldRuleAttribute
{
    public override string? Fault(object value, ConfigSurroundings known) => Convert.ToDouble(value) > 0 ? null : $"{value} is not above 0";
}

/// <summary>The values that have a meaning here.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class OneOfAttribute(params object[] values) : FieldRuleAttribute
{
    public override string? Fault(object value, ConfigSurroundings known) =>
        values.Contains(value) ? null : $"{value} does nothing here: take {string.Join(" or ", values)}";
}

/// <summary>
/// The key of a row in another table; 0 is allowed where there may be none. At a saved class: the table in which each
/// of its entities has a row of its own.
/// </summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Class, AllowMultiple = true)]
sealed class RefersToAttribute<TTable>(bool orNone = false) : FieldRuleAttribute where TTable : MapTable
{
    public override string? Fault(object value, ConfigSurroundings known) =>
        orNone && value is 0 || known.Tables.Get<TTable>().Has(value) ? null : $"{typeof(TTable).Name} has no row {value}";

    public override object Instead(object value, object fresh, ConfigSurroundings known)
    {
        var table = known.Tables.Get<TTable>();
        return Fault(fresh, known) == null ? fresh : RecordSchema.Of(table.RecordType).Fields[0].GetValue(table.Records[0])!;
    }
}

/// <summary>A text that the game cannot do without, such as an event's name.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class FilledAttribute : FieldRuleAttribute
{
    public override string? Fault(object value, ConfigSurroundings known) => value is "" ? "is empty" : null;
}

/// <summary>Names a picture, or the part that is put into a longer key.</summary>
[AttributeUsage(AttributeTargets.Field, AllowMultiple = true)]
sealed class SpriteAttribute(string key = "{0}") : FieldRuleAttribute
{
    public override string? Fault(object value, ConfigSurroundings known) =>
        string.Format(CultureInfo.InvariantCulture, key, value) is var picture && known.Assets.HasSprite(picture)
        ? null
        : $"there is no picture '{picture}'";
}

/// <summary>Names a template.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class TemplateAttribute : FieldRuleAttribute
{
    public override string? Fault(object value, ConfigSurroundings known) =>
        known.Assets.Templates.Has((string)value) ? null : $"there is no template '{value}'";
}

/// <summary>Names a text, into which the game puts as many values as said here.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class TextAttribute(int values = 0) : FieldRuleAttribute
{
    public override string? Fault(object value, ConfigSurroundings known)
    {
        if (known.Tables.TbL10N.GetOrDefault((string)value) is not { } text) return $"there is no text '{value}'";
        for (int i = 0; i < values; i++)
            if (!text.TextEn.Contains($"{{{i}}}") || !text.TextCn.Contains($"{{{i}}}"))
                return $"the text '{value}' has no place for {{{i}}} in both languages";
        return null;
    }
}

/// <summary>How many values a list has at least and, if said, at most.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class LengthAttribute(int least, int most = int.MaxValue) : ListRuleAttribute
{
    public override string? Fault(Array list) =>
        list.Length < least
        ? $"needs {least} values and has {list.Length}"
        : list.Length <= most ? null : $"may have {most} values and has {list.Length}";
}

/// <summary>No value is less than the one before it.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class RisingAttribute : ListRuleAttribute
{
    public override string? Fault(Array list)
    {
        var numbers = list.Cast<object>().Select(Convert.ToDouble).ToArray();
        return numbers.Zip(numbers.Skip(1)).Any(pair => pair.Second < pair.First) ? "must not fall" : null;
    }
}

/// <summary>Chances of which one at most is met; the first case takes what they leave.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class ChancesAttribute : ListRuleAttribute
{
    public override string? Fault(Array list)
    {
        double sum = list.Cast<object>().Sum(Convert.ToDouble);
        return sum < 1 + 1e-5 ? null : $"the chances add up to {sum}, more than 1";
    }
}

/// <summary>The key of the next row in the same table. 0 ends the chain, which must not run in a circle.</summary>
[AttributeUsage(AttributeTargets.Field)]
sealed class NextAttribute : Attribute;

/// <summary>How many rows a table has at least and, if said, at most.</summary>
[AttributeUsage(AttributeTargets.Class)]
sealed class RowsAttribute(int least, int most = int.MaxValue) : Attribute
{
    public int Least => least;
    public int Most => most;
    public override string ToString() => least == most ? $"{least}" : most == int.MaxValue ? $"at least {least}" : $"{least} to {most}";
}

/// <summary>Code counts through this table's keys: they run on from this one without gaps, in the order of the file.</summary>
[AttributeUsage(AttributeTargets.Class)]
sealed class CountedFromAttribute(int first) : Attribute
{
    public int First => first;
}
