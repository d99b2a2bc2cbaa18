namespace Varnholt;

/// <summary>Brings the scene to a complete game: a saved one, completed if it is older than a part of it, or a new one.</summary>
static class LoginHelper
{
    /// <summary>
    /// The components of the scene that every save holds, in the order of their creation: each may ask for those before it
    /// when it awakes.
    /// </summary>
    static readonly Type[] rootComponents =
    [
        typeof(DBComponent), typeof(RoleComponent), typeof(SettingComponent), typeof(CurrencyComponent), typeof(PlayerInfoComponent),
        typeof(GameStatsComponent), typeof(AdComponent), typeof(WorldComponent), typeof(TimeCycleComponent), typeof(RateComponent), typeof(PiggyBankComponent), typeof(QuestComponent),
        typeof(GuideComponent),
    ];

    public static void LoadData(EntityScene scene)
    {
        var io = SaveIOComponent.Instance;
        io.SaveComponent = scene.GetComponent<SaveComponent>();
        int slot = io.SaveComponent.currentIndex;
        if (io.Load(slot) is { } loaded)
        {
            CheckSave(scene, loaded);
            scene.GetComponent<QuestComponent>().QuestListStart();      // one written since may come first, and it looks at the farm
            return;
        }
        GameHost.Current!.FarmLost = GameHost.Current.DamagedSaves > 0;
        CheckSave(scene, io.SaveComponent.CreateSave(slot));
        io.mayWrite = true;
        io.SaveImmediate();
    }

    static void CheckSave(EntityScene scene, Save save)
    {
        foreach (var type in rootComponents)
            if (scene.GetComponent(type) == null) save.AddEntity(scene.AddComponent(type));
    }
}
