namespace Varnholt;

sealed class ESSideBarInformationViewComponent : ViewComponent { [Bind("E_Button")] public Button E_Button; }
/// <summary>Something lies about: a press shows what it is. It belongs to its offer and ends with it.</summary>
sealed class ESSideBarInformation : Widget<ESSideBarInformationViewComponent>, IDestroy;

static class ESSideBarInformationSystem
{
    [Bound] public static void RegisterUIEvent(this ESSideBarInformation self) => self.View.E_Button.AddListener(self.OnBtn);
    [Destroy] public static void ESSideBarInformationDestroySystem(ESSideBarInformation self) => AssetManagementHelper.ReleaseInstance(self.View.uiTransform);

    [Event]
    public static void SideBarInformationSpawnEventUIMainRefresh(EntityScene scene, SideBarInformationSpawnEvent a)
    {
        if (UIHelper.Get<UIMain>() is not { } main) return;
        var group = main.View.EG_SidebarInfoGroup;
        Binder.Widget<ESSideBarInformation>(a.data, AssetManagementHelper.Instantiate(scene, a.data.DocData.EsPrefabPath, group));
    }

    static void OnBtn(this ESSideBarInformation self)
    {
        AudioHelper.Click();
        UIHelper.Show<UISideBarInformation>(self.GetParent<SideBarInformation>());
        self.Dispose();
    }
}
