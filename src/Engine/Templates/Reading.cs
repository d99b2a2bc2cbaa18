using System.Globalization;

namespace Varnholt.Engine;

/// <summary>Turns attributes into values; what cannot be read is an error with file and line.</summary>
sealed class Reading(AssetStore assets, Templates templates, Theme theme)
{
    static readonly Type[] known = [typeof(float), typeof(int), typeof(bool), typeof(string), typeof(Vector2), typeof(Area), typeof(Color),
        typeof(Sprite)];

    public static bool Understands(Type type) =>
        ListedIn(type) is { } item ? Understands(item) : type.IsEnum || known.Contains(Plain(type));

    static Type Plain(Type type) => Nullable.GetUnderlyingType(type) ?? type;
    static Type? ListedIn(Type type) =>
        type.IsGenericType && type.GetGenericTypeDefinition() == typeof(List<>) ? type.GenericTypeArguments[0] : null;

    public object Read(Type type, Tag.Value value)
    {
        if (ListedIn(type) is { } item) return ReadList(type, item, value);
        type = Plain(type);
        if (type == typeof(string)) return value.Text;
        if (type == typeof(float)) return Numbers(value, 1)[0];
        if (type == typeof(int)) return int.TryParse(value.Text, out int number) ? number : throw Wrong(value, "a whole number");
        if (type == typeof(bool)) return YesNo(value);
        if (type == typeof(Vector2)) return Pair(value);
        if (type == typeof(Area)) return Sides(value);
        if (type == typeof(Color)) return theme.Colour(value.Text, value.Where);
        if (type == typeof(Sprite)) return Picture(value);
        return Enum.TryParse(type, value.Text, ignoreCase: true, out object? named)
            ? named
            : throw Wrong(value, $"one of {string.Join(", ", Enum.GetNames(type))}");
    }

    /// <summary>Parted by blanks.</summary>
    System.Collections.IList ReadList(Type type, Type item, Tag.Value value)
    {
        var list = (System.Collections.IList)Activator.CreateInstance(type)!;
        foreach (string word in value.Text.Split(' ')) list.Add(Read(item, value with { Text = word }));
        return list;
    }

    public static TemplateError Wrong(Tag.Value value, string expected) => new(value.Where, $"'{value.Text}' is not {expected}");

    public static bool YesNo(Tag.Value value) => value.Text switch { "yes" => true, "no" => false, _ => throw Wrong(value, "yes or no") };

    /// <summary>"3 4", or "3" for both.</summary>
    public static Vector2 Pair(Tag.Value value)
    {
        var numbers = Numbers(value, 2);
        return new(numbers[0], numbers[1]);
    }

    /// <summary>"left bottom right top", "sideways upright" or one for all sides.</summary>
    static Area Sides(Tag.Value value)
    {
        if (value.Text.Split(' ').Length == 4)
        {
            var sides = Numbers(value, 4);
            return new(sides[0], sides[1], sides[2], sides[3]);
        }
        var pair = Pair(value);
        return new(pair.X, pair.Y, pair.X, pair.Y);
    }

    /// <summary>A single number stands for as many as are wanted.</summary>
    static float[] Numbers(Tag.Value value, int count)
    {
        var words = value.Text.Split(' ');
        if (words.Length != count && words.Length != 1) throw Wrong(value, count == 1 ? "a number" : $"{count} numbers");
        var numbers = new float[count];
        for (int i = 0; i < count; i++)
            if (!float.TryParse(words[Math.Min(i, words.Length - 1)], NumberStyles.Float, CultureInfo.InvariantCulture, out numbers[i]))
                throw Wrong(value, "a number");
        return numbers;
    }

    /// <summary>The key of a text that exists.</summary>
    public string TextKey(Tag.Value value) =>
        templates.Texts == null || templates.Texts(value.Text) != null
        ? value.Text
        : throw new TemplateError(value.Where, $"there is no text '{value.Text}'");

    Sprite Picture(Tag.Value value) =>
        assets.HasSprite(value.Text)
        ? assets.Sprite(value.Text)
        : throw new TemplateError(value.Where, $"there is no picture '{value.Text}'");
}
