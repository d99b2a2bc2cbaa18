namespace Varnholt.Engine;

/// <summary>
/// A long list in a <see cref="ScrollArea"/>. Only the cells that can be seen exist; scrolling hands them from one end to the
/// other and has them filled anew. The scroll area's first child is made as large as the whole list.
/// </summary>
public sealed class ListView : Component, ILateUpdate
{
    readonly List<Node> cells = [];
    readonly List<int> shown = [];
    int count;
    float seen = float.NaN;
    bool stale;

    /// <summary>The key of the template that cells are made of.</summary>
    public string Cell { get; set; } = "";
    public int Columns { get; set; } = 1;
    public Vector2 Spacing { get; set; } = new(16, 16);

    /// <summary>Fills a cell with what stands at a place of the list.</summary>
    public Action<int, Node>? RenderCell { get; set; }

    public IReadOnlyList<Node> Cells => cells;

    ScrollArea Area => Node.Get<ScrollArea>() ?? throw new InvalidOperationException($"{Node.Path} is a list without a scroll area");
    Node Contents => Area.Contents ?? throw new InvalidOperationException($"{Node.Path} is a list without contents");

    /// <summary>Shows so many items, at first from the start of the list or from the row of another one.</summary>
    public void Show(int items, int from = 0)
    {
        count = items;
        Measure();
        Area.ScrollTo(new(0, from / Columns * Step.Y));
        Refill();
    }

    /// <summary>Fills the visible cells again, where the list stands now. The number of items may have changed.</summary>
    public void Refill(int items)
    {
        count = items;
        Measure();
        Refill();
    }

    /// <inheritdoc cref="Refill(int)"/>
    public void Refill()
    {
        (stale, seen) = (true, float.NaN);
        if (Running) LateUpdate(0);
    }

    Vector2 Step => cells.Count == 0 ? Vector2.One : cells[0].Box!.Extent + Spacing;

    void Measure()
    {
        if (cells.Count == 0) AddCell();
        int rows = (count + Columns - 1) / Columns;
        Contents.Box!.SetExtent(new(Node.Box!.Extent.X, MathF.Max(0, rows * Step.Y - Spacing.Y)));
    }

    void AddCell()
    {
        var cell = Stage.Assets.Templates.Make(Cell, Contents);
        cell.Active = false;
        cells.Add(cell);
        shown.Add(-1);
    }

    public void LateUpdate(float seconds)
    {
        float scrolled = Area.Scrolled.Y;
        if (scrolled == seen || cells.Count == 0) return;
        seen = scrolled;
        float step = Step.Y;
        int first = Math.Max(0, (int)(scrolled / step)) * Columns;
        int last = Math.Min(count, ((int)((scrolled + Node.Box!.Extent.Y) / step) + 1) * Columns);
        int fit = ((int)(Node.Box.Extent.Y / step) + 2) * Columns;
        if (cells.Count < Math.Min(fit, count))
        {
            while (cells.Count < Math.Min(fit, count)) AddCell();
            for (int i = 0; i < cells.Count; i++) shown[i] = -1;      // each gets another item
        }
        for (int i = 0; i < cells.Count; i++)
            if (shown[i] < first || shown[i] >= last) (shown[i], cells[i].Active) = (-1, false);
        for (int item = first; item < last; item++)
        {
            int cell = item % cells.Count;      // neighbours in the list never share a cell
            if (stale || shown[cell] != item) Fill(cell, item);      // one that stays is never hidden meanwhile: a finger may be down on it
        }
        stale = false;
    }

    void Fill(int cell, int item)
    {
        shown[cell] = item;
        var node = cells[cell];
        var contents = Contents.Box!.Local;
        var size = node.Box!.Extent;
        float width = Columns * Step.X - Spacing.X;
        node.Position = new(
            contents.Centre.X - width / 2 + item % Columns * Step.X + size.X * node.Box.Pivot.X,
            contents.Top - item / Columns * Step.Y - size.Y * (1 - node.Box.Pivot.Y));
        node.Active = true;
        RenderCell?.Invoke(item, node);
    }
}
