namespace Varnholt;

/// <summary>What one thing in the farm can do to another by touching it.</summary>
[Flags]
enum Touch { None = 0, Sprinkle = 1, Harvest = 2, Fertilize = 4, HarvestByHand = 8, Machines = Sprinkle | Harvest | Fertilize }

/// <summary>A watering device has reached something that can be watered, or leaves it. Both are told by instance id.</summary>
struct MonoTrigger2DSprinkleEvent { public long checkerId, triggerId; public bool enter; }
struct MonoTrigger2DHarvestEvent { public long checkerId, triggerId; public bool enter; }
/// <summary>The fertiliser has passed over it.</summary>
struct MonoTrigger2DFertilizeEvent { public long checkerId; }

/// <summary>Says which entity an object of the scene shows.</summary>
sealed class SceneObjectEntityIdComponent : Component
{
    public long EntityInstanceId { get; private set; }

    public static void Set(Node node, Entity entity) => node.GetOrAdd<SceneObjectEntityIdComponent>().EntityInstanceId = entity.InstanceId;

    /// <summary>What an object shows; null if that is no entity, or one that is gone.</summary>
    public static Entity? EntityOf(Node node) =>
        node.Get<SceneObjectEntityIdComponent>() is { } tag ? Root.Instance.Get(tag.EntityInstanceId) : null;
}

/// <summary>What a finger points at, in pixels of the window.</summary>
static class PhysicsViewComponentSystem
{
    /// <summary>The entity of the farm that lies there open to the finger.</summary>
    public static Entity? RayDetect(Vector2 pixel)
    {
        var stage = Global.Instance.Stage;
        return !stage.Pointer.IsCovered(pixel) && stage.Physics.At(stage.View.WindowToFarm(pixel), LayerName.raycastInteractive) is { } hit
            ? SceneObjectEntityIdComponent.EntityOf(hit.Node)
            : null;
    }
}

/// <summary>
/// Turns what touches a plot or a giant crop into events. It sits beside the collider and the id of what is touched; what
/// touches it carries an id as well, and its collider's kinds say what it does.
/// </summary>
sealed class MonoTrigger2DCheck : Component
{
    Collider own = null!;
    Touch heeds;

    /// <summary>From now on the entity hears what of these touches this object.</summary>
    public static void Watch(Node node, Entity entity, Touch kinds = Touch.Machines | Touch.HarvestByHand)
    {
        SceneObjectEntityIdComponent.Set(node, entity);
        node.GetOrAdd<MonoTrigger2DCheck>().heeds = kinds;
    }

    protected override void OnAwake()
    {
        own = Node.Get<Collider>() ?? throw new InvalidOperationException($"{Node.Path} looks out for touches and has no collider");
        own.Notices = (int)heeds;
        own.Touched += other => Tell(other, enter: true);
        own.Left += other => Tell(other, enter: false);
    }

    void Tell(Collider other, bool enter)
    {
        if (Node.Get<SceneObjectEntityIdComponent>() is not { } mine || other.Node.GetAbove<SceneObjectEntityIdComponent>() is not { } its)
            return;
        var scene = Root.Instance.EntityScene;
        var kinds = (Touch)other.Kinds;
        if (kinds.HasFlag(Touch.Sprinkle))
            scene.Publish(new MonoTrigger2DSprinkleEvent { checkerId = mine.EntityInstanceId, triggerId = its.EntityInstanceId,
                enter = enter });
        if ((kinds & (Touch.Harvest | Touch.HarvestByHand)) != 0)
            scene.Publish(new MonoTrigger2DHarvestEvent { checkerId = mine.EntityInstanceId, triggerId = its.EntityInstanceId,
                enter = enter });
        if (kinds.HasFlag(Touch.Fertilize) && !enter)
            scene.Publish(new MonoTrigger2DFertilizeEvent { checkerId = mine.EntityInstanceId });
    }
}
