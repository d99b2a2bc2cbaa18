namespace Varnholt;

/// <summary>A button was pressed that does nothing now, as a price that is too high.</summary>
struct PressRefusedEvent { public Control control; }

/// <summary>Says at once why: what stands on the button turns red for a moment, and so does the counter of what is missing.</summary>
static class Refusal
{
    static readonly (string Sign, CurrencyType Type)[] signs =
        [(RichTextHelper.GetMoneyFormat(""), CurrencyType.Money), (RichTextHelper.GetGemFormat(""), CurrencyType.Gem), (RichTextHelper.GetAdFormat(""), CurrencyType.Ad)];

    [Event]
    public static void PressRefusedEventShowWhy(EntityScene scene, PressRefusedEvent a)
    {
        AudioHelper.Play("s_refuse");
        foreach (var words in Labels(a.control.Node).ToList())
        {
            Blink.On(words);
            foreach (var (sign, type) in signs)
            {
                if (!words.Text.StartsWith(sign.TrimEnd(), StringComparison.Ordinal)) continue;
                Point(type);
            }
        }
    }

    static IEnumerable<Label> Labels(Node node) =>
        !node.Active ? [] : node.Components.OfType<Label>().Concat(node.Children.SelectMany(Labels));

    /// <summary>Some windows have counters of their own.</summary>
    static void Point(CurrencyType type)
    {
        ESCurrencyBar?[] bars = [UIHelper.Visible<UICurrencyBar>()?.View.ESCurrencyBar, UIHelper.Visible<UISeedStore>()?.View.ESCurrencyBar, UIHelper.Visible<UIAdvancedResearch>()?.View.ESCurrencyBar];
        foreach (var bar in bars)
        {
            if (bar?.CounterOf(type) is not var (picture, number)) continue;
            Blink.On(number);
            UIUtil.Jump(picture.Node);
        }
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

    protected override void OnDisable() => End();

    /// <summary>Whoever colours the words anew does so from their usual colour.</summary>
    public void End()
    {
        if (left > 0) Show(0);
    }

    void Show(float rest)
    {
        left = Math.Max(0, rest);
        Node.Get<Label>()!.Color = Color.Lerp(usual, red, MathF.Abs(MathF.Sin(Times * MathF.PI * left / Seconds)));
    }
}
