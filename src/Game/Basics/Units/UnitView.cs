namespace Varnholt;

/// <summary>The picture of a unit: it goes where the unit goes.</summary>
sealed class UnitView : Entity, IAwake
{
    public Node? templateTransform;
}

static class UnitViewSystem
{
    /// <summary>Makes the picture that the unit's table names. The unit stands where that stands.</summary>
    public static async Task Load(this UnitView self, Node parent)
    {
        var unit = self.GetParent<Unit>();
        if (unit.DocData.PrefabPath == "") return;
        var shown = unit.AddComponent<SceneObjectComponent>();
        await shown.AddComponent<SceneObjectLoadComponent>().Load(unit.DocData.PrefabPath, parent, SceneObjectLoadMode.ResPool);
        self.templateTransform = shown.SceneObject!;
        unit.position = new(self.templateTransform.WorldPosition, 0);
    }

    [LateUpdate]
    public static void UnitViewLateUpdateSystem(UnitView self)
    {
        var place = self.GetParent<Unit>().position;
        if (self.templateTransform.IsLive()) self.templateTransform.WorldPosition = new(place.X, place.Y);
    }

    /// <summary>Sorts its figure among other things of the farm.</summary>
    public static void SetLayer(this UnitView self, string layerName, int sortingOrder)
    {
        if (self.templateTransform?.Find("Root")?.Get<SortingGroup>() is { } group)
            (group.SortLayer, group.Order) = (layerName, sortingOrder);
    }
}

static class UnitViewHelper
{
    static Node Shown(Unit unit) => unit.GetComponent<SceneObjectComponent>().SceneObject!;

    public static void SetParentTrans(Unit unit, Node parent) => Shown(unit).SetParent(parent);

    /// <summary>Where it would stand in the farm if it hung on that object as it hangs on its own.</summary>
    public static Vector3 TransPosition(Unit unit, Node parent) => new(parent.World.Map(Shown(unit).Position), 0);
}
