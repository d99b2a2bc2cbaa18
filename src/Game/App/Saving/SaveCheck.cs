using System.Collections;
using System.Reflection;

namespace Varnholt;

/// <summary>
/// Bytes can be readable and still be no game, or one with numbers that no game ever had. Both are found here, before anything
/// was hung into the scene, by what the saved classes say of themselves.
/// </summary>
static class SaveCheck
{
    static readonly Dictionary<Type, SavedClass> classes = [];

    /// <summary>What a class says of its entities.</summary>
    sealed class SavedClass(Type type)
    {
        public readonly Type[] Parts = type.GetCustomAttribute<HoldsAttribute>()?.Parts ?? [];
        /// <summary>The table of their rows.</summary>
        public readonly FieldRuleAttribute? Row = type.GetCustomAttribute<FieldRuleAttribute>();
        public readonly (FieldInfo Field, FieldRuleAttribute[] Rules)[] Fields =
            [.. SaveRecord.FieldsOf(type).Where(field => field.Name is not (nameof(Entity.componentsDB) or nameof(Entity.childrenDB))).Select(field => (field, FieldRuleAttribute.Of(field)))];
    }

    static SavedClass ClassOf(Entity entity)
    {
        if (!classes.TryGetValue(entity.GetType(), out var found)) classes.Add(entity.GetType(), found = new(entity.GetType()));
        return found;
    }

    // ---------- whether it is a game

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
        string name = entity.GetType().Name;
        if (entity is Save) throw new SaveFormatException("the save holds another save");
        Unique(entity.componentsDB, e => e.GetType(), entity);
        Unique(entity.childrenDB, e => e.Id, entity);
        foreach (var part in ClassOf(entity).Parts)
            if (entity.componentsDB?.Any(has => has.GetType() == part) != true) throw new SaveFormatException($"{name} lacks its {part.Name}");
        foreach (var member in (entity.componentsDB ?? []).Concat(entity.childrenDB ?? [])) Check(member);
    }

    static int Row(Entity entity) => entity.componentsDB?.OfType<ConfigIdComponent>().FirstOrDefault()?.configId ?? 0;

    static void Unique<TKey>(HashSet<Entity>? members, Func<Entity, TKey> key, Entity owner)
    {
        if (members != null && members.Select(key).Distinct().Count() < members.Count)
            throw new SaveFormatException($"{owner.GetType().Name} holds two members in one place");
    }

    // ---------- whether its values are such as the game writes

    /// <summary>Says which values break a rule of theirs, and puts others in their place with which the farm goes on.</summary>
    public static List<string> Mend(Save save)
    {
        var faults = new List<string>();
        var known = new ConfigSurroundings(ConfigTablesComponent.Instance.tables, Global.Instance.Stage.Assets, new HashSet<string>());
        Mend(save, known, faults);
        return faults;
    }

    static void Mend(Entity entity, ConfigSurroundings known, List<string> faults)
    {
        var (about, name) = (ClassOf(entity), entity.GetType().Name);
        foreach (var (field, rules) in about.Fields)
        {
            object? value = field.GetValue(entity);
            foreach (object one in Each(value))
            {
                if (one is Entity inner) Mend(inner, known, faults);
                else if (one is Enum && !Enum.IsDefined(one.GetType(), one)) faults.Add($"{name}.{field.Name}: there is no {one}");
                foreach (var rule in rules)
                {
                    if (rule.Fault(one, known) is not { } what) continue;
                    faults.Add($"{name}.{field.Name}: {what}");
                    if (one != value) continue;
                    object fresh = field.GetValue(Activator.CreateInstance(entity.GetType()))!;
                    field.SetValue(entity, Convert.ChangeType(rule.Instead(one, fresh, known), field.FieldType));
                }
            }
        }
        DropLost(entity, known, faults);
        foreach (var member in (entity.componentsDB ?? []).Concat(entity.childrenDB ?? [])) Mend(member, known, faults);
    }

    /// <summary>A member goes whose row is gone, or is another's. Its owner makes anew what is missing.</summary>
    static void DropLost(Entity owner, ConfigSurroundings known, List<string> faults)
    {
        var rows = new HashSet<int>();
        foreach (var member in owner.childrenDB?.ToArray() ?? [])
        {
            if (ClassOf(member).Row is not { } table) continue;
            string? what = table.Fault(Row(member), known) ?? (rows.Add(Row(member)) ? null : $"another one has row {Row(member)}, too");
            if (what == null) continue;
            faults.Add($"{member.GetType().Name}: {what}");
            owner.childrenDB!.Remove(member);
        }
    }

    static IEnumerable Each(object? value) => value switch
    {
        null => Array.Empty<object>(),
        IDictionary map => map.Values,
        IEnumerable list and not string => list,
        _ => new[] { value },
    };
}
