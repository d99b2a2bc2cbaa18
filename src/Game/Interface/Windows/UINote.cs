namespace Varnholt;

/// <summary>A few words for what is worth knowing and no interruption.</summary>
/// <param name="Leads">What a press on it does.</param>
sealed record Note(string Sprite, string Words, Action Leads);

sealed class UINoteViewComponent : ViewComponent
{
    [Bind("Panel/E_Button")] public Button E_Button;
    [Bind("Panel/E_Button/E_Icon")] public Image E_Icon;
    [Bind("Panel/E_Button/E_Text")] public Label E_Text;
}

/// <summary>Shows notes at the upper edge, one after the other, each for some seconds. The farm can be used meanwhile.</summary>
sealed class UINote : WindowModel<UINoteViewComponent>
{
    public readonly List<Note> waiting = [];
    public Note? shown;
    /// <summary>Seconds that the present one stays; less than nothing while the next one keeps its distance.</summary>
    public float left;
}

[AUIEvent(typeof(UINote), "UI_Note")]
sealed class UINoteEventHandler : AUIEventHandler<UINote>
{
    public override UIWindowType WindowType => UIWindowType.Normal;

    protected override void RegisterUIEvent(UINote self)
    {
        self.View.E_Button.Yields = true;      // it may have come between a sign of the farm and the hand
        self.View.E_Button.AddListener(() =>
        {
            var note = self.shown!;
            AudioHelper.Click();
            self.End();
            note.Leads();
        });
    }

    protected override void Show(UINote self, Entity? contextData)
    {
        self.View.E_Icon.Sprite = self.View.E_Icon.Stage.Assets.Sprite(self.shown!.Sprite, self);
        self.View.E_Text.Text = self.shown.Words;
    }
}

static class Notes
{
    const float Stays = 5, Distance = 1;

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
        if (notes.shown?.Sprite == note.Sprite) { notes.left = Stays; return; }
        notes.waiting.Insert(0, note);
        if (notes.shown != null) notes.End();
        notes.left = -Distance;
    }

    [Update]
    public static void UINoteUpdateSystem(UINote self)
    {
        var windows = self.DomainScene().GetComponent<UIComponent>();
        self.left -= Global.Instance.Stage.RealFrameSeconds;
        if (self.shown != null && (self.left <= 0 || windows.IsFarmCovered())) self.End();
        if (self.left > -Distance || self.waiting.Count == 0 || windows.IsFarmCovered() || windows.IsWindowInVisible<UIAdInterstitialTip>()) return;
        self.shown = self.waiting[0];
        self.waiting.RemoveAt(0);
        self.left = Stays;
        UIHelper.Show<UINote>();
    }

    internal static void End(this UINote self)
    {
        (self.shown, self.left) = (null, 0);
        UIHelper.Hide<UINote>();
    }
}
