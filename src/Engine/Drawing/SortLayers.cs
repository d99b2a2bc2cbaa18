namespace Varnholt.Engine;

/// <summary>The layers of the farm, from back to front. Within a layer the order decides, then the age of the node.</summary>
public static class SortLayers
{
    /// <summary>What lies still: it is kept as one picture and painted anew only when something in it changes.</summary>
    public const string Ground = "ground";
    public const string Plants = "植物", Objects = "物体";
    public const string Effects = "effects";
    /// <summary>Buttons, bars and texts that stand in the farm.</summary>
    public const string Canvas = "canvas";

    static readonly string[] names = [Ground, Plants, Objects, Effects, Canvas];

    internal const int Still = 0;
    internal static readonly int AtPlants = Place(Plants), AtObjects = Place(Objects), AtCanvas = Place(Canvas);

    internal static int Place(string name) => Array.IndexOf(names, name) is >= 0 and var place
        ? place
        : throw new ArgumentException($"the farm has no layer '{name}', only {string.Join(", ", names)}");

    internal static string Name(int place) => names[place];
}
