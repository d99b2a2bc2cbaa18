namespace Varnholt.Engine;

public enum TextAlign { TopLeft, Top, TopRight, Left, Middle, Right, BottomLeft, Bottom, BottomRight }

/// <summary>
/// A text in its node's rectangle. It never runs over: what is too long gets smaller, and once it would be hard to read,
/// it ends with an ellipsis. Knows <c>&lt;sprite name=X&gt;</c> and <c>&lt;color=#RRGGBB&gt;</c>.
/// </summary>
public sealed class Label : Drawable
{
    readonly TextShape shape = new();
    TextLines? lines;
    string text = "";
    float fontSize = 36, smallest = 28;
    bool wraps, fits, arranged;
    TextAlign align = TextAlign.Middle;
    Color? outline;
    Vector2 room;

    public string Text
    {
        get => text;
        set
        {
            value ??= "";
            if (text == value) return;
            text = value;
            Rearrange();
        }
    }

    /// <summary>The height of a capital letter in parts of the font's size.</summary>
    public const float Capital = .6f;

    /// <summary>In units of the canvas.</summary>
    public float FontSize { get => fontSize; set { if (fontSize != value) { fontSize = value; Rearrange(); } } }
    /// <summary>What a text that is too long may shrink to.</summary>
    public float Smallest { get => smallest; set { smallest = value; Rearrange(); } }
    /// <summary>Goes on in a new line where the rectangle ends.</summary>
    public bool Wraps { get => wraps; set { wraps = value; Rearrange(); } }
    /// <summary>The rectangle becomes as wide as the text; as high, if it wraps.</summary>
    public bool Fits { get => fits; set { fits = value; Rearrange(); } }
    public TextAlign Align { get => align; set { align = value; Rearrange(); } }
    /// <summary>The colour of a soft outline that also lies a little lower.</summary>
    public Color? Outline { get => outline; set { if (outline != value) { outline = value; Rearrange(); } } }

    /// <summary>What somebody typed, or a message of the program: whatever stands between angle brackets is no picture.</summary>
    public bool Plain { get; set; }

    /// <summary>What it says of its button may change under the hand: a press still does the same.</summary>
    public bool Remark { get; set; }

    /// <summary>Shows only the first letters, as if they were being typed. A picture is one letter.</summary>
    public int Reveal { get; set; } = int.MaxValue;

    /// <summary>How many letters there are to reveal.</summary>
    public int LetterCount => Arranged.Signs.Count;
    /// <summary>The letter size as it came out.</summary>
    public float ShownSize => Arranged.Size;
    /// <summary>It had no room even for small letters, and ends with an ellipsis.</summary>
    public bool IsCut => Arranged.IsCut;
    /// <summary>Width of the longest line, and height from the first line's capitals to the last line's foot.</summary>
    public Vector2 TextSize => new(Arranged.Width, Arranged.Height);

    void Rearrange()
    {
        arranged = false;
        if (fits && Node != null) Fit();
    }

    protected internal override void OnAwake()
    {
        if (fits) Fit();
    }

    void Fit()
    {
        if (Node.Box is not { } box) return;
        arranged = false;
        room = new(wraps ? box.Extent.X : float.PositiveInfinity, float.PositiveInfinity);
        Arrange();
        float edge = outline == null ? 0 : 2 * Letters.Outline * lines!.Size;
        box.SetExtent(wraps
            ? new(box.Extent.X, lines!.Height + (TextLines.Above + TextLines.Below) * lines.Size + edge)
            : new(lines!.Width + edge, box.Extent.Y));
        room = box.Extent;
    }

    TextLines Arranged
    {
        get
        {
            var extent = Node.Box?.Extent ?? default;
            if (!arranged || room != extent && !fits) { room = extent; Arrange(); }
            return lines!;
        }
    }

    void Arrange()
    {
        lines ??= new TextLines(Stage.Painter.Glyphs.Letters);
        Markup.Read(text, Stage.Assets, lines.Signs, Plain);
        float edge = outline == null ? 0 : 2 * Letters.Outline;
        lines.Arrange(room, fontSize, smallest, wraps, edge);
        arranged = true;
        shape.Forget();
    }

    internal override void Draw(DrawList list, in Affine toWindow, float alpha)
    {
        if (text.Length == 0 || Node.Box is not { } box) return;
        shape.Draw(this, Arranged, box.Local, list, toWindow * Node.World, alpha);
    }
}
