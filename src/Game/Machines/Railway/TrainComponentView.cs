namespace Varnholt;

/// <summary>The train on the farm. All of it turns about the hub.</summary>
sealed class TrainComponentView : Entity, IAwake
{
    public TrainComponent data;
    /// <summary>Carries the locomotive and all cars.</summary>
    [Bind("车厢")] public Node carTransform;
    /// <summary>The locomotive, which is a tank on wheels.</summary>
    [Bind("车厢/水箱")] public Node waterTank;
    [Bind("车厢/水箱/模型")] public Turned engine;
    [Bind("车厢/水箱/模型/Skin")] public SpriteView engineSkin;
    /// <summary>It is red while the locomotive wants water.</summary>
    [Bind("车厢/水箱/模型/Lamp")] public SpriteView lamp;
    [Bind("车厢/水箱/模型/Funnel")] public Node funnel;
    [Bind("车厢/水箱/3DCanvas/升级按钮")] public Button tankBtn;
    /// <summary>It puffs hard until it has come to speed.</summary>
    [Bind("车厢/水箱/模型/Funnel/Chuff")] public Effect chuff;
    /// <summary>Falls from the tower while it drinks.</summary>
    [Bind("Drink")] public Effect drink;
    [Bind("3DCanvas/已解锁")] public Node unlockTransform;
    /// <summary>Its halt beside the track.</summary>
    [Bind("3DCanvas/已解锁/升级按钮")] public Button upgradeBtn;
    [Bind("3DCanvas/已解锁/升级按钮/E_RedDot")] public Image redDot;
    [Bind("3DCanvas/已解锁/升级按钮/ES_WaterValue")] public ESWaterValue esWaterValue;
    [Bind("3DCanvas/已解锁/升级按钮/新手引导位置")] public Node upgradeGuildTransform;
    [Bind("未解锁/3DCanvas/ES_TrackBuilding")] public ESTrackBuilding esTrackBuilding;
    [Bind("火车轨道")] public Node trackTransform;
    /// <summary>Stands where the track is to lie.</summary>
    public Node fenceTransform;
    /// <summary>All cars from the locomotive on: sprinklers first.</summary>
    public readonly List<TrainCarView> cars = [];
    public readonly List<TrainSprinkleView> sprinkles = [];
    public BeginnerGuideFingerView? beginnerGuideFingerView;
    /// <summary>How far its picture is behind, in degrees: what is heavy neither starts nor stops at once.</summary>
    public float lag;
    /// <summary>Something of it still moves.</summary>
    public bool rolls;
}

static class TrainComponentViewSystem
{
    // ---------- binding

    [Load]
    public static async Task Load(this TrainComponentView self, Node place)
    {
        self.data = self.GetParent<TrainComponent>();
        self.fenceTransform = self.data.Parent.GetComponent<WorldView>().templateObjTransform!.Child("环境/栅栏");
        self.upgradeBtn.AddListener(self.OnUpgrade);
        self.tankBtn.AddListener(self.OnUpgrade);
        self.drink.Playing = self.chuff.Playing = false;
        self.esTrackBuilding.ShowWindow(self.data);
        foreach (var car in self.data.Sprinklers.list) await self.AddTrainSprinkle(car);
        foreach (var car in self.data.Harvesters.list) await self.AddTrainHarvest(car);
        foreach (var car in self.cars) car.behind = car.place;
        self.Roll(0, 0);
        self.Refresh();
    }

    public static async Task AddTrainSprinkle(this TrainComponentView self, TrainSprinkle car)
    {
        await Views.Add<TrainSprinkleView>(car, self.Make(ResourcesPathWrap.TrainSprinkle));
        if (car.GetComponent<TrainSprinkleView>() is not { } view) return;
        self.sprinkles.Add(view);
        self.Join(view, self.sprinkles.Count - 1);
    }

    public static async Task AddTrainHarvest(this TrainComponentView self, TrainHarvest car)
    {
        await Views.Add<TrainHarvestView>(car, self.Make(ResourcesPathWrap.TrainHarvest));
        if (car.GetComponent<TrainHarvestView>() is { } view) self.Join(view, self.cars.Count);
    }

    static Node Make(this TrainComponentView self, string template) => AssetManagementHelper.Instantiate(self, template, self.carTransform);

    /// <summary>It comes from behind, and cars further back make room.</summary>
    static void Join(this TrainComponentView self, TrainCarView car, int index)
    {
        car.upgradeBtn.AddListener(self.OnUpgrade);
        self.cars.Insert(index, car);
        float place = 0;
        foreach (var each in self.cars) each.place = place += each.Gap;
        (car.behind, car.lag) = (car.place + car.Gap, self.lag);
        self.rolls = true;
    }

    // ---------- showing

    public static void Refresh(this TrainComponentView self)
    {
        bool there = self.data.isUnlockTrain;
        self.waterTank.Active = self.unlockTransform.Active = there;
        self.esTrackBuilding.Refresh();
        self.RefreshTrack();
        self.RefreshWater();
        self.RefreshWishes();
    }

    /// <summary>What it carries, and whether its cars spray.</summary>
    public static void RefreshWater(this TrainComponentView self)
    {
        self.esWaterValue.SetValue(self.data.water, self.data.GetWaterTankMaxValue());
        bool sprays = self.data.IsSprinkleWork(), thirsty = self.data.IsRun() && self.data.NeedStop();
        foreach (var car in self.sprinkles) car.RefreshWaterParticle(sprays);
        self.lamp.Node.Active = thirsty;
    }

