namespace Varnholt;

/// <summary>Whoever draws electricity, in the order of the power window: first those that rest now and then.</summary>
enum PowerUse { WaterTank, Employee, Drone, TrainSprinkle, TrainHarvest, Train, Cultivators, Sprinkle1, Sprinkle2, Sprinkle3, Sprinkle4, Sprinkle5 }

/// <summary>Adds up what the machines of a farm draw at this moment, and what they would if all of them worked.</summary>
sealed class PowerDemand(World farm)
{
    readonly Dictionary<PowerUse, (int Count, int Kilowatts)> uses = [], full = [];

    public World Farm => farm;
    public int Kilowatts { get; private set; }
    /// <summary>As soon as there is so much, no machine is ever slow.</summary>
    public int FullKilowatts { get; private set; }
    /// <summary>What those draw of it that never rest.</summary>
    public int SteadyKilowatts { get; private set; }
    /// <summary>How many of a kind draw, and what they draw together.</summary>
    public (int Count, int Kilowatts) this[PowerUse use] => uses.GetValueOrDefault(use);
    /// <summary>The same with those that rest.</summary>
    public (int Count, int Kilowatts) Full(PowerUse use) => full.GetValueOrDefault(use);

    /// <param name="working">So many of them draw now.</param>
    public void Add(PowerUse use, int count, int working, int kilowattsEach)
    {
        Kilowatts += Add(uses, use, working, kilowattsEach);
        int most = Add(full, use, count, kilowattsEach);
        FullKilowatts += most;
        if (use >= PowerUse.Cultivators) SteadyKilowatts += most;
    }

    /// <summary>There is one place to charge at.</summary>
    public void AddCharging(PowerUse use, IEnumerable<Battery> batteries, int kilowatts) =>
        Add(use, batteries.Any() ? 1 : 0, batteries.Count(battery => battery.usage), kilowatts);

    static int Add(Dictionary<PowerUse, (int Count, int Kilowatts)> sums, PowerUse use, int count, int kilowattsEach)
    {
        var before = sums.GetValueOrDefault(use);
        sums[use] = (before.Count + count, before.Kilowatts + count * kilowattsEach);
        return count * kilowattsEach;
    }
}

/// <summary>
/// A machine says what it draws right now, and what at work. Slides have the number 1, the water tank 2, employees 3, drones 4, sprinkler cars 5,
/// the train 6, the plow 7.
/// </summary>
sealed class DrawsPowerAttribute(int order) : StepAttribute(order);
