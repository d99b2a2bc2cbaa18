namespace Varnholt.Engine;

/// <summary>
/// Lets a thing that turns on the ground stand upright there, as all others do. Below its node, a sprite shows the one of its
/// drawings that heads most nearly as the node's parent does, bent by the small angle that is left.
/// </summary>
public sealed class Turned : Component, ILateUpdate
{
    /// <summary>In a whole turn, of which only those heading left are drawn.</summary>
    public const int Directions = 16;
    /// <summary>What is left on a drawing of a length that points away from the viewer, and of a height.</summary>
    public const float Depth = .57f, Height = .82f;

    const float Step = 360f / Directions;
    /// <summary>Half of what such a thing is long, wide and high: the bend suits what of it is large.</summary>
    static readonly Vector3 half = new(1, .4f, .5f);

    readonly List<Sprite> drawings = [];
    string pictures = "";
    SpriteView? view;
    float heading = float.NaN;

    /// <summary>The key of the drawings without their number. They are made from a model: the first one heads away, the next ones ever further to the left.</summary>
    public string Pictures
    {
        get => pictures;
        set
        {
            if (pictures == value) return;
            pictures = value;
            drawings.Clear();
            heading = float.NaN;
        }
    }

    protected internal override void OnEnable() => LateUpdate(0);

    public void LateUpdate(float seconds)
    {
        float now = Node.Parent!.WorldRotation;
        if (now == heading) return;
        heading = now;
        if (drawings.Count == 0)
            for (int i = 0; Stage.Assets.HasSprite($"{pictures}_{i}"); i++) drawings.Add(Stage.Assets.Sprite($"{pictures}_{i}"));

        // Degrees to the left of straight away from the viewer; what looks the same from both ends has half as many drawings.
        float turn = MathF.IEEERemainder(now + 90, 360);
        if (drawings.Count <= Directions / 2 && MathF.Abs(turn) > 90) turn -= MathF.CopySign(180, turn);
        int nearest = (int)MathF.Round(MathF.Abs(turn) / Step);
        view ??= Node.GetBelow<SpriteView>()!;
        (view.Sprite, view.FlipX) = (drawings[nearest], turn < 0);
        Node.Rotation = -now;
        Node.Nudge = Bend(90 + MathF.CopySign(nearest * Step, turn), 90 + turn);
    }

    /// <summary>Where a point of the thing is seen, from its node: ahead, to the left, up.</summary>
    public Vector2 Map(Vector3 point) => Map(point, Node.Parent!.WorldRotation + 180);

    static Vector2 Map(Vector3 point, float heading)
    {
        var (sin, cos) = MathF.SinCos(heading * (MathF.PI / 180));
        return new(cos * point.X - sin * point.Y, Depth * (sin * point.X + cos * point.Y) + Height * point.Z);
    }

    /// <summary>What takes length, width and height from one heading to another as nearly as a picture can be bent (least squares).</summary>
    static Affine Bend(float from, float to)
    {
        Affine pairs = default, squares = default;
        foreach (var way in (ReadOnlySpan<Vector3>)[Vector3.UnitX * half, Vector3.UnitY * half, Vector3.UnitZ * half])
        {
            Vector2 a = Map(way, from), b = Map(way, to);
            pairs = new(pairs.A + b.X * a.X, pairs.B + b.Y * a.X, pairs.C + b.X * a.Y, pairs.D + b.Y * a.Y, 0, 0);
            squares = new(squares.A + a.X * a.X, squares.B + a.Y * a.X, squares.C + a.X * a.Y, squares.D + a.Y * a.Y, 0, 0);
        }
        return pairs * squares.Inverse();
    }
}
