namespace Varnholt;

/// <summary>Adds up what the machines of a farm draw at this moment.</summary>
sealed class PowerDemand(World farm)
{
    public World Farm => farm;
    public int Kilowatts { get; private set; }
    public void Add(int kilowatts) => Kilowatts += kilowatts;
}

/// <summary>
/// A machine says what it draws right now. Slides have the number 1, the water tank 2, employees 3, drones 4, sprinkler cars 5,
/// the train 6, the plow 7.
/// </summary>
sealed class DrawsPowerAttribute(int order) : StepAttribute(order);
