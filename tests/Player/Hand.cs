namespace Varnholt.Player;

/// <summary>The mouse of a game without a window. It presses where a player would, so whatever lies over a thing gets in the way.</summary>
/// <param name="looksOn">Is called after each frame.</param>
sealed class Hand(GameHost game, Action? looksOn = null)
{
    /// <summary>Of a press or of a part of a drag; in seconds.</summary>
    const float Moment = .05f;
    /// <summary>How far a hand moves in a moment, in units of the farm.</summary>
    const float Stride = .5f;

    static Pointer Pointer => Global.Instance.Stage.Pointer;

    void Frame(float seconds)
    {
        game.Frame(seconds);
        looksOn?.Invoke();
    }

    public void Wait(double seconds)
    {
        for (int frames = (int)Math.Ceiling(seconds * 10); frames > 0; frames--) Frame(.1f);
    }

    /// <summary>Whether it lies open to a press, in the window and with nothing over its middle.</summary>
    public bool Reaches(Control control)
    {
        if (control.Node is not { Shown: true, Box: { } box } || !control.Responds) return false;
        var at = box.MiddleInWindow;
        return IsInWindow(at) && Pointer.NodeAt(at) == control.Node;
    }

    public bool IsInWindow(Vector2 pixel)
    {
        var size = game.Stage.View.Window;
        return pixel.X >= 0 && pixel.Y >= 0 && pixel.X < size.X && pixel.Y < size.Y;
    }

    public void Press(Control control) => Press(control.Node.Box!.MiddleInWindow);

    /// <summary>Stays on it: some buttons go on as long as they are held.</summary>
    public void Hold(Control control, double seconds) => Press(control.Node.Box!.MiddleInWindow, seconds);

    public void Press(Vector2 pixel, double seconds = Moment)
    {
        Pointer.Down(pixel);
        Frame(Moment);
        if (seconds > Moment) Wait(seconds);
        Pointer.Up(pixel);
        Frame(Moment);
    }

    /// <summary>Takes hold of the farm in the first place, goes through all others and lets go in the last.</summary>
    public void Drag(params IReadOnlyList<Vector2> farm)
    {
        // The picture stands still while something is held, but moves when the farm itself is dragged.
        var toWindow = game.Stage.View.FarmToWindow;
        Pointer.Down(toWindow.Map(farm[0]));
        Frame(Moment);
        for (int i = 1; i < farm.Count; i++)
        {
            int steps = Math.Max(4, (int)MathF.Ceiling(Vector2.Distance(farm[i - 1], farm[i]) / Stride));
            for (int step = 1; step <= steps; step++)
            {
                Pointer.Move(toWindow.Map(Vector2.Lerp(farm[i - 1], farm[i], step / (float)steps)));
                Frame(Moment);
            }
        }
        Pointer.Up(toWindow.Map(farm[^1]));
        Frame(Moment);
    }
}
