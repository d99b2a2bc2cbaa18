namespace Varnholt;

/// <summary>
/// Guards the buttons of what would bring nothing now, or far less than it takes. They are not as bright as others, say that they want to be held, and the words beside them why; presses only point at both, however many come. Who has a reason of his own holds one down, and has bought one.
/// </summary>
sealed class Needless : Entity, IAwake
{
    public Button[] buttons = [];
    /// <summary>What stands beside them, and makes room for the answer unless it says so already.</summary>
    public Label words;
    public string usual;
    /// <summary>What speaks against buying; null while nothing does.</summary>
    public string? doubt;
    public bool Guards => doubt != null;
    public bool answers;
    /// <summary>What stands over the prices when it is needed; null where nothing does.</summary>
    public string?[] captions = [];
    /// <summary>When the last one was bought, by the pointer's clock: the next one takes a press of its own.</summary>
    public double bought = double.NegativeInfinity;
}

static class NeedlessSystem
{
    const int Stays = 5000;
    /// <summary>Seconds that no press takes by mistake.</summary>
    const float Deliberate = .4f;

    /// <summary>Call this each time the offer is drawn, when all its words are there.</summary>
    /// <param name="words">They say why it is needless.</param>
    public static void SetNeedless(this Entity offer, bool needless, Label words, params Button[] buttons) => offer.SetDoubt(needless ? words.Text : null, words, buttons);

    /// <summary>The same where the words tell something else, and what speaks against it, if anything does, only to who presses.</summary>
    public static void SetDoubt(this Entity offer, string? doubt, Label words, params Button[] buttons)
    {
        bool needless = doubt != null;
        var self = offer.AddOrGetComponent<Needless>();
        if (!self.Guards) self.captions = [.. buttons.Select(static button => Caption(button) is { Node.Active: true } caption ? caption.Text : null)];
        if (self.Guards || needless)
            foreach (var (button, usual) in buttons.Zip(self.captions))
            {
                if (Caption(button) is not { } caption) continue;
                caption.SetActive(needless || usual != null);
                if (caption.Node.Parent!.Get<Row>() is { } offered) offered.Side = needless ? 0 : .5f;      // the advertisement's sign makes room for it
                if (!needless && usual != null && caption.Text == Hold(button)) caption.Text = usual;
            }
        foreach (var button in buttons) button.SetInviting(!needless, offer);
        (self.buttons, self.words, self.usual, self.doubt) = (buttons, words, words.Text, doubt);
        self.answers &= needless;
        self.Refresh();
    }

    /// <summary>Over a price or an advertisement.</summary>
    static Label? Caption(Button button) => button.Node.Find("E_GetText")?.Get<Label>();

    /// <summary>Who watches an advertisement buys nothing.</summary>
    static string Hold(Button button)
    {
        bool watches = button.Node.Find("ES_AdMark") != null;
        return L10NHelper.Text(watches ? "common/hold-ad" : "common/hold");
    }

    static void Refresh(this Needless self)
    {
        if (self.Guards) foreach (var button in self.buttons) Caption(button)?.Text = Hold(button);
        self.words.Text = self.answers ? self.doubt! : self.usual;
    }

    /// <summary>Whether a press on one of its buttons is to buy. If not, it has been answered.</summary>
    public static bool IsWanted(this Entity offer)
    {
        if (offer.GetComponent<Needless>() is not { Guards: true } self) return true;
        double now = Global.Instance.Stage.Pointer.Now, held = self.buttons.Min(static button => button.SincePress);
        bool wanted = held >= Deliberate && held < now - self.bought;
        if (wanted) (self.answers, self.bought) = (false, now);
        else self.Answer().Forget();
        self.Refresh();
        return wanted;
    }

    static async Task Answer(this Needless self)
    {
        AudioHelper.Click();
        self.answers = true;
        UIUtil.Jump(self.words.Node);
        if (Caption(self.buttons.MinBy(static button => button.SincePress)!) is { } caption) UIUtil.Jump(caption.Node);
        if (!await self.AddOrGetComponent<WrapWaitTimer>().Start(Stays) || !self.answers) return;
        self.answers = false;
        self.Refresh();
    }
}
