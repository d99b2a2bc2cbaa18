namespace Varnholt;

/// <summary>What the game finds around it; the window, a test and the simulated playthrough differ only here.</summary>
sealed class Surroundings
{
    public required AssetStore Assets { get; init; }
    /// <summary>Whether all pictures can be drawn. The window unpacks them while the game starts.</summary>
    public Func<bool> HasPictures { get; init; } = () => true;
    public IFileStore Files { get; init; } = new MemoryFileStore();
    /// <summary>Also knows the player's time zone. A <see cref="SteppedClock"/> moves along with the frames.</summary>
    public TimeProvider Clock { get; init; } = TimeProvider.System;
    /// <summary>The same seed repeats every chance of a run.</summary>
    public int? Seed { get; init; }
    public LanguageType Language { get; init; } = LanguageType.En;
    /// <summary>Keeps the player's choice for the next start.</summary>
    public Action<LanguageType>? LanguageChosen { get; init; }
    /// <summary>Keys open the consoles, where a slip changes the farm for good.</summary>
    public bool HasConsole { get; init; } = true;
    /// <summary>Templates are asked for by address and leave the memory when nobody uses them any more.</summary>
    public bool UseAddressed { get; init; }
}

/// <summary>
/// The running game, with or without a window. Everything that exists once is born in the constructor and ends in
/// <see cref="Close"/>, so a thread may start one game after another, but only one at a time.
/// </summary>
sealed class GameHost : IDisposable
{
    /// <summary>
    /// Seconds that a frame may last at the most: train, drones and workers that go further at once miss beds and turn
    /// late, and the farm earns less.
    /// </summary>
    public const float LongestStep = 1 / 15f;
    /// <summary>A frame that comes later than this finds a computer that slept; in seconds.</summary>
    const int Asleep = 10;
    /// <summary>Who was told so many seconds ago what closing would cost still knows it.</summary>
    const int Remembered = 60;

    readonly SynchronizationContext? outerContext = SynchronizationContext.Current;
    MainThread tasks = null!;
    Startup startup = null!;
    long warned;
    LanguageType language;
    LanguageType? chosen;

    public GameHost(Surroundings surroundings)
    {
        if (Current != null) throw new InvalidOperationException("a game is running already: close it first");
        Current = this;
        LogPrinter.HearAlone();
        Surroundings = surroundings;
        language = surroundings.Language;
        Stage = new Stage(surroundings.Assets);
        RandomGenerator.Seed(surroundings.Seed ?? Environment.TickCount);
        try { Begin(); }
        catch
        {
            Close();
            throw;
        }
    }

    void Begin()
    {
        SynchronizationContext.SetSynchronizationContext(tasks = new());
        Game.Begin(Surroundings.Clock, Registry.OfGame);
        Game.AddSingleton(new Global(Stage, language));
        Game.AddSingleton<Root>();
        Game.AddSingleton<Sponsors>();
        startup = new();
        startup.Run(Scene).Forget();
    }

    /// <summary>From what is saved.</summary>
    void BeginAnew()
    {
        Game.Close();
        Begin();
    }

    /// <summary>
    /// As soon as the loading window can cover it, the game begins anew, from its save: no word of the other language
    /// stays anywhere.
    /// </summary>
    public void Choose(LanguageType other) => chosen = other == language ? null : other;

    /// <summary>It gave its picture back when the game had started. Asking for it brings it.</summary>
    bool CanCover =>
        Scene.GetComponent<UIComponent>().Prepare(typeof(UILoading)) is { UISceneObject: { } loading }
        && Stage.Painter.HasPictures(loading);

    void ChangeLanguage(LanguageType to)
    {
        chosen = null;
        if (!Entered || !SaveIOComponent.Instance.TrySave()) return;      // the player is told
        language = to;
        Surroundings.LanguageChosen?.Invoke(to);
        (Saves, DamagedSaves, FarmLost) = (null, 0, false);
        BeginAnew();
    }

    [field: ThreadStatic] public static GameHost? Current { get; private set; }

    public Surroundings Surroundings { get; }
    public Stage Stage { get; }
    public EntityScene Scene => Root.Instance.EntityScene;

    /// <summary>The loading is over and the player can play.</summary>
    public bool Entered => startup.Finished;
    /// <summary>How far the loading is, from 0 to 1.</summary>
    public float Progress => startup.Progress;
    /// <summary>Why the game could not start, in words for the player; null if nothing is wrong.</summary>
    public string? StartError => startup.Error;
    /// <summary>Which save is played. Lasts when the game begins anew with another one.</summary>
    public SaveChoice? Saves { get; set; }
    /// <summary>Saves that could not be played and lie aside now: the player is told.</summary>
    public int DamagedSaves { get; set; }
    /// <summary>None of them could be played, and a new farm has begun.</summary>
    public bool FarmLost { get; set; }

    /// <summary>Lets the loading run to its end, for those who have no window to draw meanwhile.</summary>
    public void Enter()
    {
        for (int frames = 0; !Entered; frames++)
        {
            if (StartError != null) throw new InvalidOperationException(StartError);
            if (frames > 10000) throw new InvalidOperationException($"the start-up waits in vain at '{startup.At}'");
            Frame(1 / 60f);
        }
    }

    /// <summary>One frame of everything but drawing.</summary>
    public void Frame(float seconds)
    {
        if (startup.WantsOtherSave) BeginAnew();      // nothing was written yet
        if (chosen is { } other && CanCover) ChangeLanguage(other);
        SynchronizationContext.SetSynchronizationContext(tasks);      // a test runner puts its own between the game's start and the test
        (Surroundings.Clock as SteppedClock)?.Advance(seconds);
        long before = TimeInfo.Instance.FrameTime;
        TimeInfo.Instance.Update();
        if (TimeInfo.Instance.FrameTime - before > Asleep * 1000) Wake(before);
        tasks.Pump();
        Stage.Advance(seconds);
    }

    void Wake(long asleepSince)
    {
        if (!Entered) return;
        // The pay for an absence counts from the last save, but what was played since then is no absence.
        Scene.GetComponent<RoleComponent>().lastLoginTime = asleepSince / 1000;
        Global.Instance.deviceControl.OnFocus?.Invoke(true);
    }

    /// <summary>
    /// The window has got or lost the focus. The farm goes on without it, so coming back is no return from an absence.
    /// </summary>
    public void Focus(bool focused)
    {
        if (!focused) Global.Instance.deviceControl.OnFocus?.Invoke(false);
    }

    /// <summary>
    /// Asked when the player wants to close the window. Whoever answers false has said in the window what would be lost.
    /// </summary>
    public Func<bool>? MayClose { get; set; }

    /// <summary>The player wants to close the window. Being told once is enough: the second wish is granted.</summary>
    public bool LetsClose()
    {
        long now = TimeInfo.Instance.FrameTime;
        if (!Entered || MayClose == null || now - warned < Remembered * 1000 || MayClose()) return true;
        warned = now;
        return false;
    }

    /// <summary>The window was minimised (true) or is back. The farm goes on meanwhile.</summary>
    public void Pause(bool paused) => Global.Instance.deviceControl.OnPause?.Invoke(paused);

    /// <summary>Saves and ends the game.</summary>
    public void Close()
    {
        if (Current != this) return;
        Game.Close();
        SynchronizationContext.SetSynchronizationContext(outerContext);
        Current = null;
    }

    public void Dispose() => Close();
}
