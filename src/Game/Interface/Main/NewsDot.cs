namespace Varnholt;

/// <summary>
/// The dot at the way to a window where something is on offer that is worth what the player has. What was there when the window was
/// last closed is known and calls nobody any more; only something else does.
/// </summary>
sealed class NewsDot : Component, ILateUpdate
{
    Node dot;
    Func<bool> isOpen;
    int[] offers = [], known = [];
    bool wasOpen;

    /// <param name="offers">What can be had, by numbers that tell one thing from the other.</param>
    public static void Show<TWindow>(Image dot, IEnumerable<int> offers) where TWindow : WindowModel
    {
        var self = dot.Node.Parent!.GetOrAdd<NewsDot>();
        (self.dot, self.isOpen, self.offers) = (dot.Node, static () => UIHelper.Visible<TWindow>() != null, [.. offers]);
        self.Refresh();
    }

    public void LateUpdate(float seconds)
    {
        bool open = isOpen();
        if (open == wasOpen) return;
        wasOpen = open;
        if (!open) known = offers;
        Refresh();
    }

    void Refresh() => dot.SetActive(offers.Any(offer => wasOpen || !known.Contains(offer)));
}
