namespace Varnholt;

/// <summary>Brings the scene to a complete game: a saved one, completed if it is older than a part of it, or a new one.</summary>
static class LoginHelper
{
    public static void LoadData(EntityScene scene)
    {
        var io = SaveIOComponent.Instance;
        io.SaveComponent = scene.GetComponent<SaveComponent>();
        int slot = io.SaveComponent.currentIndex;
        var loaded = io.Load(slot);
        CheckSave(scene, loaded ?? io.SaveComponent.CreateSave(slot));
    }

    /// <summary>Quests look at the whole farm and at what it earns: both have to be there.</summary>
    public static void ResumeQuests(EntityScene scene)
    {
        if (!GameHost.Current!.Saves!.IsNewFarm) scene.GetComponent<QuestComponent>().QuestListStart();
    }

    /// <summary>What has signed up as part of the save are components of the scene.</summary>
    static void CheckSave(EntityScene scene, Save save)
    {
        foreach (var type in Registry.OfGame.PartsOf(typeof(Save)))
            if (scene.GetComponent(type) == null) save.AddEntity(scene.AddComponent(type));
    }

    /// <summary>
    /// The farm is there, with all that shows it. From here on a new one may take the place of saves that could not be
    /// played.
    /// </summary>
    public static void AcceptFarm(EntityScene scene)
    {
        var game = GameHost.Current!;
        game.DamagedSaves = game.Saves!.Accept();
        if (!game.Saves.IsNewFarm) return;
        game.FarmLost = game.DamagedSaves > 0;
        SaveIOComponent.Instance.mayWrite = true;
        SaveIOComponent.Instance.SaveImmediate();
    }
}
