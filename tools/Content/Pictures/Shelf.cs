namespace Varnholt.Content;

/// <summary>Finds places for rectangles on a page: each goes as high up as it can, on the outline of those before it.</summary>
sealed class Shelf(int width, int height)
{
    readonly List<(int X, int Y, int Width)> outline = [(0, 0, width)];

    public int Bottom { get; private set; }

    public (int X, int Y)? Place(int w, int h)
    {
        int best = -1, bestY = int.MaxValue;
        for (int i = 0; i < outline.Count; i++)
            if (Fit(i, w) is { } y && y + h <= height && y < bestY) (best, bestY) = (i, y);
        if (best < 0) return null;

        int x = outline[best].X, end = x + w, last = best;
        while (last < outline.Count && outline[last].X + outline[last].Width <= end) last++;
        if (last < outline.Count && outline[last].X < end) outline[last] = (end, outline[last].Y, outline[last].X + outline[last].Width - end);
        outline.RemoveRange(best, last - best);
        outline.Insert(best, (x, bestY + h, w));
        Bottom = Math.Max(Bottom, bestY + h);
        return (x, bestY);
    }

    /// <summary>How high up a rectangle can go whose left side stands at this piece of the outline.</summary>
    int? Fit(int first, int w)
    {
        int end = outline[first].X + w, y = 0;
        if (end > width) return null;
        for (int i = first; i < outline.Count && outline[i].X < end; i++) y = Math.Max(y, outline[i].Y);
        return y;
    }
}
