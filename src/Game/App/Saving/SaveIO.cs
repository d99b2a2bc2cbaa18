namespace Varnholt;

/// <summary>The game was written, or could not be.</summary>
struct SavedEvent
{
    public bool failed;
    /// <summary>It went well the last time, or the player has asked for it, or was told long ago.</summary>
    public bool isNews;
}

/// <summary>The player leaves. What a window still offers is handed over as if it had been closed; the game is saved next.</summary>
struct LeavingEvent;

/// <summary>The save's way to the disk and back; every trigger that saves ends here.</summary>
sealed class SaveIOComponent : Entity, IAwake
{
    public static SaveIOComponent Instance => Root.Instance.EntityScene.GetComponent<SaveIOComponent>();
    public IFileStore storeSettings = null!;
    public long saveTimerId;
    /// <summary>Milliseconds between two autosaves.</summary>
    public long saveInterval = 60000;
    public SaveComponent? SaveComponent;
    /// <summary>
    /// False until a loaded game has been entered completely. A save in between would put its own time over that of the
    /// last one, and the player would lose the pay for the absence.
    /// </summary>
    public bool mayWrite;
    /// <summary>When the last save was complete, in milliseconds since 1970.</summary>
    public long savedAt;
    /// <summary>When the player was told that saving fails, in the time of <see cref="TimerComponent"/>; null if it works.</summary>
    public long? toldAt;
}

static class SaveIOComponentSystem
{
    const long TellAgain = 10 * TimeHelper.Minute;

    [Invoke(TimerInvokeType.SaveFile)] public static void SaveFileTimer(SaveIOComponent self) => self.SaveBeside().Forget();

    [Event(1)]
    public static void AppFocusEventSave(EntityScene scene, AppFocusEvent a)
    {
        if (!a.isFocus) scene.GetComponent<SaveIOComponent>().SaveEarly();
    }

    [Event]
    public static void AppPauseEventSave(EntityScene scene, AppPauseEvent a)
    {
        if (a.isPause) scene.GetComponent<SaveIOComponent>().SaveEarly();
    }

    [Awake]
    public static void SaveIOComponentAwakeSystem(SaveIOComponent self)
    {
        self.storeSettings = GameHost.Current!.Surroundings.Files;
        self.savedAt = TimeHelper.ClientNow;
        GameHost.Current.MayClose = UISaveFailedSystem.MayLeave;
    }

    public static string GetSaveFileName(int slot) => $"SaveFile{slot}.data";

    public static bool FileExist(this SaveIOComponent self, int slot) => self.storeSettings.Exists(GetSaveFileName(slot));

    public static void Save(this SaveIOComponent self)
    {
        if (!self.mayWrite || self.SaveComponent?.GetCurrent() is not { } save) return;
        long now = TimeHelper.ClientNow;
        try { self.storeSettings.Write(GetSaveFileName(save.Index), self.Pack(save)); }
        catch (Exception e)
        {
            self.Fail(e);
            throw;
        }
        self.Succeed(now);
    }

    /// <summary>The same, but the picture does not wait for the disk.</summary>
    static async Task SaveBeside(this SaveIOComponent self)
    {
        if (!self.mayWrite || self.SaveComponent?.GetCurrent() is not { } save) return;
        long now = TimeHelper.ClientNow;
        try { await self.storeSettings.WriteBeside(GetSaveFileName(save.Index), self.Pack(save)); }
        catch (Exception e)
        {
            self.Fail(e);
            return;
        }
        self.Succeed(now);
    }

    /// <summary>The next autosave comes a full interval later.</summary>
    static void SaveEarly(this SaveIOComponent self)
    {
        if (self.HasSaveTimer())
        {
            self.StopSaveTimer();
            self.StartSaveTimer();
        }
        self.SaveBeside().Forget();
    }

    static byte[] Pack(this SaveIOComponent self, Save save)
    {
        self.DomainScene().GetComponent<RoleComponent>()
            .RefreshLastLoginTime(unpaid: self.DomainScene().GetComponent<OfflineRevenueComponent>()?.unpaid ?? 0);
        return SaveSerializeHelper.Serialize(save);
    }

    static void Fail(this SaveIOComponent self, Exception e)
    {
        LogPrinter.Error(e is IOException ? $"IO {e}" : $"{e}");
        long now = TimerComponent.GetNow();
        bool isNews = !(now - self.toldAt < TellAgain);
        if (isNews) self.toldAt = now;
        self.Publish(new SavedEvent { failed = true, isNews = isNews });
    }

    static void Succeed(this SaveIOComponent self, long time)
    {
        self.toldAt = null;
        self.savedAt = time;
        self.Publish(new SavedEvent());
    }

    /// <summary>The player wants it saved now, and hears of it if that fails.</summary>
    public static bool TrySave(this SaveIOComponent self)
    {
        self.toldAt = null;
        try { self.SaveImmediate(); }
        catch (Exception) { return false; }      // it is in the log
        return true;
    }

    /// <summary>Hangs the saved game of a slot into the scene; null if there is none that can be played.</summary>
    public static Save? Load(this SaveIOComponent self, int slot)
    {
        var choice = GameHost.Current!.Saves ??= new(self.storeSettings, GetSaveFileName(slot), slot);
        var save = choice.Take();
        if (save != null) self.SaveComponent!.Load(save);
        return save;
    }

    public static bool HasSaveTimer(this SaveIOComponent self) => self.saveTimerId > 0;

    /// <summary>Begins to autosave: from here on every trigger writes.</summary>
    public static void StartSaveTimer(this SaveIOComponent self)
    {
        self.mayWrite = true;
        if (!self.HasSaveTimer()) self.saveTimerId = Timers(self).NewRepeatedTimer(self.saveInterval, TimerInvokeType.SaveFile, self);
    }

    public static void StopSaveTimer(this SaveIOComponent self) => Timers(self).Remove(ref self.saveTimerId);

    /// <summary>Saves now; the next autosave comes a full interval later, also after a write that failed.</summary>
    public static void SaveImmediate(this SaveIOComponent self)
    {
        bool timed = self.HasSaveTimer();
        if (timed) self.StopSaveTimer();
        try { self.Save(); }
        finally { if (timed) self.StartSaveTimer(); }
    }

    /// <summary>The last save of a run. The disk gets a second chance, and the game closes in any case.</summary>
    public static void SaveAtEnd(this SaveIOComponent self)
    {
        if (self.mayWrite) self.Publish(new LeavingEvent());
        try { self.Save(); }
        catch (Exception)
        {
            try { self.Save(); }
            catch (Exception e) { LogPrinter.Error($"the game closes without its last save: {e.Message}"); }
        }
    }

    static ScaleTimerComponent Timers(SaveIOComponent self) => self.DomainScene().GetComponent<TimeScaleComponent>().UnscaleTimerComponent;
}
