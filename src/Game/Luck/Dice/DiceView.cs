namespace Varnholt;

/// <summary>The dice over the farm, and the token's way round the dice ground.</summary>
sealed class DiceComponentView : Entity, IAwake
{
    public DiceComponent data;
    /// <summary>Shown only during a throw.</summary>
    [Bind("骰子")] public Node templateObjTransform;
    [Bind("骰子/骰子1")] public Node dice1;
    [Bind("骰子/骰子2")] public Node dice2;
    /// <summary>Where the dice come from.</summary>
    public Vector2 start1, start2;
    /// <summary>How the player had the farm before the throw, or before the first of several in a row; null once it lies so again.</summary>
    public (Vector2 Place, float Size)? home;
    /// <summary>How it lies for the throw.</summary>
    public (Vector2 Place, float Size) there;
    /// <summary>What was won, over the bed where the token rests.</summary>
    public Node? sign;
    /// <summary>
    /// The next throw, on the road where nothing else can be pressed. It is there from this throw on, grey until the token rests, and stays until
    /// the player takes it or goes on to something else.
    /// </summary>
    public Node? again;
    /// <summary>Cancelled by who would rather see the end at once.</summary>
    public CancellationTokenSource hurry = new();
    /// <summary>Throws so far: only the last one puts the farm back.</summary>
    public int throws;
}

static class DiceComponentViewSystem
{
    const int StepTime = 300, LookTime = 500, ReadTime = 3400, DecideTime = 6500, Look = 100, Icons = 10;
    const float Grows = .4f;
    /// <summary>From this part of its size the offer grows that was there already: so it says that it can be pressed now.</summary>
    const float Waiting = .9f;
    /// <summary>In wide windows it stands at the farm's side, not in the corner.</summary>
    const float FarmWidth = 2180;

    static ScaleTimerComponent Clock => TimeScaleComponent.Instance.UnscaleTimerComponent;

    [Load]
    public static void Load(this DiceComponentView self, Node place)
    {
        self.data = self.GetParent<DiceComponent>();
        (self.start1, self.start2) = (self.dice1.Position, self.dice2.Position);
        self.templateObjTransform.Active = false;
    }

    // ---------- the throw

    [Event] public static Task DiceRollStartEventRefreshView(EntityScene scene, DiceRollStartEvent a) => a.data.GetComponent<DiceComponentView>()?.Start() ?? Task.CompletedTask;

    static async Task Start(this DiceComponentView self)
    {
        var scene = self.DomainScene();
        var camera = CameraHelper.Camera(scene);
        self.home ??= (camera.Target, camera.TargetSize);
        self.throws++;
        self.hurry = new();
        self.TakeSign();
        self.OfferAgain();
        CurrentFarm.View(scene)?.RefreshCameraMoveRange(isLoad: false, move: true);      // the cloth and the whole way of the token: nothing else has to move
        CameraHelper.RefreshRange(scene, new(0, 0, 0, 0), camera.TargetSize, camera.TargetSize);      // the player's hand would tear it off
        self.templateObjTransform.Active = true;
        AudioHelper.Play("s_dice");
        await Task.WhenAll(Throw(self.dice1, self.data.faces.One, self.start1, new(-2.6f, 1.6f), self.hurry.Token), Throw(self.dice2, self.data.faces.Other, self.start2, new(1.9f, -1.4f), self.hurry.Token));
        await Clock.WaitAsync(LookTime);
        self.data.SelectFinish();
    }

