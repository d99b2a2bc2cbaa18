namespace Varnholt;

/// <summary>What an item of the lab changes, in numbers.</summary>
static class LabGain
{
    /// <summary>What there is now, what there will be with its next level, and what the farm would earn more, or that it brings nothing yet; nothing where no number tells it.</summary>
    public static string Describe(AdvancedResearchItem item)
    {
        var (type, top) = (item.DocData.Type, item.IsMax());
        if (type == AdvancedResearchItemType.CultivatorSpeed && !item.IsOfUse()) return L10NHelper.Text("lab/plowed");
        if (FindPlace(item) is { } place) return place.Words;
        if (item.LeadsToPower()) return $"{item.TellLaterCosts()}\n{PowerText.Need(ElectricityHelper.GetComponent(item.DomainScene()))}".Trim();
        if (FindNeed(item) is { } need) return item.GetAim() is { } aim ? (item.IsPart() ? "" : L10NHelper.Text("need/little") + "\n") + item.LeadTo(aim) : need.Words;      // or what it leads to would seem to be its own
        string change = "";
        if (type == AdvancedResearchItemType.AddTrainSprinkleWater)
        {
            var cars = TrainHelper.GetTrainComponent(item.DomainScene())!.Sprinklers;
            if (cars.list.Count > 0) change = Change($"{cars.GetTotalRemoveWater()}", $"{item.Ahead(cars.GetTotalRemoveWater)}");
        }
        else if (type == AdvancedResearchItemType.CultivatorSpeed)
        {
            var plow = WorldHelper.GetCurrentWorld(item.DomainScene()).GetComponent<RegionComponent>().GetComponent<CultivatorsComponent>();
            change = Change(Minutes(plow.GetRest()), Minutes(item.Ahead(plow.GetRest)));
        }
        else if (type == AdvancedResearchItemType.BusinessReward) change = Change(Wages(), item.Ahead(Wages));
        else if (type == AdvancedResearchItemType.TotalIncome) change = $"<sprite name={item.DocData.IconPath}>{Percent(item.GetShare())}";
        else if (item.DocData.AddValue < 1) change = Change(Percent(item.GetLevel() * item.DocData.AddValue), Percent((item.GetLevel() + 1) * item.DocData.AddValue));
        return (change + RichTextHelper.Earns(top ? 0 : Income(item) ?? 0)).Trim();

        string Change(string now, string then) => RichTextHelper.Gain(item.DocData.IconPath, top, now, then);
        static string Minutes(float seconds) => L10NHelper.Text("hud/minutes", MathF.Ceiling(seconds / 60));
        string Wages() => string.Join("/ ", item.Map().GetParent<World>().GetComponent<BusinessComponent>().GetWages(later: true).Select(RichTextHelper.Price)).TrimEnd();
    }

    /// <summary>What it is for, in lines. Once solar panels are known the next level only makes them better, and who has giants from the fluffy guest knows what they are.</summary>
    public static IEnumerable<string> DescribeUse(AdvancedResearchItem item) =>
        item is { DocData.Type: AdvancedResearchItemType.UnlockSolarEnergy } && item.GetLevel() > 0 && !item.IsMax()
            ? [L10NHelper.Text("lab/solar-better", RichTextHelper.GetElectricFormat(Config.TbSolarEnergyLevel.Get(item.GetLevel() + 1).SpawnValue))]
            : item is { DocData.Type: AdvancedResearchItemType.BigFruit } && ProducerHelper.GetGiantCrop(item.DomainScene()) != null ? L10NHelper.Text("lab/giant-more").Split('\n')
            : L10NHelper.Text(item.DocData.Title).Split('\n')[1..];

    /// <summary>Where there is now what it allows, if the player may have to look for it.</summary>
    public static Need? FindPlace(AdvancedResearchItem item) => item.DocData.Type == AdvancedResearchItemType.UnlockSolarEnergy && item.IsMax()
        && ElectricityHelper.GetComponent(item.DomainScene()).Solar is var roof && roof.CanUnlockChild() ? new("solar/build", roof) : null;

