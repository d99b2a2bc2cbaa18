namespace Varnholt;

sealed class PassingCarComponentView : Entity, IAwake
{
    [Bind("过路车")] public Figure car;
    public Vector2 startPoint;
}

static class PassingCarComponentViewSystem
{
    const float Road = 190;
    const int Fastest = 3;

    [Load] public static void Load(this PassingCarComponentView self, Node place) => self.startPoint = self.car.Node.WorldPosition;

    /// <summary>One drive, over before the next one begins. While the merchant's van is there nobody comes.</summary>
    /// <param name="time">Seconds until then.</param>
    static async Task Start(this PassingCarComponentView self, int time)
    {
        if (BusinessmanHelper.GetComponent(self.DomainScene()).GetComponent<BusinessComponentView>()?.templateObjTransform.Active == true)
            return;
        var car = self.car.Node;
        car.WorldPosition = self.startPoint;
        car.Active = true;
        self.car.Skin = RandomGenerator.RandomBool() ? "01" : "02";
        int seconds = time > Fastest ? RandomGenerator.RandomNumber(Fastest, time) : Fastest;
        await TweenWrap.DoMoveWrap(car, self.startPoint + new Vector2(Road, 0), seconds, Ease.Linear);
        car.SetActive(false);
    }

    [Event]
    public static Task PassingCarSpawnEventRefreshView(EntityScene scene, PassingCarSpawnEvent a) =>
        a.data.GetComponent<PassingCarComponentView>()?.Start(a.time) ?? Task.CompletedTask;
}
