using System.Globalization;
using System.Xml;
using System.Xml.Linq;
using Varnholt.Engine;

namespace Varnholt.Content;

/// <summary>
/// A thing that turns on the farm, built of a few solids, and drawn from the front as it looks in each direction. x points
/// ahead, y to its left, z up; 0,0,0 is the ground below its middle.
/// </summary>
sealed class Model
{
    /// <summary>Parts of a model may be another one: its own file stands in for them.</summary>
    const string Ending = ".model";

    readonly string file;
    readonly List<Solid> solids = [];
    /// <summary>It has no front, so that half as many directions are enough.</summary>
    readonly bool alike;

    Model(string file)
    {
        this.file = file;
        var root = Read(file);
        alike = root.Attribute("ends")?.Value == "alike";
        Add(root);
    }

    /// <summary>The drawings of all models in a folder: key_0 heads away, and each next one further to the left.</summary>
    public static IEnumerable<(string Key, string File, string Drawing)> DrawAll(string folder)
    {
        foreach (string file in Directory.EnumerateFiles(folder, "*" + Ending, SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            if (Read(file).Attribute("part") != null) continue;
            var model = new Model(file);
            for (int i = 0; i <= Turned.Directions / (model.alike ? 4 : 2); i++)
            {
                string key = $"{Path.GetFileNameWithoutExtension(file)}_{i}";
                yield return (key, Path.Combine(Path.GetDirectoryName(file)!, key + ".svg"), model.Draw(new Sight(90 + i * 360f / Turned.Directions)));
            }
        }
    }

    static XElement Read(string file)
    {
        try { return XElement.Load(file, LoadOptions.SetLineInfo); }
        catch (XmlException e) { throw new ContentError(file, e.LineNumber, e.Message); }
    }

    void Add(XElement group)
    {
        foreach (var part in group.Elements())
            if (part.Name == "part") Add(Read(Path.Combine(Path.GetDirectoryName(file)!, part.Attribute("href")!.Value + Ending)));
            else solids.Add(new Solid(part, file));
    }

    string Draw(Sight sight)
    {
        var shapes = new List<XElement>();
        var open = solids.Select(solid => (Solid: solid, Room: solid.Room)).ToList();
        while (open.Count > 0)
        {
            int next = open.FindIndex(one => !open.Exists(other => other != one && sight.Hides(one.Room, other.Room)));
            shapes.AddRange(open[Math.Max(0, next)].Solid.Draw(sight));
            open.RemoveAt(Math.Max(0, next));
        }
        var ground = sight.Around(solids.Where(solid => solid.Room.Low.Z < 40).SelectMany(solid => solid.Ring(0)).Select(point => point with { Z = 0 }));
        float left = sight.Left - 6, top = sight.Top - 6, width = sight.Right + 6 - left, height = sight.Bottom + 8 - top;
        return new XElement("svg", new XAttribute("viewBox", string.Create(CultureInfo.InvariantCulture, $"{left:0} {top:0} {width:0} {height:0}")), new XAttribute("data-paint", "turn"),
            new XAttribute("fill", "none"), new XAttribute("stroke-linecap", "round"), new XAttribute("stroke-linejoin", "round"),
            new XElement("path", new XAttribute("data-paint", "soft"), new XAttribute("fill", "#1F4A2C"), new XAttribute("opacity", ".5"), new XAttribute("d", ground)), shapes).ToString();
    }
}
