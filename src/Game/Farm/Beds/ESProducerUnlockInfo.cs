namespace Varnholt;

sealed class ESProducerUnlockInfoViewComponent : ViewComponent
{
    [Bind("ES_MoneyBtn")] public ESMoneyBtn ESMoneyBtn;
    [Bind("ES_MoneyGrayBtn")] public ESMoneyGrayBtn ESMoneyGrayBtn;
    [Bind("E_Gain")] public Label E_Gain;
    [Bind("Best")] public BestMark best;
    /// <summary>Gain and arrow belong to the price: a press on them is one on it.</summary>
    [Bind("E_Gain/E_Press")] public Button E_GainPress;
    /// <inheritdoc cref="E_GainPress"/>
    [Bind("Best/E_Press")] public Button E_ArrowPress;
    [Bind("ES_CanNotUnlockBtn")] public ESCanNotUnlockBtn ESCanNotUnlockBtn;
}
/// <summary>The price over a plot that can be bought next.</summary>
sealed class ESProducerUnlockInfo : Widget<ESProducerUnlockInfoViewComponent>
{
    public Producer data;
    public Legible sign;
    /// <summary>So long the player knows the price without its sign: he has just been told.</summary>
    public double knownUntil;
}

static class ESProducerUnlockInfoSystem
{
    [Bound]
    public static void RegisterUIEvent(this ESProducerUnlockInfo self)
    {
        self.sign = self.View.uiTransform.Get<Legible>()!;
        self.View.ESMoneyBtn.AddListener(self.OnMoney);
        foreach (var part in (Button[])[self.View.E_GainPress, self.View.E_ArrowPress]) part.MeansPrice(self.View.ESMoneyBtn, self.View.ESMoneyGrayBtn);
    }

    public static void ShowWindow(this ESProducerUnlockInfo self, Producer plot)
    {
        self.data = plot;
        self.Refresh();
    }

    public static void Refresh(this ESProducerUnlockInfo self)
    {
        bool offered = self.data.IsOffered();
        self.SetActive(offered);
        if (!offered) return;
        var price = self.data.GetUnlockCost();
        UIButtonGroupHelper.SetMoneyBtnActive(self.View.ESMoneyBtn, self.View.ESMoneyGrayBtn, NumericHelper.CanCurrencyCost(price), price.doubleValue);
        self.View.best.Show(BargainsSystem.IsBest(self.data));
        self.ShowGain();
    }

    /// <summary>Under a price that can be paid, and under that of the bed to buy next. Who presses another one is told its gain, too: all at once they would be a table in the middle of the farm.</summary>
    static void ShowGain(this ESProducerUnlockInfo self)
    {
        bool matters = self.sign.Weight == Next || NumericHelper.CanCurrencyCost(self.data.GetUnlockCost());
        self.sign.StaysBehind = !matters;
        string gain = self.data.TellGain(pictured: true);
        self.View.E_Gain.SetActive(gain != "" && matters);
        if (gain != "") self.View.E_Gain.Text = gain;
    }

    /// <summary>What a bed that is for sale will earn with the seed that is proposed for it, or that it lacks water; nothing where no seed is known.</summary>
    /// <param name="pictured">Behind that seed.</param>
    public static string TellGain(this Producer plot, bool pictured = false)
    {
        var row = plot.GetProductionLine;
        if (row.FindProposed(plot) is not { } crop) return "";
        double gain = NumericalCalculationComponent.Instance.GetNewBedGain(plot);
        return gain > 0 ? (pictured ? $"<sprite name={crop.SpritePath}>" : "") + RichTextHelper.PerSecond(gain)
            : row.DocData.Region == FarmRegion.Track ? L10NHelper.Text("farm/no-water") : "";      // the sprinkler soon turns
    }

    /// <summary>Prices stay where they hang before all other signs that give way.</summary>
    const int Dear = 1, Next = 2;

    /// <summary>
    /// From afar a single price is seen, that of the bed to buy next: the best purchase, or else the cheapest. That bed lies in the light.
    /// None does while that bed only waits for the one before it to be planted: the light would go to a dear one far away and come back.
    /// </summary>
    public static void ShowFromAfar(IEnumerable<Producer> plots)
    {
        ESProducerUnlockInfo? next = null;
        double lowest = double.PositiveInfinity;
        foreach (var plot in plots)
        {
            if (plot.GetComponent<ProducerView>() is not { esProducerUnlockInfo: { } tag } view) continue;
            view.next.Active = false;
            bool offered = plot.IsOffered();
            if (!offered && !plot.IsForSaleSoon()) continue;
            if (offered) (tag.sign.Matters, tag.sign.Weight) = tag.IsKnown() ? (true, Next) : (false, Dear);
            double price = BargainsSystem.IsBest(plot) ? 0 : plot.GetUnlockCost().doubleValue;
            if (price < lowest) (next, lowest) = (offered ? tag : null, price);
        }
        if (next == null) return;
        (next.sign.Matters, next.sign.Weight) = (true, Next);
        next.ShowGain();
        next.data.GetComponent<ProducerView>().next.Active = true;
    }

    static bool IsOffered(this Producer plot) => plot.IsForSale() && !plot.GetComponent<ProducerView>().buried;

    /// <summary>Seconds for which a price that was told is remembered.</summary>
    const float Remembered = 10;

    static bool IsKnown(this ESProducerUnlockInfo self) => self.sign.Stage.Pointer.Now < self.knownUntil;

    /// <summary>Nobody buys at a price that he cannot see: if something lies over it, or it is hidden from afar, it comes into view first.</summary>
    /// <returns>False if the price has to be told: there is less money, or its sign was not to be seen.</returns>
    public static bool Buy(this ESProducerUnlockInfo self)
    {
        if (!NumericHelper.CanCurrencyCost(self.data.GetUnlockCost())) return false;
        bool known = self.sign.IsSeen || self.IsKnown();
        if (!known)
        {
            self.knownUntil = self.sign.Stage.Pointer.Now + Remembered;
            (self.sign.Matters, self.sign.Weight) = (true, Next);
        }
        if (CameraHelper.LeadTo(self.DomainScene(), self.View.uiTransform)) AudioHelper.Click();
        else if (known) self.OnMoney();
        return known;
    }

    static void OnMoney(this ESProducerUnlockInfo self)
    {
        AudioHelper.Play("s_build");
        self.data.GetProductionLine.Plots().UnlockChild(self.data.DocData.Id);
    }
}
