namespace Varnholt;

/// <summary>Brings the scene to a complete game: a saved one, completed if it is older than a part of it, or a new one.</summary>
static class LoginHelper
{
    /// <summary>
    /// The components of the scene that every save holds, in the order of their creation: each may ask for those before it
    /// when it awakes. A name without a class is a part that is not written yet.
    /// </summary>
    public static readonly string[] RootComponents =
    [
        "DBComponent", "RoleComponent", "SettingComponent", "CurrencyComponent", "PlayerInfoComponent", "GameStatsComponent",
        "AdComponent", "SideBarAdComponent", "SideBarInformationComponent", "WorldComponent", "TimeCycleComponent", "RateComponent",
        "FlyingObjectComponent", "TurntableComponent", "PiggyBankComponent", "QuestComponent", "InGameStoreComponent",
        "DailyQuestComponent", "GuideComponent",
    ];

    public static void LoadData(EntityScene scene)
    {
        var io = SaveIOComponent.Instance;
        io.SaveComponent = scene.GetComponent<SaveComponent>();
        int slot = io.SaveComponent.currentIndex;
        if (io.Load(slot) is { } loaded)
        {
            CheckSave(scene, loaded);
            return;
        }
        CheckSave(scene, io.SaveComponent.CreateSave(slot));
        io.mayWrite = true;
        io.SaveImmediate();
    }

    static void CheckSave(EntityScene scene, Save save)
    {
        foreach (string name in RootComponents)
            if (typeof(LoginHelper).Assembly.GetType($"Varnholt.{name}") is { } type && scene.GetComponent(type) == null)
                save.AddEntity(scene.AddComponent(type));
    }
}
