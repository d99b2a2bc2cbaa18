namespace Varnholt;

/// <summary>
/// What the player has won: a picture of it stands large for a second where he won it, and its number counts up. How it sounds tells
/// its worth. Nothing waits for it, and presses go through it.
/// </summary>
static class Prize
{
    const string Template = "Prize", Fanfare = "s_win";
    const float Counting = .45f;
    /// <summary>From so many gems, or seconds of income, on there is a fanfare.</summary>
    const int ManyGems = 5, LongIncome = 60;

    /// <param name="at">On the screen, as <see cref="Box.Middle"/> tells it.</param>
    public static void Show(EntityScene scene, Vector2 at, CurrencyInfo won, float size = Small)
    {
        bool gems = won.type == CurrencyType.Gem;
        Sound(gems ? won.value >= ManyGems : won.doubleValue >= CurrencyInfo.OfIncome(LongIncome).doubleValue);
        if (gems) Rise(scene, at, ResourcesPathWrap.GemSpritePath, won.value, static count => $"+{Math.Round(count)}", size).Forget();
        else Rise(scene, at, ResourcesPathWrap.MoneySpritePath, won.doubleValue, static money => "+" + NumberUnitConversion.ToUnit(money), size).Forget();
    }

    /// <summary>Beside the buttons of a window, and with a stage to itself.</summary>
    public const float Small = .6f, Large = 1;

    public static void Sound(bool great)
    {
        if (great) AudioHelper.Play(Fanfare);
        else AudioHelper.Money();
    }

    /// <summary>A number runs up to what was won.</summary>
    public static void Count(Label number, double amount, Func<double, string> words) =>
        number.Stage.Tweens.Start(number.Node, Counting, t => number.Text = words(amount * t), Ease.OutQuad);

    static async Task Rise(EntityScene scene, Vector2 at, string sprite, double amount, Func<double, string> words, float size)
    {
        var made = await UIUtil.Fetch(scene, Template, at);
        made.Scale = new(size);
        var sign = made.Child("Sign");
        var picture = sign.Child("E_Icon").Get<Image>()!;
        picture.Sprite = picture.Stage.Assets.Sprite(sprite, nameof(Prize));
        Count(sign.Child("E_Text").Get<Label>()!, amount, words);
        var motion = sign.Get<Animator>()!;
        motion.Play("won");
        await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync((long)(motion.Length("won") * 1000));
        TemplatePool.Recycle(made);
    }
}
