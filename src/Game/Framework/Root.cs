namespace Varnholt;

/// <summary>The top of a tree of entities.</summary>
sealed class EntityScene : Entity
{
    public string SceneName { get; }

    /// <param name="parent">What it ends with; the first scene has none. Whatever hangs in it belongs to it, not to the
    /// parent's scene.</param>
    public EntityScene(string sceneName, Entity? parent = null)
    {
        SceneName = sceneName;
        BecomeScene(parent);
    }
}

static class EntitySceneHelper
{
#nullable disable annotations      // see Entity.cs
    /// <summary>The scene that the entity belongs to; null once it is disposed.</summary>
    public static EntityScene DomainScene(this Entity entity) => (EntityScene)entity.Domain;
#nullable restore annotations
}

/// <summary>Owns the game's one scene and knows every living entity by its instance id.</summary>
sealed class Root : Singleton<Root>, ISingletonAwake
{
    readonly Dictionary<long, Entity> _allEntities = [];

    public IReadOnlyDictionary<long, Entity> AllEntities => _allEntities;
    public EntityScene EntityScene { get; private set; } = null!;

    public void Awake() => EntityScene = new EntityScene("RootScene");

    public void Add(Entity entity) => _allEntities.Add(entity.InstanceId, entity);
    public void Remove(long instanceId) => _allEntities.Remove(instanceId);

    /// <summary>The living entity of that number, or null.</summary>
    public Entity? Get(long instanceId) => _allEntities.GetValueOrDefault(instanceId);

    protected override void End()
    {
        EntityScene.GetComponent<SaveIOComponent>()?.SaveAtEnd();
        EntityScene.Dispose();
    }
}
