namespace Varnholt.Engine;

/// <summary>A sprite in the farm. 100 units of a drawing are one unit of the farm.</summary>
public sealed class SpriteView : Drawable, ISorted
{
    const float Unit = 1 / 100f;

    readonly Depth depth;
    Sprite? sprite;
    Vector2? size;
    bool flipX, tiled, glows;

    public SpriteView() => depth = new Depth(this, SortLayers.AtObjects);

    public Sprite? Sprite { get => sprite; set { if (sprite != value) { sprite = value; Changed(); } } }
    public bool FlipX { get => flipX; set { flipX = value; Changed(); } }
    /// <summary>Width and height in units of the farm, if the sprite is to be stretched; it keeps its pivot.</summary>
    public Vector2? Size { get => size; set { size = value; Changed(); } }
    /// <summary>Fills <see cref="Size"/> with copies instead of stretching.</summary>
    public bool Tiled { get => tiled; set { tiled = value; Changed(); } }
    /// <summary>Adds its light to what lies below, as glints and beams do.</summary>
    public bool Glows { get => glows; set { glows = value; Changed(); } }
    /// <summary>Whether the sun casts its shape on the ground. If nothing is said, it does for all that stands among the plants.</summary>
    public bool? Casts { get; set; }

    /// <summary>One of <see cref="SortLayers"/>.</summary>
    public string SortLayer { get => SortLayers.Name(depth.Layer); set => depth.Layer = SortLayers.Place(value); }
    /// <summary>Larger lies further in front within its layer.</summary>
    public int Order { get => depth.Order; set => depth.Order = value; }

    /// <summary>What its picture takes, in the node's own units.</summary>
    public Area Extent
    {
        get
        {
            if (sprite == null) return default;
            var place = sprite.Place.Through(new(flipX ? -Unit : Unit, 0, 0, Unit, 0, 0));
            return size is { } wanted ? place.Through(new(wanted.X / place.Width, 0, 0, wanted.Y / place.Height, 0, 0)) : place;
        }
    }

    Depth ISorted.Depth => depth;

    void ISorted.Draw(DrawList list, in Affine toWindow)
    {
        Node.IsGround = list == Stage.Painter.Ground;
        Draw(list, toWindow, 1);
    }

    void ISorted.Cast(DrawList shadows, in Affine toWindow) => Draw(shadows, toWindow, 1);

    internal override void Draw(DrawList list, in Affine toWindow, float alpha)
    {
        if (sprite == null || Strength == 0) return;
        var tint = Tint(Color, alpha * Strength);
        if (glows) tint.A = 0;      // premultiplied colours without alpha hide nothing
        var local = toWindow * Node.World * new Affine(flipX ? -Unit : Unit, 0, 0, Unit, 0, 0);
        if (size is not { } wanted) { list.Add(sprite, local, tint); return; }

        var (place, natural) = (sprite.Place, sprite.Size);
        var part = new Vector2(-place.Left, -place.Bottom) / natural;
        var to = wanted / Unit;
        var area = new Area(-part.X * to.X, -part.Y * to.Y, (1 - part.X) * to.X, (1 - part.Y) * to.Y);
        if (tiled) Stretching.Tile(list, sprite, area, local, tint);
        else Stretching.Slices(list, sprite, area, local, tint);
    }
}
