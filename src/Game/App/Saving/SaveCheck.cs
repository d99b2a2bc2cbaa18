namespace Varnholt;

/// <summary>
/// Bytes can be readable and still be no game. What would fail while the save is hung into the scene is found here,
/// before anything was touched.
/// </summary>
static class SaveCheck
{
    public static Save Sound(Save? save, int slot)
    {
        if (save?.entities is not { Count: > 0 }) throw new SaveFormatException("the save holds no game");
        if (save.Index != slot) throw new SaveFormatException($"the save belongs to slot {save.Index}, not {slot}");
        Unique(save.entities, e => e.GetType(), save);
        foreach (var entity in save.entities) Check(entity);
        return save;
    }

    static void Check(Entity entity)
    {
        if (entity is Save) throw new SaveFormatException("the save holds another save");
        Unique(entity.componentsDB, e => e.GetType(), entity);
        Unique(entity.childrenDB, e => e.Id, entity);
        if (!FarmCheck.Complete(entity)) throw new SaveFormatException($"{entity.GetType().Name} is not what a farm can work with");
        foreach (var member in (entity.componentsDB ?? []).Concat(entity.childrenDB ?? [])) Check(member);
    }

    static void Unique<TKey>(HashSet<Entity>? members, Func<Entity, TKey> key, Entity owner)
    {
        if (members != null && members.Select(key).Distinct().Count() < members.Count)
            throw new SaveFormatException($"{owner.GetType().Name} holds two members in one place");
    }
}