    /// <summary>A die flies over the cloth, hops lower and lower, and lies still near a place, with this face up.</summary>
    static async Task Throw(Node die, int up, Vector2 from, Vector2 near, CancellationToken hurry)
    {
        const float hop = 2.2f;
        const int hops = 3;
        float seconds = RandomGenerator.RandFloat(1, 1.4f, 100);
        var to = near + new Vector2(RandomGenerator.RandFloat01() - .5f, RandomGenerator.RandFloat01() - .5f) * 1.6f;
        var roll = die.Get<Animator>()!;
        roll.Play("roll");
        die.Stage.Tweens.Start(die, seconds, t =>
        {
            float high = MathF.Abs(MathF.Sin(MathF.Sqrt(t) * hops * MathF.PI)) * (1 - t) * hop;
            die.Position = Vector2.Lerp(from, to, 1 - (1 - t) * (1 - t)) + new Vector2(0, high);
            roll.Speed = 1.2f - t;
        }, Ease.Linear);
        await Clock.WaitAsync((long)(seconds * 1000), hurry);
        die.Stage.Tweens.Kill(die);
        die.Position = to;
        roll.Stop();
        die.Rotation = RandomGenerator.RandomNumber(-28, 29);
        for (int face = 1; face <= DiceComponentSystem.Faces; face++) die.Child($"{face}").Active = face == up;
    }

    /// <summary>Who opens a window has something else in mind: the farm lies as before at once, for the window may lead elsewhere. Dice that are still under way finish alone, and a note tells what they won.</summary>
    [Event(2)]
    public static void ShowWindowEventDiceEnd(EntityScene scene, ShowWindowEvent a)
    {
        if (!scene.GetComponent<UIComponent>().uiEventHandlers[a.data.WindowId].CoversFarm) return;
        if (CurrentFarm.View(scene) is not { } farm || farm.data.GetComponent<DiceComponent>().GetComponent<DiceComponentView>() is not { home: { } home } self) return;
        self.TakeOffer();
        self.TakeSign();
        if (self.data.isSelecting) farm.RefreshCameraMoveRange(isLoad: false, move: false);      // once they have landed that is done, and he may have zoomed since
        var camera = CameraHelper.Camera(scene);
        if (self.data.isSelecting || (camera.Target, camera.TargetSize) == self.there) camera.MoveTo(home.Place, home.Size);      // else the player has moved it himself
        self.home = null;
    }

    // ---------- the way

    [Event] public static Task DiceRollEventRefreshView(EntityScene scene, DiceRollEvent a) => a.data.GetComponent<DiceComponentView>()?.Walk() ?? Task.CompletedTask;

    /// <summary>
    /// Whatever happens on the way, the farm lies as before afterwards. Who throws again at once need not wait for that, and under a hand that has turned to
    /// something else it does not move.
    /// </summary>
    static async Task Walk(this DiceComponentView self)
    {
        int mine = self.throws;
        var (camera, pointer) = (CameraHelper.Camera(self.DomainScene()), Global.Instance.Stage.Pointer);
        self.there = (camera.Target, camera.TargetSize);
        bool busy = false;
        try
        {
            await self.WalkAndLand();
            double landed = pointer.Now;
            for (int time = Look; time <= ReadTime || self.again != null; time += Look)
            {
                await Clock.WaitAsync(Look);
                if (mine != self.throws) return;
                if (time > DecideTime) self.TakeSign();
                busy |= (camera.Target, camera.TargetSize) != self.there || pointer.Now - pointer.Unpressed > landed && self.Offer()?.IsUnderMouse() != true;
                if (busy) self.TakeOffer();
            }
        }
        finally
        {
            if (mine == self.throws)
            {
                self.TakeOffer();
                self.TakeSign();
                if (self.home is { } home && !busy) camera.MoveTo(home.Place, home.Size);
                self.home = null;
            }
        }
    }

    /// <summary>The beds light up under the token. Whatever happens, the next throw can begin afterwards.</summary>
    static async Task WalkAndLand(this DiceComponentView self)
    {
        var scene = self.DomainScene();
        try
        {
            self.templateObjTransform.Active = false;
            for (int step = 1; step <= self.data.Steps(); step++)
            {
                if (self.data.Bed(self.data.Ahead(step))?.GetComponent<ProducerView>() is not { } passed) continue;
                passed.PlaySelect();
                await Clock.WaitAsync(StepTime, self.hurry.Token);
            }
            int tile = self.data.Ahead(self.data.Steps());
            var prize = self.data.Prize(tile);
            self.data.Land();
            if (self.data.Bed(self.data.preSelect)?.GetComponent<ProducerView>() is not { } bed) return;
            bed.PlaySelectVfx();
            AudioHelper.Play("s_land");
            if (prize != DicePrize.Back) Prize.Sound(great: true);      // a whole bed, or a machine
            if (self.data.back is { } paid) UIUtil.FlyCurrency(scene, UIUtil.BeforeFarm(bed.flyTransform.WorldPosition), paid.type == CurrencyType.Gem ? paid.value : Icons, paid.type);
            if (self.home != null) self.ShowPrize(bed, prize);
        }
        finally
        {
            self.templateObjTransform.Active = false;
            if (self.home != null) CurrentFarm.View(scene)?.RefreshCameraMoveRange(isLoad: false, move: false);
            self.data.EndSelect();
            self.OfferAgain();
        }
    }