    /// <summary>What has to come first where it would bring nothing yet; null where it brings something.</summary>
    public static Need? FindNeed(AdvancedResearchItem item)
    {
        if (item.IsMax() || !item.IsPart() && item.IsOfUse() && !(item.CanUnlock() && Income(item) <= 0)) return null;
        var farm = item.Map().GetParent<World>();
        return item.GetAim() != null ? Need.None : item.DocData.Type switch
        {
            AdvancedResearchItemType.AddTrainSprinkleWater => TrackNeeds.Find(farm, item.GetWay()),
            AdvancedResearchItemType.Drone => TrackNeeds.Find(farm),
            _ => Need.None,
        };
    }

    /// <summary>It opens the way to more power, which costs gems of its own: the player learns both before he pays, and whether his machines want any.</summary>
    static bool LeadsToPower(this AdvancedResearchItem item) => !item.IsMax() && item.DocData.Type is AdvancedResearchItemType.UnlockElectricity or AdvancedResearchItemType.UnlockSolarEnergy;

    static string TellLaterCosts(this AdvancedResearchItem item)
    {
        var panels = item.Map().AllOf(AdvancedResearchItemType.UnlockSolarEnergy).First();
        string each = RichTextHelper.Price(ElectricityHelper.GetComponent(item.DomainScene()).Solar.GetUnlockCurrencyInfo()).Trim();
        return item != panels ? L10NHelper.Text("lab/power-then", RichTextHelper.Price(panels.GetCostValue()).Trim(), each)
            : item.GetLevel() == 0 ? L10NHelper.Text("lab/solar-then", each) : "";
    }

    /// <summary>What its next level adds to what the farm earns now, or all of them together to what it earned before the first: the player has seen the steps and may reckon.</summary>
    static float GetShare(this AdvancedResearchItem item)
    {
        float before = 1 + item.Map().AllOf(item.DocData.Type).TakeWhile(other => other != item).Sum(static other => other.GetValue());
        return item.IsMax() ? item.GetValue() / before : item.DocData.AddValue / (before + item.GetValue());
    }

    static string Percent(float part) => $"+{part * 100:0.#}%";

    /// <summary>What all that was built gives the farm for good, and how much of its income that is.</summary>
    public static string DescribeAll(AdvancedResearchComponent lab)
    {
        var parts = lab.All().Where(static item => item.IsMax() && item.DocData.AddValue < 1).DistinctBy(static item => item.DocData.Type)
            .Select(item => RichTextHelper.Gain(item.DocData.IconPath, top: true, Percent(lab.GetValue(item.DocData.Type)), ""));
        var prices = NumericalCalculationComponent.Instance;
        double earned = prices.GetLastingIncome() - lab.With(AdvancedResearchItemType.TotalIncome, 0, prices.GetLastingIncome);
        return string.Join("  ", parts) + "\n" + L10NHelper.Text("lab/earns", RichTextHelper.PerSecond(earned));
    }

    /// <summary>It never earns anything itself, as the railway before its first car, but leads to what does: it is called for all the same.</summary>
    static bool IsPart(this AdvancedResearchItem item) =>
        item.DocData.Type is AdvancedResearchItemType.UnlockWaterTank or AdvancedResearchItemType.BuildRoil or AdvancedResearchItemType.UnlockTrain or AdvancedResearchItemType.BigFruit;

    /// <summary>The next step of the way that brings something, on this farm and now if there is one; none beside the way.</summary>
    public static AdvancedResearchItem? GetAim(this AdvancedResearchItem item)
    {
        if (!item.DocData.Main) return null;
        var steps = item.Map().mainList.SkipWhile(step => step != item).Skip(1).Where(static step => !step.IsPart() && step.IsOfUse());
        return steps.FirstOrDefault(static step => Income(step) is null or > 0) ?? steps.FirstOrDefault();
    }

