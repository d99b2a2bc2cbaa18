namespace Varnholt.Engine;

/// <summary>
/// Lets a thing that turns on the ground stand upright there, as all others do. Below its node, a sprite shows the one of its
/// drawings that heads most nearly as the node's parent does, bent by the small angle that is left.
/// </summary>
public sealed class Turned : Component, ILateUpdate
{
    /// <summary>What is left on a drawing of a length that points away from the viewer, and of a height.</summary>
    public const float Depth = .57f, Height = .82f;

    /// <summary>
    /// Degrees between straight away from the viewer and what is drawn on the way to the left; what comes nearer mirrors them. Where
    /// far and near ends lie one above the other, a picture can be bent least: there are most.
    /// </summary>
    static readonly float[] quarter = [0, 10, 22, 36, 51, 68, 90];

    /// <summary>How far such a thing reaches ahead, to its side and up: the bend suits what of it is large.</summary>
    static readonly Vector3 reach = new(1.2f, .4f, 1);

    readonly List<Sprite> drawings = [];
    string pictures = "";
    SpriteView? view;
    float heading = float.NaN, drawn;

    /// <summary>How many drawings lead from heading away to heading left, both of these among them.</summary>
    public static int Quarter => quarter.Length;

    /// <summary>How many degrees to the left of straight away a drawing heads.</summary>
    public static float TurnOf(int drawing) => drawing < Quarter ? quarter[drawing] : 180 - quarter[2 * (Quarter - 1) - drawing];

    /// <summary>
    /// The key of the drawings without their number. They are made from a model: the first one heads away, the next ones
    /// ever further to the left.
    /// </summary>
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

    protected internal override void OnEnable() => Turn();
    public void LateUpdate(float seconds) => Turn();

    void Turn()
    {
        float now = Node.Parent!.WorldRotation;
        if (now == heading) return;
        heading = now;
        if (drawings.Count == 0)
            do drawings.Add(Stage.Assets.Sprite($"{pictures}_{drawings.Count}", this));
            while (Stage.Assets.HasSprite($"{pictures}_{drawings.Count}"));

        float turn = Upright(MathF.IEEERemainder(now + 90, 360)), ahead = turn + 90;
        if (drawings.Count == Quarter && MathF.Abs(turn) > 90) turn -= MathF.CopySign(180, turn);      // it looks the same from both ends
        int nearest = 0;
        while (nearest + 1 < drawings.Count && TurnOf(nearest) + TurnOf(nearest + 1) < 2 * MathF.Abs(turn)) nearest++;
        view ??= Node.GetBelow<SpriteView>()!;
        (view.Sprite, view.FlipX) = (drawings[nearest], turn < 0);
        Node.Rotation = -now;
        drawn = ahead + MathF.CopySign(TurnOf(nearest), turn) - turn;
        // The ground itself is seen from above, so who heads sideways stands further down than in the middle of his rails.
        float down = (1 - Depth) * reach.Y * MathF.Abs(MathF.Sin(turn * (MathF.PI / 180)));
        Node.Nudge = Bend(drawn, ahead) with { Y = -down };
    }

    /// <summary>
    /// How far a thing has to turn to the left to be seen along a way on the ground: that is seen from above, and things from before
    /// as well. Turned as far as the way itself, they would stand across it.
    /// </summary>
    static float Upright(float turn)
    {
        var (sin, cos) = MathF.SinCos(turn * (MathF.PI / 180));
        return MathF.Atan2(Depth * sin, cos) * (180 / MathF.PI);
    }

    /// <summary>Where a point of the thing is seen, from its node: ahead, to the left, up.</summary>
    public Vector2 Map(Vector3 point)
    {
        Turn();
        return Map(point, drawn);
    }

    static Vector2 Map(Vector3 point, float heading)
    {
        var (sin, cos) = MathF.SinCos(heading * (MathF.PI / 180));
        return new(cos * point.X - sin * point.Y, Depth * (sin * point.X + cos * point.Y) + Height * point.Z);
    }

    /// <summary>
    /// What takes length, width and height from one heading to another as nearly as a picture can be bent (least
    /// squares).
    /// </summary>
    static Affine Bend(float from, float to)
    {
        Affine pairs = default, squares = default;
        foreach (var way in (ReadOnlySpan<Vector3>)[Vector3.UnitX * reach, Vector3.UnitY * reach, Vector3.UnitZ * reach])
        {
            Vector2 a = Map(way, from), b = Map(way, to);
            pairs = new(pairs.A + b.X * a.X, pairs.B + b.Y * a.X, pairs.C + b.X * a.Y, pairs.D + b.Y * a.Y, 0, 0);
            squares = new(squares.A + a.X * a.X, squares.B + a.Y * a.X, squares.C + a.X * a.Y, squares.D + a.Y * a.Y, 0, 0);
        }
        return pairs * squares.Inverse();
    }
}
