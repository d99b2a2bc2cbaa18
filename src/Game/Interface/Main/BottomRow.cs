namespace Varnholt;

/// <summary>The tray is as wide as its buttons need. With the first of them it comes up and lifts all that lies above it, when no press is under way. In a wide window the quest stands beside the tray instead of over it: there is room enough at the sides, and the farm gets the height.</summary>
sealed class BottomRow(Node panel, Node tray, Node[] shelf, Node[] buttons, Node quest) : Component, ILateUpdate
{
    /// <summary>Width to height from which on a window is wide.</summary>
    const float Wide = 1.5f;
    const float Gap = 12;
    /// <summary>Of the tray beside its buttons.</summary>
    const float Ends = 30;

    /// <summary>How fast it comes up, and the seconds after the start in which it is simply there.</summary>
    const float Haste = 5, Start = 1;

    readonly Vector2 over = quest.Box!.Offset, lifted = panel.Box!.Size;
    float age;

    public static bool IsIn(Point window) => window.X >= Wide * window.Y;

    /// <summary>How much less of the farm fills the height that is free now, if as much of it is to be seen as over the quest.</summary>
    public const float Nearer = .92f;

    public void LateUpdate(float seconds)
    {
        Lift(seconds);
        bool row = tray.Active && IsIn(Stage.View.Window);
        float width = 2 * Ends;
        foreach (var button in buttons) if (button.Active) width += button.Box!.Size.X;
        if (tray.Box!.Size.X != width) tray.Box.Size = tray.Box.Size with { X = width };
        Vector2 tall = tray.Box.Extent, strip = quest.Box!.Extent;
        Place(quest, row ? new(-(tall.X + Gap) / 2, tray.Box.Offset.Y + (tall.Y - strip.Y) / 2) : over);
        float aside = row && quest.Active ? (strip.X + Gap) / 2 : 0;      // both together stand in the middle
        Place(tray, tray.Box.Offset with { X = aside });
        foreach (var buttons in shelf) Place(buttons, buttons.Box!.Offset with { X = aside });
    }

    void Lift(float seconds)
    {
        age += seconds;
        var (now, goal) = (panel.Box!.Size, tray.Active ? lifted : Vector2.Zero);
        if (now == goal || age > Start && Stage.Pointer.Fingers.Count > 0) return;
        var next = Vector2.Lerp(goal, now, MathF.Exp(-Haste * seconds));
        panel.Box.Size = age <= Start || Vector2.Distance(next, goal) < 1 ? goal : next;
    }

    static void Place(Node node, Vector2 to)
    {
        if (node.Box!.Offset != to) node.Box.Offset = to;
    }
}
