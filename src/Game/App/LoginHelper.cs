namespace Varnholt;

/// <summary>Brings the scene to a complete game: a saved one, completed if it is older than a part of it, or a new one.</summary>
static class LoginHelper
{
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

    /// <summary>What has signed up as part of the save are components of the scene.</summary>
    static void CheckSave(EntityScene scene, Save save)
    {
        foreach (var type in Registry.OfGame.PartsOf(typeof(Save)))
            if (scene.GetComponent(type) == null) save.AddEntity(scene.AddComponent(type));
    }
}
