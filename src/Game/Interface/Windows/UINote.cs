namespace Varnholt;

/// <summary>A few words for what is worth knowing and no interruption.</summary>
/// <param name="Leads">What a press on it does, if it does anything.</param>
sealed record Note(string Sprite, string Words, Action? Leads = null);

sealed class UINoteViewComponent : ViewComponent
{
    [Bind("Panel/E_Button")] public Button E_Button;
    [Bind("Panel/E_Button/E_Icon")] public Image E_Icon;
    [Bind("Panel/E_Button/E_Text")] public Label E_Text;
    [Bind("Panel/E_Button/Leads")] public Node Leads;
}

/// <summary>Shows notes at the upper edge, one after the other, each for some seconds. The farm can be used meanwhile.</summary>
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
        self.View.E_Button.AddListener(() =>
        {
            if (self.shown!.Leads != null) self.Follow(self.shown);
        });
    }

    protected override void Show(UINote self, Entity? contextData)
    {
        self.View.E_Icon.Sprite = self.View.E_Icon.Stage.Assets.Sprite(self.shown!.Sprite, self);
        self.View.E_Text.Text = self.shown.Words;
        self.View.Leads.Active = self.shown.Leads != null;
        self.View.E_Text.Node.Box!.SetExtent(new(self.shown.Leads != null ? 500 : 570, 88));
        self.GetParent<UIWindow>().UISceneObject!.Position = self.IsSkyTaken() ? new(0, -Notes.BelowGifts) : Vector2.Zero;
    }
}

static class Notes
{
    /// <summary>One that leads somewhere asks for a decision, and for a hand that comes.</summary>
    const float Stays = 5, StaysToLead = 8, Distance = 1;

    /// <summary>For so long after it has gone, a press there still follows it.</summary>
    const float Late = 1.2f;

    static float Time(Note note) => note.Leads == null ? Stays : StaysToLead;

    /// <summary>So much lower an answer lies while a gift is in the sky.</summary>
    internal const float BelowGifts = 240;

    /// <summary>A gift flies where notes lie: it is there to be pressed, so that news waits until it has gone.</summary>
    internal static bool IsSkyTaken(this UINote self) => self.DomainScene().GetComponent<FlyingObjectComponent>().IsFlying();

    /// <summary>Tells it as soon as the farm is to be seen. Of several with the same picture only the newest is still news.</summary>
    public static void Tell(this EntityScene scene, Note note)
    {
        var notes = scene.GetComponent<UIComponent>().Prepare(typeof(UINote))!.GetComponent<UINote>();
        notes.waiting.RemoveAll(other => other.Sprite == note.Sprite);
        notes.waiting.Add(note);
    }

    /// <summary>The player has asked by a press: it comes before all news, at once.</summary>
    public static void Answer(this EntityScene scene, Note note)
    {
        scene.Tell(note);
        var notes = UIHelper.Get<UINote>()!;
        notes.waiting.Remove(note);
        if (notes.shown?.Sprite == note.Sprite) { notes.left = Time(note); return; }
        notes.waiting.Insert(0, note);
        notes.answers = true;
        if (notes.shown != null) notes.End();
        notes.left = -Distance;
    }

    [Update]
    public static void UINoteUpdateSystem(UINote self)
    {
        var windows = self.DomainScene().GetComponent<UIComponent>();
        self.left -= Global.Instance.Stage.RealFrameSeconds;
        bool covered = windows.IsFarmCovered();
        if (self.shown != null)
        {
            var button = self.View.E_Button;
            button.Yields = self.shown.Leads == null || self.left > StaysToLead - WindowTurns.Surprise;      // it may have come between a sign of the farm and the hand
            if (self.left <= 0 && !covered) self.LeaveBehind(self.shown);
            if (self.left <= 0 || covered) self.End();
        }
        if (self.left > -Distance || self.waiting.Count == 0 || covered || windows.IsWindowInVisible<UIAdInterstitialTip>() || !self.answers && self.IsSkyTaken()) return;
        self.shown = self.waiting[0];
        self.waiting.RemoveAt(0);
        (self.left, self.answers) = (Time(self.shown), false);
        UIHelper.Show<UINote>();
    }

    /// <summary>A hand may be on its way.</summary>
    static void LeaveBehind(this UINote self, Note note)
    {
        var (pointer, place) = (Global.Instance.Stage.Pointer, self.View.E_Button.Node);
        if (note.Leads == null) pointer.Rest(WindowTurns.Surprise, place.Box!.Local.Through(place.World));
        else pointer.Miss(place, Late, () => self.Follow(note));
    }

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
