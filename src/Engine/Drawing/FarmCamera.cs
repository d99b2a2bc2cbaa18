namespace Varnholt.Engine;

/// <summary>
/// Moves the picture of the farm: the player drags the ground and zooms with the wheel, with two fingers or with keys, the
/// game leads to places.
/// Only the player is held within the limits, softly; the game may go anywhere.
/// </summary>
public sealed class FarmCamera : Component, ILateUpdate
{
    /// <summary>
    /// How fast it closes in on its target: calm when the game leads, almost at once under a finger, gliding on when that
    /// lets go.
    /// </summary>
    const float Calm = 5, Dragged = 60, Gliding = 7, Zoomed = 18;
    const float ZoomPerNotch = .88f;
    /// <summary>Beyond the limits the ground follows the finger by this part only, and slips back when it is let go.</summary>
    const float Give = .35f;

    /// <summary>Of what is seen, in a second; and notches of the wheel.</summary>
    const float KeySpeed = .6f, KeyNotches = 6;

    Finger? dragging, second;
    /// <summary>How far apart the two fingers were, and how large the picture was then.</summary>
    float spread, sizeBefore;
    Vector2 grip, speed;
    float pace = Calm;
    bool moved, zooming;

    public Vector2 Target { get; private set; }
    public float TargetSize { get; private set; } = 10;
    /// <summary>Where the player may move the middle of the picture when he is nearest.</summary>
    public Area Range { get; set; } = new(-10, -10, 10, 10);
    /// <summary>The middle of the picture when he is furthest away, where he sees the whole farm.</summary>
    public Vector2 Home { get; set; }
    public float SmallestSize { get; set; } = 2;
    public float LargestSize { get; set; } = 10;
    /// <summary>Of the picture in which nothing is missing: who zooms out so far has the farm in its middle again.</summary>
    public float WholeSize { get; set; } = float.PositiveInfinity;

    /// <summary>The player may drag and zoom.</summary>
    public bool CanMove { get; set; } = true;
    /// <summary>The player holds something in the farm; the picture stands still meanwhile.</summary>
    public bool Held { get; set; }

    public Vector2 Position => Stage.View.Position;

    /// <summary>Glides there.</summary>
    public void MoveTo(Vector2 position)
    {
        Target = position;
        pace = Calm;
        dragging = null;
    }

    /// <summary>Glides there, until so much of the farm is seen: half of it, from the middle up.</summary>
    public void MoveTo(Vector2 position, float size)
    {
        MoveTo(position);
        MoveToSize(size);
    }

    /// <summary>Is there at once.</summary>
    public void Place(Vector2 position)
    {
        MoveTo(position);
        Stage.View.Position = position;
    }

    public void MoveToSize(float size)
    {
        TargetSize = size;
        zooming = false;
    }

    public void PlaceSize(float size)
    {
        MoveToSize(size);
        Stage.View.Size = size;
    }

    /// <summary>So much of the way from the picture's middle to its edges no button lies over, whatever the window's shape.</summary>
    const float Free = .66f;
    /// <summary>So much of it a thing is still seen as a whole.</summary>
    const float Whole = .9f;

    /// <summary>From the picture's middle to its edges.</summary>
    Vector2 Half(float size) => new(size * Stage.View.Window.X / Stage.View.Window.Y, size);

    /// <summary>The nearest place within the limits from which nothing is seen that is not seen from home.</summary>
    public Vector2 Within(Vector2 position, float size)
    {
        var room = Half(Math.Max(0, Math.Min(LargestSize, WholeSize) - size));
        return Vector2.Clamp(Reached(position, size), Home - room, Home + room);
    }

    /// <summary>Of a picture of the whole farm, so much may show what lies beyond its north.</summary>
    const float Beyond = .38f;

    /// <summary>
    /// The nearest place that the player may drag the farm to: it stays where he puts it. From further away no more is
    /// seen of what lies south of the limits, and little of the north.
    /// </summary>
    Vector2 Reached(Vector2 position, float size)
    {
        float bottom = Math.Min(Range.Top, Range.Bottom + Math.Max(0, size - SmallestSize) * Free);
        float top = Math.Clamp(Home.Y + Math.Max(0, WholeSize - size) + Beyond * size, bottom, Range.Top);
        return new(Math.Clamp(position.X, Range.Left, Range.Right), Math.Clamp(position.Y, bottom, top));
    }

    public Vector2 Within(Vector2 position) => Within(position, TargetSize);

    /// <summary>The same for a place that has to be in sight: in a narrow window the camera may have to go further.</summary>
    public Vector2 Showing(Vector2 place)
    {
        var seen = Half(TargetSize * Whole);
        return Vector2.Clamp(Within(place), place - seen, place + seen);
    }

    /// <summary>A place is in sight, or will be when the camera rests.</summary>
    public bool Shows(Vector2 place) => Area.Around(Target, 2 * Half(TargetSize)).Contains(place);

    /// <summary>From where a place is seen free of buttons. It lies beyond the limits only if the place does.</summary>
    public Vector2 Facing(Vector2 place, float size)
    {
        var free = Half(size * Free);
        return Vector2.Clamp(Reached(place, size), place - free, place + free);
    }

