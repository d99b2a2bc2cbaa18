namespace Varnholt;

/// <summary>The last land opens, which only the dice fill: the whole farm cheers, and Marta says what it is for.</summary>
static class DiceField
{
    [Event]
    public static async Task DiceUnlockEventShowField(EntityScene scene, DiceUnlockEvent a)
    {
        if (CurrentFarm.View(scene) is not { } farm) return;
        await Cheer.Celebrate(farm, stays: true);
        scene.Answer(new("icon_dice", L10NHelper.Text("land/dice-open"), static () => UIHelper.Get<UIMain>()!.View.ESDiceBtn.View.E_Button.Click(), () => !scene.HasReached(GameStatsType.HasClickDice)) { FromMarta = true });
    }
}
