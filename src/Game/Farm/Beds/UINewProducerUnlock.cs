namespace Varnholt;

sealed class UINewProducerUnlockViewComponent : ViewComponent
{
    [Bind("Panel")] public Node Panel;
    [Bind("Panel/Bg/E_Name")] public Label E_Name;
    [Bind("Panel/Bg/EG_UnlockItem/E_Icon")] public Image E_Icon;
    [Bind("Panel/Bg/ES_MoneyText")] public ESMoneyText ESMoneyText;
}

/// <summary>Introduces a crop that the farm has not had yet, and what a fruit of it sells for. The farm goes on meanwhile: it takes no press and goes by itself.</summary>
sealed class UINewProducerUnlock : WindowModel<UINewProducerUnlockViewComponent>
{
    public Producer data;
    /// <summary>Seconds that it stays.</summary>
    public float left;
}

/// <summary>The card has gone.</summary>
struct Wait_UIUINewProducerUnlockHide : IWaitType { public int Error { get; set; } }

[AUIEvent(typeof(UINewProducerUnlock), "UI_NewProducerUnlock")]
sealed class UINewProducerUnlockEventHandler : AUIEventHandler<UINewProducerUnlock>
{
    /// <summary>Seconds in which a name and a number are read.</summary>
    const float Stays = 4;

    public override UIWindowType WindowType => UIWindowType.Fixed;
    public override bool CoversFarm => false;

    protected override void Show(UINewProducerUnlock self, Entity? contextData)
    {
        if (contextData is not Producer { DocItem: { } item } plot) return;
        self.data = plot;
        self.View.E_Name.SetTextByKey(item.ItemName);
        self.View.E_Icon.Override = self.View.E_Icon.Stage.Assets.Sprite(item.BigSpritePath, self);
        self.View.ESMoneyText.SetText(FarmBonus.Lasting(plot.DomainScene(), NumericalCalculationComponent.Instance.GetProducerIncome(plot)));
        self.left = Stays;
        self.View.Panel.Box!.Offset = new(Beside, plot.DomainScene().GetComponent<GuideComponent>().IsFinish() ? -BelowCounters : -BelowSpeech);
    }

    /// <summary>Where it lies, from the window's upper left corner: in the tutorial Marta is speaking above it.</summary>
    const float Beside = 432, BelowCounters = 96, BelowSpeech = 440;

    protected override void HideWindow(UINewProducerUnlock self)
    {
        self.DomainScene().GetComponent<ObjectWait>().Notify(new Wait_UIUINewProducerUnlockHide());
        CurrentFarm.View(self.DomainScene())?.RefreshSH();      // an offer has waited until it can be seen
    }
}

static class UINewProducerUnlockSystem
{
    [Update]
    public static void UINewProducerUnlockUpdateSystem(UINewProducerUnlock self)
    {
        if (self.left > 0 && (self.left -= Global.Instance.Stage.RealFrameSeconds) <= 0) UIHelper.Hide<UINewProducerUnlock>();
    }

    [Event(5)]
    public static void UnlockFirstProducerShowUI(EntityScene scene, ProducerManualAvailableEvent a)
    {
        if (!a.data.IsManualAvailable() || a.data.DocItem is not { } crop) return;
        // Whoever has chosen its seed has just read what it sells for.
        bool known = a.data.GetProductionLine.DocData.Region != FarmRegion.Hub || a.data.Lines.PlantedPlots().Any(bed => bed != a.data && bed.DocItem == crop);
        if (!known) UIHelper.Show<UINewProducerUnlock>(a.data);
    }
}
