namespace Varnholt;

static class EntityEvents
{
    /// <summary>Announces an event in the entity's scene and does not wait for those who need time for it.</summary>
    public static void Publish<A>(this Entity entity, A a) where A : struct => EntityEventSystem.Instance.Publish(entity.DomainScene(), a);

    public static Task PublishAsync<A>(this Entity entity, A a) where A : struct =>
        EntityEventSystem.Instance.PublishAsync(entity.DomainScene(), a);
}
