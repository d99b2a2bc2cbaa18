namespace Varnholt;

/// <summary>
/// The round buttons: two columns beside the farm, which end above its widest part. Each has its own place and keeps
/// it while others come and go: the hand finds it there again. Only a place that stays empty is closed by those below, once the hand
/// is away or rests. Some share a place, for they are seldom wanted together.
/// </summary>
/// <param name="left">The places from the top down, and who may stand there: the first one of those that are wanted.</param>
sealed class SideButtons(Node[][] left, Node[][] right) : Component, ILateUpdate
{
    const float Top = 115, Gap = 9, FromEdge = 58;
    /// <summary>How near to the edge the hand is at a column: while it moves there nobody takes another's place.</summary>
    const float Reach = 140;
    /// <summary>A hand that has not moved for so many seconds is on its way to nothing, or has left the window.</summary>
    const float Still = 5;
    /// <summary>Seconds for which a place is kept for who has left it: he may soon be back.</summary>
    const float Kept = 12;
    /// <summary>How fast those below an empty place close up, and for how many seconds at the start they do so at once.</summary>
    const float Pace = 6, Opening = 2;

    sealed class Place(Node[] guests, bool onTheLeft, int row)
    {
        public readonly Node[] Guests = guests;
        public Node? Guest;
        public float Empty;
        public readonly bool OnTheLeft = onTheLeft;
        public int Row = row, Next;
        /// <summary>How far below the top of the column it begins, and where it is seen while it moves up.</summary>
        public float Down, Seen;
        public float Height => Guests[0].Box!.Size.Y + Gap;

        public bool IsLeft => Guest == null || Empty > Kept;

        /// <summary>On the screen's canvas, whose middle is 0.</summary>
        public Vector2 In(Vector2 canvas) => new((canvas.X / 2 - FromEdge) * (OnTheLeft ? -1 : 1), canvas.Y / 2 - Top - Seen - Height / 2);
    }

    readonly Place[] places = [.. left.Select((guests, row) => new Place(guests, true, row)), .. right.Select((guests, row) => new Place(guests, false, row))];

    protected override void OnAwake()
    {
        foreach (var button in places.SelectMany(place => place.Guests)) button.Scale = Vector2.Zero;      // until it has a place
    }

    float age;

    public void LateUpdate(float seconds)
    {
        age += seconds;
        foreach (var place in places) Seat(place);
        if (age < Opening || !IsHandNear()) CloseUp();
        foreach (var place in places)
        {
            place.Down = 0;
            foreach (var other in places)
                if (other.OnTheLeft == place.OnTheLeft && other.Row < place.Row) place.Down += other.Height;
            place.Seen = place.Empty > 0 || age < Opening || place.Seen - place.Down < 1 ? place.Down : place.Seen + (place.Down - place.Seen) * (1 - MathF.Exp(-seconds * Pace));
            if (place.Guest is not { } button) continue;
            bool comes = place.Empty > 0 || place.Seen != place.Down;
            place.Empty = IsWanted(button) ? 0 : place.Empty + seconds;
            if (comes && place.Empty == 0) button.GetBelow<Button>()?.Rest(WindowTurns.Surprise);      // a press now is meant for whatever was there before
            var at = place.In(Stage.View.CanvasSize);
            if (button.WorldPosition != at) button.WorldPosition = at;
        }
    }

    /// <summary>Places that are left go to the end of their column.</summary>
    void CloseUp()
    {
        foreach (var place in places)
        {
            place.Next = 0;
            foreach (var other in places)
                if (other.OnTheLeft == place.OnTheLeft && (other.IsLeft == place.IsLeft ? other.Row < place.Row : place.IsLeft)) place.Next++;
        }
        foreach (var place in places) place.Row = place.Next;
    }

    static bool IsWanted(Node button) => button.Active && button.Parent!.Active;

    void Seat(Place place)
    {
        Node? next = null;
        foreach (var button in place.Guests) if (IsWanted(button) && (button == place.Guest || button.Scale == Vector2.Zero)) { next = button; break; }
        if (next == null || next == place.Guest) return;
        if (place.Guest is { } old)
        {
            bool first = Array.IndexOf(place.Guests, next) < Array.IndexOf(place.Guests, old);
            if (!first && place.Empty < Kept || IsHandNear()) return;
            old.Scale = Vector2.Zero;
        }
        (place.Guest, place.Empty) = (next, Kept);
        next.Scale = Vector2.One;
    }

    bool IsHandNear()
    {
        if (Stage.Pointer.Fingers.Count > 0) return true;
        return Stage.Pointer.Rested < Still && Stage.Pointer.Mouse is { } mouse && MathF.Abs(Stage.View.CanvasToWindow.Inverse().Map(mouse).X) > Stage.View.CanvasSize.X / 2 - Reach;
    }
}
