namespace Varnholt.Engine;

/// <summary>
/// What the code of a window or widget expects in its template: an object at a path, and a component on it (null: any
/// object will do).
/// </summary>
public readonly record struct Binding(string Path, Type? Component = null);

/// <summary>Finds out without showing anything whether templates can be made and hold what the code asks them for.</summary>
public sealed class TemplateCheck(AssetStore assets)
{
    readonly Stage stage = new(assets);

    /// <summary>
    /// Every template that cannot be read, with file and line, and what sinks with something or stands for a sign that is not
    /// there.
    /// </summary>
    public IEnumerable<string> Unreadable()
    {
        foreach (string key in assets.Templates.Keys)
        {
            var errors = new List<string>();
            try
            {
                var made = Make(key);
                FindOthers(made, errors);
                made.Destroy();
            }
            catch (TemplateError e) { errors.Add(e.Message); }
            foreach (string error in errors) yield return error;
        }
    }

    static void FindOthers(Node node, List<string> errors)
    {
        foreach (string path in node.Components.OfType<Control>().SelectMany(control => control.Sinks ?? []))
            if (node.FindAbove(path) == null) errors.Add($"{node}: no '{path}' that could sink with it");
        if (node.Get<Legible>()?.Instead is { } sign && node.FindAbove(sign)?.Get<Legible>() == null)
            errors.Add($"{node}: no legible '{sign}' for which it could stand from afar");
        foreach (var child in node.Children) FindOthers(child, errors);
    }

    /// <summary>Bindings that would find nothing. Paths count from the root of the template.</summary>
    public List<string> Missing(string key, IEnumerable<Binding> bindings)
    {
        if (!assets.Templates.Has(key)) return [$"there is no template '{key}'"];
        var made = Make(key);
        List<string> errors = [.. Missing(made, bindings).Select(what => $"{key}: {what}")];
        made.Destroy();
        return errors;
    }

    /// <summary>The same below an object that is there already.</summary>
    public static IEnumerable<string> Missing(Node root, IEnumerable<Binding> bindings) =>
        bindings.Select(binding => Missing(root, binding)).OfType<string>();

    static string? Missing(Node root, Binding binding)
    {
        var found = root.FindDeep(binding.Path);
        if (found == null) return $"no object '{binding.Path}'";
        if (binding.Component == null || found.Components.Any(binding.Component.IsInstanceOfType)) return null;
        string has = string.Join(", ", found.Components.Select(c => c.GetType().Name));
        return $"'{binding.Path}' is no {binding.Component.Name}, it has {(has == "" ? "no components" : has)}";
    }

    /// <summary>Below a hidden node, so that nothing of it wakes.</summary>
    Node Make(string key)
    {
        stage.Root.Active = false;
        return assets.Templates.Make(key, stage.Root);
    }
}