    /// <summary>A step of the way and what it earns: if it only leads on, its part of that, as much as it costs of the whole way there. Nothing for what has another use.</summary>
    public static Purchase OfStep(AdvancedResearchItem item)
    {
        if (!item.IsPart()) return Income(item) == null ? default : Purchase.Of(item);
        if (item.GetAim() is not { } aim) return default;
        double price = item.GetCostValue().doubleValue, way = item.Map().mainList.SkipWhile(step => step != item).TakeWhile(step => step != aim).Append(aim).Sum(static step => step.GetCostValue().doubleValue);
        return new(item, price, (Income(aim) ?? 0) * price / way);
    }

    /// <summary>Each step on the way there is paid for: nobody is to learn that one by one, nor what they are paid for only at the end.</summary>
    static string LeadTo(this AdvancedResearchItem item, AdvancedResearchItem aim)
    {
        int steps = item.Map().mainList.SkipWhile(step => step != item).TakeWhile(step => step != aim).Sum(static step => step.GetMaxLevel() - step.GetLevel());
        return L10NHelper.Text(steps == 1 ? "lab/leads-on" : "lab/leads-far", aim.GetPicturedName() + (Income(aim) is > 0 and var gain ? RichTextHelper.Earns(gain) : ""), steps);
    }

    /// <summary>What the farm would earn more in a second; null for what is not there to earn, and for the first car as long as no bed waits for it.</summary>
    public static double? Income(AdvancedResearchItem item)
    {
        var farm = WorldHelper.GetCurrentWorld(item.DomainScene());
        var prices = NumericalCalculationComponent.Instance;
        return item.DocData.Type switch
        {
            AdvancedResearchItemType.UnlockTrainSprinkle => item.GetWay()!.Value.Gain(farm) is var gain && gain == 0 && farm.GetComponent<TrainComponent>().Sprinklers.list.Count == 0 ? null : gain,
            AdvancedResearchItemType.UnlockTrainHarvest => new TrainUpgrade(farm.GetComponent<TrainComponent>(), ETrainLevelType.UnlockHarvest).Income,
            AdvancedResearchItemType.AddTrainSprinkleWater => item.GetWay()!.Value.Gain(farm),
            AdvancedResearchItemType.Drone => WeakestLinkSystem.GetHandsGain(item.DomainScene(), AdvancedResearchItemType.Drone),
            AdvancedResearchItemType.TotalIncome => item.Ahead(prices.GetLastingIncome) - prices.GetLastingIncome(),
            _ => null,
        };
    }

    /// <summary>The way of the water with another car or stronger pumps; null for what has nothing to do with it.</summary>
    static WaterWay? GetWay(this AdvancedResearchItem item) => item.DocData.Type switch
    {
        AdvancedResearchItemType.UnlockTrainSprinkle => new TrainUpgrade(TrainHelper.GetTrainComponent(item.DomainScene())!, ETrainLevelType.UnlockSprinkle).Then,
        AdvancedResearchItemType.AddTrainSprinkleWater => item.Ahead(() => WaterWay.Of(WorldHelper.GetCurrentWorld(item.DomainScene()))),
        _ => null,
    };

    /// <summary>It has been bought: what more water brings is told at once, and measured later.</summary>
    public static void Expect(AdvancedResearchItem item) => item.GetWay()?.Expect(WorldHelper.GetCurrentWorld(item.DomainScene()));

    /// <summary>What a formula tells with one more level of the item.</summary>
    static T Ahead<T>(this AdvancedResearchItem item, Func<T> formula) =>
        item.Map().With(item.DocData.Type, item.Map().GetValue(item.DocData.Type) + item.DocData.AddValue, formula);

    /// <summary>What it tells if the levels of a type added up to this.</summary>
    static T With<T>(this AdvancedResearchComponent lab, AdvancedResearchItemType type, float value, Func<T> formula)
    {
        float known = lab.GetValue(type);
        lab.valueDict[type] = value;
        try { return formula(); }
        finally { lab.valueDict[type] = known; }
    }
}