    /// <summary>What can be paid, also whenever the wallet changes.</summary>
    static void RefreshWishes(this TrainComponentView self)
    {
        if (!self.data.isUnlockTrain) return;
        self.redDot.SetActive(self.data.CanCost());
        GuideFinger.Show(self, ref self.beginnerGuideFingerView, self.data.WantsFirstCar(), EBeginnerGuideFingerType.UI3D,
            self.upgradeGuildTransform);
    }

    internal static void OnUpgrade(this TrainComponentView self)
    {
        if (self.data.IsMaxUpgrade()) return;
        AudioHelper.Click();
        self.Reach(GameStatsType.HasClickTrainUpgrade);
        UIHelper.Show<UITrainUpgrade>();
    }

    // ---------- the track

    /// <summary>Each piece of track needs this part of the work, each piece of the fence makes room after that one.</summary>
    const float WorkOfTrack = .12f, WorkOfFence = .05f;

    /// <summary>Track comes piece by piece, and the fence goes.</summary>
    /// <param name="fresh">Somebody watches: a new piece falls into its bed.</param>
    public static void RefreshTrack(this TrainComponentView self, bool fresh = false)
    {
        self.trackTransform.Active = self.data.isUnlock;
        if (!self.data.isUnlock) return;
        float built = self.data.GetBuilt();
        var (track, fence) = (self.trackTransform.Children, self.fenceTransform.Children);
        for (int i = 0; i < track.Count; i++)
        {
            bool lies = (i + 1) * WorkOfTrack < built;
            if (fresh && lies && !track[i].Active) self.LayTrack(track[i]);
            track[i].Active = lies;
        }
        for (int i = 0; i < fence.Count; i++) fence[i].Active = built < (i - 1) * WorkOfFence;
    }

    static void LayTrack(this TrainComponentView self, Node piece)
    {
        var (hub, middle) = (self.carTransform.WorldPosition, piece.WorldPosition);
        for (int part = -2; part <= 2; part++)
            Effect.Burst(EffectKey.烟雾, self.trackTransform.Parent!,
                hub + Vector2.Transform(middle - hub, Matrix.CreateRotationZ(part * MathHelper.ToRadians(9))));
        AudioHelper.Play(SoundKey.Build);
    }

    // ---------- news

    static TrainComponentView? Of(EntityScene scene) => TrainHelper.GetTrainComponent(scene)?.GetComponent<TrainComponentView>();

    [Event]
    public static void TrainComponentUnlockEventTrainViewRefresh(EntityScene scene, TrainComponentUnlockEvent a) =>
        a.data.GetComponent<TrainComponentView>()?.Refresh();

    [Event]
    public static void TrainStartWorkEventTrainViewRefresh(EntityScene scene, TrainStartWorkEvent a) =>
        a.data.GetComponent<TrainComponentView>()?.RefreshWater();

    [Event]
    public static void TrainLevelUpEventTrainViewRefresh(EntityScene scene, TrainLevelUpEvent a)
    {
        a.data.GetComponent<TrainComponentView>()?.Refresh();
        UIHelper.Visible<UITrainUpgrade>()?.RefreshItems();
    }

    [Event(5)] public static void ProductionLineAddLapRefreshTrain(EntityScene scene, ProductionLineAddLap a) => Of(scene)?.Refresh();
    [Refresh] public static void MoneyRefreshEventTrainRefreshView(EntityScene scene, MoneyRefreshEvent a) => Of(scene)?.RefreshWishes();
    [Refresh] public static void GemRefreshEventTrainRefreshView(EntityScene scene, GemRefreshEvent a) => Of(scene)?.RefreshWishes();
    /// <summary>A car and further hands for the track can be had for a ticket.</summary>
    [Refresh] public static void AdCountRefreshEventTrainRefreshView(EntityScene scene, AdCountRefreshEvent a) => Of(scene)?.Refresh();

    [Event]
    public static void ElectricityComponentRefreshUsageValueEventTrainRefresh(
        EntityScene scene, ElectricityComponentRefreshUsageValueEvent a)
    {
        if (Of(scene) is not { } view) return;
        foreach (var car in view.sprinkles) car.RefreshSpeed();
    }

    [Event]
    public static void TrainSprinkleLevelUpEventTrainViewRefresh(EntityScene scene, TrainSprinkleLevelUpEvent a)
    {
        a.data.GetComponent<TrainSprinkleView>()?.Refresh();
        Of(scene)?.Refresh();
        UIHelper.Visible<UITrainUpgrade>()?.RefreshItems();
    }

    [Event]
    public static async Task TrainSprinkleUnlockEventTrainViewRefresh(EntityScene scene, TrainSprinkleUnlockEvent a)
    {
        UIHelper.Show<UIGetSprinklerCar>();
        if (Of(scene) is not { } view) return;
        await view.AddTrainSprinkle(a.data);
        view.Refresh();
        UIHelper.Visible<UITrainUpgrade>()?.RefreshItems();
    }

    [Event]
    public static async Task TrainHarvestUnlockEventTrainViewRefresh(EntityScene scene, TrainHarvestUnlockEvent a)
    {
        UIHelper.Show<UIGetHarvesterCar>();
        if (Of(scene) is not { } view) return;
        await view.AddTrainHarvest(a.data);
        view.Refresh();
        UIHelper.Visible<UITrainUpgrade>()?.RefreshItems();
    }
}
