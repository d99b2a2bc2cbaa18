namespace Varnholt.Engine;

/// <summary>Turns an expanded template into a plan and refuses whatever it does not understand.</summary>
sealed class Compiler(Vocabulary words, Reading reading, Theme theme)
{
    static readonly string[] placing = ["name", "at", "scale", "turn", "hidden", "layer"], boxing = ["to", "size", "pivot", "floats"];

    public Plan Compile(Tag tag, string? key = null)
    {
        var kind = words.FindObject(tag.Kind) ?? throw tag.Error($"<{tag.Kind}> is no object; there are {words.Objects} and use");
        tag = theme.Dress(tag);
        var parts = new List<(Type Type, List<Action<Component>> Set, string Element)>();
        foreach (var type in kind.Parts) parts.Add((type, [], tag.Kind));
        if (kind.Parts.Contains(typeof(Label))) AddText(parts, tag);
        foreach (var (name, value) in tag.Values)
            if (!placing.Contains(name) && !(kind.HasBox && boxing.Contains(name))) Set(parts, name, value, tag);

        var inner = new List<Plan>();
        foreach (var child in tag.Inner)
        {
            if (words.FindPart(child.Kind) is not { } type) inner.Add(Compile(child));
            else parts.Add((type, PartSetters(type, child), child.Kind));
        }

        return new Plan
        {
            Name = tag["name"] ?? key ?? tag.Kind,
            Box = kind.HasBox ? Placement.Read(tag, PictureSize(tag)) : null,
            Position = kind.HasBox ? default : Pair(tag, "at", 0),
            Scale = Pair(tag, "scale", 1),
            Turn = tag.Values.TryGetValue("turn", out var turn) ? (float)reading.Read(typeof(float), turn) : 0,
            Hidden = tag.Values.TryGetValue("hidden", out var hidden) && Reading.YesNo(hidden),
            Floats = tag.Values.TryGetValue("floats", out var floats) && Reading.YesNo(floats),
            Layer = tag["layer"],
            Parts = [.. parts.Select(p => new Plan.Part(words.Maker(p.Type), [.. p.Set]))],
            Inner = [.. inner],
        };
    }

    /// <summary>"text" is a key of the texts, "words" are the words themselves.</summary>
    void AddText(List<(Type Type, List<Action<Component>> Set, string Element)> parts, Tag tag)
    {
        var tagged = new List<Action<Component>>();
        if (tag.Values.Remove("text", out var text))
        {
            string key = reading.TextKey(text);
            tagged.Add(component => ((L10NTextTag)component).key = key);
            parts.Add((typeof(L10NTextTag), tagged, tag.Kind));
        }
        if (tag.Values.Remove("words", out var words))
            parts.Find(p => p.Type == typeof(Label)).Set.Add(label => ((Label)label).Text = words.Text);
    }

    /// <summary>
    /// What says nothing about its size is as large as its picture. Surfaces, whose pictures are made to be stretched,
    /// and all else fill their parent.
    /// </summary>
    Vector2? PictureSize(Tag tag) =>
        tag.Values.TryGetValue("sprite", out var value) && (Sprite)reading.Read(typeof(Sprite), value) is { } sprite
        && sprite.Slice == default ? sprite.Size : null;

    static Vector2 Pair(Tag tag, string name, float other) =>
        tag.Values.TryGetValue(name, out var value) ? Reading.Pair(value) : new(other);

    /// <summary>An attribute of the object belongs to the first of its components that knows it.</summary>
    void Set(List<(Type Type, List<Action<Component>> Set, string Element)> parts, string name, Tag.Value value, Tag tag)
    {
        foreach (var part in parts)
            if (words.SettersOf(part.Type).TryGetValue(name, out var setter))
            {
                part.Set.Add(setter.With(reading, value));
                return;
            }
        throw new TemplateError(value.Where, $"{tag} has no '{name}'; it knows {Known(parts.Select(p => p.Type))}");
    }

    List<Action<Component>> PartSetters(Type type, Tag part)
    {
        if (part.Inner.Count > 0) throw part.Inner[0].Error($"{part} is a part of the object round it and holds nothing itself");
        var known = words.SettersOf(type);
        var set = new List<Action<Component>>();
        foreach (var (name, value) in part.Values)
            set.Add(known.TryGetValue(name, out var setter)
            ? setter.With(reading, value)
            : throw new TemplateError(value.Where, $"{part} has no '{name}'; it knows {Known([type])}"));
        return set;
    }

    string Known(IEnumerable<Type> types) => string.Join(", ", types.SelectMany(t => words.SettersOf(t).Keys).Order());
}
