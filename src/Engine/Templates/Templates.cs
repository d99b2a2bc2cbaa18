namespace Varnholt.Engine;

/// <summary>
/// Windows, widgets and objects of the farm, each written in a file of its own (assets/templates/README.md tells how).
/// A template is read when it is first asked for; from then on making one costs no more than its nodes.
/// </summary>
public sealed class Templates
{
    readonly Dictionary<string, (string File, string Text)> sources = [];
    readonly Dictionary<string, Tag> tags = [];
    readonly Dictionary<string, Plan> plans = [];
    readonly Dictionary<string, int> holds = [];
    readonly Vocabulary words = new();
    readonly Theme theme = new();
    readonly Compiler compiler;

    internal Templates(AssetStore assets) => compiler = new Compiler(words, new Reading(assets, this, theme), theme);

    /// <summary>
    /// The words of a text's key in the player's language, or null if there is no such key. The game sets it before it
    /// makes anything.
    /// </summary>
    public Func<string, string?>? Texts
    {
        get;
        set
        {
            if (field == null) plans.Clear();      // their keys were not checked
            field = value;
        }
    }

    internal string Words(string key) => Texts == null ? key : Texts(key) ?? throw new KeyNotFoundException($"there is no text '{key}'");

    public IEnumerable<string> Keys => sources.Keys;
    public bool Has(string key) => sources.ContainsKey(key);

    /// <summary>Takes over a folder and those in it: theme.xml is the theme, any other file the template of that name.</summary>
    public void AddFolder(string folder)
    {
        foreach (string path in Directory.EnumerateFiles(folder, "*.xml", SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            string file = Path.GetRelativePath(folder, path), text = File.ReadAllText(path);
            if (Path.GetFileName(path) == "theme.xml") AddTheme(file, text);
            else Add(Path.GetFileNameWithoutExtension(path), file, text);
        }
    }

    public void Add(string key, string file, string text)
    {
        if (!sources.TryAdd(key, (file, text))) throw new TemplateError(file, $"the key '{key}' belongs to {sources[key].File} already");
    }

    public void AddTheme(string file, string text) => theme.Read(file, text);

    /// <summary>A new instance under a parent, with the placement that the template gives it.</summary>
    public Node Make(string key, Node parent) => PlanOf(key).Make(parent);

    /// <summary>Reads a template for somebody who will release it.</summary>
    public AssetHandle Load(string key) => new(this, key);

    /// <summary>The templates that somebody holds.</summary>
    public IReadOnlyCollection<string> Held => holds.Keys;

    internal void Hold(string key)
    {
        PlanOf(key);
        holds[key] = holds.GetValueOrDefault(key) + 1;
    }

    internal void LetGo(string key)
    {
        if (--holds[key] > 0) return;
        holds.Remove(key);
        plans.Remove(key);
        tags.Remove(key);
    }

    Plan PlanOf(string key)
    {
        if (plans.TryGetValue(key, out var plan)) return plan;
        var root = Find(key) ?? throw new KeyNotFoundException($"there is no template '{key}'");
        return plans[key] = compiler.Compile(new Expansion(Find).Expand(key, root), key);
    }

    Tag? Find(string key)
    {
        if (tags.TryGetValue(key, out var tag)) return tag;
        if (!sources.TryGetValue(key, out var source)) return null;
        return tags[key] = Tag.Read(source.File, source.Text);
    }
}
