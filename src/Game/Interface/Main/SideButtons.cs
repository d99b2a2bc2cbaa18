namespace Varnholt;

/// <summary>
/// The round buttons: two columns of six at most beside the farm, which end above its widest part. Whoever comes takes a free
/// place and keeps it, so that none slips away from under a press; gaps close when the hand has long been elsewhere, or under a window.
/// </summary>
/// <param name="left">From the top down. Whoever finds no place goes to the other side.</param>
/// <param name="patient">These wait while there are more than twelve, the first one first: each has another way in.</param>
sealed class SideButtons(Node[] left, Node[] right, Node[] patient) : Component, ILateUpdate
{
    const int Most = 6;
    const float First = 174, Apart = 117, FromEdge = 58;
    /// <summary>How near to the edge the hand is at a column, and for how many seconds it has to be away, and nothing new happen there, before gaps close.</summary>
    const float Reach = 140, Rest = 5;
    const float Pace = 14;

    readonly Node[] all = [.. left, .. right];
    readonly Node?[] places = new Node?[2 * Most];      // the left column, then the right one
    uint there;
    bool closed;
    float away;

    protected override void OnAwake()
    {
        foreach (var button in all) button.Scale = Vector2.Zero;      // until it has a place
    }

    public void LateUpdate(float seconds)
    {
        uint now = 0;
        for (int i = 0; i < all.Length; i++) if (all[i].Active && all[i].Parent!.Active) now |= 1u << i;
        away = now != there || IsHandNear() ? 0 : away + seconds;
        bool free = away > Rest || Root.Instance.EntityScene.GetComponent<UIComponent>().IsFarmCovered();
        if (now != there || free && !closed)
        {
            (there, closed) = (now, free);
            Seat();
        }
        float part = 1 - MathF.Exp(-seconds * Pace);
        for (int i = 0; i < places.Length; i++) if (places[i] is { } button) Move(button, PlaceOf(i), part);
    }

    bool IsHandNear()
    {
        if (Stage.Pointer.Fingers.Count > 0) return true;
        return Stage.Pointer.Mouse is { } mouse && MathF.Abs(Stage.View.CanvasToWindow.Inverse().Map(mouse).X) > Stage.View.CanvasSize.X / 2 - Reach;
    }

    // ---------- who sits where

    void Seat()
    {
        var guests = all.Where((_, i) => (there >> i & 1) != 0).ToList();
        foreach (var button in patient) if (guests.Count > places.Length) guests.Remove(button);
        for (int i = 0; i < places.Length; i++) if (closed || places[i] is { } old && !guests.Contains(old)) places[i] = null;
        foreach (var button in guests.Except(places).ToList())
        {
            int side = left.Contains(button) ? 0 : Most, place = Array.IndexOf(places, null, side, Most);
            if (place >= 0) places[place] = button;
        }
        foreach (var button in guests.Except(places).ToList()) places[Array.IndexOf(places, null)] = button;
        foreach (var button in all)
        {
            bool sits = places.Contains(button);
            if (sits && button.Scale == Vector2.Zero)
            {
                Move(button, PlaceOf(Array.IndexOf(places, button)), 1);
                button.GetBelow<Button>()?.Rest(WindowTurns.Surprise);      // a press now is meant for whatever was there before
            }
            if (sits != (button.Scale != Vector2.Zero)) button.Scale = sits ? Vector2.One : Vector2.Zero;
        }
    }

    /// <summary>On the screen's canvas, whose middle is 0.</summary>
    Vector2 PlaceOf(int place)
    {
        var half = Stage.View.CanvasSize / 2;
        float x = half.X - FromEdge;
        return new(place < Most ? -x : x, half.Y - First - place % Most * Apart);
    }

    static void Move(Node button, Vector2 to, float part)
    {
        var at = button.WorldPosition;
        if (at != to) button.WorldPosition = part == 1 || Vector2.DistanceSquared(at, to) < .05f ? to : Vector2.Lerp(at, to, part);
    }
}
