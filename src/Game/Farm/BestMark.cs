namespace Varnholt;

sealed class BestMarkViewComponent : ViewComponent
{
    [Bind("Arrow")] public Node arrow;
    [Bind("Saving")] public Node saving;
    [Bind("Saving/E_Fill")] public Image E_Fill;
    [Bind("Saving/Price/E_Price")] public Label E_Price;
    [Bind("Saving/Price/E_Crop")] public Image E_Crop;
}

/// <summary>The one mark: an arrow at the best purchase, which fills while that is saved for.</summary>
sealed class BestMark : Widget<BestMarkViewComponent>;

static class BestMarkSystem
{
    /// <summary>Called whenever the wallet changes, too.</summary>
    public static void Show(this BestMark self, bool best)
    {
        var view = self.View;
        view.uiTransform.Active = best;
        if (!best) return;
        var saved = BargainsSystem.GetSaved(self.DomainScene());
        view.arrow.Active = saved == null;
        view.saving.Active = saved != null;
        if (saved is not var (price, part)) return;
        view.E_Fill.Fill = part;
        var crop = BargainsSystem.GetBestCrop(self.DomainScene());
        view.E_Crop.SetActive(crop != null);
        if (crop != null) view.E_Crop.Sprite = view.E_Crop.Stage.Assets.Sprite(crop.BigSpritePath, self);
        string amount = NumberUnitConversion.ToUnit(price);
        view.E_Price.Text = crop != null ? amount : RichTextHelper.GetMoneyFormat(amount);
    }
}
