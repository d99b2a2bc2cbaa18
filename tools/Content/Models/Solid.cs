using System.Globalization;
using System.Numerics;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;

namespace Varnholt.Content;

/// <summary>
/// One body of a model: a box or a post, which stands between its foot and its top; a barrel, which lies along the model; a wheel
/// across it. Or another drawing that stands there.
/// </summary>
sealed class Solid
{
    /// <summary>Steps in which a corner is rounded; a ring has four corners.</summary>
    const int Corner = 6, Quarter = Corner + 1;

    /// <summary>What turns away so far from the viewer is only a line.</summary>
    const float Edgewise = .02f;

    readonly XElement part;
    readonly string file, kind;
    readonly Vector3 at, size;
    readonly float round, top;

    public Solid(XElement part, string file)
    {
        (this.part, this.file, kind) = (part, file, part.Name.LocalName);
        if (kind is not ("box" or "barrel" or "wheel" or "use"))
            throw Wrong("is not known; a model is made of box, barrel, wheel, use and part");
        if (part.Elements().FirstOrDefault(static on => on.Name.LocalName is not ("band" or "sign")) is { } unknown)
            throw Wrong($"holds a {unknown.Name}; it may hold band and sign");
        at = Three(Word(part, "at"));
        size = kind == "use" ? default : Three(Word(part, "size"));
        (round, top) = (Number(part, "round", 0), Number(part, "top", 1));
    }

    // ---------- reading

    ContentError Wrong(string what) => new(file, ((IXmlLineInfo)part).LineNumber, $"<{part.Name}> {what}");
    string Word(XElement of, string name) => of.Attribute(name)?.Value ?? throw Wrong($"needs {name}");
    float Parse(string text) =>
        float.TryParse(text, CultureInfo.InvariantCulture, out float number) ? number : throw Wrong($"has no number in \"{text}\"");
    float Number(XElement of, string name, float otherwise) => of.Attribute(name) is { } number ? Parse(number.Value) : otherwise;
    Vector3 Three(string text) =>
        text.Split(' ') is [var x, var y, var z] ? new(Parse(x), Parse(y), Parse(z)) : throw Wrong($"needs three numbers, not \"{text}\"");

    // ---------- its shape

    /// <summary>The upright box that holds it. Its place is the middle of its foot, that of a wheel is its axle.</summary>
    public (Vector3 Low, Vector3 High) Room
    {
        get
        {
            var wide = size * new Vector3(MathF.Max(1, top), MathF.Max(1, top), 1) / 2;
            var middle = kind == "wheel" ? at : at + new Vector3(0, 0, size.Z / 2);
            return (middle - wide, middle + wide);
        }
    }

    /// <summary>Its outline at the foot or one end (0), at the top or the other end (1), or between.</summary>
    public IEnumerable<Vector3> Ring(float along) => kind switch
    {
        "barrel" => Rounded(size.Y, size.Z, size.Z).Select(p => at + new Vector3((along - .5f) * size.X, p.X, p.Y + size.Z / 2)),
        "wheel" => Rounded(size.X, size.Z, size.X).Select(p => at + new Vector3(p.X, (along - .5f) * size.Y, p.Y)),
        _ => Rounded(size.X, size.Y, round).Select(p => at + new Vector3(p * (1 + (top - 1) * along), along * size.Z)),
    };

    static IEnumerable<Vector2> Rounded(float length, float width, float round)
    {
        round = MathF.Min(round, MathF.Min(length, width) / 2);
        for (int i = 0; i < 4 * Quarter; i++)
        {
            int corner = i / Quarter;
            var (sin, cos) = MathF.SinCos((corner + i % Quarter / (float)Corner) * MathF.PI / 2);
            yield return new Vector2((length / 2 - round) * (corner is 0 or 3 ? 1 : -1), (width / 2 - round) * (corner < 2 ? 1 : -1))
                + new Vector2(cos, sin) * round;
        }
    }

    /// <summary>Draws a ring smaller about its own middle.</summary>
    static IEnumerable<Vector3> Shrunk(IEnumerable<Vector3> ring, float part)
    {
        var points = ring.ToArray();
        var middle = points.Aggregate(Vector3.Zero, (sum, point) => sum + point) / points.Length;
        return points.Select(point => middle + (point - middle) * part);
    }

    // ---------- drawing

    public XElement Draw(Sight sight) => kind switch
    {
        "use" => Drawing(sight),
        "wheel" => Body(sight, [.. Ring(0), .. Ring(1)], Discs(sight)),
        "barrel" => Body(sight, Staves(), [.. Hoops(sight), .. Signs(sight)]),
        _ => Body(sight, [.. Ring(0), .. Ring(1)], [.. Sides(sight), .. Signs(sight), Shape(sight.Path(Ring(1)), .22f)]),
    };

    /// <summary>The outline is painted as a body, and what is seen on it lies under its light.</summary>
    XElement Body(Sight sight, IEnumerable<Vector3> corners, IEnumerable<XElement> faces) =>
        new("g", new XAttribute("data-paint", "inlay turn"), Shape(sight.Around(corners), 0), faces);

    XElement Shape(string path, float light, string? fill = null)
    {
        fill ??= Word(part, "fill");
        return new("path", new XAttribute("fill", fill), new XAttribute("d", path),
            light != 0 && SKColor.TryParse(fill, out var colour)
            ? new XAttribute("data-mix", $"#{(uint)Tint.Shade(colour, light) & 0xFFFFFF:X6} 1")
            : null);
    }

