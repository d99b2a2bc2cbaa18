namespace Varnholt;

/// <summary>Fetches water at the sprinkler's well and pours it on what is thirsty.</summary>
sealed class Waterer : Entity, IAwake
{
    public bool isWork;
    public bool hasWater;
    public Producer? targetProducer;
    public BigFruit? targetBigFruit;
}

static class WatererSystem
{
    /// <summary>The well, or with a full bucket a plant. Null if none is thirsty.</summary>
    public static Entity? GetTarget(this Waterer self)
    {
        if (!self.hasWater) return WorldHelper.GetCurrentWorld(self.DomainScene()).GetComponent<RotaryStickComponent>();
        return (Entity?)self.GetBigFruitTarget() ?? self.GetProducerTarget();
    }

    static BigFruit? GetBigFruitTarget(this Waterer self)
    {
        if (self.targetBigFruit is not { } giant || giant.PlantIsMaxLevel()) self.targetBigFruit = ProducerHelper.GetBigFruitNeedWater(self.DomainScene());
        if (self.targetBigFruit != null) self.ReleasePlot();
        return self.targetBigFruit;
    }

    static Producer? GetProducerTarget(this Waterer self)
    {
        if (self.targetProducer is not { } plot || plot.PlantIsMaxLevel())
        {
            self.ReleasePlot();
            self.targetProducer = ProducerHelper.GetProducerNeedWater(self.DomainScene());
        }
        return self.targetProducer;
    }

    /// <summary>Carriers may come to it again.</summary>
    static void ReleasePlot(this Waterer self)
    {
        if (self.targetProducer != null) self.targetProducer.hasTarget = false;
        self.targetProducer = null;
    }

    public static void Stop(this Waterer self)
    {
        self.ReleasePlot();
        (self.isWork, self.hasWater, self.targetBigFruit) = (false, false, null);
    }

    public static void Arrive(this Waterer self)
    {
        if (!self.hasWater) { self.hasWater = true; return; }
        int water = Config.TbProducerConfig.EmployeeAddWaterValue;
        if (self.targetBigFruit != null) self.targetBigFruit.AddWater(water).Forget();
        else self.targetProducer?.AddWater(water).Forget();
        self.ReleasePlot();
        (self.hasWater, self.targetBigFruit) = (false, null);
    }
}
