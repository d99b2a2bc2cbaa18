namespace Varnholt;

/// <summary>Files entities by class and id, and keeps a copy of each in the save.</summary>
[SaveTag(10001), PartOf<Save>(1)]
sealed class DBComponent : Entity, IAwake, IDeserialize
{
    public static DBComponent Instance => Root.Instance.EntityScene.GetComponent<DBComponent>();
    public readonly Dictionary<string, long> typeDict = [];
    public readonly Dictionary<long, DBCollection> childDict = [];
}

/// <summary>The filed entities of one class, whose full name it bears. They stay where they live; only the save holds copies.</summary>
[SaveTag(10002)]
sealed class DBCollection : Entity, IAwake<string>, IDeserialize, ISerializeToEntity
{
    [SaveMember(1)] public string typeName = "";
    [SaveMember] public Dictionary<long, Entity> childDict = [];
}

static class DBComponentSystem
{
    [Deserialize]
    public static void DBComponentDeserializeSystem(DBComponent self)
    {
        foreach (var collection in self.Children.Values.OfType<DBCollection>()) self.AddToDict(collection);
    }

    public static DBCollection? GetCollection(this DBComponent self, string name) =>
        self.childDict.GetValueOrDefault(self.typeDict.GetValueOrDefault(name));

    public static DBCollection? GetCollection<T>(this DBComponent self) => self.GetCollection(typeof(T).FullName!);

    public static void AddToDict(this DBComponent self, DBCollection collection)
    {
        self.typeDict.Add(collection.typeName, collection.Id);
        self.childDict.Add(collection.Id, collection);
    }

    public static void Save(this DBComponent self, Entity? entity)
    {
        if (entity == null) { LogPrinter.Error("save entity is null"); return; }
        self.CollectionFor(entity).TryAdd(entity);
    }

    /// <summary>Files it in place of what was filed under its id.</summary>
    public static void Replace(this DBComponent self, Entity entity) => self.CollectionFor(entity).childDict[entity.Id] = entity;

    static DBCollection CollectionFor(this DBComponent self, Entity entity)
    {
        string name = entity.GetType().FullName!;
        if (self.GetCollection(name) is not { } collection)
        {
            collection = self.AddChild<DBCollection, string>(name);
            self.AddToDict(collection);
        }
        return collection;
    }

    public static void Save(this DBComponent self, List<Entity>? entities)
    {
        if (entities == null) { LogPrinter.Error("save entity is null"); return; }
        foreach (var entity in entities) if (entity != null) self.Save(entity);
    }

    public static Entity? Query(this DBComponent self, long id, string name) => self.GetCollection(name)?.TryGet(id);

    public static T? Query<T>(this DBComponent self, long id) where T : Entity => self.Query(id, typeof(T).FullName!) as T;
}

static class DBCollectionSystem
{
    [Awake] public static void DBCollectionAwakeSystem(DBCollection self, string name) => self.typeName = name;

    [Deserialize]
    public static void DBCollectionDeserializeSystem(DBCollection self)
    {
        foreach (var child in self.Children.Values) self.TryAdd(child);
    }

    /// <summary>The first entity filed under an id stays.</summary>
    public static void TryAdd(this DBCollection self, Entity entity) => self.childDict.TryAdd(entity.Id, entity);

    public static Entity? TryGet(this DBCollection self, long id) => self.childDict.GetValueOrDefault(id);
}
