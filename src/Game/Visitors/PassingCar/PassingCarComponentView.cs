namespace Varnholt;

sealed class PassingCarComponentView : Entity, IAwake
{
    [Bind("过路车")] public Figure car;
    public Vector2 startPoint;
    /// <summary>Of its present way; a new one ends it.</summary>
    public CancellationTokenSource? drive;
}

static class PassingCarComponentViewSystem
{
    const float Road = 190, HalfCar = 3;
    const int Fastest = 3;
    /// <summary>Units of the farm in a second, on average, with which one makes way.</summary>
    const float Hurry = 20;

    [Load] public static void Load(this PassingCarComponentView self, Node place) => self.startPoint = self.car.Node.WorldPosition;

    /// <summary>One drive, over before the next one begins. The road is narrow: while the merchant's van is there nobody comes.</summary>
    /// <param name="time">Seconds until then.</param>
    static Task Start(this PassingCarComponentView self, int time)
    {
        if (BusinessmanHelper.GetComponent(self.DomainScene()).GetComponent<BusinessComponentView>()?.templateObjTransform.Active == true) return Task.CompletedTask;
        self.car.Node.WorldPosition = self.startPoint;
        self.car.Skin = RandomGenerator.RandomBool() ? "01" : "02";
        return self.Drive(self.startPoint.X + Road, time > Fastest ? RandomGenerator.RandomNumber(Fastest, time) : Fastest, Ease.Linear);
    }

    /// <summary>The merchant has sounded his horn: whoever is on the road hurries out of sight, or does not come at all.</summary>
    public static Task MakeWay(this PassingCarComponentView self)
    {
        var (car, sight) = (self.car.Node, self.car.Stage.View.FarmInSight.Grown(HalfCar));
        float left = car.Active && car.WorldPosition.X > sight.Left ? Math.Max(0, sight.Right - car.WorldPosition.X) : 0;
        return self.Drive(car.WorldPosition.X + left, left / Hurry, Ease.InQuad);
    }

    static async Task Drive(this PassingCarComponentView self, float to, float seconds, Ease ease)
    {
        var car = self.car.Node;
        self.drive?.Cancel();
        var run = self.drive = new CancellationTokenSource();
        car.Stage.Tweens.Kill(car);
        car.Active = seconds > 0;
        await TweenWrap.DoMoveWrap(car, car.WorldPosition with { X = to }, seconds, ease, run.Token);
        if (!run.IsCancellationRequested) car.SetActive(false);
    }

    [Event]
    public static Task PassingCarSpawnEventRefreshView(EntityScene scene, PassingCarSpawnEvent a) => a.data.GetComponent<PassingCarComponentView>()?.Start(a.time) ?? Task.CompletedTask;
}
