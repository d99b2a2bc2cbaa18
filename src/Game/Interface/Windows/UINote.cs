namespace Varnholt;

/// <summary>A few words for what is worth knowing and no interruption.</summary>
/// <param name="Leads">What a press on it does, if it does anything.</param>
/// <param name="Holds">Whether it is still true: it waits no longer and goes when it is not. Without it, it is news only for a moment.</param>
sealed record Note(string Sprite, string Words, Action? Leads = null, Func<bool>? Holds = null)
{
    /// <summary>It is advice: Marta says it, and her face stands in place of the picture.</summary>
    public bool FromMarta { get; init; }
    /// <summary>What the words are about, in a line of its own above them.</summary>
    public string? Heading { get; init; }
    /// <summary>What leads the eye to a place on the farm while it is told. Such a note waits until no hand points elsewhere, for two hints at once would say nothing, and until no card of a bed lies there: whoever is about to buy a level would lose it.</summary>
    public Action? Shows { get; init; }
    /// <summary>The player has asked for it.</summary>
    public bool IsAnswer;
    /// <summary>Seconds since it was told.</summary>
    public float Age;
}

sealed class UINoteViewComponent : ViewComponent
{
    [Bind("Panel")] public Node Panel;
    [Bind("Panel/E_Button")] public Button E_Button;
    [Bind("Panel/E_Button/E_Icon")] public Image E_Icon;
    [Bind("Panel/E_Button/Marta")] public Node Marta;
    [Bind("Panel/E_Button/E_Text")] public Label E_Text;
    [Bind("Panel/E_Button/Leads")] public Node Leads;
}

/// <summary>Shows notes below the counters, one after the other, each for some seconds, when the hand rests. The farm can be used meanwhile.</summary>
sealed class UINote : WindowModel<UINoteViewComponent>
{
    public readonly List<Note> waiting = [];
    public Note? shown;
    /// <summary>Seconds that the present one stays; less than nothing while the next one keeps its distance.</summary>
    public float left;
    /// <summary>The next one waits for nothing: the player has asked.</summary>
    public bool answers;
}

[AUIEvent(typeof(UINote), "UI_Note")]
sealed class UINoteEventHandler : AUIEventHandler<UINote>
{
    public override UIWindowType WindowType => UIWindowType.Normal;

    protected override void RegisterUIEvent(UINote self)
    {
        self.View.E_Button.Node.Add<Foreground>().Passes = true;      // the price of what it announces comes out from under it
        self.View.E_Button.AddListener(() =>
        {
            if (self.shown!.Leads != null) self.Follow(self.shown);
            else self.End();      // it has been read
        });
    }

    protected override void Show(UINote self, Entity? contextData) => self.Write();
}

static class Notes
{
    /// <summary>One that leads somewhere asks for a decision, and for a hand that comes: who has asked has been looking elsewhere, and reads first.</summary>
    const float Stays = 5, StaysToLead = 8, AnswersToLead = 15, Distance = 1;
    /// <summary>It does not go under the mouse, nor for so long after that has left.</summary>
    const float Lingers = 1.5f;
    /// <summary>A hand that has rested for so long reads no more.</summary>
    const float Dozes = 60;

    /// <summary>After so many seconds, what has happened is no news any more.</summary>
    const float Fresh = 6;

    /// <summary>Seconds without a press before anything is told: whoever sweeps or buys looks elsewhere, and a bed that he has bought first introduces its crop.</summary>
    const float Breath = 1.6f;
    /// <summary>The same while the card of a bed is open: between two levels he holds its price again, and reads.</summary>
    const float Reads = 4;

    /// <summary>For so long after it has gone, a press there still follows it.</summary>
    const float Late = 1.2f;

    /// <summary>What a window covers sooner has not been read, and comes again if it is still true.</summary>
    const float Read = 2;

    static float Time(Note note) => note.Leads == null ? Stays : note.IsAnswer ? AnswersToLead : StaysToLead;

    /// <summary>Of the words.</summary>
    internal const float Width = 416, WidthToLead = 370, Height = 78;

    /// <summary>Of the card, and how much wider it is for Marta, and higher for a heading.</summary>
    const float Card = 530, Portrait = 10, CardHeight = 114, HeadingHeight = 36;

    const string HeadingColour = "#9A6232";

    static bool IsNews(Note note) => note.Holds?.Invoke() ?? note.Age < Fresh;

    /// <summary>A gift flies where notes lie: it is there to be pressed, so that news waits until it has gone.</summary>
    static bool IsSkyTaken(this UINote self) => self.DomainScene().GetComponent<FlyingObjectComponent>().IsFlying();

    /// <summary>The hand lies on a price or a bed that would be covered or give way: whoever waits there for his coins must not miss it.</summary>
    static bool IsUnderHand(this UINote self) =>
        Global.Instance.Stage.Pointer is { Mouse: { } at, AroundHand: { } hand } pointer && self.View.Panel is { Box: { } card } panel
        && hand.Overlaps(card.Local.Through(panel.World)) && pointer.NodeAt(at)?.GetAbove<Button>() != null;

