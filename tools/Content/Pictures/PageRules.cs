using System.Globalization;
using System.IO.Enumeration;

namespace Varnholt.Content;

/// <summary>art/pages.txt: which pages a picture lies on and how large it is painted.</summary>
sealed class PageRules
{
    public sealed record Rule(string Pages, float Scale, string[] Which);

    readonly Rule[] rules;

    public PageRules(string file)
    {
        File = file;
        rules = [.. System.IO.File.ReadLines(file).Select(Read).OfType<Rule>()];
    }

    public string File { get; }

    /// <summary>Sorts names of pages into the order in which the game needs them.</summary>
    public IEnumerable<string> Order(IEnumerable<string> pages) =>
        pages.Order(StringComparer.Ordinal)
        .OrderBy(name => Array.FindIndex(rules, r => FileSystemName.MatchesSimpleExpression(r.Pages, name, false)));

    public Rule Find(string key, string picture)
    {
        string folder = Path.GetFileName(Path.GetDirectoryName(picture)!);
        var rule = rules.LastOrDefault(r => r.Which.Any(w => FileSystemName.MatchesSimpleExpression(w, key, false)))
            ?? rules.LastOrDefault(r => r.Which.Contains(folder))
            ?? throw new ContentError(picture, 1,
            $"no line of {Path.GetFileName(File)} fits: put the drawing into one of the theme folders");
        return rule with { Pages = rule.Pages.Replace("*", key.Split('_').ElementAtOrDefault(1), StringComparison.Ordinal) };
    }

    Rule? Read(string line, int index)
    {
        string[] words = line.Split((char[])[' ', '\t'], StringSplitOptions.RemoveEmptyEntries);
        if (words is [] || words[0].StartsWith('#')) return null;
        return words.Length > 2 && float.TryParse(words[1], CultureInfo.InvariantCulture, out float scale) && scale > 0
            ? new Rule(words[0], scale, words[2..])
            : throw new ContentError(File, index + 1, "a line has the pages, the pixels a unit, and folders or keys");
    }
}
