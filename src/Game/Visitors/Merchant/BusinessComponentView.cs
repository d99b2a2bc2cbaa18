namespace Varnholt;

/// <summary>The merchant with his van, his stand, and the crate that fills.</summary>
[DrawnAs("FarmMerchant")]
sealed class BusinessComponentView : Entity, IAwake, IFruitPlace
{
    public BusinessComponent data;
    [Bind("商人车")] public Node templateObjTransform;
    [Bind("商人车/车外观")] public Figure carAnimator;
    [Bind("商人车/车外观/Dust")] public Effect dust;
    /// <summary>The crate, and the parcel that it becomes.</summary>
    [Bind("商人车/Root")] public Figure packAnim;
    /// <summary>What he wants, and how much of it he has.</summary>
    [Bind("商人车/3DCanvas/EG_Order")] public Node egOrder;
    [Bind("商人车/3DCanvas/EG_Order/E_Icon")] public Image icon;
    [Bind("商人车/3DCanvas/EG_Order/E_ProgressText")] public Label progressText;
    [Bind("商人车/3DCanvas/E_Van")] public Button vanButton;
    /// <summary>Shines while his offer is open.</summary>
    [Bind("商人车/3DCanvas/XingXingLight")] public Node bgLight;
    [Bind("商人车/3DCanvas/E_PackButton")] public Button packButton;
    [Bind("商人车/3DCanvas/E_PackButton/EG_PackGuild")] public Node packGuild;
    /// <summary>His stand at the kerb.</summary>
    [Bind("3DCanvas/EG_BussinessAccept")] public Node acceptTransform;
    [Bind("3DCanvas/EG_BussinessAccept/E_Button")] public Button acceptButton;
    [Bind("3DCanvas/EG_BussinessAccept/E_Man")] public Button manButton;
    [Bind("3DCanvas/EG_BussinessAccept/EG_Guild")] public Node openAcceptGuild;
    [Bind("3DCanvas/EG_BussinessAccept/E_Image")] public Image businessMan;
    [Bind("3DCanvas/EG_BussinessAccept/EG_Bubble")] public Node talkBubble;
    [Bind("Road/ES_BusinessTimer")] public ESBusinessTimer businessTimer;
    public Node spawnPoint, getPoint, packPoint, packFlyPoint;
    /// <summary>Where fruits fly to.</summary>
    public Node box;
    Node IFruitPlace.FruitPlace => box;
    public BeginnerGuideFingerView? openBeginnerGuideFingerView, packBeginnerGuideFingerView;
    /// <summary>He stands at the kerb and can be dealt with.</summary>
    public bool isThere;
    /// <summary>Of his present way; a new one ends it.</summary>
    public CancellationTokenSource? drive;
}

/// <summary>What is shown of him, and what his buttons do.</summary>
static class BusinessmanComponentViewSystem
{
    [Load]
    public static void Load(this BusinessComponentView self, Node place)
    {
        self.data = self.GetParent<BusinessComponent>();
        (self.spawnPoint, self.getPoint) = (place.Child("出生点"), place.Child("停靠点"));
        (self.packPoint, self.packFlyPoint) = (place.Child("打包点"), place.Child("打包飞点"));
        self.box = self.packAnim.Part("Pack_Box");
        self.packButton.AddListener(self.OnPack);
        self.acceptButton.AddListener(self.OnClick);
        self.manButton.AddListener(self.Deal);
        self.vanButton.AddListener(self.Deal);
        self.templateObjTransform.Active = false;
        self.businessTimer.ShowWindow(self.data, self.templateObjTransform);
        if (self.data.IsHere()) self.StandThere();
        else self.Refresh();
    }

    // ---------- showing

    public static void Refresh(this BusinessComponentView self)
    {
        var (merchant, isThere) = (self.data, self.isThere);
        self.acceptTransform.Active = isThere;
        self.acceptButton.SetActive(!merchant.accept);
        self.bgLight.Active = isThere && !merchant.accept;
        self.egOrder.Active = isThere && merchant.accept && !merchant.CanFinish();
        self.packButton.SetActive(isThere && merchant.CanFinish());
        self.businessTimer.Refresh();
        self.RefreshCount();
        self.RefreshGuide();
    }

    static void RefreshCount(this BusinessComponentView self)
    {
        var merchant = self.data;
        if (merchant.curFruit == 0) return;      // packed already
        self.progressText.Text = $"{merchant.curCount}/{merchant.curTotalCount}";
        var fruit = self.icon.Stage.Assets.Sprite(merchant.DocItem.BigSpritePath, self);
        self.icon.Sprite = fruit;
        for (int place = 1; place < Config.TbBusinessConfig.BusinessmanFruitMaxCount; place++)
            self.packAnim.Put($"{place}", place <= merchant.curCount ? fruit : null);
    }

