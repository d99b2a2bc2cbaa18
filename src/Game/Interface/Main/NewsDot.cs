namespace Varnholt;

/// <summary>
/// The dot at the way to a window: something can be had there now, for nothing, or for what the player has and worth it. What was
/// there when the window was last closed is known and calls nobody any more; only something else does.
/// </summary>
sealed class NewsDot : Component, ILateUpdate
{
    Node dot;
    Func<bool> isOpen;
    int[] offers = [], known = [];
    bool wasOpen, silent;

    /// <param name="offers">What can be had, by numbers that tell one thing from the other.</param>
    /// <param name="silent">Something else calls there already.</param>
    public static void Show<TWindow>(Image dot, IEnumerable<int> offers, bool silent = false) where TWindow : WindowModel
    {
        var self = dot.Node.Parent!.GetOrAdd<NewsDot>();
        (self.dot, self.isOpen, self.offers, self.silent) = (dot.Node, static () => UIHelper.Visible<TWindow>() != null, [.. offers], silent);
        self.Refresh();
    }

    /// <summary>For those who have one thing to give.</summary>
    public static void Show<TWindow>(Image dot, bool offers) where TWindow : WindowModel => Show<TWindow>(dot, offers ? [0] : []);

    public void LateUpdate(float seconds)
    {
        bool open = isOpen();
        if (open == wasOpen) return;
        wasOpen = open;
        if (!open) known = offers;
        Refresh();
    }

    void Refresh() => dot.SetActive(!silent && offers.Any(offer => wasOpen || !known.Contains(offer)));
}
