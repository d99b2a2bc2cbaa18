namespace Varnholt.Engine;

/// <summary>A switch. Its first child is seen only while it is on, and a child "Off" only while it is off.</summary>
public sealed class Toggle : Control
{
    bool isOn;

    /// <summary>Told after every change, whoever made it.</summary>
    public event Action<bool>? Changed;

    public bool IsOn
    {
        get => isOn;
        set
        {
            if (isOn == value) return;
            isOn = value;
            Show();
            Changed?.Invoke(value);
        }
    }

    protected internal override void OnAwake() => Show();
    protected internal override void OnClick() => IsOn = !IsOn;

    void Show()
    {
        if (Node is not { Children.Count: > 0 }) return;
        Node.Children[0].Active = isOn;
        if (Node.Find("Off") is { } off) off.Active = !isOn;
    }
}
