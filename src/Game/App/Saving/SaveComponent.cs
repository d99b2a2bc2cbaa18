namespace Varnholt;

/// <summary>One saved game: the root components that belong to it, and through them all else.</summary>
[SaveTag(1)]
sealed class Save : Entity, IAwake<int>
{
    [SaveMember(1)] internal int index;
    [SaveMember] public HashSet<Entity> entities = [];
    public int Index => index;
}

/// <summary>Holds the saves in use.</summary>
sealed class SaveComponent : Entity, IAwake, IDestroy
{
    public int currentIndex;
    public readonly Dictionary<int, Save> saveFiles = [];
}

static class SaveSystem
{
    [Awake] public static void SaveAwakeSystem(Save self, int slot) => self.index = slot;

    public static void AddEntity(this Save self, Entity entity) => self.entities.Add(entity);
}

static class SaveComponentSystem
{
    [Awake] public static void SaveComponentAwakeSystem(SaveComponent self) => self.currentIndex = 1;

    [Destroy]
    public static void SaveComponentDestroySystem(SaveComponent self)
    {
        foreach (var save in self.saveFiles.Values) save.Dispose();
        self.saveFiles.Clear();
    }

    public static Save CreateSave(this SaveComponent self, int slot)
    {
        var save = self.AddChild<Save, int>(slot);
        self.saveFiles.Add(save.Index, save);
        return save;
    }

    /// <summary>
    /// Hangs the saved root components into the scene. Only then is the save the current one, so that no trigger writes
    /// half a game.
    /// </summary>
    public static void Load(this SaveComponent self, Save save)
    {
        self.AddChild(save);
        foreach (var entity in save.entities) self.DomainScene().AddComponent(entity);
        self.saveFiles[save.Index] = save;
    }

    public static Save? Get(this SaveComponent self, int slot) => self.saveFiles.GetValueOrDefault(slot);
    public static Save? GetCurrent(this SaveComponent self) => self.Get(self.currentIndex);
}
