using Varnholt.Engine;

namespace Varnholt.Content;

/// <summary>
/// What must hold between templates, tables, pictures, sounds and code. Every build ends with it and fails with it.
/// A new rule is a method of a class in this folder and a line in <see cref="Rules"/>.
/// </summary>
static class Check
{
    static readonly Action<AssetStore, Mistakes>[] Rules =
    [
        TemplateRules.AllCanBeMade,
        BindingRules.CodeFindsItsObjects,
        BindingRules.FarmHasItsPlaces,
        ClipRules.FiguresMove,
        ClipRules.TemplatesMove,
        ClipRules.EffectsAreSound,
    ];

    public static void Run(string content, Mistakes mistakes)
    {
        var assets = AssetStore.Load(content, half: true);
        foreach (var rule in Rules)
            try { rule(assets, mistakes); }
            // a file that cannot be read was told by its own rule
            catch (Exception e) when (e is ClipError or TemplateError && mistakes.Any) { }
    }
}
