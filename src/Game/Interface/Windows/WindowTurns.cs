namespace Varnholt;

/// <summary>
/// News, offers and breaks come by themselves, but never into anything that the player is doing: they wait until the farm is all that
/// is open and the hand rests, and then come one at a time, minutes apart. What a few words can say comes as a <see cref="Note"/> instead.
/// </summary>
static class WindowTurns
{
    /// <summary>Seconds without a press. A series of presses, or a sweep over many beds, has its pauses, and the card of a bed is read.</summary>
    const float Breath = 10;
    /// <summary>The same for what follows from something that the player knows of.</summary>
    const float Soon = .8f;
    /// <summary>Seconds from one such window to the next while the player is busy; and of a rest after which nobody is disturbed any more.</summary>
    const float Between = 180, Idle = 30;
    /// <summary>Seconds in which a press is still meant for what lay there before.</summary>
    internal const float Surprise = .6f;

    /// <summary>And without a movement of the mouse: one that moves is on its way to something.</summary>
    const float Still = .8f;

    /// <summary>They are there while the player does something else.</summary>
    static readonly Type[] aside = [typeof(UIMain), typeof(UICurrencyBar), typeof(UIAdInterstitialTip), typeof(UINote), typeof(UINewProducerUnlock), typeof(UIAbout)];

    /// <summary>Opens a window that nobody has asked for as soon as the player is free for it. One that is coming already stays as it is.</summary>
    /// <param name="wanted">Asked when its turn has come: what it is about may be settled by then.</param>
    /// <param name="soon">It follows from something that the player knows of, and need not keep its distance from the last one.</param>
    /// <param name="idle">It is only for somebody who rests already.</param>
    /// <param name="greets">It is for somebody who has just come.</param>
    public static async Task ShowInTurn<T>(this UIComponent self, Func<bool>? wanted = null, bool soon = false, bool idle = false, bool greets = false) where T : WindowModel
    {
        if (self.IsComing<T>()) return;
        if (!await self.Turn<T>(soon, idle, greets)) return;
        if (wanted?.Invoke() == false) return;
        var window = await self.ShowWindow<T>();
        window!.Startle();
    }

    /// <summary>It has come by itself: a press is meant for what lay there before. It takes longer to see that a whole window has come.</summary>
    public static void Startle(this UIWindow window) => window.UISceneObject!.Get<Fade>()!.Surprise(1.5f * Surprise);

    /// <summary>Introduces something once in a farm's life. If the game is closed before its turn, it comes after the next start.</summary>
    /// <param name="seen">Pending until the window has opened.</param>
    /// <param name="soon">The player sees what it is about, and has to know what to do.</param>
    /// <param name="idle">It is only for somebody who rests already.</param>
    public static async Task ShowOnce<T>(this UIComponent self, GameStatsType seen, bool soon = false, bool idle = false) where T : WindowModel
    {
        var stats = self.DomainScene().GetComponent<GameStatsComponent>();
        stats.TryAdd(seen);
        if (stats.GetBool(seen)) return;
        await self.ShowInTurn<T>(soon: soon, idle: idle);
        stats.SetBool(seen);
    }

    /// <summary>What the last start has not come to.</summary>
    [FarmShown(15)]
    public static void ShowPending(World farm)
    {
        var (stats, windows) = (farm.DomainScene().GetComponent<GameStatsComponent>(), farm.DomainScene().GetComponent<UIComponent>());
        if (stats.IsPending(GameStatsType.HasSeenCrows)) windows.ShowOnce<UICrow>(GameStatsType.HasSeenCrows).Forget();
        if (stats.IsPending(GameStatsType.HasSeenTrack)) windows.ShowOnce<UITrainTrackComplete>(GameStatsType.HasSeenTrack).Forget();
        if (stats.IsPending(GameStatsType.HasRate)) windows.Thank().Forget();
    }

    /// <summary>Waits until a window may come by itself. False if it was called off.</summary>
    public static Task<bool> Turn<T>(this UIComponent self, bool soon = false, bool idle = false, bool greets = false) where T : WindowModel
    {
        var turn = new WindowTurn(typeof(T), soon, idle, greets);
        self.turns.Insert(soon || greets ? 0 : self.turns.Count, turn);
        return turn.Comes.Task;
    }

    /// <summary>A window that waits for its turn does not come any more.</summary>
    public static void CallOff<T>(this UIComponent self) where T : WindowModel
    {
        if (self.turns.Find(turn => turn.WindowId == typeof(T)) is not { } turn) return;
        self.turns.Remove(turn);
        turn.Comes.SetResult(false);
    }

    /// <summary>The window is open or waits for its turn.</summary>
    public static bool IsComing<T>(this UIComponent self) where T : WindowModel =>
        self.IsWindowInVisible<T>() || self.turns.Exists(turn => turn.WindowId == typeof(T));

    /// <summary>The player neither learns how to play nor uses a window.</summary>
    static bool IsPlayerFree(this UIComponent self)
    {
        foreach (var id in self.visibleWindowsDic.Keys) if (!aside.Contains(id)) return false;
        return self.DomainScene().GetComponent<GuideComponent>()?.IsFinish() == true;
    }

    static bool Has(this UIComponent self, WindowTurn turn)
    {
        if (turn.Greets) return self.calm > 0;      // whoever has just come is busy with nothing yet, and a quick hand would not rest for minutes
        if (Global.Instance.Stage.Pointer.Rested < Still) return false;
        if (self.calm < (turn.Idle ? Idle : turn.Soon ? Soon : Breath)) return false;
        return turn.Soon || self.sinceLast >= (self.calm >= Idle ? Idle : Between);
    }

    [Update]
    public static void UIComponentUpdateSystem(UIComponent self)
    {
        var stage = Global.Instance.Stage;
        self.sinceLast += stage.RealFrameSeconds;
        self.calm = self.IsPlayerFree() && stage.Pointer.Fingers.Count == 0 ? self.calm + stage.RealFrameSeconds : Math.Min(self.calm, 0);
        foreach (var turn in self.turns)
        {
            if (!self.Has(turn)) continue;
            self.turns.Remove(turn);
            self.sinceLast = 0;
            turn.Comes.SetResult(true);
            return;
        }
    }
}

/// <summary>A window that nobody has asked for waits until it may open.</summary>
sealed record WindowTurn(Type WindowId, bool Soon, bool Idle, bool Greets) { public readonly TaskCompletionSource<bool> Comes = new(); }
