namespace Varnholt;

/// <summary>
/// The buttons at the lower edge. Those that are there share the width. Once they fill it they lie on a shelf of paper from edge to edge, a few on plates of their own. A new one lets the others glide aside. Nothing of it moves while a press is under way, and the quest above it has its place from the start.
/// Where both fit side by side the quest lies before the buttons, and the farm gets the height: there paper would cover the land, and plates are enough.
/// There is room for the longest one: the buttons stay where the hand knows them. When the window changes, both glide.
/// </summary>
sealed class BottomRow(Node tray, Node[] shelf, Node[] buttons, Node quest) : Component, ILateUpdate
{
    /// <summary>Width to height from which on a window has room for the full tray and the quest side by side.</summary>
    const float Wide = 1.16f;
    const float Gap = 24, MostWidth = 216;
    /// <summary>Of the quest before the buttons: the longest one has room, with the merchant's clock behind its name or a button to claim.</summary>
    const float QuestLength = 1010;
    /// <summary>The quest before the buttons lies so far below their middle.</summary>
    const float Low = 5;
    /// <summary>Of the tray beside its buttons; of the shelf the round corners lie outside the window.</summary>
    const float Ends = 56;

    /// <summary>So many buttons fill a shelf.</summary>
    const int Full = 4;

    /// <summary>How fast all glides, and the seconds after the start in which it is simply there.</summary>
    const float Haste = 5, Start = 1;

    /// <summary>What lies on paper needs neither plate nor outline.</summary>
    readonly (Image Plate, Label Name)[] looks = [.. buttons.Select(static button => (button.GetBelow<Button>()!.Node.Get<Image>()!, button.GetBelow<Label>()!))];
    readonly Color? outline = buttons[0].GetBelow<Label>()!.Outline;
    bool? onPaper;
    static readonly Color ink = new(0x6B, 0x3E, 0x1E);
    readonly Vector2 over = quest.Box!.Offset;
    readonly bool[] placed = new bool[buttons.Length];
    float age;
    /// <summary>How far the quest has come from over the tray to its side.</summary>
    float beside;
    /// <summary>What the tray takes without the quest.</summary>
    float wide;
    float seen = 1;

    /// <summary>A window lies low: beside it half the shelf would stick out, whose buttons hear nothing meanwhile.</summary>
    public bool Covered { private get; set; }

    /// <summary>Beside the buttons the quest stays as long as they do.</summary>
    public bool ShowsQuest => beside > 0 && !Covered;

    public static bool IsIn(Point window) => window.X >= Wide * window.Y;

    /// <summary>How much less of the farm fills the height that is free now, if as much of it is to be seen as over the quest.</summary>
    public const float Nearer = .9f;

    public void LateUpdate(float seconds)
    {
        age += seconds;
        if (age <= Start || Stage.Pointer.Fingers.Count == 0) Glide(age <= Start ? 1 : 1 - MathF.Exp(-Haste * seconds));
        for (int i = 0; i < buttons.Length; i++) buttons[i].Scale = buttons[i].Active && !placed[i] ? Vector2.Zero : Vector2.One;      // one that has no place yet
        var strip = quest.Box!.Extent;
        float taken = quest.Active ? beside * (MathF.Max(strip.X, QuestLength) + Gap) : 0;
        Place(quest, Vector2.Lerp(over, new(tray.Active ? (Gap - wide + MathF.Max(0, QuestLength - strip.X)) / 2 : 0, tray.Box!.Offset.Y + (tray.Box.Extent.Y - strip.Y) / 2 - Low), beside));
        if (tray.Box.Size.X != wide + taken) tray.Box.Size = tray.Box.Size with { X = wide + taken };
        foreach (var part in shelf) Place(part, part.Box!.Offset with { X = taken / 2 });
        FadeBehindWindow(seconds);
    }

    void FadeBehindWindow(float seconds)
    {
        const float time = .25f;
        float alpha = Math.Clamp(seen + (Covered ? -seconds : seconds) / time, 0, 1);
        if (alpha == seen) return;
        seen = alpha;
        foreach (var part in (Node[])[tray, .. shelf]) part.GetOrAdd<Fade>().Alpha = alpha;
    }

    /// <param name="part">Of the way.</param>
    void Glide(float part)
    {
        int count = 0, place = 0;
        foreach (var button in buttons) if (button.Active) count++;
        if (count > 0 && !tray.Active) wide = 0;      // it opens with its first button
        tray.Active = count > 0;
        float side = IsIn(Stage.View.Window) ? 1 : 0;
        beside = MathF.Abs(side - beside) < .002f ? side : float.Lerp(beside, side, part);
        Lay(paper: side == 0 && count >= Full);
        float width = Math.Min(MostWidth, shelf[0].Box!.Extent.X / Math.Max(count, 1));
        for (int i = 0; i < buttons.Length; i++)
        {
            var button = buttons[i];
            bool comes = !placed[i];
            if (!(placed[i] = button.Active)) continue;
            button.Box!.Size = Near(button.Box.Size, button.Box.Size with { X = width }, comes ? 1 : part);
            button.Position = Near(button.Position, button.Position with { X = (place++ - (count - 1) / 2f) * width }, comes ? 1 : part);
        }
        if (count > 0) wide = Near(new(wide, 0), new(2 * Ends + (side > 0 ? count * width : Stage.View.CanvasSize.X), 0), part).X;
    }

    void Lay(bool paper)
    {
        if (paper == onPaper) return;
        onPaper = paper;
        tray.Get<Image>()!.Color = paper ? Color.White : Color.Transparent;
        tray.Get<Cover>()!.Enabled = tray.Get<Foreground>()!.Enabled = paper;      // the lawn between the plates can be pressed
        foreach (var (plate, name) in looks)
            (plate.Color, name.Color, name.Outline) = paper ? (Color.Transparent, ink, null) : (Color.White, Color.White, outline);
    }

    static Vector2 Near(Vector2 now, Vector2 goal, float part) => Vector2.Distance(now, goal) < 1 ? goal : Vector2.Lerp(now, goal, part);

    static void Place(Node node, Vector2 to)
    {
        if (node.Box!.Offset != to) node.Box.Offset = to;
    }
}
