namespace Varnholt;

sealed class InGameConsoleCustomViewComponent : ViewComponent
{
    [Bind("E_Popup")] public Button E_Popup;
    [Bind("EG_Window")] public Node EG_Window;
    [Bind("EG_Window/EG_Commands")] public Node EG_Commands;
    [Bind("EG_Window/E_Log")] public ScrollArea E_Log;
    [Bind("EG_Window/E_Log/E_Text")] public Label E_Text;
    [Bind("EG_Window/E_Input")] public TextField E_Input;
}

/// <summary>
/// Shows a developer what the program says, and carries out commands. F9 opens and closes it, as do five fingers on the
/// window; its small button folds it up meanwhile.
/// </summary>
sealed class InGameConsoleCustom : WindowModel<InGameConsoleCustomViewComponent>
{
    /// <summary>The number of messages when they were last shown.</summary>
    public int shown;
}

[AUIEvent(typeof(InGameConsoleCustom), "UI_Console")]
sealed class InGameConsoleCustomEventHandler : AUIEventHandler<InGameConsoleCustom>
{
    public override UIWindowType WindowType => UIWindowType.Other;
    public override bool CoversFarm => false;

    protected override void RegisterUIEvent(InGameConsoleCustom self)
    {
        self.View.E_Popup.AddListener(self.Fold);
        self.View.E_Input.Entered += self.Enter;
        foreach (var button in self.View.EG_Commands.Children) button.Get<Button>()!.AddListener(() => self.Begin(button.Name));
    }

    protected override void Show(InGameConsoleCustom self, Entity? contextData)
    {
        self.View.EG_Window.Active = true;
        self.Begin("");
    }
}

static class InGameConsoleCustomSystem
{
    const string Key = "F9";
    const int Fingers = 5;
    /// <summary>Of a message; the rest of a long one is in the program's own output.</summary>
    const int Letters = 400;

    [Event(1)]
    public static void KeyPressEventConsole(EntityScene scene, KeyPressEvent a)
    {
        if (a.key == Key) Toggle();
    }

    [Event(7)]
    public static void TouchFingerDownEventConsole(EntityScene scene, TouchFingerDownEvent a)
    {
        if (Global.Instance.Stage.Pointer.Fingers.Count >= Fingers) Toggle();
    }

    static void Toggle()
    {
        if (!GameHost.Current!.Surroundings.HasConsole) return;
        if (UIHelper.Visible<InGameConsoleCustom>() == null) UIHelper.Show<InGameConsoleCustom>();
        else UIHelper.Hide<InGameConsoleCustom>();
    }

    public static void Fold(this InGameConsoleCustom self) => self.View.EG_Window.Active = !self.View.EG_Window.Active;

    /// <summary>Writes the command's name; the player goes on with what it needs.</summary>
    public static void Begin(this InGameConsoleCustom self, string command)
    {
        self.View.E_Input.Text = command == "" ? "" : $"{command} ";
        self.View.E_Input.IsSelected = true;
    }

    public static void Enter(this InGameConsoleCustom self, string line)
    {
        LogPrinter.Info($"> {line}");
        ConsoleCommands.Run(self.DomainScene(), line);
        self.Begin("");
    }

    [Update]
    public static void InGameConsoleCustomUpdateSystem(InGameConsoleCustom self)
    {
        if (self.shown == LogPrinter.Count || !self.View.EG_Window.Shown) return;
        self.shown = LogPrinter.Count;
        self.View.E_Text.Text = string.Join('\n',
            LogPrinter.Recent.Select(message => message.Length > Letters ? $"{message[..Letters]} …" : message));
        self.View.E_Log.ScrollTo(self.View.E_Log.Reach);
    }
}
