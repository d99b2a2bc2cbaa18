namespace Varnholt.Engine;

/// <summary>Writes out what a template says in short: widgets by key, changes within them, repetitions.</summary>
sealed class Expansion(Func<string, Tag?> find)
{
    readonly Stack<string> open = new();

    public Tag Expand(string key, Tag root)
    {
        if (open.Contains(key)) throw root.Error($"the widget '{key}' uses itself");
        open.Push(key);
        var whole = root.Copy();
        whole = Expand(whole);
        open.Pop();
        return whole;
    }

    Tag Expand(Tag tag)
    {
        if (tag.Kind == "use") return Use(tag);
        for (int i = 0; i < tag.Inner.Count; i++)
        {
            if (tag.Inner[i]["times"] is { } times) i = Repeat(tag.Inner, i, times) - 1;
            else tag.Inner[i] = Expand(tag.Inner[i]);
        }
        return tag;
    }

    /// <summary>Puts the copies in the place of the one; they are expanded as the loop comes by.</summary>
    static int Repeat(List<Tag> list, int at, string times)
    {
        var one = list[at];
        if (!int.TryParse(times, out int count) || count < 1) throw one.Error($"times=\"{times}\" is no number of repetitions");
        one.Values.Remove("times");
        list.RemoveAt(at);
        for (int i = 0; i < count; i++) list.Insert(at + i, one.Copy(i));
        return at;
    }

    Tag Use(Tag use)
    {
        string key = use["widget"] ?? throw use.Error("<use> names no widget");
        var root = find(key) ?? throw use.Error($"there is no widget '{key}'");
        var widget = Expand(key, root);
        foreach (var (name, value) in use.Values) if (name != "widget") widget.Replace(name, value);
        foreach (var inner in use.Inner)
        {
            if (inner.Kind == "set") Set(widget, key, inner);
            else widget.Inner.Add(Expand(inner));
        }
        return widget;
    }

    /// <summary>Changes an object inside the widget for this one use.</summary>
    void Set(Tag widget, string key, Tag set)
    {
        string path = set["path"] ?? throw set.Error("<set> needs the path of an object in the widget");
        var target = widget;
        foreach (string name in path.Split('/'))
            target = target.Inner.Find(t => t["name"] == name) ?? throw set.Error($"the widget '{key}' has no object '{path}'");
        foreach (var (name, value) in set.Values) if (name != "path") target.Replace(name, value);
        target.Inner.AddRange(Expand(set).Inner);
    }
}
