namespace Varnholt;

/// <summary>Whoever draws electricity, in the order of the power window.</summary>
enum PowerUse
{
    WaterTank, Employee, Drone, TrainSprinkle, TrainHarvest, Train, Cultivators,
    Sprinkle1, Sprinkle2, Sprinkle3, Sprinkle4, Sprinkle5,
}

/// <summary>Adds up what the machines of a farm draw at this moment, or would if all of them ran.</summary>
sealed class PowerDemand(World farm, bool ofAll = false)
{
    readonly Dictionary<PowerUse, (int Count, int Kilowatts)> uses = [];

    public World Farm => farm;
    public int Kilowatts { get; private set; }
    /// <summary>How many of a kind draw, and what they draw together.</summary>
    public (int Count, int Kilowatts) this[PowerUse use] => uses.GetValueOrDefault(use);

    /// <summary>A machine that runs by turns counts while it runs.</summary>
    public bool Counts(bool runs) => runs || ofAll;

    public void Add(PowerUse use, int count, int kilowattsEach)
    {
        var before = this[use];
        uses[use] = (before.Count + count, before.Kilowatts + count * kilowattsEach);
        Kilowatts += count * kilowattsEach;
    }
}

/// <summary>
/// A machine says what it draws right now. Slides have the number 1, the water tank 2, employees 3, drones 4, sprinkler cars 5,
/// the train 6, the plow 7.
/// </summary>
sealed class DrawsPowerAttribute(int order) : StepAttribute(order);
