namespace Varnholt;

/// <summary>What a farm cannot do without: each member with its parts, and a row for it in the tables.</summary>
static class FarmCheck
{
    static readonly Dictionary<Type, Type[]> parts = new()
    {
        [typeof(WorldComponent)] = [typeof(ConfigIdChildDictComponent)],
        [typeof(World)] = [typeof(ConfigIdComponent), typeof(WrapUnlockComponent), typeof(WrapResetComponent)],
        [typeof(ProductionLineComponent)] = [typeof(ConfigIdChildDictComponent)],
        [typeof(ProductionLine)] = [typeof(ConfigIdComponent), typeof(WrapUnlockComponent), typeof(AvailableComponent), typeof(ManualAvailableComponent), typeof(ProducerComponent), typeof(BigFruit)],
        [typeof(ProducerComponent)] = [typeof(ConfigIdChildDictComponent)],
        [typeof(Producer)] = [typeof(ConfigIdComponent), typeof(WrapUnlockComponent), typeof(AvailableComponent), typeof(WrapLevelComponent), typeof(WrapStarComponent), typeof(WrapResetComponent)],
    };

    public static bool Complete(Entity entity)
    {
        if (!parts.TryGetValue(entity.GetType(), out var needed)) return Known(entity);
        return needed.All(type => entity.componentsDB?.Any(part => part.GetType() == type) == true) && Known(entity);
    }

    static bool Known(Entity entity) => entity switch
    {
        WorldComponent or ProductionLineComponent { nowUnlockLaps: >= 1 and <= 6 } or ProducerComponent => HasFirst(entity),
        ProductionLineComponent => false,
        World => Config.TbWorld.GetOrDefault(Id(entity)) != null,
        ProductionLine line => Config.TbProductionLine.GetOrDefault(Id(line)) != null && (line.itemId == 0 || Config.TbItem.GetOrDefault(line.itemId) != null),
        Producer plot => (plot.configId == 0 || plot.configId == Id(plot)) && Config.TbProducer.GetOrDefault(Id(plot)) != null,
        RegionComponent ground => Config.TbRegion.GetOrDefault(ground.region) != null,
        GuideComponent guide => guide.IsFinish() || Config.TbGuide.GetOrDefault(guide.curId) != null,
        _ => true,
    };

    static int Id(Entity entity) => entity.componentsDB?.OfType<ConfigIdComponent>().FirstOrDefault()?.configId ?? 0;

    /// <summary>Members are found from the first one on.</summary>
    static bool HasFirst(Entity owner)
    {
        int first = owner.componentsDB!.OfType<ConfigIdChildDictComponent>().First().firstConfigId;
        return owner.childrenDB?.Any(member => Id(member) == first) == true;
    }
}
