namespace Varnholt;

/// <summary>Fetches water at the sprinkler's well and pours it on what is thirsty.</summary>
sealed class Waterer : Entity, IAwake
{
    public bool isWork;
    public bool hasWater;
    /// <summary>The plot or giant crop that he is on the way to.</summary>
    public Entity? plant;
}

static class WatererSystem
{
    /// <summary>The well, or with a full can a plant. Null if none is thirsty.</summary>
    public static Entity? GetTarget(this Waterer self)
    {
        if (!self.hasWater) return WorldHelper.GetCurrentWorld(self.DomainScene()).GetComponent<RotaryStickComponent>();
        if (self.plant is null or Producer { plantLevel: 0 } || IsFull(self.plant))
        {
            self.Release();
            self.plant = ProducerHelper.GetBestToWater(self.DomainScene());
        }
        return self.plant;
    }

    static bool IsFull(Entity plant) => plant is BigFruit giant ? giant.PlantIsMaxLevel() : ((Producer)plant).PlantIsMaxLevel();

    /// <summary>Others may come to it again.</summary>
    static void Release(this Waterer self)
    {
        ProducerHelper.Mark(self.plant, false);
        self.plant = null;
    }

    public static void Stop(this Waterer self)
    {
        self.Release();
        (self.isWork, self.hasWater) = (false, false);
    }

    public static void Arrive(this Waterer self)
    {
        if (!self.hasWater) { self.hasWater = true; return; }
        int water = Config.TbProducerConfig.EmployeeAddWaterValue;
        if (self.plant is BigFruit giant) giant.AddWater(water).Forget();
        else if (self.plant is Producer plot) plot.AddWater(water).Forget();
        self.Release();
        self.hasWater = false;
    }
}
