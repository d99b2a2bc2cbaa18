namespace Varnholt.Engine;

/// <summary>
/// Moves the picture of the farm: the player drags the ground and zooms with the wheel, the game leads to places.
/// Only the player is held within the limits, softly; the game may go anywhere.
/// </summary>
public sealed class FarmCamera : Component, ILateUpdate
{
    /// <summary>How much of the way to its target it goes in a second, roughly: hurried by the player, calm when the game leads.</summary>
    const float Calm = 5, Hurried = 18;
    const float ZoomPerNotch = .88f, CalmZoom = 3;
    /// <summary>Beyond the limits the ground follows the finger by this part only, and slips back when it is let go.</summary>
    const float Give = .35f;

    Finger? dragging;
    Vector2 grip;
    bool hurried, moved;

    public Vector2 Target { get; private set; }
    public float TargetSize { get; private set; } = 10;
    /// <summary>Where the player may move the middle of the picture.</summary>
    public Area Range { get; set; } = new(-10, -10, 10, 10);
    public float SmallestSize { get; set; } = 2;
    public float LargestSize { get; set; } = 10;

    /// <summary>The player may drag and zoom.</summary>
    public bool CanMove { get; set; } = true;
    /// <summary>The player holds something in the farm; the picture stands still meanwhile.</summary>
    public bool Held { get; set; }

    public Vector2 Position => Stage.View.Position;

    /// <summary>Glides there.</summary>
    public void MoveTo(Vector2 position)
    {
        Target = position;
        hurried = false;
        dragging = null;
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
        hurried = false;
    }

    public void PlaceSize(float size)
    {
        MoveToSize(size);
        Stage.View.Size = size;
    }

    /// <summary>The nearest place within the limits.</summary>
    public Vector2 Within(Vector2 position) =>
        new(Math.Clamp(position.X, Range.Left, Range.Right), Math.Clamp(position.Y, Range.Bottom, Range.Top));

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
        if (finger.Index != 0 || !CanMove || Stage.Pointer.NodeAt(finger.Position)?.GetAbove<Canvas>() is { OnScreen: true }) return;
        dragging = finger;
        moved = false;
        grip = Stage.View.WindowToFarm(finger.Position);
    }

    void Drag(Finger finger)
    {
        if (finger != dragging || Held || !CanMove) return;
        // The ground under the finger stays there, so the picture goes the other way.
        var wish = Position + grip - Stage.View.WindowToFarm(finger.Position);
        var allowed = Within(wish);
        Target = allowed + (wish - allowed) * Give;
        (hurried, moved) = (true, true);
    }

    void LetGo(Finger finger)
    {
        if (finger != dragging) return;
        dragging = null;
        if (moved) Target = Within(Target);
    }

    void Zoom(Vector2 pixel, float notches)
    {
        if (!CanMove || Held) return;
        float size = Math.Clamp(TargetSize * MathF.Pow(ZoomPerNotch, notches), SmallestSize, LargestSize);
        // What lies under the mouse stays there.
        var at = Stage.View.WindowToFarm(pixel);
        Target = Within(at + (Target - at) * (size / TargetSize));
        TargetSize = size;
        hurried = true;
    }

    public void LateUpdate(float seconds)
    {
        float part = 1 - MathF.Exp(-seconds * (hurried ? Hurried : Calm));
        var view = Stage.View;
        if (!Held) view.Position = Near(view.Position, Target) ? Target : Vector2.Lerp(view.Position, Target, part);
        float way = TargetSize - view.Size;
        view.Size += hurried ? way * part : Math.Clamp(way, -CalmZoom * seconds, CalmZoom * seconds);
    }

    static bool Near(Vector2 a, Vector2 b) => Vector2.DistanceSquared(a, b) < 1e-6f;
}
