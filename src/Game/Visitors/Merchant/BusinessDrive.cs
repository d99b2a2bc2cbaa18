namespace Varnholt;

/// <summary>How the merchant comes, packs and leaves.</summary>
static class BusinessDrive
{
    const float DriveSeconds = 2, TurnSeconds = .36f, ParcelSeconds = 1, ClearingSeconds = .25f;
    /// <summary>Units of the farm in a second at which the wheels roll as the clip tells.</summary>
    const float RollingSpeed = 8;
    const float HalfVan = 3;
    const int Coins = 10;

    static ScaleTimerComponent Timer => TimeScaleComponent.Instance.UnscaleTimerComponent;

    /// <summary>He comes with a new wish. If he is still there with an old one, he drives round for it.</summary>
    public static async Task MoveCome(this BusinessComponentView self)
    {
        var run = self.Begin();
        bool wasThere = self.isThere;
        self.Close();
        if (wasThere && !await self.DriveOff(run)) return;

        var van = self.templateObjTransform;
        if (!van.Active) van.WorldPosition = self.spawnPoint.WorldPosition;      // else he is on his way already
        van.Active = true;
        AudioHelper.Play(SoundKey.Horn);
        self.packAnim.Stop();
        self.packAnim.Node.Active = false;
        self.SetFace(PictureKey.BusinessMan);
        self.carAnimator.FlipX = true;
        if (!await self.Drive(self.getPoint, brakes: true, run)) return;
        self.carAnimator.Play(StateKey.Idle);
        if (!await self.Turn(run)) return;

        self.Open();
        UIUtil.Jump(self.packAnim.Node);
        MainScreen.Refresh<ESBusinessBtn>();
    }

    /// <summary>Ready for business.</summary>
    static void Open(this BusinessComponentView self)
    {
        self.carAnimator.Part("Pack_CarBackDoor").Active = self.packAnim.Node.Active = true;
        self.isThere = true;
        self.Refresh();
    }

    /// <summary>He was there when the game was closed.</summary>
    public static void StandThere(this BusinessComponentView self)
    {
        self.templateObjTransform.WorldPosition = self.getPoint.WorldPosition;
        self.templateObjTransform.Active = true;
        self.carAnimator.Play(StateKey.Idle);
        self.SetFace(self.data.accept ? PictureKey.BusinessMan2 : PictureKey.BusinessMan);
        self.Open();
    }

    /// <summary>Packs, loads the parcel, and off he goes. The money is the player's already and flies after it.</summary>
    public static async Task MoveLeave(this BusinessComponentView self)
    {
        var (run, wage) = (self.Begin(), self.data.currencyInfo);
        float counts = self.packAnim.Length(StateKey.Pack) + ParcelSeconds + 1;
        UIUtil.HoldCounters(counts);
        self.egOrder.Active = false;
        self.packButton.SetActive(false);
        self.packAnim.Play(StateKey.Pack);
        AudioHelper.Play(SoundKey.Pack);
        await Timer.WaitAsync(self.packAnim.Length(StateKey.Pack) * 1000);
        await self.LoadParcel();
        self.ShowReward(wage);
        var clearing = self.acceptTransform.ScaleTo(Vector2.Zero, ClearingSeconds, Ease.InQuad);
        await Timer.WaitAsync(ClearingSeconds * 1000);
        self.Close();
        clearing.Kill();      // after a long frame it is not quite over, and he would be out of sight the next time
        self.acceptTransform.Scale = Vector2.One;
        if (await self.DriveOff(run)) self.data.StartReappear();
    }

    /// <summary>There is nothing for him here: he leaves, or turns round on his way, if he has not left.</summary>
    public static async Task StayAway(this BusinessComponentView self)
    {
        self.Close();
        if (self.templateObjTransform.Active) await self.DriveOff(self.Begin());
    }

    static CancellationTokenSource Begin(this BusinessComponentView self)
    {
        // He comes from out of sight and goes there, however wide the window is.
        var end = self.spawnPoint.WorldPosition;
        self.spawnPoint.WorldPosition = end with { X = Math.Max(end.X, self.spawnPoint.Stage.View.FarmInSight.Right + HalfVan) };
        self.drive?.Cancel();
        return self.drive = new CancellationTokenSource();
    }

    /// <summary>No more business.</summary>
    static void Close(this BusinessComponentView self)
    {
        self.isThere = false;
        self.Refresh();
        self.packAnim.Node.Active = self.carAnimator.Part("Pack_CarBackDoor").Active = false;
    }