    static void RefreshGuide(this BusinessComponentView self)
    {
        bool Never(GameStatsType done) => self.isThere && !self.HasReached(done);
        GuideFinger.Show(self, ref self.openBeginnerGuideFingerView, Never(GameStatsType.HasAcceptBusiness), EBeginnerGuideFingerType.UI3D,
            self.openAcceptGuild);
        GuideFinger.Show(self, ref self.packBeginnerGuideFingerView, Never(GameStatsType.HasPackBusiness) && self.data.CanFinish(),
            EBeginnerGuideFingerType.UI3D, self.packGuild);
    }

    // ---------- dealing with him

    /// <summary>Where the player has to do with him: at his stand, then at his van.</summary>
    public static Node Place(this BusinessComponentView self) =>
        !self.isThere
        ? self.packPoint
        : self.data.CanFinish() ? self.packButton.Node : self.data.accept ? self.vanButton.Node : self.openAcceptGuild;

    /// <summary>Whatever there is to do with him.</summary>
    public static void Deal(this BusinessComponentView self)
    {
        if (!self.isThere) return;
        if (self.data.CanFinish()) self.OnPack();
        else if (!self.data.accept) self.OnClick();
        else UIUtil.Jump(self.egOrder);      // there it says what he still needs
    }

    internal static void OnClick(this BusinessComponentView self)
    {
        self.Reach(GameStatsType.HasClickBusiness);
        AudioHelper.Click();
        UIHelper.Show<UIBusinessman>();
    }

    /// <summary>The player has agreed. After a while he says that he is content.</summary>
    public static async Task StartOrder(this BusinessComponentView self)
    {
        int wish = self.data.wishes;
        self.SetFace(PictureKey.BusinessMan2);
        self.Refresh();
        await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync(5000);
        if (self.data.wishes == wish) self.talkBubble.Active = true;
    }

    internal static void SetFace(this BusinessComponentView self, string path)
    {
        self.businessMan.Sprite = self.businessMan.Stage.Assets.Sprite(path, self);
        self.talkBubble.Active = false;
    }

    internal static void OnPack(this BusinessComponentView self)
    {
        AudioHelper.Click();
        self.Reach(GameStatsType.HasPackBusiness);
        self.data.Finish();
    }

    // ---------- what happens

    [Event]
    public static void BusinessComponentAcceptEventViewRefresh(EntityScene scene, BusinessComponentAcceptEvent a)
    {
        a.data.GetComponent<BusinessComponentView>()?.StartOrder().Forget();
        MainScreen.Refresh<ESBusinessBtn>();
    }

    [Event]
    public static void BusinessComponentAddCountEventViewRefresh(EntityScene scene, BusinessComponentAddCountEvent a)
    {
        if (a.data.GetComponent<BusinessComponentView>() is { } view)
        {
            view.Refresh();
            view.Rock();
        }
        MainScreen.Refresh<ESBusinessBtn>();
    }

    [Event]
    public static void BusinessComponentFinishEventViewRefresh(EntityScene scene, BusinessComponentFinishEvent a)
    {
        MainScreen.Refresh<ESBusinessBtn>();
        if (a.data.GetComponent<BusinessComponentView>() is { } view) view.MoveLeave().Forget();
        else a.data.StartReappear();
    }

    [Event]
    public static void BusinessComponentReappearFinishEventViewRefresh(EntityScene scene, BusinessComponentReappearFinishEvent a)
    {
        a.data.GetComponent<BusinessComponentView>()?.MoveCome().Forget();
        MainScreen.Refresh<ESBusinessBtn>();
    }

    [Event]
    public static void BusinessComponentReappearStartEventViewRefresh(EntityScene scene, BusinessComponentReappearStartEvent a)
    {
        a.data.GetComponent<BusinessComponentView>()?.StayAway().Forget();
        MainScreen.Refresh<ESBusinessBtn>();
    }

    /// <summary>A plot with fruits may be the first that he can buy from.</summary>
    [Event(6)]
    public static void ProducerManualAvailableEventBusinessRefresh(EntityScene scene, ProducerManualAvailableEvent a) =>
        BusinessmanHelper.GetComponent(scene).GetComponent<BusinessComponentView>()?.businessTimer.Refresh();
}