    /// <summary>Tells it as soon as the farm is to be seen. Of several with the same picture only the newest is still news, and takes the place of one that is shown.</summary>
    public static void Tell(this EntityScene scene, Note note)
    {
        var notes = scene.GetComponent<UIComponent>().Prepare(typeof(UINote))!.GetComponent<UINote>();
        notes.waiting.RemoveAll(other => other.Sprite == note.Sprite);
        if (notes.shown?.Sprite != note.Sprite) { notes.waiting.Add(note); return; }
        (notes.shown, notes.left) = (note, Time(note));
        notes.Write();
    }

    internal static void Write(this UINote self)
    {
        var (view, note) = (self.View, self.shown!);
        view.E_Icon.Sprite = view.E_Icon.Stage.Assets.Sprite(note.Sprite, self);
        view.E_Icon.SetActive(!note.FromMarta);
        view.Marta.Active = note.FromMarta;
        float heading = note.Heading == null ? 0 : HeadingHeight;
        view.Panel.Box!.Size = new(note.FromMarta ? Card + Portrait : Card, CardHeight + heading);
        view.E_Text.Text = note.Heading == null ? note.Words : $"<color={HeadingColour}>{note.Heading}</color>\n{note.Words}";
        view.Leads.Active = note.Leads != null;
        view.E_Text.Node.Box!.SetExtent(new(note.Leads != null ? WidthToLead : Width, Height + heading));
        note.Shows?.Invoke();
    }

    /// <summary>The player has asked by a press: it comes before all news, at once. Who asks again while he is told wants to get there.</summary>
    public static void Answer(this EntityScene scene, Note note)
    {
        if (UIHelper.Visible<UINote>() is { shown: { } told } asked && told.Words == note.Words)
        {
            if (told.Leads != null) { asked.Follow(told); return; }
            UIUtil.Jump(asked.View.E_Text.Node);
        }
        note.IsAnswer = !note.FromMarta;      // she speaks unasked
        scene.Tell(note);
        var notes = UIHelper.Get<UINote>()!;
        if (notes.shown == note) return;
        notes.waiting.Remove(note);
        notes.waiting.Insert(0, note);
        notes.answers = true;
        if (notes.shown != null) notes.End();
        notes.left = -Distance;
    }

    [Update]
    public static void UINoteUpdateSystem(UINote self)
    {
        var windows = self.DomainScene().GetComponent<UIComponent>();
        var (seconds, busy) = (Global.Instance.Stage.RealFrameSeconds, Global.Instance.Stage.Pointer.Unpressed < (self.DomainScene().UpgradePanel()?.lastProducer == null ? Breath : Reads) || self.waiting.Count > 0 && self.IsUnderHand());
        self.left -= seconds;
        if (!busy) foreach (var note in self.waiting) note.Age += seconds;
        if (self.waiting.Count > 0)      // they may have waited behind a window for long
            self.waiting.RemoveAll(self.answers ? static note => note.Holds?.Invoke() == false : static note => !IsNews(note));
        bool covered = windows.IsFarmCovered() || WorldComponentViewSystem.IsStaged(self.DomainScene())      // a great moment belongs to itself
            || windows.IsWindowInVisible<UINewProducerUnlock>();      // that card lies in their place
        if (self.shown != null)
        {
            var button = self.View.E_Button;
            if (self.shown.Leads != null && Global.Instance.Stage.Pointer is { Mouse: not null, Rested: < Dozes } mouse && mouse.IsAtHand(self.View.Panel)) self.left = Math.Max(self.left, Lingers);
            button.Yields = self.shown.Leads == null || self.left > Time(self.shown) - WindowTurns.Surprise;      // it may have come between a sign of the farm and the hand
            if (self is { left: <= 0, shown: { Leads: not null } note } && !covered) self.LeaveBehind(note);
            if (covered && self.shown.Holds != null && self.left > Time(self.shown) - Read) self.waiting.Insert(0, self.shown);
            if (self.left <= 0 || covered || self.shown.Holds?.Invoke() == false) self.End();
        }
        if (self.left > -Distance || self.waiting.Count == 0 || covered || windows.IsWindowInVisible<UIAdInterstitialTip>() || !self.answers && (busy || self.IsSkyTaken())) return;
        if (self.Next() is not { } next) return;
        self.shown = next;
        self.waiting.Remove(next);
        (self.left, self.answers) = (Time(self.shown), false);
        UIHelper.Show<UINote>();
    }

    static Note? Next(this UINote self)
    {
        bool taken = self.DomainScene().IsHandPointing() || self.DomainScene().UpgradePanel()?.lastProducer != null;
        foreach (var note in self.waiting) if (note.Shows == null || !taken) return note;
        return null;
    }

    /// <summary>A hand may be on its way.</summary>
    static void LeaveBehind(this UINote self, Note note) => Global.Instance.Stage.Pointer.Miss(self.View.E_Button.Node, Late, () => self.Follow(note));

    internal static void Follow(this UINote self, Note note)
    {
        AudioHelper.Click();
        if (self.shown == note) self.End();
        note.Leads!();
    }

    internal static void End(this UINote self)
    {
        (self.shown, self.left) = (null, 0);
        UIHelper.Hide<UINote>();
    }
}
