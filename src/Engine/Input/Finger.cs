namespace Varnholt.Engine;

/// <summary>A finger on the window, from its press to its release. The mouse is number 0.</summary>
public sealed class Finger
{
    /// <summary>The mouse with another button than the left one: it presses nothing and only drags the farm.</summary>
    public const int Grab = -1;

    internal Finger(int index, Vector2 at) => (Index, Position, Start, Before) = (index, at, at, at);

    public int Index { get; }
    /// <summary>In pixels of the window, where y points down.</summary>
    public Vector2 Position { get; internal set; }
    /// <summary>Where it was put down.</summary>
    public Vector2 Start { get; }
    /// <summary>Where it was when its last move was told: a quick one leaps over much from one frame to the next.</summary>
    public Vector2 Before { get; internal set; }

    /// <summary>Who got the press, and who gets the drag that it may become.</summary>
    internal Touchable? Pressed, Dragged;
    /// <summary>What that offered then.</summary>
    internal int Offer;
    /// <summary>Still on what it pressed; the press may yet become a click.</summary>
    internal bool Over;
    internal bool Dragging, HasMoved;
    /// <summary>It has gone so far from its start that it drags. Until then it only trembles.</summary>
    public bool Drags { get; internal set; }
    /// <summary>Its press does nothing: it came too soon, or somebody who hears of fingers first has taken it for himself.</summary>
    public bool IsIdle { get; set; }

    /// <summary>Where the last drag event left it.</summary>
    internal Vector2 DraggedTo;
}
