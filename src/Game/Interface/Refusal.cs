namespace Varnholt;

/// <summary>A button was pressed that does nothing now, as a price that is too high.</summary>
struct PressRefusedEvent { public Control control; }

/// <summary>What stands on the button turns red for a moment.</summary>
static class Refusal
{
    [Event]
    public static void PressRefusedEventBlink(EntityScene scene, PressRefusedEvent a)
    {
        AudioHelper.Play(SoundKey.Refuse);
        Blink(a.control.Node);
    }

    static void Blink(Node node)
    {
        if (node.Get<Label>() is { } words) Varnholt.Blink.On(words);
        foreach (var child in node.Children) if (child.Active) Blink(child);
    }
}

/// <summary>Words that are red twice for a moment.</summary>
sealed class Blink : Component, IUpdate
{
    const float Seconds = .7f;
    const int Times = 2;
    static readonly Color red = new(255, 84, 64);

    Color usual;
    float left;

    public static void On(Label words)
    {
        if (!words.Running) return;
        var blink = words.Node.GetOrAdd<Blink>();
        if (blink.left <= 0) blink.usual = words.Color;
        blink.left = Seconds;
    }

    void IUpdate.Update(float seconds)
    {
        if (left > 0) Show(left - seconds);
    }

    protected override void OnDisable()
    {
        if (left > 0) Show(0);
    }

    void Show(float rest)
    {
        left = Math.Max(0, rest);
        Node.Get<Label>()!.Color = Color.Lerp(usual, red, MathF.Abs(MathF.Sin(Times * MathF.PI * left / Seconds)));
    }
}
