namespace Varnholt;

/// <summary>
/// How much of what a bed can bear is picked. Round the sprinkler it holds only so many fruits until a harvest arm comes round,
/// or the player's hand, which is about as quick as one. Further out that is measured.
/// </summary>
static class Picking
{
    /// <summary>Seconds from one pair of hands to the next at a bed along the track: with nobody waited for, and so many more if all beds always waited.</summary>
    const float Soonest = 3, Waited = 28;
    public static float GetVisit(WeakestLink link) => Soonest + Waited * (float)link.waits;
    /// <summary>A ripe bed along the track waits for hands about so many times as long as one of its fruits needs to grow.</summary>
    const float Rest = .5f;

    /// <summary>The part of the time from one pair of hands to the next that such a bed stands ripe, if it grows fast.</summary>
    const float Ripe = .6f;

    /// <summary>Some arm reaches it, or workers do.</summary>
    public static bool IsReached(Producer plot) =>
        plot.GetProductionLine.DocData.Region != FarmRegion.Hub || Hub(plot).CountHarvestArms(plot.DocData.InLap, 0) > 0 || plot.GetWorld.GetComponent<EmployeeComponent>().employees.Count > 0;

    /// <summary>The farm harvests by itself, but not there: what the bed brings comes when the player picks it.</summary>
    public static bool IsLeftToHand(Producer plot) => Hub(plot).harvestLevel > 0 && !IsReached(plot);

    /// <summary>
    /// What is told of something that adds to the whole farm: what comes by itself, or what the player's hand brings if that is
    /// more. Either number under the purse rises by just what it was promised.
    /// </summary>
    /// <param name="reached">What of it comes without the player.</param>
    public static (double Gain, bool ByHand) GetTold(World farm, double gain, double reached) =>
        farm.GetComponent<RotaryStickComponent>().harvestLevel == 0 ? (gain, false) : reached < gain / 2 ? (gain - reached, true) : (reached, false);

    static RotaryStickComponent Hub(Producer plot) => plot.GetWorld.GetComponent<RotaryStickComponent>();

    /// <summary>How many times as much a bed along the track drinks as one that holds a single fruit: it goes on growing for longer until hands come.</summary>
    /// <param name="stars">So many stars more.</param>
    public static float GetThirst(Producer plot, int stars = 0)
    {
        int fruits = plot.GetMaxPlantLevel(stars) - 1;
        return fruits * (1 + Rest) / (fruits + Rest);
    }

    /// <summary>
    /// The fruit that a star adds to what a bed can hold shows in what the bed brings, if only by a twentieth. Outer beds that hold several drink hardly more
    /// for it, and those of the dice ground nothing.
    /// </summary>
    /// <param name="stars">It has so many more by then: 1 for the next star, 0 for the last one.</param>
    public static bool IsStarFelt(Producer plot, int stars) => plot.GetProductionLine.DocData.Region switch
    {
        FarmRegion.Hub => true,
        FarmRegion.Track => GetThirst(plot, stars) >= Felt * GetThirst(plot, stars - 1),
        _ => false,
    };
    const float Felt = 1.05f;

    /// <summary>
    /// What a bed takes in a second where more water falls on it than usual. Along the track it takes nothing while it is ripe: first it
    /// grows, then it waits for hands. So the fewer fruits it holds and the more it drinks already, the less it makes of more.
    /// </summary>
    /// <param name="usual">Of water that falls in its region.</param>
    public static float GetDrinks(Producer plot, float usual, float more, int stars = 0)
    {
        if (plot.GetProductionLine.DocData.Region == FarmRegion.Track) usual *= GetThirst(plot, stars);
        if (more == 0) return usual;
        if (plot.GetProductionLine.IsUnlockBigFruit()) return usual + more * plot.GetProductionLine.GetComponent<BigFruit>().GetShare();
        if (plot.GetProductionLine.DocData.Region != FarmRegion.Track) return usual + more;
        int need = NumericalCalculationComponentProducerOperatorSystem.GetNeedWaterToFruit(plot);
        float most = need * (plot.GetMaxPlantLevel() - 1) / (Ripe * plot.GetWorld.GetComponent<Earnings>().visit);
        float now = Math.Min(plot.drinks > 0 ? plot.drinks : usual, .9f * most);
        float fallen = Math.Min(now, usual);      // the rest was carried there, and will then be carried elsewhere
        float falls = fallen / (1 - fallen / most) + LittleSprinklerSystem.GetDrunk(more, need);
        return usual - now + Math.Max(now, falls / (1 + falls / most));
    }

    /// <summary>Seconds for each fruit in which a bed of the dice ground takes no water: while its bar runs, and while it waits for hands. The faster it grows, the more of its water that costs.</summary>
    const float Idle = 2.5f;

    /// <summary>What a bed bears in a second, by what was seen of it.</summary>
    /// <param name="seed">If another one grew there, or none does yet.</param>
    /// <param name="slides">Water from further ones on the dice ground.</param>
    public static double GetBorneIncome(this NumericalCalculationComponent self, Producer plot, float water, DocItem? seed = null, float slides = 0)
    {
        double part = EarningsSystem.GetPart(plot);
        if (plot.GetProductionLine.DocData.Region != FarmRegion.Dice) return part * self.GetIncomeInSecond(plot, water, seed);
        slides += plot.GetComponent<SprinkleSliderComponent>().GetValuePreSecond();
        seed ??= plot.DocItem!;
        return part * NumericalCalculationComponentProducerSystem.GetProducerIncome(plot, seed) * slides / (NumericalCalculationComponentProducerOperatorSystem.GetNeedWaterToFruit(plot, seed) + Idle * slides);
    }

    /// <summary>What a bed brings in a second with so much water.</summary>
    /// <param name="arms">So many pieces of harvest arms more.</param>
    /// <param name="stars">So many stars more.</param>
    public static double GetPickedIncome(this NumericalCalculationComponent self, Producer plot, float water, int arms = 0, int stars = 0)
    {
        double bears = self.GetBorneIncome(plot, water);
        if (plot.GetProductionLine.DocData.Region != FarmRegion.Hub) return bears;
        int reach = Hub(plot).CountHarvestArms(plot.DocData.InLap, arms);
        double holds = EarningsSystem.GetPart(plot) * self.GetProducerIncome(plot) * (plot.GetMaxPlantLevel(stars) - 1) * Math.Max(1, reach) / Hub(plot).GetHarvestRotateTime();
        return bears / Math.Sqrt(1 + bears * bears / (holds * holds));      // fruits ripen now before, now behind an arm: neither limit is ever reached
    }
}
