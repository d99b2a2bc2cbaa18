namespace Varnholt;

/// <summary>
/// News, offers and breaks come by themselves, but never into anything that the player is doing: they wait until the farm is all that
/// is open and nobody presses anything, and then come one at a time.
/// </summary>
static class WindowTurns
{
    /// <summary>Seconds in which the player does nothing. Some windows are followed by the next one, and a series of presses has its pauses.</summary>
    const float Breath = .5f;
    /// <summary>Seconds on the farm from one such window to the next.</summary>
    const float Between = 4;
    /// <summary>Seconds in which a press is still meant for what lay there before.</summary>
    internal const float Surprise = .6f;

    /// <summary>They are there while the player does something else.</summary>
    static readonly Type[] aside = [typeof(UIMain), typeof(UICurrencyBar), typeof(UIAdInterstitialTip)];

    /// <summary>Opens a window that nobody has asked for as soon as the player is free for it. One that is coming already stays as it is.</summary>
    /// <param name="wanted">Asked when its turn has come: what it is about may be settled by then.</param>
    public static async Task ShowInTurn<T>(this UIComponent self, Entity? contextData = null, Func<bool>? wanted = null) where T : WindowModel
    {
        if (self.IsComing<T>()) return;
        var turn = new TaskCompletionSource();
        self.turns.Add((typeof(T), turn));
        await turn.Task;
        if (wanted?.Invoke() == false) return;
        var window = await self.ShowWindow<T>(contextData);
        window!.UISceneObject!.Get<Fade>()!.Rest(Surprise);
    }

    /// <summary>The window is open or waits for its turn.</summary>
    public static bool IsComing<T>(this UIComponent self) where T : WindowModel =>
        self.IsWindowInVisible<T>() || self.turns.Exists(turn => turn.WindowId == typeof(T));

    /// <summary>The player neither learns how to play nor uses a window or the card of a bed.</summary>
    public static bool IsPlayerFree(this UIComponent self)
    {
        foreach (var id in self.visibleWindowsDic.Keys) if (!aside.Contains(id)) return false;
        var scene = self.DomainScene();
        return scene.GetComponent<GuideComponent>()?.IsFinish() == true && scene.UpgradePanel()?.esProducerUpgradeInfo.isShow != true;
    }

    [Update]
    public static void UIComponentUpdateSystem(UIComponent self)
    {
        var stage = Global.Instance.Stage;
        self.calm = self.IsPlayerFree() && stage.Pointer.Fingers.Count == 0 ? self.calm + stage.RealFrameSeconds : Math.Min(self.calm, 0);
        if (self.calm < Breath || self.turns.Count == 0) return;
        var next = self.turns[0].Comes;
        self.turns.RemoveAt(0);
        self.calm = -Between;
        next.SetResult();
    }
}
