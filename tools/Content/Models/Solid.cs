using System.Globalization;
using System.Numerics;
using System.Xml;
using System.Xml.Linq;
using SkiaSharp;

namespace Varnholt.Content;

/// <summary>One body of a model. It lies between two rings: a box and a post between their foot and top, a barrel and a wheel between their ends.</summary>
sealed class Solid
{
    const int Corner = 6;

    readonly XElement part;
    readonly string file;
    readonly Vector3 at, size;
    readonly float round, top;

    public Solid(XElement part, string file)
    {
        (this.part, this.file) = (part, file);
        if (part.Name.LocalName is not ("box" or "barrel" or "wheel" or "use")) throw Wrong("is not known; a model is made of box, barrel, wheel, use and part");
        at = Three("at");
        size = part.Name == "use" ? Vector3.One : Three("size");
        (round, top) = (Number("round", 0), Number("top", 1));
    }

    ContentError Wrong(string what) => new(file, ((IXmlLineInfo)part).LineNumber, $"<{part.Name}> {what}");
    Vector3 Three(string name) => (part.Attribute(name)?.Value ?? "").Split(' ') is [var x, var y, var z] ? new(Parse(x), Parse(y), Parse(z)) : throw Wrong($"needs {name}=\"x y z\"");
    float Number(string name, float otherwise) => part.Attribute(name) is { } number ? Parse(number.Value) : otherwise;
    float Parse(string text) => float.TryParse(text, CultureInfo.InvariantCulture, out float number) ? number : throw Wrong($"has no number in \"{text}\"");

    /// <summary>The box that it fills. A place is the middle of the foot, with wheels that of the axle.</summary>
    public (Vector3 Low, Vector3 High) Room
    {
        get
        {
            var foot = part.Name == "wheel" ? at - new Vector3(0, 0, size.Z / 2) : at;
            float wide = MathF.Max(1, top);
            return (foot - new Vector3(size.X * wide, size.Y * wide, 0) / 2, foot + new Vector3(size.X * wide / 2, size.Y * wide / 2, size.Z));
        }
    }

    /// <summary>Its outline at the foot (0), the top (1) or between, in the direction in which it is stretched.</summary>
    public IEnumerable<Vector3> Ring(float along)
    {
        float wide = 1 + (top - 1) * along;
        if (part.Name == "barrel") return Rounded(size.Y, size.Z, MathF.Min(size.Y, size.Z) / 2, 1).Select(p => at + new Vector3((along - .5f) * size.X, p.X, p.Y + size.Z / 2));
        if (part.Name == "wheel") return Rounded(size.X, size.Z, size.X / 2, 1).Select(p => at + new Vector3(p.X, (along - .5f) * size.Y, p.Y));
        return Rounded(size.X, size.Y, round, wide).Select(p => at + new Vector3(p, along * size.Z));
    }

    static IEnumerable<Vector2> Rounded(float length, float width, float round, float scale)
    {
        round = MathF.Min(round, MathF.Min(length, width) / 2);
        for (int i = 0; i < 4 * (Corner + 1); i++)
        {
            int corner = i / (Corner + 1);
            var (sin, cos) = MathF.SinCos((corner + i % (Corner + 1) / (float)Corner) * MathF.PI / 2);
            Vector2 middle = new((length / 2 - round) * (corner is 0 or 3 ? 1 : -1), (width / 2 - round) * (corner < 2 ? 1 : -1));
            yield return (middle + new Vector2(cos, sin) * round) * scale;
        }
    }

    public IEnumerable<XElement> Draw(Sight sight) => part.Name.LocalName switch
    {
        "use" => [Stand(sight)],
        "wheel" => [Body(sight, Ring(0).Concat(Ring(1)), Disc(sight, 1, 0), Disc(sight, .66f, 1), Disc(sight, .26f, 2))],
        "barrel" => [Body(sight, Barrel(), [.. Hoops(sight), .. Signs(sight)])],
        _ => [Body(sight, Ring(0).Concat(Ring(1)), [.. Sides(sight), .. Signs(sight), Top(sight)])],
    };

    XElement Body(Sight sight, IEnumerable<Vector3> corners, params XElement?[] faces) =>
        new("g", new XAttribute("data-paint", "inlay turn"), Shape(sight.Around(corners), 0), faces);

    XElement Shape(string path, float light, string? fill = null)
    {
        fill ??= part.Attribute("fill")?.Value ?? throw Wrong("needs a fill");
        var shape = new XElement("path", new XAttribute("fill", fill), new XAttribute("d", path));
        if (light != 0 && SKColor.TryParse(fill, out var colour)) shape.Add(new XAttribute("data-mix", $"#{(uint)Tint.Shade(colour, light) & 0xFFFFFF:X6} 1"));
        return shape;
    }

    // ---------- a box or post

    static readonly Vector3[] sides = [Vector3.UnitX, Vector3.UnitY, -Vector3.UnitX, -Vector3.UnitY];

    /// <summary>The even sides that are seen, darker the more they turn away.</summary>
    IEnumerable<XElement> Sides(Sight sight)
    {
        var (foot, head) = (Ring(0).ToArray(), Ring(1).ToArray());
        for (int i = 0; i < 4; i++)
        {
            // The side between two corners, with half of each.
            int from = (i * (Corner + 1) + Corner / 2 + foot.Length - Corner - 1) % foot.Length, to = i * (Corner + 1) + Corner / 2;
            float faces = sight.Faces(sides[i]);
            if (faces <= .02f || round >= MathF.Min(size.X, size.Y) / 2) continue;
            int count = (to - from + foot.Length) % foot.Length + 1;
            var edge = Enumerable.Range(0, count).Select(n => (from + n) % foot.Length).ToArray();
            yield return Shape(sight.Path([.. edge.Select(n => sight.Map(foot[n])), .. edge.Reverse().Select(n => sight.Map(head[n]))]), -.2f * (1 - faces));
        }
    }

