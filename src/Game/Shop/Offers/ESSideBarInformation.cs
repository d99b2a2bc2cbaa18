namespace Varnholt;

sealed class ESSideBarInformationViewComponent : ViewComponent { [Bind("E_Button")] public Button E_Button; }
/// <summary>Something lies about: a press shows what it is. It belongs to its offer and ends with it.</summary>
sealed class ESSideBarInformation : Widget<ESSideBarInformationViewComponent>, IDestroy;

static class ESSideBarInformationSystem
{
    [Bound] public static void RegisterUIEvent(this ESSideBarInformation self) => self.View.E_Button.AddListener(self.OnBtn);
    [Destroy]
    public static void ESSideBarInformationDestroySystem(ESSideBarInformation self) =>
        AssetManagementHelper.ReleaseInstance(self.View.uiTransform);

    [Event]
    public static void SideBarInformationSpawnEventUIMainRefresh(EntityScene scene, SideBarInformationSpawnEvent a)
    {
        if (UIHelper.Get<UIMain>() is { } main) main.esSideBarInformationList.Add(main.Create(a.data));
    }

    [Event]
    public static void CommonSideBarInformationSpawnEventUIMainRefresh(EntityScene scene, CommonSideBarInformationSpawnEvent a) =>
        UIHelper.Get<UIMain>()?.Create(a.data);

    static ESSideBarInformation Create(this UIMain main, SideBarInformation offer)
    {
        var bubble = AssetManagementHelper.Instantiate(main, offer.DocData.EsPrefabPath, main.View.EG_SidebarInfoGroup);
        bubble.Add<Foreground>();
        return Binder.Widget<ESSideBarInformation>(offer, bubble);
    }

    [Event]
    public static void HideWorldEventUIMainClear(EntityScene scene, HideWorldEvent a)
    {
        if (UIHelper.Get<UIMain>() is not { } main) return;
        foreach (var bubble in main.esSideBarInformationList) bubble.Dispose();
        main.esSideBarInformationList.Clear();
    }

    /// <summary>What lay about before lies there again.</summary>
    [Event(1)]
    public static void ShowWorldEventUIMainSidebarInformation(EntityScene scene, ShowWorldEvent a)
    {
        foreach (var offer in scene.GetComponent<SideBarInformationComponent>().Children.Values.OfType<SideBarInformation>())
            if (offer.DocData.WorldId == a.data.DocData.Id && offer.Children.Count == 0)
                SideBarInformationSpawnEventUIMainRefresh(scene, new() { data = offer });
    }

    static void OnBtn(this ESSideBarInformation self)
    {
        AudioHelper.Click();
        UIHelper.Show<UISideBarInformation>(self.GetParent<SideBarInformation>());
        UIHelper.Get<UIMain>()?.esSideBarInformationList.Remove(self);
        self.Dispose();
    }
}
