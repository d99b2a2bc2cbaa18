namespace Varnholt;

/// <summary>What an item of the lab changes, in numbers.</summary>
static class LabGain
{
    /// <summary>What there is now, what there will be with its next level, and what the farm would earn more; nothing where no number tells it.</summary>
    public static string Describe(AdvancedResearchItem item)
    {
        var (type, top) = (item.DocData.Type, item.IsMax());
        if (!top && type == AdvancedResearchItemType.AddTrainSprinkleWater && !item.IsOfUse()) return L10NHelper.Text("common/not-needed");
        string change = "";
        if (type == AdvancedResearchItemType.AddTrainSprinkleWater)
        {
            var cars = TrainHelper.GetTrainComponent(item.DomainScene())!.Sprinklers;
            change = Change($"{cars.GetTotalRemoveWater()}", $"{item.Ahead(cars.GetTotalRemoveWater)}");
        }
        else if (type == AdvancedResearchItemType.CultivatorSpeed)
        {
            var plow = WorldHelper.GetCurrentWorld(item.DomainScene()).GetComponent<RegionComponent>().GetComponent<CultivatorsComponent>();
            if (!item.IsOfUse()) return L10NHelper.Text("lab/plowed");
            change = Change(Minutes(plow.GetRest()), Minutes(item.Ahead(plow.GetRest)));
        }
        else if (item.DocData.AddValue < 1) change = Change(Percent(item.Map().GetValue(type)), Percent(item.Ahead(() => item.Map().GetValue(type))));
        double? income = top ? null : Income(item);
        return change == "" && (income == 0 || !top && OnlyLeadsOn(item)) ? L10NHelper.Text("lab/leads-on") : (change + RichTextHelper.Earns(income ?? 0)).Trim();

        string Change(string now, string then) => RichTextHelper.Gain(item.DocData.IconPath, top, now, then);
        static string Percent(float part) => $"+{part * 100:0.#}%";
        static string Minutes(float seconds) => L10NHelper.Text("hud/minutes", MathF.Ceiling(seconds / 60));
    }

    /// <summary>The way goes through it: so it is called for, though it earns nothing itself.</summary>
    static bool OnlyLeadsOn(AdvancedResearchItem item) => item.DocData.Type switch
    {
        AdvancedResearchItemType.UnlockWaterTank or AdvancedResearchItemType.UnlockTrain => true,
        AdvancedResearchItemType.UnlockSolarEnergy => !ElectricityHelper.GetComponent(item.DomainScene()).IsShort(),      // no machine is short of power
        _ => false,
    };

    /// <summary>What the farm would earn more in a second; null for what is not there to earn.</summary>
    public static double? Income(AdvancedResearchItem item)
    {
        var farm = WorldHelper.GetCurrentWorld(item.DomainScene());
        var prices = NumericalCalculationComponent.Instance;
        return item.DocData.Type switch
        {
            AdvancedResearchItemType.UnlockTrainSprinkle => new TrainUpgrade(farm.GetComponent<TrainComponent>(), ETrainLevelType.UnlockSprinkle).Income,
            AdvancedResearchItemType.UnlockTrainHarvest => new TrainUpgrade(farm.GetComponent<TrainComponent>(), ETrainLevelType.UnlockHarvest).Income,
            AdvancedResearchItemType.AddTrainSprinkleWater => item.Ahead(() => WaterWay.Of(farm)).Gain(farm),
            AdvancedResearchItemType.Drone => WeakestLinkSystem.GetHandsGain(item.DomainScene(), AdvancedResearchItemType.Drone),
            AdvancedResearchItemType.TotalIncome => item.Ahead(prices.GetLastingIncome) - prices.GetLastingIncome(),
            _ => null,
        };
    }

    /// <summary>Stronger pumps have been bought: what they bring is told at once, and measured later.</summary>
    public static void Expect(AdvancedResearchItem item)
    {
        if (item.DocData.Type != AdvancedResearchItemType.AddTrainSprinkleWater) return;
        var farm = WorldHelper.GetCurrentWorld(item.DomainScene());
        item.Ahead(() => WaterWay.Of(farm)).Expect(farm);
    }

    /// <summary>What a formula tells with one more level of the item.</summary>
    static T Ahead<T>(this AdvancedResearchItem item, Func<T> formula)
    {
        var (values, type, known) = (item.Map().valueDict, item.DocData.Type, item.Map().GetValue(item.DocData.Type));
        values[type] = known + item.DocData.AddValue;
        var then = formula();
        values[type] = known;
        return then;
    }
}
