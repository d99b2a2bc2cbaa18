namespace Varnholt;

sealed class UISponsorViewComponent : ViewComponent
{
    /// <summary>One object for each card; one of them is shown.</summary>
    [Bind("Panel/EG_Cards")] public Node EG_Cards;
    [Bind("Panel/E_Countdown")] public Image E_Countdown;
    [Bind("Panel/E_Countdown/E_Seconds")] public Label E_Seconds;
    [Bind("Panel/ES_CloseBtn")] public ESCloseBtn ESCloseBtn;
}

/// <summary>The card of a neighbour with something to sell. The game stands still behind it, so it keeps its own time.</summary>
sealed class UISponsor : WindowModel<UISponsorViewComponent>
{
    /// <summary>Until it may be closed, and after that until it closes by itself.</summary>
    public const float Seconds = 5, Patience = 25;

    public float seconds;
}

[AUIEvent(typeof(UISponsor), "UI_Sponsor")]
sealed class UISponsorEventHandler : AUIEventHandler<UISponsor>
{
    public override UIWindowType WindowType => UIWindowType.Other;

    protected override void RegisterUIEvent(UISponsor self) => self.View.ESCloseBtn.View.E_CloseButton.SetListener(() =>
    {
        AudioHelper.Click();
        Sponsors.Instance.Finish();
    });

    protected override void Show(UISponsor self, Entity? contextData)
    {
        var cards = self.View.EG_Cards.Children;
        int drawn = AdComponent.Instance.DrawCard(cards.Count);
        for (int i = 0; i < cards.Count; i++) cards[i].Active = i == drawn;
        self.seconds = 0;
        var close = self.View.ESCloseBtn.View.E_CloseButton.Node.Get<Image>()!;
        // A cross would refuse what was promised.
        close.Sprite = close.Stage.Assets.Sprite(Sponsors.Instance.Rewards ? PictureKey.BtnClaim : PictureKey.BtnClose, self);
        self.Refresh();
    }
}

static class UISponsorSystem
{
    [Update]
    public static void UISponsorUpdateSystem(UISponsor self)
    {
        if (Sponsors.Instance.IsReady) return;
        self.seconds += Global.Instance.Stage.RealFrameSeconds;
        self.Refresh();
        if (self.seconds < UISponsor.Seconds + UISponsor.Patience) return;
        Sponsors.Instance.Finish();
    }

    public static bool IsSeen(this UISponsor self) => self.seconds >= UISponsor.Seconds;

    internal static void Refresh(this UISponsor self)
    {
        bool seen = self.IsSeen();
        self.View.ESCloseBtn.SetActive(seen);
        self.View.E_Countdown.SetActive(!seen);
        self.View.E_Seconds.Text = $"{MathF.Ceiling(UISponsor.Seconds - self.seconds)}";
    }
}
