using System.Xml;
using System.Xml.Linq;

namespace Varnholt.Engine;

/// <summary>An element as it stands in its file: kind, attributes, what is in it. Each value knows where it was written.</summary>
sealed class Tag
{
    public readonly record struct Value(string Text, string Where);

    public required string Kind { get; init; }
    public required string Where { get; init; }
    public Dictionary<string, Value> Values { get; private init; } = [];
    public List<Tag> Inner { get; private init; } = [];

    public string? this[string name] => Values.TryGetValue(name, out var value) ? value.Text : null;

    public TemplateError Error(string what) => new(Where, what);

    public static Tag Read(string file, string text)
    {
        try { return Read(file, XDocument.Parse(text, LoadOptions.SetLineInfo).Root!); }
        catch (XmlException e) { throw new TemplateError($"{file}({e.LineNumber})", e.Message); }
    }

    static Tag Read(string file, XElement element)
    {
        string where = $"{file}({((IXmlLineInfo)element).LineNumber})";
        var tag = new Tag { Kind = element.Name.LocalName, Where = where };
        foreach (var attribute in element.Attributes()) tag.Values[attribute.Name.LocalName] = new(attribute.Value, where);
        foreach (var inner in element.Nodes())
        {
            if (inner is XElement child) tag.Inner.Add(Read(file, child));
            else if (inner is XText) throw tag.Error($"<{tag.Kind}> holds loose text; a text stands in an attribute");
        }
        return tag;
    }

    /// <summary>A copy to change, with {n} and {i} replaced if it is one of several.</summary>
    public Tag Copy(int? index = null)
    {
        var copy = new Tag { Kind = Kind, Where = Where, Values = new(Values) };
        if (index is { } i)
            foreach (var (name, value) in Values)
                if (value.Text.Contains('{'))
                copy.Values[name] = value with { Text = value.Text.Replace("{n}", $"{i + 1}").Replace("{i}", $"{i}") };
        foreach (var inner in Inner) copy.Inner.Add(inner.Copy(index));
        return copy;
    }

    /// <summary>Words and the key of a text replace each other.</summary>
    public void Replace(string name, Value value)
    {
        if (name == "words") Values.Remove("text");
        if (name == "text") Values.Remove("words");
        Values[name] = value;
    }

    public override string ToString() => $"<{Kind}{(this["name"] is { } name ? $" {name}" : "")}>";
}
