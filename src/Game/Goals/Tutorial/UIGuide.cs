namespace Varnholt;

sealed class ESGuideInfoViewComponent : ViewComponent
{
    [Bind("E_Speaker")] public Image E_Speaker;
    [Bind("E_Speaker")] public Animator Speaker;
    [Bind("E_Bg")] public Cover E_Bg;
    [Bind("E_Bg/E_Desc")] public Label E_Desc;
    [Bind("E_Bg/E_LittleArrow")] public Image E_LittleArrow;
    [Bind("E_Bg/E_LittleArrow/E_Button")] public Button E_Button;
}
/// <summary>A speech bubble in which words appear letter by letter.</summary>
sealed class ESGuideInfo : Widget<ESGuideInfoViewComponent>
{
    /// <summary>Of the text that is being typed. Cancelled, it is there at once.</summary>
    public CancellationTokenSource? typing;
}

static class ESGuideInfoSystem
{
    /// <summary>Pale, so that it is clear what to do now.</summary>
    const string SaidBefore = "#B79B7F";
    const float SecondsPerLetter = .02f, Shortest = .5f;

    [Bound]
    public static void RegisterUIEvent(this ESGuideInfo self)
    {
        self.View.E_Bg.Pressed += () => self.typing?.Cancel();
        self.View.E_Button.SetListener(self.OnClick);
    }

    /// <summary>True once the whole text is there, false if another one has begun meanwhile.</summary>
    public static async Task<bool> SetText(this ESGuideInfo self, string text, bool append)
    {
        var label = self.View.E_Desc;
        var before = self.typing;
        var run = self.typing = new CancellationTokenSource();
        before?.Cancel();
        if (!append) label.Text = "";
        int said = label.Text == "" ? 0 : label.LetterCount;
        label.Text = said == 0 ? text.TrimStart() : $"<color={SaidBefore}>{label.Text}</color>{text}";
        int letters = label.LetterCount;
        float seconds = Math.Max(SecondsPerLetter * text.Length, Shortest);
        label.Stage.Tweens.Kill(label.Node);
        var tween = label.Stage.Tweens.Start(label.Node, seconds, t => label.Reveal = said + (int)((letters - said) * t), Ease.Linear);
        label.Reveal = said;
        self.View.Speaker.Play(StateKey.Talk);
        await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync(seconds * 1000, run.Token);
        if (self.typing != run) return false;
        tween.Kill();
        label.Reveal = int.MaxValue;
        self.View.Speaker.Play(StateKey.Rest);
        return true;
    }

    static void OnClick(this ESGuideInfo self)
    {
        AudioHelper.Click();
        self.View.E_LittleArrow.SetActive(false);
        var guide = self.DomainScene().GetComponent<GuideComponent>();
        guide.GuildNext();
        if (!guide.CheckCanAction()) UIHelper.Hide<UIGuide>();      // the next step still waits; else its words follow at once
    }
}

sealed class UIGuideViewComponent : ViewComponent { [Bind("Panel/ES_GuideInfo")] public ESGuideInfo ESGuideInfo; }
/// <summary>Marta, who explains the farm. Presses beside her bubble reach the farm.</summary>
sealed class UIGuide : WindowModel<UIGuideViewComponent>;

[AUIEvent(typeof(UIGuide), "UI_Guide")]
sealed class UIGuideEventHandler : AUIEventHandler<UIGuide>
{
    public override UIWindowType WindowType => UIWindowType.PopUp;
    public override bool CoversFarm => false;
}

static class UIGuideSystem
{
    /// <summary>Says something. True when it has been said, false if she began to say something else.</summary>
    /// <param name="showNext">Shows the arrow afterwards, with which the player goes on.</param>
    /// <param name="append">Adds the text to what stands there.</param>
    public static async Task<bool> Load(this UIGuide self, string text, bool showNext, bool append)
    {
        var bubble = self.View.ESGuideInfo.View;
        bubble.E_Speaker.Sprite = bubble.E_Speaker.Stage.Assets.Sprite(self.DomainScene().GetComponent<GuideComponent>().DocGuide.Icon,
            self);
        bubble.E_LittleArrow.SetActive(false);
        if (!await self.View.ESGuideInfo.SetText(text, append)) return false;
        bubble.E_LittleArrow.SetActive(showNext);
        return true;
    }
}
