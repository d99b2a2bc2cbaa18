namespace Varnholt;

static class Places
{
    /// <summary>
    /// Keeps rows where they are while their window is open, so that the next press finds what the player has seen there: what is
    /// new takes the place of what has gone. A place for which there is nothing new yet is null.
    /// </summary>
    public static void KeepPlaces<T>(this List<T?> rows, IReadOnlyCollection<T> now) where T : class
    {
        var news = new Queue<T>(now.Where(one => !rows.Contains(one)));
        for (int i = 0; i < rows.Count; i++)
            if (rows[i] is not { } row || !now.Contains(row)) rows[i] = news.TryDequeue(out var next) ? next : null;
        rows.AddRange(news);
    }
}
