namespace Varnholt;

static class PowerText
{
    /// <summary>The part of the supply that is wanted.</summary>
    public static string Percent(float part) => $"{MathF.Round(part * 100)}%";

    /// <summary>As the generator's sign says it, for windows that sell more: "In use 18%".</summary>
    public static string Load(ElectricityComponent power) => $"{L10NHelper.Text(TextKey.PowerLoad)} {Percent(power.GetUsePercent())}";
}

sealed class ESSupplyAndConsumptionViewComponent : ViewComponent
{
    [Bind("E_SupplyText")] public Label E_SupplyText;
    [Bind("E_ConsuputionText")] public Label E_ConsuputionText;
    [Bind("ES_ProgressBarSupply")] public ESProgressBar ESProgressBarSupply;
    [Bind("ES_ProgressBarConsuption")] public ESProgressBar ESProgressBarConsuption;
    [Bind("E_Bg/E_Bg_OverLoad")] public Image E_Bg_OverLoad;
    [Bind("E_Bg/E_PowerPercent")] public Label E_PowerPercent;
}
/// <summary>Supply and demand in the same measure, and whether there is enough.</summary>
sealed class ESSupplyAndConsumption : Widget<ESSupplyAndConsumptionViewComponent>;

static class ESSupplyAndConsumptionSystem
{
    public static void Refresh(this ESSupplyAndConsumption self, ElectricityComponent power)
    {
        var (view, part) = (self.View, power.GetUsePercent());
        bool tooMuch = part > 1;
        view.E_SupplyText.Text = RichTextHelper.GetElectricFormat(power.GetSpawnValue());
        view.E_ConsuputionText.Text = RichTextHelper.GetElectricFormat(power.useValue);
        view.ESProgressBarSupply.SetImage(tooMuch ? PictureKey.ElectricBox_GreenProgressOverLoad : PictureKey.ElectricBox_GreenProgress);
        view.ESProgressBarSupply.SetFillAmount(tooMuch ? 1 / part : 1, anim: true);
        view.ESProgressBarConsuption.SetFillAmount(Math.Min(1, part), anim: true);
        view.E_Bg_OverLoad.SetActive(tooMuch);
        view.E_PowerPercent.Text = PowerText.Percent(part);
    }
}

// ---------- what makes it

sealed class ESGenerationItemInfoViewComponent : ViewComponent
{
    [Bind("E_Icon/E_Num")] public Label E_Num;
    [Bind("E_GenerationNum")] public Label E_GenerationNum;
}
sealed class ESGenerationItemInfo : Widget<ESGenerationItemInfoViewComponent>;

sealed class ESPowerGenerationInfoViewComponent : ViewComponent
{
    const string List = "EG_GenerationList/ES_GenerationItemInfo";
    [Bind("E_PowerGenerationBg/E_PowerGenerationKw")] public Label E_PowerGenerationKw;
    [Bind(List + "Generator")] public ESGenerationItemInfo ESGenerationItemInfoGenerator;
    [Bind(List + "SolarEnergy1")] public ESGenerationItemInfo ESGenerationItemInfoSolarEnergy1;
    [Bind(List + "SolarEnergy2")] public ESGenerationItemInfo ESGenerationItemInfoSolarEnergy2;
    [Bind(List + "SolarEnergy3")] public ESGenerationItemInfo ESGenerationItemInfoSolarEnergy3;
    [Bind(List + "SolarEnergy4")] public ESGenerationItemInfo ESGenerationItemInfoSolarEnergy4;
}
sealed class ESPowerGenerationInfo : Widget<ESPowerGenerationInfoViewComponent>;

static class ESPowerGenerationInfoSystem
{
    public static void Refresh(this ESPowerGenerationInfo self, ElectricityComponent power)
    {
        var view = self.View;
        view.E_PowerGenerationKw.Text = RichTextHelper.GetElectricFormat(power.GetSpawnValue());
        view.ESGenerationItemInfoGenerator.Refresh(1, power.Generator.GetSpawnValue());
        ESGenerationItemInfo[] panels = [view.ESGenerationItemInfoSolarEnergy1, view.ESGenerationItemInfoSolarEnergy2,
            view.ESGenerationItemInfoSolarEnergy3, view.ESGenerationItemInfoSolarEnergy4];
        for (int level = 1; level <= panels.Length; level++)
            panels[level - 1].Refresh(power.Solar.GetCount(level), Config.TbSolarEnergyLevel.Get(level).SpawnValue);
    }

    static void Refresh(this ESGenerationItemInfo self, int count, int kilowattsEach)
    {
        self.SetActive(count > 0);
        self.View.E_Num.Text = string.Format(TextFormat.mulFormat, count);
        self.View.E_GenerationNum.Text = RichTextHelper.GetElectricFormat(count * kilowattsEach);
    }
}

// ---------- what uses it

sealed class ESUsageItemInfoViewComponent : ViewComponent
{
    [Bind("E_Icon/E_Num")] public Label E_Num;
    [Bind("E_UsageNum")] public Label E_UsageNum;
}
sealed class ESUsageItemInfo : Widget<ESUsageItemInfoViewComponent>;

sealed class ESPowerUsageInfoViewComponent : ViewComponent
{
    [Bind("E_PowerUsageBg/E_PowerGenerationKw")] public Label E_PowerGenerationKw;
    [Bind("EG_UsageList")] public Node EG_UsageList;
    /// <summary>Says that nobody draws.</summary>
    [Bind("E_Rest")] public Label E_Rest;
}
/// <summary>A row for each kind of machine that draws just now.</summary>
sealed class ESPowerUsageInfo : Widget<ESPowerUsageInfoViewComponent> { public readonly Dictionary<PowerUse, ESUsageItemInfo> rows = []; }

static class ESPowerUsageInfoSystem
{
    [Bound]
    public static void AddRows(this ESPowerUsageInfo self)
    {
        foreach (var use in Enum.GetValues<PowerUse>())
            self.rows.Add(use, Binder.Widget<ESUsageItemInfo>(self, self.View.EG_UsageList.Child($"ES_UsageItemInfo{use}")));
    }

    public static void Refresh(this ESPowerUsageInfo self, ElectricityComponent power)
    {
        self.View.E_PowerGenerationKw.Text = RichTextHelper.GetElectricFormat(power.useValue);
        self.View.E_Rest.SetActive(power.demand.Kilowatts == 0);
        self.View.EG_UsageList.Active = power.demand.Kilowatts > 0;
        foreach (var (use, row) in self.rows)
        {
            var (count, kilowatts) = power.demand[use];
            row.SetActive(count > 0);
            row.View.E_Num.Text = string.Format(TextFormat.mulFormat, count);
            row.View.E_UsageNum.Text = RichTextHelper.GetElectricFormat(kilowatts);
        }
    }
}
