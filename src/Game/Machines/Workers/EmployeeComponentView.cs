namespace Varnholt;

/// <summary>All workers together.</summary>
sealed class EmployeeComponentView : Entity, IAwake
{
    /// <summary>Where those without a job stand, a place for each.</summary>
    public Node places;
}

static class EmployeeComponentViewSystem
{
    [Load]
    public static void Load(this EmployeeComponentView self, Node area)
    {
        self.places = area.Child("站位点");
        foreach (var worker in self.GetParent<EmployeeComponent>().employees) self.AddEmployee(worker);
    }

    public static void AddEmployee(this EmployeeComponentView self, Employee worker)
    {
        var farm = self.Parent.Parent.GetComponent<WorldView>().templateObjTransform!;
        var view = worker.AddComponent<EmployeeView>();
        view.figure = AssetManagementHelper.Instantiate(view, TemplateKey.员工, farm);
        Binder.Bind(view, view.figure);
        view.idlePlace = self.places.Children[worker.index % self.places.Children.Count];
        view.Load(worker);
    }

    /// <summary>He is there before his card is read, and walks when it is closed.</summary>
    [Event]
    public static async Task EmployeeUnlockChildEventRefreshView(EntityScene scene, EmployeeUnlockChildEvent a)
    {
        MainScreen.Refresh<ESEmployee>();
        a.data.Parent.GetComponent<EmployeeComponentView>()?.AddEmployee(a.data);
        await scene.GetComponent<UIComponent>().ShowWindow<UIGetEmployee>(a.data);
    }
}
