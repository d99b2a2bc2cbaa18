namespace Varnholt;

/// <summary>Gems that only have to be fetched. Who lacks some for a price is told where they are.</summary>
static class GemsAtHand
{
    static (string Words, Action Leads)? Find(EntityScene scene)
    {
        int orders = MarketHelper.GetComponent(scene).list.Where(MarketOrderSystem.CanComplete).Sum(MarketOrderSystem.GetGemReward);
        if (orders > 0) return (L10NHelper.Text("gems/market", orders), static () => UIHelper.Show<UIMarket>());
        if (StoreHelper.GetStore(scene).IsActive() && StoreGifts.HasGems(scene)) return (L10NHelper.Text("gems/store"), static () => UISeedStoreSystem.Open(UISeedStoreSystem.GemPage).Forget());
        return null;
    }

    static Note? Tells(EntityScene scene) => Find(scene) is var (words, leads) ? new("gem", words, leads, () => Find(scene)?.Words == words) : null;

    /// <summary>A price was refused: it is told as soon as the farm is in sight. Who presses that price again does not ask to be led away.</summary>
    public static void Tell(EntityScene scene)
    {
        if (Tells(scene) is { } note && UIHelper.Visible<UINote>()?.shown?.Words != note.Words) scene.Answer(note);
    }

    /// <summary>The player wants to go where he could not pay anything.</summary>
    /// <returns>False if there are none to fetch.</returns>
    public static bool Answer(EntityScene scene, string wish)
    {
        if (Tells(scene) is not { } note) return false;
        scene.Answer(note with { Heading = wish });
        return true;
    }
}
