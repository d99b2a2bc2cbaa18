namespace Varnholt.Engine;

/// <summary>
/// Who wants a call each frame, in the order they came. Anyone may come or go while the calls run; newcomers start next
/// frame.
/// </summary>
sealed class FrameList<T> where T : class
{
    readonly List<T?> items = [];
    readonly Dictionary<T, int> places = [];
    int gone;

    public void Add(T item)
    {
        places.Add(item, items.Count);
        items.Add(item);
    }

    public void Remove(T item)
    {
        if (!places.Remove(item, out int place)) return;
        items[place] = null;
        gone++;
    }

    public void Run(Action<T, float> call, float seconds)
    {
        int count = items.Count;
        for (int i = 0; i < count; i++)
        {
            if (items[i] is not { } item) continue;
            try { call(item, seconds); }
            catch (Exception e) { LogPrinter.Error(e); }
        }
        if (gone > 32 && gone > items.Count / 4) Close();
    }

    void Close()
    {
        items.RemoveAll(item => item == null);
        gone = 0;
        for (int i = 0; i < items.Count; i++) places[items[i]!] = i;
    }
}
