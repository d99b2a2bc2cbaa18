namespace Varnholt;

/// <summary>
/// Guards the buttons of what would bring nothing yet. They look resting, and a press only answers why; another one while the answer
/// stands buys all the same, for whoever has a reason of his own. Holding them down buys nothing.
/// </summary>
sealed class Needless : Entity, IAwake
{
    public Button[] buttons = [];
    /// <summary>What stands beside them, and what is said there to a press; null if the purchase does bring something.</summary>
    public Label words;
    public string usual;
    public string? why;
    public bool answers;
}

static class NeedlessSystem
{
    const float Resting = .5f;
    const int Stays = 5000;
    /// <summary>Seconds without a press after which the hand has had time to read the answer.</summary>
    const float Read = 1.2f;

    /// <summary>Call this each time the offer is drawn, when all its words are there.</summary>
    public static void SetNeedless(this Entity offer, string? why, Label words, params Button[] buttons)
    {
        var self = offer.AddOrGetComponent<Needless>();
        (self.buttons, self.words, self.usual, self.why) = (buttons, words, words.Text, why);
        self.answers &= why != null;
        self.Refresh();
    }

    static void Refresh(this Needless self)
    {
        foreach (var button in self.buttons) button.Node.GetOrAdd<Fade>().Alpha = self.why == null || self.answers ? 1 : Resting;
        self.words.Text = self.answers ? self.why! : self.usual;
    }

    /// <summary>Whether a press on one of its buttons is to buy. If not, it has been answered.</summary>
    public static bool IsWanted(this Entity offer)
    {
        if (offer.GetComponent<Needless>() is not { why: not null } self) return true;
        if (!self.answers) self.Answer().Forget();
        else if (!self.buttons.Any(static button => button.Node.Get<UIButton>() is { IsLongPress: true }))
        {
            self.answers = false;
            self.Refresh();
            return true;
        }
        return false;
    }

    static async Task Answer(this Needless self)
    {
        AudioHelper.Click();
        self.answers = true;
        self.Refresh();
        UIUtil.Jump(self.words.Node);
        foreach (var button in self.buttons) button.Rest(Read, renew: true);      // hasty presses have not read it
        if (!await self.AddOrGetComponent<WrapWaitTimer>().Start(Stays) || !self.answers) return;
        self.answers = false;
        self.Refresh();
    }
}
