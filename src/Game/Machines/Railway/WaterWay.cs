namespace Varnholt;

/// <summary>
/// The way of the water to the beds along the track: the tower gathers it, the train drinks there and sheds it on its laps.
/// More of one thing is worth only what the others let through.
/// </summary>
/// <param name="Drain">What the train sheds in a second of driving.</param>
/// <param name="Lap">Seconds of a lap.</param>
/// <param name="Tank">What the train holds.</param>
/// <param name="Fill">What the tower gathers in a second.</param>
/// <param name="Room">What the tower holds.</param>
readonly record struct WaterWay(float Drain, float Lap, float Tank, float Fill, float Room)
{
    /// <summary>Rounds after which each is like those before, and so many that are measured.</summary>
    const int First = 6, Turns = 6;

    public static WaterWay Of(World farm)
    {
        var (train, tower) = (farm.GetComponent<TrainComponent>(), farm.GetComponent<BigWaterTankComponent>());
        return new(train.Sprinklers.GetTotalRemoveWater(), train.GetUsualLap(), train.GetWaterTankMaxValue(), tower.GetAddWaterValue() / tower.GetUsualStep(), tower.GetWaterMaxValue());
    }

    /// <summary>The part of its time in which the train waters; the rest it stands at the tower or drives on with an empty tank.</summary>
    public float Duty
    {
        get
        {
            // It turns back at the tower on the first lap that leaves it less than a tenth, whether it has just fallen below that or been empty for
            // most of the lap. Only the average of all these cases counts here: else one level more would now promise a lot, and now nothing.
            float least = Tank / 10, lap = Lap * Drain, beyond = Math.Max(0, lap - least), dry = beyond * beyond / (2 * lap), rest = least - lap / 2 + dry;
            float water = Tank, shed = 0, seconds = 0, single = Lap * TrainRun.FirstLap;
            for (int turn = 0; turn < First + Turns; turn++)
            {
                float drive = Math.Max(single, (water - rest + dry) / Drain), spent = drive > single ? water - rest : Math.Min(water, drive * Drain);
                float gathered = Math.Min(Room, drive * Fill), left = water - spent;
                water = Math.Clamp(left + gathered, Math.Min(Config.TbTrainConfig.BaseWaterMaxValue, Tank), Tank);
                if (turn < First) continue;
                shed += spent;
                seconds += drive + Math.Max((water - left) / (Config.TbTrainConfig.TrainAddWaterPreSecond * Tank) + .5f, (water - left - gathered) / Fill);
            }
            return shed / Drain / seconds;
        }
    }

    /// <summary>How many times as much the beds will drink if their water comes this way instead of as now.</summary>
    double Times(World farm)
    {
        var (now, earnings) = (Of(farm), farm.GetComponent<Earnings>());
        if (now.Drain <= 0) return EarningsSystem.GetDrinks(farm) is > 0 and var carried ? 1 + Drain / Lap / carried : 1;      // workers water there before any train
        double grows = earnings.GetTaken();
        double more = earnings.wants * (Drain / now.Drain - 1), oftener = (1 - earnings.drunk) * (now.Lap / Lap - 1);
        double change = (1 + more) * (1 + oftener) * Duty / now.Duty - 1;
        return 1 + grows * (Lap > now.Lap ? change : Math.Max(0, change));      // only a slower train takes something away
    }

    /// <summary>Parts of the income: less than the first cannot be told from chance, so nothing is promised; for less than the second nobody is sent anywhere.</summary>
    const double Least = .001, Clear = .01;

    /// <summary>What a bed with one fruit will drink in a second. As long as none drinks anything, that is what will fall there.</summary>
    float GetDrinks(World farm) => EarningsSystem.GetDrinks(farm) > 0 ? (float)Times(farm) * EarningsSystem.GetDrinks(farm) : Drain / Lap;

    /// <summary>What the farm would earn more, as a part of what it earns.</summary>
    double Part(World farm) => NumericalCalculationComponent.Instance.GetWaterGain(farm, FarmRegion.Track, EarningsSystem.GetDrinks(farm), GetDrinks(farm)) / Math.Max(1, NumericalCalculationComponent.Instance.GetLastingIncome());

    /// <summary>What the farm would earn more in a second; less than 0 with a slower train.</summary>
    public double Gain(World farm) => Part(farm) is var part && Math.Abs(part) > Least ? part * NumericalCalculationComponent.Instance.GetLastingIncome() : 0;

    /// <summary>What it brings more than another way, as a part of the income; nothing where the player would not notice it.</summary>
    /// <param name="already">It was so before: what has been promised lasts a little longer.</param>
    public double GetAhead(World farm, WaterWay other, bool already = false) => Part(farm) - other.Part(farm) is var more && more > (already ? Clear / 2 : Clear) ? more : 0;

    /// <summary>It brings next to nothing, but would if the tower were never empty.</summary>
    /// <param name="already">It was so before: signs must not jump about.</param>
    public bool WaitsForTower(World farm, bool already)
    {
        double part = Part(farm), free = (this with { Fill = Tank, Room = Tank }).Part(farm);
        return already ? part < Clear && free > Math.Max(Least, part * 1.2) : part < Least && free > Clear;
    }

    /// <summary>From now on it comes this way: that is told at once, and measured later.</summary>
    public void Expect(World farm) => farm.GetComponent<Earnings>().ExpectDrinks(Times(farm));
}
