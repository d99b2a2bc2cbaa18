namespace Varnholt;

/// <summary>
/// The advertisements of this game: neighbours who show what they have to sell. One card at a time, and every request ends with
/// exactly one outcome, even if the game is closed before the card is.
/// </summary>
sealed class Sponsors : Singleton<Sponsors>
{
    /// <summary>Those who want to hear what becomes of one kind of advertisement.</summary>
    public sealed class Listeners { public Action? Shown, Closed, LoadFailed, ShowFailed; }

    /// <param name="Kind">Null while no card is shown.</param>
    readonly record struct Request(Listeners? Kind, Action? Success, Action? Fail);

    public readonly Listeners Rewarded = new(), Interstitial = new();
    Request request;

    public bool IsReady => request.Kind == null;

    /// <summary>The player gets something for the card that is shown.</summary>
    public bool Rewards => request.Kind == Rewarded;

    /// <param name="placement">What the player gets for it, for the log.</param>
    public void Show(Listeners kind, string placement, Action? success = null, Action? fail = null)
    {
        if (!IsReady) { fail?.Invoke(); return; }
        request = new(kind, success, fail);
        LogPrinter.Info($"advertisement for {placement}");
        Open().Forget();
    }

    async Task Open()
    {
        try
        {
            await Windows.ShowWindow<UISponsor>();
            request.Kind!.Shown?.Invoke();
        }
        catch (Exception e)
        {
            LogPrinter.Error(e);
            Fail();
        }
    }

    static UIComponent Windows => Root.Instance.EntityScene.GetComponent<UIComponent>();

    /// <summary>
    /// The player has seen the card to its end. What was promised comes while the game still stands still, and no other card before that.
    /// </summary>
    public void Finish() => End(request.Success, request.Kind!.Closed);

    void Fail() => End(request.Fail, request.Kind!.ShowFailed);

    void End(Action? outcome, Action? told)
    {
        Windows.HideWindow<UISponsor>();
        try { outcome?.Invoke(); }
        finally
        {
            request = default;
            told?.Invoke();
        }
    }

    /// <summary>Before the last save: who has seen the card to its end gets what was promised.</summary>
    protected override void End()
    {
        if (IsReady) return;
        if (UIHelper.Visible<UISponsor>()?.IsSeen() == true) Finish();
        else Fail();
    }
}
