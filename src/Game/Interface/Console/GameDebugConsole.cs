namespace Varnholt;

sealed class GameDebugConsoleViewComponent : ViewComponent
{
    [Bind("Panel/MoneyTextField")] public TextField MoneyTextField;
    [Bind("Panel/MoneyBtn")] public Button MoneyBtn;
}

/// <summary>
/// A small panel that adds money as it is written in the game, such as 25K. F8 opens and closes it, as do two fingers on
/// the window.
/// </summary>
sealed class GameDebugConsole : WindowModel<GameDebugConsoleViewComponent>
{
    /// <summary>The panel is dead in the game that players get: whoever works on prices switches it on here.</summary>
    public static bool isActive;
}

[AUIEvent(typeof(GameDebugConsole), "UI_DebugConsole")]
sealed class GameDebugConsoleEventHandler : AUIEventHandler<GameDebugConsole>
{
    public override UIWindowType WindowType => UIWindowType.Other;
    public override bool CoversFarm => false;

    protected override void RegisterUIEvent(GameDebugConsole self) => self.View.MoneyBtn.AddListener(self.OnMoneyBtn);
    protected override void Show(GameDebugConsole self, Entity? contextData) => self.View.MoneyTextField.IsSelected = true;
}

static class GameDebugConsoleSystem
{
    const string Key = "F8";

    [Event(2)]
    public static void KeyPressEventDebugConsole(EntityScene scene, KeyPressEvent a)
    {
        if (a.key == Key) Toggle();
    }

    [Event(8)]
    public static void TouchFingerDownEventDebugConsole(EntityScene scene, TouchFingerDownEvent a)
    {
        if (Global.Instance.Stage.Pointer.Fingers.Count >= 2) Toggle();
    }

    static void Toggle()
    {
        if (!GameDebugConsole.isActive || !GameHost.Current!.Surroundings.HasConsole) return;
        if (UIHelper.Visible<GameDebugConsole>() == null) UIHelper.Show<GameDebugConsole>();
        else UIHelper.Hide<GameDebugConsole>();
    }

    public static void OnMoneyBtn(this GameDebugConsole self)
    {
        var (digits, symbol) = ExtractNumbersAndLetters(self.View.MoneyTextField.Text);
        if (digits == "") return;
        symbol = symbol.Length == 1 ? symbol.ToUpperInvariant() : symbol.ToLowerInvariant();
        double money = double.Parse(digits);
        if (Config.TbNumberUnit.GetOrDefault(symbol) is { } unit) money *= Math.Pow(1000, unit.Id + 1);
        NumericHelper.AddCurrency(CurrencyInfo.Money(money));
    }

    /// <summary>The digits that the text begins with, and what follows them.</summary>
    public static (string Numbers, string Letters) ExtractNumbersAndLetters(string input)
    {
        int digits = input.TakeWhile(char.IsAsciiDigit).Count();
        return (input[..digits], input[digits..]);
    }
}
