namespace Varnholt;

/// <summary>
/// The round buttons: two columns beside the farm, which end above its widest part. Each keeps its place while it may be pressed, so the hand
/// finds it there again, and who comes anew takes the first free one. They close up behind a dark window, and once the hand rests elsewhere.
/// Some share a place, for they are seldom wanted together.
/// </summary>
/// <param name="left">The places from the top down, and who may stand there: the first one of those that are wanted.</param>
/// <param name="boards">Nothing is seen of them, yet who misses a button presses nothing on the farm behind it. There are enough for any gaps.</param>
sealed class SideButtons(Node[][] left, Node[][] right, IReadOnlyList<Node> boards) : Component, ILateUpdate
{
    const float Top = 115, Gap = 6, FromEdge = 66;
    /// <summary>How far a board reaches beyond the first and the last button.</summary>
    const float Rim = 9;
    /// <summary>How near to the edge the hand is at a column: while it moves there nobody takes another's place.</summary>
    const float Reach = 140;
    /// <summary>A hand that has not moved for so many seconds is on its way to nothing, or has left the window.</summary>
    const float Still = 5;
    /// <summary>Seconds for which a place is kept for who has left it: he may soon be back.</summary>
    const float Kept = 12;
    /// <summary>For so many seconds at the start they close up at once.</summary>
    const float Opening = 2;
    /// <summary>Units that one glides in a second, and behind a dark window.</summary>
    const float Pace = 260, DarkPace = 1000;

    sealed class Place(Node[] guests, bool onTheLeft)
    {
        public readonly Node[] Guests = guests;
        public Node? Guest;
        public float Empty;
        public readonly bool OnTheLeft = onTheLeft;
        /// <summary>How far below the top of the column it begins, once it is known.</summary>
        public float? Down;
        public float Height => Guests[0].Box!.Size.Y + Gap;

        public bool IsLeft => Guest == null || Empty > Kept;

        /// <summary>On the screen's canvas, whose middle is 0.</summary>
        public Vector2 In(Vector2 canvas) => new((canvas.X / 2 - FromEdge) * (OnTheLeft ? -1 : 1), canvas.Y / 2 - Top - Down!.Value - Height / 2);
    }

    float age;
    readonly Place[] places = [.. left.Select(static guests => new Place(guests, true)), .. right.Select(static guests => new Place(guests, false))];

    /// <summary>Those that have a place.</summary>
    public IEnumerable<Node> Buttons => places.Select(static place => place.Guest).OfType<Node>();

    protected override void OnAwake()
    {
        foreach (var button in places.SelectMany(place => place.Guests)) button.Scale = Vector2.Zero;      // until it has a place
    }

    public void LateUpdate(float seconds)
    {
        age += seconds;
        if (age < Opening) foreach (var place in places) place.Down = null;
        bool dark = UIHelper.IsDark;
        float way = seconds * (dark ? DarkPace : Stage.Pointer.Rested >= Still && !IsMouseAtEdge() ? Pace : 0);
        foreach (var place in places)
        {
            Seat(place);
            if (place.Guest is not { } button) continue;
            if (!IsWanted(button)) { place.Empty += dark ? Kept + seconds : seconds; continue; }
            if (place.Empty > 0) button.GetBelow<Button>()?.Rest(WindowTurns.Surprise);      // a press now is meant for whatever was there before
            if (place.Empty > 0 || place.Down == null) Settle(place);
            place.Empty = 0;
            if (way > 0) CloseUp(place, way);
            var at = place.In(Stage.View.CanvasSize);
            if (button.WorldPosition != at) button.WorldPosition = at;
        }
        LayBoards();
    }

    /// <summary>One under all that stand together: where a button has left the farm can be pressed.</summary>
    void LayBoards()
    {
        int laid = Lay(onTheLeft: false, Lay(onTheLeft: true, 0));
        for (; laid < boards.Count; laid++) boards[laid].Active = false;
    }

    int Lay(bool onTheLeft, int laid)
    {
        for (var first = Next(onTheLeft, 0); first != null; laid++)
        {
            float top = first.Down!.Value, end = top + first.Height;
            while ((first = Next(onTheLeft, end)) != null && first.Down < end + 2 * Rim) end = first.Down!.Value + first.Height;
            Lay(boards[laid], onTheLeft, top, end);
        }
        return laid;
    }

    /// <summary>The first button that is there, from so far down.</summary>
    Place? Next(bool onTheLeft, float down)
    {
        Place? next = null;
        foreach (var place in places)
            if (place.OnTheLeft == onTheLeft && place is { Guest: not null, Empty: 0 } && place.Down > down - Gap && !(place.Down >= next?.Down)) next = place;
        return next;
    }

    void Lay(Node board, bool onTheLeft, float top, float end)
    {
        board.Active = true;
        var (box, canvas) = (board.Box!, Stage.View.CanvasSize);
        box.Size = box.Size with { Y = end - top + 2 * Rim };
        var at = new Vector2((canvas.X / 2 - FromEdge) * (onTheLeft ? -1 : 1), canvas.Y / 2 - Top - (top + end) / 2);
        if (board.WorldPosition != at) board.WorldPosition = at;
    }

    /// <summary>Where it was before or, if somebody else stands there now, as high up as there is room.</summary>
    void Settle(Place place)
    {
        if (place.Down is { } before && InTheWay(place, before) == null) return;
        float down = 0;
        while (InTheWay(place, down) is { } other) down = other.Down!.Value + other.Height;
        place.Down = down;
    }

    /// <summary>Nothing is left out above it, but what may soon be back.</summary>
    void CloseUp(Place place, float way)
    {
        float end = 0;
        foreach (var other in places)
            if (other != place && other.OnTheLeft == place.OnTheLeft && !other.IsLeft && other.Down < place.Down) end = MathF.Max(end, other.Down!.Value + other.Height);
        if (place.Down <= end) return;
        place.Down = MathF.Max(end, place.Down!.Value - way);
        place.Guest!.GetBelow<Button>()?.Rest(1.5f * WindowTurns.Surprise);      // the hand may come in one leap
    }

    /// <summary>Who stands in the way of a button that would begin there.</summary>
    Place? InTheWay(Place place, float down)
    {
        foreach (var other in places)
            if (other != place && other.OnTheLeft == place.OnTheLeft && !other.IsLeft && down < other.Down + other.Height - Gap / 2 && other.Down < down + place.Height - Gap / 2) return other;
        return null;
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
        return Stage.Pointer.Rested < Still && IsMouseAtEdge();
    }

    bool IsMouseAtEdge() => Stage.Pointer.Mouse is { } mouse && MathF.Abs(Stage.View.CanvasToWindow.Inverse().Map(mouse).X) > Stage.View.CanvasSize.X / 2 - Reach;
}
