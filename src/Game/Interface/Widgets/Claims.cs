namespace Varnholt;

static class Claims
{
    /// <summary>Where many things wait to be claimed: a button that is held down goes on to the next one, as prices do.</summary>
    /// <param name="next">The button of the next one, which can be seen by then; null if nothing waits any more.</param>
    public static void AddClaimListener(this Button self, Action claim, Func<Button?> next)
    {
        self.SetListener(claim);
        var held = Hold(self);
        held.pointDownAction += () =>
        {
            if (!held.IsLongPress) return;
            claim();      // and with that the button is gone
            if (next() is { } other) Hold(other).GoOnFor(held);
        };
    }

    static UIButton Hold(Button button)
    {
        var hold = button.Node.GetOrAdd<UIButton>();
        hold.enableLongPress = true;
        return hold;
    }

    /// <summary>The row of an item, which is scrolled to if it cannot be seen.</summary>
    public static T RowOf<T>(this Entity owner, ListView list, int index) where T : ScrollItem
    {
        list.Reveal(index);
        return owner.Children.Values.OfType<T>().First(row => row.index == index && row.uiTransform.Active);
    }
}
