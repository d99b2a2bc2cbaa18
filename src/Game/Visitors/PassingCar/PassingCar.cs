namespace Varnholt;

/// <summary>Somebody drives by now and then.</summary>
[SaveTag(7045), PartOf<World>(25), ShownBy<PassingCarComponentView>(16, "过路车")]
sealed class PassingCarComponent : Entity, IAwake, IDeserialize, ISerializeToEntity;

struct PassingCarSpawnEvent
{
    public PassingCarComponent data;
    /// <summary>Seconds until the next one.</summary>
    public int time;
}

static class PassingCarComponentSystem
{
    [Awake]
    public static void PassingCarComponentAwakeSystem(PassingCarComponent self)
    {
        WrapFeatureComponentFactory.NewComponent(self, Config.TbCashierCounterConfig.PassingCarFeatureId);
        WrapRepeatedTimerFactory.NewComponent(self);
    }

    [Deserialize]
    public static void PassingCarComponentAwakeDeserializeSystem(PassingCarComponent self)
    {
        WrapRepeatedTimerFactory.NewComponent(self);
        if (self.IsActive()) self.StartTimer();
    }

    [Gate(21)]
    public static void PassingCarFeatureActivate(FeatureOffer offer) =>
        offer.World.GetComponent<PassingCarComponent>().Activate(offer.World.DocData.Id, offer.Region);

    public static bool IsActive(this PassingCarComponent self) => self.GetComponent<WrapFeatureComponent>().active;

    public static void Activate(this PassingCarComponent self, int id, int value)
    {
        if (self.GetComponent<WrapFeatureComponent>().Activate(id, value)) self.StartTimer();
    }

    /// <summary>Every gap is drawn anew.</summary>
    static int StartTimer(this PassingCarComponent self)
    {
        var timer = self.GetComponent<WrapRepeatedTimer>();
        timer.Stop();
        int seconds = RandomGenerator.RandomNumber(Config.TbCashierCounterConfig.PassingCarMinDuration,
            Config.TbCashierCounterConfig.PassingCarMaxDuration);
        timer.Start(TimerInvokeType.PassingCarTimer, seconds * 1000L);
        return seconds;
    }

    [Invoke(TimerInvokeType.PassingCarTimer)]
    public static void PassingCarComponentReappearTimer(PassingCarComponent self) => self.SpawnCar();

    public static void SpawnCar(this PassingCarComponent self) =>
        self.Publish(new PassingCarSpawnEvent { data = self, time = self.StartTimer() });
}
