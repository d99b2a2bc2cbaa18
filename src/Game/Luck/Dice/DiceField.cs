namespace Varnholt;

/// <summary>The last land opens, which only the dice fill: the whole farm cheers.</summary>
static class DiceField
{
    [Event(2)]
    public static async Task DiceUnlockEventShowField(EntityScene scene, DiceUnlockEvent a)
    {
        if (CurrentFarm.View(scene) is not { } farm) return;
        await Cheer.Celebrate(farm, stays: true);
    }
}
