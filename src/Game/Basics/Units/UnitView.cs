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
}
