namespace Varnholt;

/// <summary>Coins that wait in the cart. Who lacks some for a price that they would pay is told so.</summary>
static class CoinsAtHand
{
    public static bool Suffice(EntityScene scene, double price) => scene.GetComponent<PlayerInfoComponent>().Money < price && !BargainsSystem.IsTooDear(scene, price);

    /// <summary>A price was refused: it is told as soon as the farm is in sight, and a press on the words, or on the price once more, empties the cart.</summary>
    public static void Tell(EntityScene scene, double price) => scene.Answer(new("coin", L10NHelper.Text("farm/cart-pays", RichTextHelper.GetMoneyFormat(NumberUnitConversion.Price(price)).Trim()),
        () => Fetch(scene), () => Suffice(scene, price)));

    public static void Fetch(EntityScene scene) => CashierCounterViewHelper.GetCurCashierCountView(scene)?.collectButton.Click();
}
