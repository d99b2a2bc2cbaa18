/*
 * Gathers the parts of a figure and its skins from lines handed over one at a time. Read adds to
 * the figure's own parts until BeginSkin is called; from then on it fills the skin begun last.
 * Figure builds its nodes from Parts in their order, and takes a part's looks from the skin before
 * falling back to the part itself.
 */
namespace Varnholt.Engine;

/// <summary>The parts of a figure, from back to front, and its skins: what parts look like instead.</summary>
public sealed class FigurePlan
{
    /// <summary>
    /// Places are told as in drawings: 100 to a unit of the farm, y upwards, from the joint of the part that it hangs on.
    /// </summary>
    public sealed record Part(string Name, string? Sprite, string? Parent, Vector2 Place, float Turn, Vector2 Scale, Color Color,
        bool Hidden, string Where);

    readonly List<Part> parts = [];
    readonly Dictionary<string, Dictionary<string, Part>> skins = [];
    /// <summary>
    /// Null while the figure's own parts are read and not reset afterwards, so these must all come
    /// before the first skin.
    /// </summary>
    Dictionary<string, Part>? skin;

    public IReadOnlyList<Part> Parts => parts;
    public IReadOnlyDictionary<string, Dictionary<string, Part>> Skins => skins;

    internal void BeginSkin(Words line)
    {
        if (!skins.TryAdd(line[1], skin = [])) throw line.Error($"the skin '{line[1]}' is there twice");
    }

    internal void Read(Words line)
    {
        var part = ReadPart(line);
        if (skin != null)
        {
            // Figure dresses only the parts it has, so a skin entry under another name would not
            // show.
            if (parts.All(p => p.Name != part.Name)) throw line.Error($"the figure has no part '{part.Name}'");
            if (!skin.TryAdd(part.Name, part)) throw line.Error($"the skin has '{part.Name}' twice");
        }
        else if (parts.Any(p => p.Name == part.Name)) throw line.Error($"the part '{part.Name}' is there twice");
        else parts.Add(part);
    }

    static Part ReadPart(Words line)
    {
        // A skin's part starts from these defaults too and takes nothing over from the part it
        // replaces: without 'at' it lies at (0, 0).
        var part = new Part(line[0], line[1] == "-" ? null : line[1], null, default, 0, Vector2.One, Color.White, false, line.Where);
        for (int i = 2; i < line.Count; i++)
            switch (line[i])
            {
                // Not checked here, so a parent may come further down; Figure.Build looks it up
                // once all nodes exist.
                case "in": part = part with { Parent = line[++i] }; break;
                // Each ++i takes one word, left to right, leaving i on the last one used so that
                // the loop steps to the next keyword.
                case "at": part = part with { Place = new(line.Number(++i), line.Number(++i)) }; break;
                case "turn": part = part with { Turn = line.Number(++i) }; break;
                case "scale":
                    // A single number counts for both axes: 'scale 2 turn 30' gives (2, 2), as
                    // 'turn' is no number and is left for the loop.
                    float x = line.Number(++i), y = line.IsNumber(i + 1) ? line.Number(++i) : x;
                    part = part with { Scale = new(x, y) };
                    break;
                case "colour": part = part with { Color = line.Colour(line[++i]) }; break;
                case "hidden": part = part with { Hidden = true }; break;
                default: throw line.Error($"'{line[i]}' is none of in, at, turn, scale, colour, hidden");
            }
        return part;
    }
}
