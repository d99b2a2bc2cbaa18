namespace Varnholt;

/// <summary>Where everything stands, in units of the farm: the numbers of assets/farm.</summary>
sealed class FarmPlan
{
    /// <summary>Where the sprinkler stands: rings of beds, railway and fence lie round it.</summary>
    public static readonly Vector2 Hub = new(0, 5);

    /// <param name="Width">How wide the bed is drawn.</param>
    /// <param name="Touch">The radius that a sprinkler or harvester has to reach.</param>
    /// <param name="Afar">Where it lies when the farm is seen from afar, and how many times as large what grows there is then.</param>
    public readonly record struct Bed(Vector2 At, float Width, float Touch, (Vector2 At, float Size) Afar);
    /// <param name="Soil">Of all its beds, when the farm is seen from afar.</param>
    public readonly record struct Line(Vector2 LittleSprinkler, Vector2 GiantCrop, float GiantWidth, Vector2 SeedButton,
        (string Picture, Vector2 At, float Turn) Soil);
    /// <param name="Template">Null as long as nobody has made one: then the place is an empty object.</param>
    public readonly record struct Place(string Path, Vector2 At, string? Template);

    readonly Dictionary<int, Bed> beds = [];
    readonly Dictionary<int, Line> lines = [];
    readonly List<Place> places = [];

    public IReadOnlyList<Place> Places => places;

    public static FarmPlan Read(AssetStore assets)
    {
        var plan = new FarmPlan();
        foreach (var row in Rows(assets, "beds"))
            plan.beds.Add((int)row.Number(0), new(Point(row, 1), row.Number(3), row.Number(4), (Point(row, 5), row.Number(7))));
        foreach (var row in Rows(assets, "lines"))
            plan.lines.Add((int)row.Number(0),
                new(Point(row, 1), Point(row, 3), row.Number(5), Point(row, 6), (row[8], Point(row, 9), row.Number(11))));
        foreach (var row in Rows(assets, "places")) plan.places.Add(new(row[0], Point(row, 1), row.Count > 3 ? row[3] : null));
        return plan;
    }

    public Bed BedOf(int plot) =>
        beds.TryGetValue(plot, out var bed) ? bed : throw new KeyNotFoundException($"assets/farm/beds.txt has no place for plot {plot}");
    public Line LineOf(int line) =>
        lines.TryGetValue(line, out var found)
            ? found
            : throw new KeyNotFoundException($"assets/farm/lines.txt has no places for line {line}");

    internal static IEnumerable<Words> Rows(AssetStore assets, string file) =>
        Words.Lines($"{file}.txt", File.ReadAllText(assets.FileOf("farm", file)));
    internal static Vector2 Point(Words row, int from) => new(row.Number(from), row.Number(from + 1));
}
