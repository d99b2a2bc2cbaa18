namespace Varnholt;

sealed class ESFlyingObjectCountDownViewComponent : ViewComponent
{
    [Bind("E_CountDown")] public Image E_CountDown;
    [Bind("E_CountDown/Icon")] public Image Icon;
    [Bind("E_CountDown/E_TimeCountDownText")] public Label E_TimeCountDownText;
}

/// <summary>How long a gift will go on.</summary>
sealed class ESFlyingObjectCountDown : Widget<ESFlyingObjectCountDownViewComponent>
{
    public FlyingObject? gift;
    public long shown;
}

static class ESFlyingObjectCountDownSystem
{
    /// <summary>The main screen has one for each kind that lasts.</summary>
    [Redraw]
    public static void Refresh(this ESFlyingObjectCountDown self)
    {
        bool speed = self == UIHelper.Get<UIMain>()!.View.ESFlyingObjectCountDownAdvancedPipe;
        self.gift = self.DomainScene().GetComponent<FlyingObjectComponent>()
            .GetChild(speed ? EFlyingObjectType.Speed : EFlyingObjectType.AutomaticCollection);
        self.SetActive(self.gift?.Acts() == true);
    }

    [Update]
    public static void ESFlyingObjectCountDownUpdateSystem(ESFlyingObjectCountDown self)
    {
        if (self.gift?.Acts() != true || self.gift.actionTimer!.restTime == self.shown) return;
        self.shown = self.gift.actionTimer.restTime;
        self.View.E_TimeCountDownText.Text = TimeFormat.MinuteSecondFormat(self.shown / 1000);
    }

    /// <summary>Seconds from the window to its clock, and how much larger than a coin it flies.</summary>
    const float Flight = .9f, Large = 1.7f;

    /// <summary>Help that begins flies to where its clock runs.</summary>
    public static void Land(this FlyingObject gift, Image picture)
    {
        if (UIHelper.Get<UIMain>()?.View is not { } main) return;
        var clock = (gift.Type == EFlyingObjectType.Speed
            ? main.ESFlyingObjectCountDownAdvancedPipe
            : main.ESFlyingObjectCountDownAutoSell).View;
        AudioHelper.Play(SoundKey.Win);
        UIUtil.ShowParticle(gift.DomainScene(), null, picture.Node.Box!.Middle, clock.E_CountDown.Node, 1, clock.Icon.Sprite!.Key,
            new(Flight, Flight), size: Large).Forget();
    }

    [Event]
    public static void FlyingObjectActionStartEventUIMainRefresh(EntityScene scene, FlyingObjectActionStartEvent a) =>
        MainScreen.Refresh<ESFlyingObjectCountDown>();
    [Event]
    public static void FlyingObjectActionStopEventUIMainRefresh(EntityScene scene, FlyingObjectActionStopEvent a) =>
        MainScreen.Refresh<ESFlyingObjectCountDown>();
}
