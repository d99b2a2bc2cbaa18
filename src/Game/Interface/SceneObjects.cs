namespace Varnholt;

/// <summary>The object of the scene that shows an entity.</summary>
sealed class SceneObjectComponent : Entity, IAwake
{
    public Node? SceneObject;
}

/// <summary>
/// How an object of the scene is made, and so how it goes: back to a pool, back to the object that brought its template
/// along, or for good.
/// </summary>
enum SceneObjectLoadMode { ResPool, StorePool, Ref, Res, Store }

/// <summary>Makes the object for its <see cref="SceneObjectComponent"/>, and clears it away with it.</summary>
sealed class SceneObjectLoadComponent : Entity, IAwake, IDestroy
{
    public string path;
    public SceneObjectLoadMode loadMode;
    public Node? made;
}

static class SceneObjectLoadComponentSystem
{
    /// <summary>Once only: to ask again changes nothing.</summary>
    public static async Task Load(this SceneObjectLoadComponent self, string path, Node parent, SceneObjectLoadMode loadMode)
    {
        if (self.made != null) return;
        var scene = self.DomainScene();
        (self.path, self.loadMode) = (path, loadMode);
        self.GetParent<SceneObjectComponent>().SceneObject = self.made = loadMode switch
        {
            SceneObjectLoadMode.ResPool
                or SceneObjectLoadMode.StorePool => await scene.GetComponent<TemplatePoolContainer>().FetchAsync(path, parent),
            SceneObjectLoadMode.Ref => parent.Get<TemplateRefContainer>()!.Instantiate(path),
            SceneObjectLoadMode.Res => AssetManagementHelper.Instantiate(scene, path, parent),
            SceneObjectLoadMode.Store => scene.GetComponent<AddressedAssetComponent>().Instantiate(path, parent),
            _ => throw new ArgumentOutOfRangeException(nameof(loadMode), loadMode, null),
        };
    }

    [Destroy]
    public static void SceneObjectLoadComponentDestroySystem(SceneObjectLoadComponent self)
    {
        if (!self.made.IsLive()) return;
        if (self.loadMode is SceneObjectLoadMode.ResPool or SceneObjectLoadMode.StorePool) TemplatePool.Recycle(self.made);
        else if (self.loadMode == SceneObjectLoadMode.Ref)
            self.made.Parent!.Get<TemplateRefContainer>()!.ReleaseInstance(self.path, self.made);
        else AssetManagementHelper.ReleaseInstance(self.made);
    }
}
