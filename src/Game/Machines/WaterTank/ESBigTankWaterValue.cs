namespace Varnholt;

sealed class ESBigTankWaterValueViewComponent : ViewComponent
{
    [Bind("E_Image/E_Text")] public Label E_Text;
}

/// <summary>How much water there is, and how much could be.</summary>
sealed class ESBigTankWaterValue : Widget<ESBigTankWaterValueViewComponent>;

static class ESBigTankWaterValueSystem
{
    public static void SetValue(this ESBigTankWaterValue self, int value, int maxValue) =>
        self.View.E_Text.Text = TextFormat.TwoVarSplash(NumberUnitConversion.ToUnit(value), NumberUnitConversion.ToUnit(maxValue));
}
