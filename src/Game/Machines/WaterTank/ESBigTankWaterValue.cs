namespace Varnholt;

sealed class ESBigTankWaterValueViewComponent : ViewComponent
{
    [Bind("E_Image/E_Text")] public Label E_Text;
    [Bind("E_Percent")] public Label E_Percent;
}

/// <summary>How much water there is, and how much could be.</summary>
sealed class ESBigTankWaterValue : Widget<ESBigTankWaterValueViewComponent>;

static class ESBigTankWaterValueSystem
{
    public static void SetValue(this ESBigTankWaterValue self, int value, int maxValue)
    {
        self.View.E_Text.Text = TextFormat.TwoVarSplash(NumberUnitConversion.ToUnit(value), NumberUnitConversion.ToUnit(maxValue));
        self.View.E_Percent.Text = $"{MathF.Round(value * 100f / maxValue)}%";
    }
}
