namespace Varnholt.Engine;

/// <summary>
/// Lets its first child, the contents, be pulled about within its own rectangle. Contents end at the rectangle's edges and
/// give way elastically beyond them. Their size is their own business, mostly that of a layout group that fits.
/// </summary>
public sealed class ScrollArea : Touchable
{
    const float Friction = 3.2f, PullBack = 12, NotchLength = 160, Resistance = .45f;

    Vector2 speed, wheel, dragged;
    bool held;

    public bool Vertical { get; set; } = true;
    public bool Horizontal { get; set; }

    public Node? Contents => Node.Children.Count > 0 ? Node.Children[0] : null;

    protected internal override bool WantsDrags => Reach != Vector2.Zero;
    protected internal override bool WantsWheel => Reach != Vector2.Zero;

    protected internal override void OnAwake() => Node.GetOrAdd<Clip>();

    /// <summary>Where the contents lie: 0, 0 at their start, growing as later parts come into view.</summary>
    public Vector2 Scrolled
    {
        get => Contents is { } contents ? new(View.Left - Edges(contents).Left, Edges(contents).Top - View.Top) : default;
        set
        {
            if (Contents is { } contents) contents.Position += new Vector2(Scrolled.X - value.X, value.Y - Scrolled.Y);
        }
    }

    /// <summary>How far the contents can go.</summary>
    public Vector2 Reach => Contents is { Box: { } box } ? Vector2.Max(Vector2.Zero, box.Extent - Node.Box!.Extent) * Axes : default;

    /// <summary>At once to a place; one beyond the end becomes the end.</summary>
    public void ScrollTo(Vector2 place)
    {
        speed = wheel = default;
        Scrolled = Vector2.Clamp(place, Vector2.Zero, Reach);
    }

    Area View => Node.Box!.Local;
    Vector2 Axes => new(Horizontal ? 1 : 0, Vertical ? 1 : 0);

    static Area Edges(Node contents)
    {
        var local = contents.Box!.Local;
        var at = contents.Position;
        return new(at.X + local.Left, at.Y + local.Bottom, at.X + local.Right, at.Y + local.Top);
    }

    /// <summary>A touch stops what is gliding.</summary>
    protected internal override void OnGrip() => speed = wheel = default;

    protected internal override void OnDragBegin() => held = true;

    protected internal override void OnDrag(Vector2 way)
    {
        way = new Vector2(-way.X, way.Y) * Axes;
        var beyond = Beyond(Scrolled);
        if (beyond.X != 0) way.X *= Resistance;
        if (beyond.Y != 0) way.Y *= Resistance;
        Scrolled += way;
        dragged += way;
    }

    protected internal override void OnDragEnd() => held = false;

    protected internal override void OnWheel(float notches)
    {
        var way = -notches * NotchLength * (Vertical ? Vector2.UnitY : Vector2.UnitX);
        var place = Scrolled;
        wheel = Vector2.Clamp(place + wheel + way, Vector2.Zero, Reach) - place;
    }

    /// <summary>What a place lies beyond the ends.</summary>
    Vector2 Beyond(Vector2 place) => place - Vector2.Clamp(place, Vector2.Zero, Reach);

    protected internal override void OnEnable() => Stage.Pointer.SetMoving(this);

    /// <summary>Runs as long as the area is shown: contents that became shorter must not leave it empty.</summary>
    protected internal override bool OnMotion(float seconds)
    {
        if (seconds <= 0 || !Running) return Running;
        if (held) Measure(seconds);
        else Glide(seconds);
        return true;
    }

    /// <summary>With a little memory: the last move of a flick is often a short one.</summary>
    void Measure(float seconds)
    {
        speed = Vector2.Lerp(speed, dragged / seconds, MathF.Min(1, seconds * 20));
        dragged = default;
    }

    void Glide(float seconds)
    {
        var way = speed * seconds;
        speed *= MathF.Exp(-Friction * seconds);
        var turned = wheel * (1 - MathF.Exp(-14 * seconds));
        wheel -= turned;
        var place = Scrolled + way + turned;
        var beyond = Beyond(place);
        if (beyond.X != 0) speed.X = 0;
        if (beyond.Y != 0) speed.Y = 0;
        place -= beyond * (1 - MathF.Exp(-PullBack * seconds));
        if (speed.Length() < 8 && wheel.Length() < .5f && beyond.Length() < .5f)
            (speed, wheel, place) = (default, default, place - Beyond(place));
        Scrolled = place;
    }

    protected internal override void OnDisable() => (held, speed, wheel, dragged) = (false, default, default, default);
}
