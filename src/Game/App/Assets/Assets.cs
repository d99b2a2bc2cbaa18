namespace Varnholt;

/// <summary>The scene's way to pictures and templates.</summary>
sealed class ResourcesComponent : Entity, IAwake
{
    public AssetStore assets;
    /// <summary>Where an instance goes that was given no parent.</summary>
    public Node root;
    /// <summary>The way is that of <see cref="AddressedAssetComponent"/>.</summary>
    public bool useAddressed;
}

static class ResourcesComponentSystem
{
    [Awake]
    public static void ResourcesComponentAwakeSystem(ResourcesComponent self)
    {
        self.assets = Global.Instance.Stage.Assets;
        self.root = Global.Instance.Stage.Root;
        self.useAddressed = GameHost.Current!.Surroundings.UseAddressed;
    }

    /// <summary>The object of that number in this run, such as a log names; null once it is gone.</summary>
    public static Node? InstanceIDToObject(this ResourcesComponent self, int id)
    {
        return Find(self.root);

        Node? Find(Node at) => at.Id == id ? at : at.Children.Select(Find).FirstOrDefault(found => found != null);
    }
}

/// <summary>
/// Templates by key. Everything is in memory, so the tasks have ended when they are returned and the caller goes on in
/// the same frame.
/// </summary>
static class AssetManagementHelper
{
    /// <summary>A new instance of a template under the parent, placed as the template says.</summary>
    public static Node Instantiate(Entity user, string key, Node? parent)
    {
        var scene = user.DomainScene();
        var resources = scene.GetComponent<ResourcesComponent>();
        parent ??= resources.root;
        if (!resources.useAddressed) return resources.assets.Templates.Make(key, parent);
        return scene.GetComponent<AddressedAssetComponent>().Instantiate(key, parent)
            ?? throw new ArgumentException("an instance needs the key of its template");
    }

    /// <inheritdoc cref="Instantiate"/>
    public static Task<Node> InstantiateAsync(Entity user, string key, Node? parent) => Task.FromResult(Instantiate(user, key, parent));

    public static void ReleaseInstance(Node? instance) => instance?.Destroy();
}

/// <summary>Keys that several parts of the game share.</summary>
static class ResourcesPathWrap
{
    public const string
        ItemPriceText = TemplateKey.ItemPriceText,
        GuideUI = TemplateKey.GuideUI,
        GuideUIThreeD = TemplateKey.GuideUIThreeD,
        GuideArrow = TemplateKey.GuideArrow,
        ThreeDCanvas = "3DCanvas",
        UIFlyBpPoint = TemplateKey.UIFlyBPPoint,
        LikeCombo = TemplateKey.点赞Combo信息,
        TrainSprinkle = TemplateKey.洒水车厢,
        TrainHarvest = TemplateKey.收割车厢;

    // sounds and particles
    public const string
        BGM = SoundKey.背景音乐,
        MoneySound = SoundKey.钱音效,
        UpgradeSound = SoundKey.升级音效,
        HarvestSound = SoundKey.Harvest,
        MoneyVfx = TemplateKey.钱特效;

    // pictures of what flies over the screen
    public const string
        MoneySpritePath = PictureKey.T_Money,
        GemSpritePath = PictureKey.T_GoldenTicket,
        AdSpritePath = PictureKey.T_AdTicket,
        StarSprite = PictureKey.T_获得界面_周边星星,
        DailyQuestCurrency = PictureKey.DailyQuest_QuestCoin,
        FlowerSprite = PictureKey.GetPetal_RewardPetalIcon,
        PetalSprite = PictureKey.GetPetal_Petal;

    /// <summary>The movement with which a window closes.</summary>
    public const string UICloseAnim = StateKey.关闭;

    // texts
    public const string
        FreeText = TextKey.通用免费;
}