    /// <summary>The parcel flies into the van in a bow.</summary>
    static async Task LoadParcel(this BusinessComponentView self)
    {
        var parcel = self.packAnim.Part("Pack_Package");
        Vector2 from = parcel.WorldPosition, to = self.packFlyPoint.WorldPosition, top = (from + to) / 2 + new Vector2(0, 1.6f);
        var way = new Route([from, top, to]);
        var flight = parcel.Stage.Tweens.Start(parcel, ParcelSeconds, t =>
        {
            parcel.WorldPosition = way.At(t);
            parcel.Scale = new(Math.Min(1, 4 * (1 - t) + .4f));      // gets smaller as it goes in
        }, Ease.InOutQuad);
        await Timer.WaitAsync(ParcelSeconds * 1000);
        flight.Kill();
        (parcel.Position, parcel.Scale) = (Vector2.Zero, Vector2.One);
        self.packAnim.Node.Active = false;
    }

    static void ShowReward(this BusinessComponentView self, CurrencyInfo wage)
    {
        var (scene, from) = (self.DomainScene(), UIUtil.BeforeFarm(self.templateObjTransform.WorldPosition));
        UIUtil.FlyCurrency(scene, from, wage.type == CurrencyType.Gem ? wage.value : Coins, wage.type);
        if (self.data.addedGem) UIUtil.FlyCurrency(scene, from, 1, CurrencyType.Gem);
        AudioHelper.Money();
    }

    // ---------- driving

    static async Task<bool> DriveOff(this BusinessComponentView self, CancellationTokenSource run)
    {
        self.carAnimator.Play(StateKey.Start);
        await Timer.WaitAsync(self.carAnimator.Length(StateKey.Start) * 1000);
        if (run.IsCancellationRequested || !await self.Drive(self.spawnPoint, brakes: false, run)) return false;
        self.templateObjTransform.Active = false;
        self.businessTimer.Refresh();
        return true;
    }

    /// <summary>Rolls to a place, from full speed to a stop or the other way round. False if a newer way has begun meanwhile.</summary>
    static async Task<bool> Drive(this BusinessComponentView self, Node to, bool brakes, CancellationTokenSource run)
    {
        var (van, figure, from, goal) = (self.templateObjTransform, self.carAnimator, self.templateObjTransform.WorldPosition,
            to.WorldPosition);
        float fastest = 2 * Vector2.Distance(from, goal) / DriveSeconds / RollingSpeed;
        figure.Play(StateKey.Driving);
        self.dust.Playing = true;
        van.Stage.Tweens.Kill(van);
        van.Stage.Tweens.Start(van, DriveSeconds, t =>
        {
            float speed = brakes ? 1 - t : t;
            van.WorldPosition = Vector2.Lerp(from, goal, brakes ? 1 - speed * speed : speed * speed);
            figure.Speed = fastest * speed;
        }, Ease.Linear);
        await Timer.WaitAsync(DriveSeconds * 1000);
        if (run.IsCancellationRequested) return false;
        self.dust.Playing = false;
        figure.Speed = 1;
        return true;
    }

    /// <summary>
    /// It hops round in a cloud of dust. A van has two sides and nothing between them, so that it must not be seen any
    /// narrower.
    /// </summary>
    static async Task<bool> Turn(this BusinessComponentView self, CancellationTokenSource run)
    {
        const float high = .5f, narrowest = .7f;
        var (van, ground) = (self.carAnimator.Node, self.carAnimator.Node.Position);
        foreach (float side in (float[])[-1.4f, 0, 1.4f])
            Effect.Burst(EffectKey.烟雾, self.templateObjTransform.Parent!, van.WorldPosition + new Vector2(side, .9f));
        van.Stage.Tweens.Start(van, TurnSeconds, t =>
        {
            float width = MathF.Min(1, narrowest + 2 * MathF.Abs(t - .5f));
            van.Scale = new(t < .5f ? -width : width, 1);
            van.Position = ground + new Vector2(0, high * 4 * t * (1 - t));
        }, Ease.Linear);
        await Timer.WaitAsync(TurnSeconds * 1000);
        self.carAnimator.FlipX = false;
        return !run.IsCancellationRequested;
    }

    /// <summary>A fruit falls into the crate.</summary>
    internal static void Rock(this BusinessComponentView self)
    {
        var crate = self.packAnim.Node;
        crate.Stage.Tweens.Kill(crate);
        crate.Stage.Tweens.Start(crate, .3f, t => crate.Scale = new Vector2(1 + .1f * (1 - t), 1 - .12f * (1 - t)), Ease.OutBack);
    }
}
