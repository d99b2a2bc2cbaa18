namespace Varnholt.Engine;

/// <summary>
/// A picture on an atlas page. <see cref="Place"/> is its rectangle round the pivot, in the units it was drawn in:
/// 100 to a unit of the farm, 1 to a unit of a canvas.
/// </summary>
public sealed class Sprite
{
    public required string Key { get; init; }
    public required int Page { get; init; }
    /// <summary>
    /// From 0 to 1; here, as on the page, y points down: Bottom is the larger number. Changes when the pictures of the
    /// other size are loaded.
    /// </summary>
    public required Area Uv { get; set => Kept = field = value; }
    /// <summary>
    /// The part of <see cref="Uv"/> that is drawn. Round it the picture is empty, and other pictures lie there on the
    /// page.
    /// </summary>
    public Area Kept { get; set; }
    public required Area Place { get; init; }
    /// <summary>How much of each side keeps its size when the picture is stretched: left, bottom, right, top.</summary>
    public Area Slice { get; init; }
    public Vector2 Size => Place.Size;

    /// <summary>Lies on its page as the other does from now on.</summary>
    internal void LieAs(Sprite other) => (Uv, Kept) = (other.Uv, other.Kept);

    /// <summary>The same picture under a second name.</summary>
    public Sprite As(string key) => new() { Key = key, Page = Page, Uv = Uv, Kept = Kept, Place = Place, Slice = Slice };
}
