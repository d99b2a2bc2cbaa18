namespace Varnholt;

sealed class ESHarvesterViewComponent : ViewComponent
{
    [Bind("E_HarvesterIcon/Second")] public Node SecondArm;
    [Bind("E_StatsBg/E_Desc")] public Label E_Desc;
    [Bind("E_StatsBg/E_Desc/E_Way")] public Button E_Way;
    [Bind("E_StatsBg/E_Harvester")] public Label E_Harvester;
    [Bind("E_StatsBg/E_Length")] public Label E_Length;
    [Bind("Best")] public BestMark best;
    [Bind("Best/E_Press")] public Button E_ArrowPress;
    [Bind("Buttons/ES_MoneyBtn")] public ESMoneyBtn ESMoneyBtn;
    [Bind("Buttons/ES_MoneyGrayBtn")] public ESMoneyGrayBtn ESMoneyGrayBtn;
    [Bind("Buttons/ES_MoneyGrayBtn/E_MoneyGrayButton/E_GetText")] public Label E_Later;
    [Bind("Buttons/ES_AdBtn_Harvester")] public ESAdBtn ESAdBtn_Harvester;
    [Bind("ES_MaxBtn_Harvester")] public ESMaxBtn ESMaxBtn_Harvester;
    [Bind("ES_CanNotUnlockBtn")] public ESCanNotUnlockBtn ESCanNotUnlockBtn;
}
/// <summary>More pieces for the harvest arms. After the first one an advertisement can stand in for the money.</summary>
sealed class ESHarvester : Widget<ESHarvesterViewComponent>
{
    public RotaryStickComponent data;
    /// <summary>The length at which an advertisement has been offered since the window opened: that offer stays, be there coins by now.</summary>
    public int? offered;
}

static class ESHarvesterSystem
{
    [Bound]
    public static void RegisterUIEvent(this ESHarvester self)
    {
        self.View.ESMoneyBtn.AddRepeatingListener(self.OnMoney, () => Purchase.OfArms(self.data));
        self.View.E_ArrowPress.MeansPrice(self.View.ESMoneyBtn, self.View.ESMoneyGrayBtn);
        self.View.ESAdBtn_Harvester.AddListener(self.OnAd);
    }

    public static void ShowWindow(this ESHarvester self, RotaryStickComponent hub) => (self.data, self.offered) = (hub, null);

    public static void Refresh(this ESHarvester self)
    {
        var (hub, view) = (self.data, self.View);
        bool open = hub.CanAddHarvestLength(), top = hub.IsMaxHarvestCount(), forSale = open && !top, affordable = hub.CanCostAddHarvestLevel();
        int length = hub.GetNowAllHarvestCount();
        var (pieces, price, gain) = hub.GetHarvestStep();
        view.E_Harvester.Text = length == 0 ? "" : top ? $"{length}" : RichTextHelper.Change($"{length}", $"{length + pieces}");
        view.E_Length.SetActive(length > 0);
        bool needless = forSale && length > 0 && gain <= 0 && !QuestHelper.IsAskedFor(hub.harvestFeature);      // it would reach no bed
        var need = needless ? TrackNeeds.FindReach(hub.GetParent<World>()) : Need.None;
        need.LeadFrom(view.E_Way);
        view.E_Desc.Text = length == 0 ? L10NHelper.Text("harvester/first") : top ? L10NHelper.Text("harvester/title") : needless ? $"{NameStep(hub, pieces)}\n{need.Words}" : TellNext(hub, gain, pieces, price);
        view.SecondArm.Active = hub.rotaryStickHarvest.Count > 1;
        view.ESMoneyBtn.View.E_GetText.SetTextByKey(length == 0 ? "common/buy" : "common/upgrade");
        self.SetNeedless(needless, view.E_Desc, view.ESMoneyBtn.View.E_MoneyButton);
        view.E_Later.SetTextByKey(length == 0 ? "common/buy" : "common/upgrade");
        view.best.Show(BargainsSystem.IsBest(hub.harvestFeature));
        view.ESMoneyBtn.SetText(price);
        view.ESMoneyGrayBtn.SetText(price);
        view.ESMaxBtn_Harvester.SetActive(top);
        view.ESCanNotUnlockBtn.SetActive(!open && !top);
        view.ESCanNotUnlockBtn.SetGate(hub.harvestLevel < 1 ? hub.harvestFeature : hub.harvestAddFeature);
        view.ESMoneyBtn.SetActive(forSale && affordable);
        // Nobody watches an advertisement for what brings nothing yet.
        bool forAd = forSale && (self.offered == length || BargainsSystem.IsTooDear(self.DomainScene(), price)) && hub.harvestLevel >= 1 && gain > 0 && pieces == 1;
        self.offered = forAd ? length : null;
        view.ESAdBtn_Harvester.SetActive(forAd, alone: true);
        view.ESMoneyGrayBtn.SetActive(forSale && !affordable);
    }

    /// <summary>What the next pieces are and pick, and when their price has come back; where nothing grows yet, what the arm will reach.</summary>
    static string TellNext(RotaryStickComponent hub, double gain, int pieces, double price)
    {
        string next = NameStep(hub, pieces);
        if (gain <= 0) return hub.GetNextReach() == 1 ? next : $"{next}\n{L10NHelper.Text("harvester/reach")}";
        return $"{next}\n{RichTextHelper.GetMoneyFormat(RichTextHelper.PerSecond(gain))}\n{L10NHelper.Text("research/back", TimeFormat.Soon(price / gain))}";
    }

    /// <summary>A piece lengthens an arm, or is the first of another.</summary>
    static string NameStep(RotaryStickComponent hub, int pieces) => L10NHelper.Text((hub.GetNextReach(), pieces) switch
    {
        (1, 1) => "harvester/another",
        (_, 1) => "harvester/longer",
        (1, _) => "harvester/another-long",
        (RotaryStickComponentSystem.LongestArm, _) => "harvester/longer-and-another",
        _ => "harvester/much-longer",
    });

    /// <summary>A held button buys one step: the next costs minutes again.</summary>
    static bool OnMoney(this ESHarvester self)
    {
        if (!self.IsWanted() || !self.data.AddHarvestLevel()) return false;
        AudioHelper.Level();
        self.data.GetComponent<RotaryStickComponentView>().Refresh();
        if (self.data.harvestLevel == 1)
        {
            UIHelper.Hide<UIRotaryStickUpgrade>();      // the arm is at work behind it
            UIHelper.Show<UIFirstHarvester>();
        }
        return false;
    }

    static void OnAd(this ESHarvester self)
    {
        AudioHelper.Click();
        AdHelper.ShowRewarded(Config.TbAdEventConfig.HarvestAddReward, Config.TbDesignEventConfig.HarvestAd, () =>
        {
            self.data.AddHarvestLength();
            self.data.GetComponent<RotaryStickComponentView>().Refresh();
        });
    }
}