    static Node? Offer(this DiceComponentView self) => self.again?.Children.First(static one => one.Active);
    static bool IsUnderMouse(this Node offer) => offer.Stage.Pointer is { Mouse: { } mouse } pointer && pointer.NodeAt(mouse)?.IsIn(offer) == true;

    static void TakeSign(this DiceComponentView self)
    {
        self.sign?.Destroy();
        self.sign = null;
    }

    /// <summary>If a hand still rests on it, its next press was meant for it.</summary>
    static void TakeOffer(this DiceComponentView self)
    {
        if (self.Offer() is { } offer && offer.IsUnderMouse()) offer.Stage.Pointer.RestOnce(offer.Box!.Local.Through(offer.World));
        self.again?.Destroy();
        self.again = null;
    }

    /// <summary>For coins or gems, as the last throw; after the free one for coins. Nobody is shown a price that he cannot pay, or that brings nothing.</summary>
    static void OfferAgain(this DiceComponentView self)
    {
        bool gems = self.data.paid?.type == CurrencyType.Gem;
        var price = gems ? self.data.GetGemCost() : self.data.GetMoneyCost();
        if (self.home == null || !NumericHelper.CanCurrencyCost(price) || !self.data.HasPrizes())
        {
            self.TakeOffer();
            return;
        }
        bool came = self.again == null;
        string wanted = !self.data.CanThrow() ? "Soon" : gems ? "Gems" : "Coins";
        self.again ??= AssetManagementHelper.Instantiate(self, "DiceAgain", UIComponentSystem.GetTargetRoot(UIWindowType.Normal));
        self.again.Box!.Size = new(MathF.Min(0, FarmWidth - self.again.Stage.View.CanvasSize.X), 0);
        foreach (var one in self.again.Children) one.Active = one.Name == wanted;
        var offer = self.Offer()!;
        offer.Child("Price").Get<Label>()!.Text = gems ? RichTextHelper.Price(price) : RichTextHelper.GetMoneyFormat(NumberUnitConversion.Price(price.doubleValue, NumericHelper.GetMoney()));
        var button = offer.Get<Button>()!;
        if (!self.data.CanThrow())
        {
            button.SetListener(self.hurry.Cancel);
            return;
        }
        button.SetListener(() => { if (self.data.Throw(price)) AudioHelper.Click(); });
        offer.Scale = came ? Vector2.Zero : new(Waiting);
        offer.ScaleTo(Vector2.One, Grows, Ease.OutBack);
        if (came) button.Rest(WindowTurns.Surprise);      // a press now is meant for the farm that lay there
    }

    /// <summary>Over the bed where the token rests: the picture that the dice window had there, until it has been read or the next throw begins.</summary>
    static void ShowPrize(this DiceComponentView self, ProducerView bed, DicePrize prize)
    {
        const float large = 1.3f;
        var sign = AssetManagementHelper.Instantiate(self, "DiceTile", UIComponentSystem.GetTargetRoot(UIWindowType.Normal));      // behind a window that is opened meanwhile
        UILuckyDiceSystem.FillTile(sign, bed.data, prize);
        (sign.WorldPosition, sign.Scale) = (UIUtil.BeforeFarm(bed.flyTransform.WorldPosition), Vector2.Zero);
        sign.ScaleTo(new(large), Grows, Ease.OutBack);
        self.sign = sign;
    }
}