    XElement Top(Sight sight)
    {
        var top = new XElement("g", Shape(sight.Path(Ring(1).Select(sight.Map)), .22f));
        if (part.Attribute("inside") is { } inside)
            top.Add(Shape(sight.Path(Ring(1).Select(p => sight.Map(at + (p - at) * new Vector3((size.X - 16) / size.X, (size.Y - 16) / size.Y, 1)))), 0, inside.Value));
        return top;
    }

    // ---------- a barrel or wheel

    /// <summary>Its ends are a little narrower.</summary>
    IEnumerable<Vector3> Barrel()
    {
        var middle = at + new Vector3(0, 0, size.Z / 2);
        float shoulder = MathF.Min(round, size.X / 2) / size.X;
        foreach (var (along, wide) in ((float, float)[])[(0, .78f), (shoulder * .35f, .93f), (shoulder, 1), (1 - shoulder, 1), (1 - shoulder * .35f, .93f), (1, .78f)])
            foreach (var point in Ring(along)) yield return new(point.X, middle.Y + (point.Y - middle.Y) * (round > 0 ? wide : 1), middle.Z + (point.Z - middle.Z) * (round > 0 ? wide : 1));
    }

    /// <summary>The sky's light along the upper side, the bands round it, and the end that is seen.</summary>
    IEnumerable<XElement> Hoops(Sight sight)
    {
        Vector3 above = at + new Vector3(0, 0, size.Z * .84f), reach = new(size.X / 2 - round * .7f, 0, 0), middle = at + new Vector3(0, 0, size.Z / 2);
        yield return Line(sight, [above - reach, above + reach], "#FFFFFF", size.Z * .14f, ".4");
        foreach (var band in part.Elements("band"))
        {
            var hoop = Ring(.5f).Select(p => p + new Vector3(Parse(band.Attribute("at")!.Value), 0, 0)).Where(p => sight.Sees(p - middle with { X = p.X })).ToList();
            int first = Enumerable.Range(0, hoop.Count).MaxBy(i => Vector3.Distance(hoop[i], hoop[(i + hoop.Count - 1) % hoop.Count]));
            yield return Line(sight, [.. hoop[first..], .. hoop[..first]], band.Attribute("fill")!.Value, Parse(band.Attribute("wide")?.Value ?? "11"), null);
        }
        if (MathF.Abs(sight.Faces(Vector3.UnitX)) < .02f) yield break;
        var end = Ring(sight.Faces(Vector3.UnitX) > 0 ? 1 : 0).Select(p => middle with { X = p.X } + (p - middle with { X = p.X }) * .72f);
        yield return Shape(sight.Path(end.Select(sight.Map)), .14f, part.Attribute("end")?.Value);
    }

    static XElement Line(Sight sight, IEnumerable<Vector3> points, string colour, float width, string? opacity) =>
        new("path", new XAttribute("stroke", colour), new XAttribute("stroke-width", width), opacity == null ? null : new XAttribute("opacity", opacity), new XAttribute("d", sight.Path(points.Select(sight.Map), open: true)));

    XElement? Disc(Sight sight, float part, int ring)
    {
        float side = sight.Faces(Vector3.UnitY) > 0 ? 1 : 0;
        if (MathF.Abs(sight.Faces(Vector3.UnitY)) < .02f) return null;
        string? fill = ring switch { 0 => null, 1 => this.part.Attribute("rim")?.Value ?? "#EC5F43", _ => "#FFBE2E" };
        return Shape(sight.Path(Ring(side).Select(p => sight.Map(new(at.X + (p.X - at.X) * part, p.Y, at.Z + (p.Z - at.Z) * part)))), ring == 0 ? .1f : 0, fill);
    }

    // ---------- what is painted on it, and what stands on it

    /// <summary>Flat shapes on the sides that are seen; what is on its "sides" reads the same from left and right.</summary>
    IEnumerable<XElement> Signs(Sight sight)
    {
        foreach (var sign in part.Elements("sign"))
            foreach (var normal in sign.Attribute("on")?.Value switch { "sides" => (Vector3[])[Vector3.UnitY, -Vector3.UnitY], "front" => [Vector3.UnitX], "back" => [-Vector3.UnitX], _ => throw Wrong("has a sign that is not on its sides, front or back") })
            {
                if (sight.Faces(normal) <= .02f) continue;
                string[] place = (sign.Attribute("at")?.Value ?? "0 0").Split(' ');
                var right = Vector3.Cross(Vector3.UnitZ, normal);
                bool mirrored = normal.Y > 0;
                var middle = at + normal * size / 2 + right * Parse(place[0]) * (mirrored ? -1 : 1) + Vector3.UnitZ * Parse(place[1]);
                Vector2 across = sight.MapDirection(right), down = sight.MapDirection(-Vector3.UnitZ), to = sight.Map(middle);
                yield return new XElement("g", new XAttribute("transform", string.Create(CultureInfo.InvariantCulture, $"matrix({across.X:0.###} {across.Y:0.###} {down.X:0.###} {down.Y:0.###} {to.X:0.##} {to.Y:0.##})")), sign.Elements());
            }
    }

    /// <summary>Another drawing, which looks at the viewer from all sides.</summary>
    XElement Stand(Sight sight)
    {
        var to = sight.Map(at);
        return new XElement("use", new XAttribute("href", part.Attribute("href")?.Value ?? throw Wrong("needs a href")),
            new XAttribute("transform", string.Create(CultureInfo.InvariantCulture, $"translate({to.X:0.##} {to.Y:0.##}) rotate({Number("turn", 0)}) scale({Number("scale", 1)})")));
    }
}