    static XElement Line(string path, string colour, float width, float opacity = 1) =>
        new("path", new XAttribute("stroke", colour), new XAttribute("stroke-width", width), new XAttribute("opacity", opacity),
        new XAttribute("d", path));

    /// <summary>The even sides of a box, darker the more they turn away. What is quite round has none.</summary>
    IEnumerable<XElement> Sides(Sight sight)
    {
        if (round >= MathF.Min(size.X, size.Y) / 2) yield break;
        var (foot, head) = (Ring(0).ToArray(), Ring(1).ToArray());
        for (int side = 0; side < 4; side++)
        {
            float faces = sight.Faces(side switch { 0 => Vector3.UnitX, 1 => Vector3.UnitY, 2 => -Vector3.UnitX, _ => -Vector3.UnitY });
            if (faces <= Edgewise) continue;
            // From the middle of one corner to that of the next.
            int[] edge = [.. Enumerable.Range((side + 3) * Quarter + Corner / 2, Quarter + 1).Select(i => i % foot.Length)];
            yield return Shape(sight.Path([.. edge.Select(i => foot[i]), .. edge.Reverse().Select(i => head[i])]), -.2f * (1 - faces));
        }
    }

    /// <summary>A barrel's ends are a little narrower than its middle.</summary>
    IEnumerable<Vector3> Staves()
    {
        float shoulder = round / size.X;
        foreach (var (along, wide) in ((float, float)[])[(0, .78f), (shoulder * .35f, .93f), (shoulder, 1)])
            foreach (var point in Shrunk(Ring(along), wide).Concat(Shrunk(Ring(1 - along), wide))) yield return point;
    }

    /// <summary>The sky's light along a barrel, the bands round it, and the end that is seen.</summary>
    IEnumerable<XElement> Hoops(Sight sight)
    {
        Vector3 middle = at + new Vector3(0, 0, size.Z / 2), above = at
            + new Vector3(0, 0, size.Z * .84f), reach = new(size.X / 2 - round * .7f, 0, 0);
        yield return Line(sight.Path([above - reach, above + reach], open: true), "#FFFFFF", size.Z * .14f, .4f);
        foreach (var band in part.Elements("band"))
        {
            var seen = Ring(.5f).Where(point => sight.Sees(point - middle)).ToList();
            int first = Enumerable.Range(0, seen.Count).MaxBy(i => Vector3.Distance(seen[i], seen[(i + seen.Count - 1) % seen.Count]));
            var place = new Vector3(Parse(Word(band, "at")), 0, 0);
            yield return Line(sight.Path([.. seen[first..].Concat(seen[..first]).Select(point => point + place)], open: true),
                Word(band, "fill"), Number(band, "wide", 11));
        }
        float faces = sight.Faces(Vector3.UnitX);
        if (MathF.Abs(faces) > Edgewise)
            yield return Shape(sight.Path(Shrunk(Ring(faces > 0 ? 1 : 0), .72f)), .14f, part.Attribute("end")?.Value);
    }

    /// <summary>Tyre, rim and hub of a wheel.</summary>
    IEnumerable<XElement> Discs(Sight sight)
    {
        float faces = sight.Faces(Vector3.UnitY);
        if (MathF.Abs(faces) <= Edgewise) yield break;
        foreach (var (wide, fill) in ((float, string?)[])[(1, null), (.66f, "#EC5F43"), (.26f, "#FFBE2E")])
            yield return Shape(sight.Path(Shrunk(Ring(faces > 0 ? 1 : 0), wide)), fill == null ? .1f : 0, fill);
    }

    /// <summary>What is painted on its sides, its front or its back. On both sides it reads the same.</summary>
    IEnumerable<XElement> Signs(Sight sight)
    {
        foreach (var sign in part.Elements("sign"))
            foreach (var normal in Word(sign, "on") switch
            {
                "sides" => (Vector3[])[Vector3.UnitY, -Vector3.UnitY],
                "front" => [Vector3.UnitX],
                "back" => [-Vector3.UnitX],
                _ => throw Wrong("has a sign that is neither on its sides nor front or back"),
            })
            {
                if (sight.Faces(normal) <= Edgewise) continue;
                Vector2 across = sight.Way(Vector3.Cross(Vector3.UnitZ, normal)), down = sight.Way(-Vector3.UnitZ), to = sight.Map(at
                    + normal * size / 2 + Vector3.UnitZ * Parse(Word(sign, "up")));
                yield return new XElement("g",
                    Move($"matrix({across.X:0.###} {across.Y:0.###} {down.X:0.###} {down.Y:0.###} {to.X:0.##} {to.Y:0.##})"),
                    sign.Elements());
            }
    }

    /// <summary>It looks at the viewer whichever way the model heads.</summary>
    XElement Drawing(Sight sight)
    {
        var to = sight.Map(at);
        return new("use", new XAttribute("href", Word(part, "href")),
            Move($"translate({to.X:0.##} {to.Y:0.##}) scale({Number(part, "scale", 1)})"));
    }

    static XAttribute Move(FormattableString transform) => new("transform", transform.ToString(CultureInfo.InvariantCulture));
}
