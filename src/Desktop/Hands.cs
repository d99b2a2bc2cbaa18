namespace Varnholt.Desktop;

/// <summary>Hands mouse and keys on to the stage. SDL itself holds the mouse while a button is down, so that no release is missed outside the window.</summary>
sealed class Hands : IDisposable
{
    const int MouseLeft = 11, FocusLost = 13, LeftButton = 1;
    static readonly Vector2 nowhere = new(-1000);

    readonly Stage stage;

    public Hands(Stage stage)
    {
        this.stage = stage;
        Sdl.Listen(Hear);
    }

    /// <summary>The window lost the focus.</summary>
    public event Action? LostFocus;

    unsafe void Hear(Sdl.Event what)
    {
        var at = new Vector2(what.X, what.Y);
        switch (what.Kind)
        {
            case Sdl.MouseDown when what.Button == LeftButton: stage.Pointer.Down(at); break;
            case Sdl.MouseUp when what.Button == LeftButton: stage.Pointer.Up(at); break;
            case Sdl.MouseMotion: stage.Pointer.Move(at); break;
            case Sdl.MouseWheel: stage.Pointer.Wheel(new(what.WheelAtX, what.WheelAtY), what.WheelTurn); break;
            case Sdl.KeyDown when what.Repeat == 0: stage.Keyboard.Press(Sdl.KeyName(what.Key)); break;
            case Sdl.TextInput: stage.Keyboard.Type(System.Runtime.InteropServices.Marshal.PtrToStringUTF8((nint)what.Text) ?? ""); break;
            case Sdl.Window when what.WindowEvent == MouseLeft && stage.Pointer.Fingers.Count == 0: stage.Pointer.Move(nowhere); break;
            case Sdl.Window when what.WindowEvent == FocusLost:
                stage.Pointer.LoseAll();
                LostFocus?.Invoke();
                break;
        }
    }

    public void Dispose() => Sdl.StopListening();
}
