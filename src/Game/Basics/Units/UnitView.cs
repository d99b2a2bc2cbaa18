namespace Varnholt;

/// <summary>The picture of a unit: it goes where the unit goes.</summary>
sealed class UnitView : Entity, IAwake, IDestroy
{
    public Node? templateTransform;
}

static class UnitViewSystem
{
    [Destroy]
    public static void UnitViewDestroySystem(UnitView self)
    {
        if (self.templateTransform.IsLive()) TemplatePool.Recycle(self.templateTransform);
    }

    /// <summary>Makes the picture that the unit's table names. The unit stands where that stands.</summary>
    public static async Task Load(this UnitView self, Node parent)
    {
        var unit = self.GetParent<Unit>();
        if (unit.DocData.PrefabPath == "") return;
        self.templateTransform = await self.DomainScene().GetComponent<TemplatePoolContainer>().FetchAsync(unit.DocData.PrefabPath, parent);
        unit.position = new(self.templateTransform.WorldPosition, 0);
    }

    [LateUpdate]
    public static void UnitViewLateUpdateSystem(UnitView self)
    {
        var place = self.GetParent<Unit>().position;
        if (self.templateTransform.IsLive()) self.templateTransform.WorldPosition = new(place.X, place.Y);
    }
}
