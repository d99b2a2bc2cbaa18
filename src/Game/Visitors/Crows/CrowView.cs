namespace Varnholt;

/// <summary>A crow: flies in, hops about, looks for a plant, pecks it, and is off.</summary>
[DrawnAs("乌鸦")]
sealed class CrowView : Entity, IAwake, IDestroy
{
    public Crow data;
    public Node templateObjTransform;
    public CrowComponentView scene;
    [Bind("Root/Crow")] public Figure model;
    /// <summary>So that a press on it does nothing else.</summary>
    [Bind("3DCanvas/E_Button")] public Button button;
    [Bind("3DCanvas/EG_Guild")] public Node egGuild;
    /// <summary>The plant that it has chosen: one of the two.</summary>
    public BigFruit? giant;
    public Producer? plot;
    /// <summary>Of the flight that goes on and of all that follows from it. A new flight ends everything before it.</summary>
    public CancellationTokenSource? flight;
}

static class CrowViewSystem
{
    const float SpawnScatter = 5, LandScatter = 18, Hop = 3, Step = 2, Arrived = .4f;
    const int Pause = 1000, BetweenPecks = 445;

    static TbCrowConfig Rules => Config.TbCrowConfig;
    static Task Wait(float milliseconds, CancellationToken token) =>
        TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync(milliseconds, token);

    [Destroy]
    public static void CrowViewDestroySystem(CrowView self)
    {
        self.flight?.Cancel();
        if (self.templateObjTransform.IsLive()) TemplatePool.Recycle(self.templateObjTransform);
    }

    public static async Task Load(this CrowView self, CrowComponentView scene)
    {
        (self.data, self.scene) = (self.GetParent<Crow>(), scene);
        self.templateObjTransform = await self.DomainScene().GetComponent<TemplatePoolContainer>()
            .FetchAsync(TemplateKey.乌鸦, scene.spawnPoint);
        Binder.Bind(self, self.templateObjTransform);
        self.button.SetListener(self.OnClick);
        self.MoveToGround().Forget();
    }

    // ---------- a visit

    /// <summary>That end of the sky, or farther away where the window is wider.</summary>
    static Vector2 OutOfSight(Node end)
    {
        var (at, sight) = (end.WorldPosition, end.Stage.View.FarmInSight);
        return at with { X = at.X < 0 ? MathF.Min(at.X, sight.Left - SpawnScatter) : MathF.Max(at.X, sight.Right + SpawnScatter) };
    }

    static async Task MoveToGround(this CrowView self)
    {
        self.templateObjTransform.WorldPosition = OutOfSight(self.scene.spawnPoint) + RandomGenerator.InDisc(SpawnScatter);
        var flight = await self.Fly(self.scene.getPoint.WorldPosition + RandomGenerator.InDisc(LandScatter));
        if (!flight.IsCancellationRequested) await self.GroundAction(flight);
    }

    static async Task GroundAction(this CrowView self, CancellationToken flight)
    {
        self.model.Play(StateKey.Jump, loop: false);
        await Wait(Pause, flight);
        while (!flight.IsCancellationRequested && !self.data.IsDurationEnd())
        {
            if (RandomGenerator.RandomBool()) await self.Move(Place(self) + RandomGenerator.InDisc(Hop), flight);
            else await Wait(Pause, flight);
            self.data.duration++;
        }
        if (flight.IsCancellationRequested) return;
        if (self.CheckPlant()) await self.MoveToPlant(flight);
        else await self.MoveLeave();
    }

    /// <summary>What grows in the nearest bed of the open rings. If that is empty, the crow has had bad luck.</summary>
    static bool CheckPlant(this CrowView self)
    {
        foreach (var collider in self.templateObjTransform.Stage.Physics.Overlap(Place(self), Rules.CrowPlantDistance, LayerName.trigger2D))
        {
            switch (SceneObjectEntityIdComponent.EntityOf(collider.Node))
            {
                case BigFruit { unlock: true } giant: self.giant = giant.plantLevel > 0 ? giant : null; return self.giant != null;
                case Producer plot when plot.IsInLap(): self.plot = plot.plantLevel > 0 ? plot : null; return self.plot != null;
            }
        }
        return false;
    }

    static async Task MoveToPlant(this CrowView self, CancellationToken flight)
    {
        var goal = self.giant?.GetComponent<BigFruitView>().plant.WorldPosition
            ?? self.plot!.GetComponent<ProducerView>().flyTransform.WorldPosition;
        while (!flight.IsCancellationRequested)
        {
            var way = goal - Place(self);
            if (way.Length() <= Arrived) { await self.PlantAction(flight); return; }
            await self.Move(way.Length() < 2 * Step ? goal : Place(self) + Step * Vector2.Normalize(way), flight);
        }
    }

    static async Task PlantAction(this CrowView self, CancellationToken flight)
    {
        self.model.Play(StateKey.Peck);
        while (!flight.IsCancellationRequested && !self.PlantIsDead())
        {
            if (self.data.Attack())
            {
                self.giant?.Dead();
                self.plot?.Dead();
                break;
            }
            await Wait(BetweenPecks, flight);
        }
        if (!flight.IsCancellationRequested) await self.MoveLeave();
    }

    static bool PlantIsDead(this CrowView self) => self.giant?.IsDead() ?? self.plot!.IsDead();

    static async Task MoveLeave(this CrowView self)
    {
        if (self.data.isLevel) return;
        self.GetComponent<BeginnerGuideFingerView>()?.Dispose();
        self.data.Level();
        var flight = await self.Fly(OutOfSight(self.scene.levelPoint));
        if (!flight.IsCancellationRequested) self.Dispose();
    }

    // ---------- moving

    static Vector2 Place(CrowView self) => self.templateObjTransform.WorldPosition;

    static void Face(this CrowView self, Vector2 to) => self.model.FlipX = to.X < Place(self).X;

    static async Task Move(this CrowView self, Vector2 to, CancellationToken flight)
    {
        self.Face(to);
        self.model.Play(StateKey.Jump, loop: false);
        await TweenWrap.DoMoveWrap(self.templateObjTransform, to, .4f / Rules.CrowMoveSpeed, Ease.Linear, flight);
        if (!flight.IsCancellationRequested) self.model.Order = DepthOrder.Of(Place(self).Y);
    }

    /// <summary>Over everything that stands on the farm. Returns its token, which tells on arrival whether it got there.</summary>
    static async Task<CancellationToken> Fly(this CrowView self, Vector2 to)
    {
        self.flight?.Cancel();
        var flight = (self.flight = new()).Token;
        self.Face(to);
        (self.model.SortLayer, self.model.Order) = ("物体", 100);
        self.model.Play(StateKey.Fly);
        await TweenWrap.DoMoveWrap(self.templateObjTransform, to, 3 / Rules.CrowMoveSpeed, Ease.Linear, flight);
        if (!flight.IsCancellationRequested) (self.model.SortLayer, self.model.Order) = (SortLayers.Plants, DepthOrder.Of(Place(self).Y));
        return flight;
    }

    // ---------- the player

    /// <summary>Chases it away.</summary>
    public static void OnClick(this CrowView self)
    {
        if (self.data.isLevel) return;
        self.Reach(GameStatsType.HasClickCrow);
        self.MoveLeave().Forget();
        AudioHelper.Click();
    }

    public static void ShowGuild(this CrowView self)
    {
        if (self.GetComponent<BeginnerGuideFingerView>() == null)
            self.AddComponent<BeginnerGuideFingerView>().Load(EBeginnerGuideFingerType.UI3D, self.egGuild).Forget();
    }
}
