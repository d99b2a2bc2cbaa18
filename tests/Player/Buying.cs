namespace Varnholt.Player;

sealed partial class Newcomer
{
    /// <summary>Seconds of income that a player waits for something longed for, and the part of its price that is small change meanwhile.</summary>
    const double Patient = 10, SmallChange = .05;

    enum Longing { Nice, Useful, Asked, New }

    /// <summary>Something on the farm that can be paid now.</summary>
    readonly record struct Offer(double Price, Longing Longing, Func<bool> Take);

    /// <summary>Whoever is thrifty takes what costs least; others new beds, what the quest strip asks, and then whatever bears the mark that it can be paid.</summary>
    bool Buy()
    {
        var quest = QuestHelper.GetCurQuest(Scene) is { } current && !current.CanFinish() ? current : null;
        var offers = Offers(quest).ToList();
        double least = offers.Select(offer => offer.Price).DefaultIfEmpty().Min(), spare = Spare(quest);
        bool Tempts(double price, Longing longing) => habits.Thrifty ? price <= 2 * least : longing >= Longing.Asked || price <= spare;

        if (Card() is { } card && Scene.UpgradePanel()!.lastProducer is { } open && CanLevel(open) && Tempts(LevelPrice(open), LongingFor(open, quest)) && Do("upgrade", card)) return true;
        var order = habits.Thrifty
            ? offers.OrderBy(offer => offer.Price)
            : offers.Where(offer => Tempts(offer.Price, offer.Longing)).OrderByDescending(offer => offer.Longing).ThenBy(_ => mood.Next());
        return order.Any(offer => offer.Take());
    }

    IEnumerable<Offer> Offers(Quest? quest)
    {
        foreach (var bed in Lines.producerDic.Values)
        {
            var view = bed.GetComponent<ProducerView>();
            var (money, plant) = (view.esProducerUnlockInfo.View.ESMoneyBtn.View.E_MoneyButton, view.sprinkleIconBtn);
            if (money.Node.Shown) yield return new(bed.GetUnlockCost().doubleValue, Longing.New, () => PressInFarm($"buy bed {bed.DocData.Id}", money));
            if (plant.Node.Shown) yield return new(0, Longing.New, () => PressInFarm($"plant bed {bed.DocData.Id}", plant));
            if (CanLevel(bed)) yield return new(LevelPrice(bed), LongingFor(bed, quest), () => PressInFarm($"look at bed {bed.DocData.Id}", view.openUpgradeUIButton));
        }
        var hub = Hub.GetComponent<RotaryStickComponentView>();
        if (!hub.upgradeIcon.Shown) yield break;
        bool arm = Hub.CanCostAddHarvestLevel(), asked = quest?.DocData!.Type == (arm ? QuestType.UpgradeHarvest : QuestType.UpgradeSprinkle);
        double price = arm ? Hub.GetCostAddHarvestLevel() : Hub.GetCostAddSprinkleLevel();
        yield return new(price, asked ? Longing.Asked : Longing.Useful, () => PressInFarm("look at the sprinkler", hub.upgradeBtn));
    }

    static bool CanLevel(Producer bed) => bed.GetComponent<ProducerView>().upgradeIcon.Shown;
    static double LevelPrice(Producer bed) => bed.GetLevelUpCost().doubleValue;
    static bool IsAsked(Producer bed, Quest? quest, QuestType type) => quest?.DocData!.Type == type && quest.param == bed.DocData.Id;
    static Longing LongingFor(Producer bed, Quest? quest) => IsAsked(bed, quest, QuestType.Upgrade) ? Longing.Asked : Longing.Nice;

    /// <summary>What may be spent on other things: all, unless something longed for is so near that it is worth saving for.</summary>
    double Spare(Quest? quest)
    {
        var beds = Lines.producerDic.Values;
        var next = beds.FirstOrDefault(bed => bed.GetComponent<ProducerView>().esProducerUnlockInfo.View.ESMoneyGrayBtn.View.uiTransform.Shown);
        double? asked = quest?.DocData!.Type switch
        {
            QuestType.Upgrade => beds.FirstOrDefault(bed => IsAsked(bed, quest, QuestType.Upgrade)) is { } bed ? LevelPrice(bed) : null,
            QuestType.UpgradeSprinkle => Hub.GetCostAddSprinkleLevel(),
            QuestType.UpgradeHarvest when Hub.CanAddHarvestLength() => Hub.GetCostAddHarvestLevel(),
            _ => null,
        };
        double reach = NumericHelper.GetMoney() + Patient * NumericalCalculationComponent.Instance.GetTotalIncomeInSecond(), spare = double.PositiveInfinity;
        foreach (double? price in (double?[])[next?.GetUnlockCost().doubleValue, asked])
            if (price <= reach) spare = Math.Min(spare, price.Value * SmallChange);
        return spare;
    }

    Button? Card() => Scene.UpgradePanel()?.esProducerUpgradeInfo is { isShow: true, isClosing: false } card ? card.View.ESMoneyBtn.View.E_MoneyButton : null;
}