    protected internal override void OnEnable()
    {
        Stage.Pointer.FingerDown += Grip;
        Stage.Pointer.FingerMoved += Drag;
        Stage.Pointer.FingerUp += LetGo;
        Stage.Pointer.FarmWheel += Zoom;
    }

    protected internal override void OnDisable()
    {
        Stage.Pointer.FingerDown -= Grip;
        Stage.Pointer.FingerMoved -= Drag;
        Stage.Pointer.FingerUp -= LetGo;
        Stage.Pointer.FarmWheel -= Zoom;
    }

    void Grip(Finger finger)
    {
        if (finger.Index == 1 && dragging is { Index: 0 }) Pinch(finger);
        if (finger.Index > 0 || !CanMove || Stage.Pointer.IsCovered(finger.Position)) return;
        (dragging, second) = (finger, null);
        (moved, speed) = (false, Vector2.Zero);
        grip = Stage.View.WindowToFarm(finger.Position);
    }

    void Pinch(Finger finger)
    {
        (second, spread, sizeBefore) = (finger, Vector2.Distance(dragging!.Position, finger.Position), Stage.View.Size);
        grip = Stage.View.WindowToFarm((dragging.Position + finger.Position) / 2);
    }

    /// <summary>The ground between the two fingers stays between them.</summary>
    void Spread(Finger one, Finger other)
    {
        TargetSize = Math.Clamp(sizeBefore * spread / MathF.Max(1, Vector2.Distance(one.Position, other.Position)), SmallestSize,
            LargestSize);
        Target = Within(grip - (Stage.View.WindowToFarm((one.Position + other.Position) / 2) - Position) * (TargetSize / Stage.View.Size));
        (pace, zooming) = (Zoomed, true);
    }

    void Drag(Finger finger)
    {
        if (Held || !CanMove || dragging == null || finger != dragging && finger != second || second == null && !finger.Drags) return;
        if (second != null)
        {
            Spread(dragging, second);
            return;
        }
        // The ground under the finger stays there, so the picture goes the other way.
        var wish = Position + grip - Stage.View.WindowToFarm(finger.Position);
        var allowed = Reached(wish, TargetSize);
        Target = allowed + (wish - allowed) * Give;
        (pace, moved) = (Dragged, true);
    }

    void LetGo(Finger finger)
    {
        if (second != null && (finger == second || finger == dragging))
        {
            (dragging, second) = (null, null);
            return;
        }
        if (finger != dragging) return;
        dragging = null;
        if (!moved) return;
        // It goes on as fast as it was and comes to rest from there; from beyond the limits it comes back calmly.
        bool beyond = Target != Reached(Target, TargetSize);
        Target = Reached(Target + speed / Gliding, TargetSize);
        pace = beyond ? Calm : Gliding;
    }

    void Zoom(Vector2 pixel, float notches)
    {
        if (!CanMove || Held) return;
        float size = Math.Clamp(TargetSize * MathF.Pow(ZoomPerNotch, notches), SmallestSize, LargestSize);
        // What lies under the mouse stays there.
        var at = Stage.View.WindowToFarm(pixel);
        var place = at + (Target - at) * (size / TargetSize);
        Target = notches > 0 ? Reached(place, size) : Within(place, size);
        TargetSize = size;
        (pace, zooming) = (Zoomed, true);
    }

    void FollowKeys(float seconds)
    {
        var keys = Stage.Keyboard;
        static float Way(bool there, bool back) => (there ? 1 : 0) - (back ? 1 : 0);
        var way = new Vector2(Way(keys.Holds("Right"), keys.Holds("Left")), Way(keys.Holds("Up"), keys.Holds("Down")));
        float notches = Way(keys.Holds("+", "=", "Keypad +"), keys.Holds("-", "Keypad -"));
        if (way == Vector2.Zero && notches == 0 || !CanMove || Held) return;
        var middle = new Vector2(Stage.View.Window.X, Stage.View.Window.Y) / 2;
        if (notches != 0) Zoom(middle, notches * KeyNotches * seconds);
        if (way == Vector2.Zero) return;
        Target = Reached(Target + way * (Stage.View.Size * KeySpeed * seconds), TargetSize);
        pace = Zoomed;
    }

    public void LateUpdate(float seconds)
    {
        if (seconds <= 0) return;
        FollowKeys(seconds);
        float part = 1 - MathF.Exp(-seconds * pace);
        var view = Stage.View;
        var before = view.Position;
        if (!Held) view.Position = Near(before, Target) ? Target : Vector2.Lerp(before, Target, part);
        if (dragging != null) speed = Vector2.Lerp(speed, (view.Position - before) / seconds, 1 - MathF.Exp(-seconds * Zoomed));
        // It arrives in the end: with each tiny step more all letters of the farm would be painted anew.
        float way = TargetSize - view.Size;
        view.Size = MathF.Abs(way) < TargetSize * 1e-4f
            ? TargetSize
            : view.Size + way * (1 - MathF.Exp(-seconds * (zooming ? Zoomed : Calm)));
    }

    static bool Near(Vector2 a, Vector2 b) => Vector2.DistanceSquared(a, b) < 1e-6f;
}
