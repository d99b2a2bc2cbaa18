namespace Varnholt.Engine;

/// <summary>Named colours, and looks: attributes and parts that many objects share.</summary>
sealed class Theme
{
    readonly Dictionary<string, Color> colours = [];
    readonly Dictionary<string, Tag> looks = [];

    public void Read(string file, string text)
    {
        foreach (var tag in Tag.Read(file, text).Inner)
        {
            string name = tag["name"] ?? throw tag.Error($"<{tag.Kind}> has no name");
            bool known = tag.Kind switch
            {
                "color" => !colours.TryAdd(name, Colour(tag["value"] ?? "", tag.Where)),
                "look" => !looks.TryAdd(name, tag),
                _ => throw tag.Error($"a theme holds <color> and <look>, not <{tag.Kind}>"),
            };
            if (known) throw tag.Error($"'{name}' is there twice");
        }
    }

    /// <summary>A name of the theme, #RRGGBB or #RRGGBBAA.</summary>
    public Color Colour(string text, string where) => colours.TryGetValue(text, out var colour) ? colour
        : HexColour.Read(text) ?? throw new TemplateError(where, $"'{text}' is neither a colour of the theme nor #RRGGBB");

    /// <summary>
    /// The object with the attributes and parts of its looks; its own words count more, later looks more than earlier
    /// ones.
    /// </summary>
    public Tag Dress(Tag tag)
    {
        if (tag["look"] is not { } names) return tag;
        var dressed = new Tag { Kind = tag.Kind, Where = tag.Where };
        foreach (string name in names.Split(' ')) Wear(dressed, name, tag);
        foreach (var (name, value) in tag.Values) if (name != "look") dressed.Values[name] = value;
        dressed.Inner.AddRange(tag.Inner);
        return dressed;
    }

    void Wear(Tag dressed, string name, Tag wearer)
    {
        if (!looks.TryGetValue(name, out var look)) throw wearer.Error($"the theme has no look '{name}'");
        if (look["like"] is { } other) Wear(dressed, other, look);
        foreach (var (key, value) in look.Values) if (key is not ("name" or "like")) dressed.Values[key] = value;
        dressed.Inner.AddRange(look.Inner);
    }
}
