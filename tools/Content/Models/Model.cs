using System.Xml;
using System.Xml.Linq;
using Varnholt.Engine;

namespace Varnholt.Content;

/// <summary>
/// A thing that turns on the farm, built of a few solids and drawn as it looks from the front in each direction. x points ahead,
/// y to its left, z up; 0 0 0 is the ground below its middle.
/// </summary>
sealed class Model
{
    const string Ending = ".model";

    /// <summary>What its parts may say of themselves. The flat shapes of a sign are checked with the drawing.</summary>
    const string Known = " ends href fill at size round top end scale wide on up ";

    /// <summary>What is lower than this throws the shade right below the thing.</summary>
    const float Low = 40;

    readonly List<Solid> solids = [];

    Model(string file) => Add(Read(file), file);

    /// <summary>
    /// The drawings of all models in a folder: key_0 heads away, each next one further to the left. What looks the same
    /// from both ends needs only half of them.
    /// </summary>
    public static IEnumerable<(string Key, string File, string Drawing)> DrawAll(string folder)
    {
        foreach (string file in Directory.EnumerateFiles(folder, "*" + Ending, SearchOption.AllDirectories).Order(StringComparer.Ordinal))
        {
            string? ends = Read(file).Attribute("ends")?.Value;
            if (ends == "none") continue;      // others are built on it
            var model = new Model(file);
            for (int i = 0; i < (ends == "alike" ? Turned.Quarter : 2 * Turned.Quarter - 1); i++)
            {
                string key = $"{Path.GetFileNameWithoutExtension(file)}_{i}";
                yield return (key, Path.Combine(Path.GetDirectoryName(file)!, key + ".svg"), model.Draw(new Sight(90 + Turned.TurnOf(i))));
            }
        }
    }

    static XElement Read(string file)
    {
        XElement model;
        try { model = XElement.Load(file, LoadOptions.SetLineInfo); }
        catch (Exception e) when (e is XmlException
        or IOException) { throw new ContentError(file, (e as XmlException)?.LineNumber ?? 1, e.Message); }
        var unknown = model.DescendantsAndSelf().Where(part => !part.Ancestors("sign").Any()).Attributes()
            .FirstOrDefault(word => !Known.Contains($" {word.Name} ", StringComparison.Ordinal));
        return unknown == null
            ? model
            : throw new ContentError(file, ((IXmlLineInfo)unknown).LineNumber, $"attribute '{unknown.Name}' is not known");
    }

    void Add(XElement model, string file)
    {
        foreach (var part in model.Elements())
        {
            if (part.Name != "part") { solids.Add(new Solid(part, file)); continue; }
            string other = Path.Combine(Path.GetDirectoryName(file)!, part.Attribute("href")?.Value + Ending);
            Add(Read(other), other);
        }
    }

    string Draw(Sight sight)
    {
        string shade = sight.Around(solids.Where(solid => solid.Room.Low.Z < Low).SelectMany(solid => solid.Ring(0))
            .Select(point => point with { Z = 0 }));
        var shapes = FromBehind(sight).Select(solid => solid.Draw(sight)).ToList();
        return new XElement("svg", new XAttribute("viewBox", sight.Frame), new XAttribute("data-paint", "turn"),
            new XAttribute("fill", "none"), new XAttribute("stroke-linecap", "round"),
            new XAttribute("stroke-linejoin", "round"),
            new XElement("path", new XAttribute("data-paint", "soft"), new XAttribute("fill", "#1F4A2C"), new XAttribute("opacity", ".5"),
            new XAttribute("d", shade)), shapes).ToString();
    }

    /// <summary>None before another that it may hide. Those that reach into each other keep the order of the file.</summary>
    IEnumerable<Solid> FromBehind(Sight sight)
    {
        var left = solids.ToList();
        while (left.Count > 0)
        {
            var next = left.Find(one => !left.Exists(other => other != one && sight.Hides(one.Room, other.Room))) ?? left[0];
            left.Remove(next);
            yield return next;
        }
    }
}
