namespace Varnholt;

sealed class UINewProducerUnlockViewComponent : ViewComponent
{
    [Bind("Panel/Bg/E_Paper")] public Cover E_Paper;
    [Bind("Panel/Bg/E_Name")] public Label E_Name;
    [Bind("Panel/Bg/E_Desc")] public Label E_Desc;
    [Bind("Panel/Bg/EG_UnlockItem/E_Icon")] public Image E_Icon;
    [Bind("Panel/Bg/ES_MoneyText")] public ESMoneyText ESMoneyText;
    [Bind("Panel/ES_GetBtn")] public ESGetBtn ESGetBtn;
}

/// <summary>Introduces a crop that the farm has not had yet, and what a fruit of it sells for. It stays until it is pressed.</summary>
sealed class UINewProducerUnlock : WindowModel<UINewProducerUnlockViewComponent> { public Producer data; }

/// <summary>The card has been closed.</summary>
struct Wait_UIUINewProducerUnlockHide : IWaitType { public int Error { get; set; } }

[AUIEvent(typeof(UINewProducerUnlock), "UI_NewProducerUnlock")]
sealed class UINewProducerUnlockEventHandler : AUIEventHandler<UINewProducerUnlock>
{
    public override UIWindowType WindowType => UIWindowType.Fixed;

    /// <summary>There is nothing to decide, so any press closes it.</summary>
    protected override void RegisterUIEvent(UINewProducerUnlock self)
    {
        self.View.E_Paper.Clicked += () => WindowKeys.Leave(self.View.uiTransform);
        self.View.ESGetBtn.AddListener(() =>
        {
            AudioHelper.Click();
            UIHelper.Hide<UINewProducerUnlock>();
            self.DomainScene().GetComponent<GameStatsComponent>().SetBool(GameStatsType.HasClickGreat);
        });
    }

    protected override void Show(UINewProducerUnlock self, Entity? contextData)
    {
        if (contextData is not Producer { DocItem: { } item } plot) return;
        self.data = plot;
        self.View.E_Name.SetTextByKey(item.ItemName);
        self.View.E_Icon.Override = self.View.E_Icon.Stage.Assets.Sprite(item.BigSpritePath, self);
        self.View.ESMoneyText.SetText(FarmBonus.Lasting(plot.DomainScene(), NumericalCalculationComponent.Instance.GetProducerIncome(plot)));
    }

    protected override void HideWindow(UINewProducerUnlock self) =>
        self.DomainScene().GetComponent<ObjectWait>().Notify(new Wait_UIUINewProducerUnlockHide());
}

static class UINewProducerUnlockEvents
{
    [Event]
    public static async Task UnlockFirstProducerShowUI(EntityScene scene, ProducerManualAvailableEvent a)
    {
        if (!a.data.IsManualAvailable() || a.data.DocItem is not { } crop) return;
        // Whoever has chosen its seed has just read what it sells for.
        bool known = a.data.GetProductionLine.DocData.Region > 1 || a.data.Lines.PlantedPlots().Any(bed => bed != a.data && bed.DocItem == crop);
        var windows = scene.GetComponent<UIComponent>();
        if (known || windows.IsComing<UINewProducerUnlock>()) Tell(scene, a.data, crop);
        else if (scene.GetComponent<GuideComponent>().IsFinish()) await windows.ShowInTurn<UINewProducerUnlock>(a.data, soon: true);      // the hand goes on to the next bed
        else
        {
            await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync(Sprouts);
            UIHelper.Show<UINewProducerUnlock>(a.data);
        }
    }

    /// <summary>Milliseconds in which the first plant of all is seen to come out of the ground.</summary>
    const int Sprouts = 700;

    /// <summary>One more bed of a crop that the player knows keeps nobody from going on.</summary>
    static void Tell(EntityScene scene, Producer bed, DocItem crop)
    {
        string words = bed.GetPrice();
        bool isFirstOutside = bed.DocData.InLap > 1 && bed.Lines.PlantedPlots().Count(static plot => plot.DocData.InLap > 1) == 1;
        if (isFirstOutside) words += "\n" + L10NHelper.Text("farm/later");
        scene.Tell(new(crop.BigSpritePath, words));
    }
}
