namespace Varnholt;

/// <summary>Leads to where the current quest is done: a hand points there until the next press. What is done there remains the player's decision.</summary>
static class QuestWay
{
    [Event]
    public static void TouchFingerDownEventQuestWayEnd(EntityScene scene, TouchFingerDownEvent a)
    {
        if (UIHelper.Get<UIMain>() is { } main) End(main.View.ESQuestBar);
    }

    static void End(ESQuestBar strip)
    {
        strip.way?.Dispose();
        strip.way = null;
    }

    public static void Show(ESQuestBar strip)
    {
        if (strip.quest is not { DocData: { } row } quest) return;
        var scene = strip.DomainScene();
        End(strip);
        if (Button(row.Type) is { } button) LeadToButton(strip, button);
        else if (ToHarvest(scene, quest) is { } crop) NoviceGuide.ShowHarvester(crop);
        else if (Place(scene, quest) is { } place) Lead(strip, place);
        else if (row.Type is QuestType.HarvestGrass or QuestType.Flower) scene.Answer(new("icon_weed", L10NHelper.Text(row.Type == QuestType.Flower ? "farm/no-bloom" : "farm/no-weed")) { FromMarta = true });
        else UIUtil.Jump(strip.View.ESProgressBar.View.uiTransform);
    }

    /// <summary>To a button of the main screen.</summary>
    public static void LeadToButton(ESQuestBar strip, Node button)
    {
        End(strip);
        strip.way = Point(strip, EBeginnerGuideFingerType.UI, button);
    }

    /// <summary>To a place in the farm.</summary>
    public static void Lead(ESQuestBar strip, Node place)
    {
        End(strip);
        if (strip.DomainScene().UpgradePanel() is { } card && card.lastProducer?.GetComponent<ProducerView>().flyTransform != place) card.Hide();
        CameraHelper.LeadTo(strip.DomainScene(), place);
        strip.way = Point(strip, EBeginnerGuideFingerType.UI3D, place);
    }

    /// <summary>To the bed of a line that is closest to a level that something waits for.</summary>
    /// <returns>False if no such line is in sight yet.</returns>
    public static bool LeadToLine(EntityScene scene, int id)
    {
        if (WorldHelper.GetCurrentWorld(scene).GetComponent<ProductionLineComponent>().GetChild(id)?.GetForemost().GetComponent<ProducerView>() is not { } bed) return false;
        scene.GetComponent<UIComponent>().UncoverFarm();
        Lead(UIHelper.Get<UIMain>()!.View.ESQuestBar, bed.flyTransform);
        return true;
    }

    /// <summary>To the bed with the nearest star.</summary>
    public static void LeadToStar(EntityScene scene)
    {
        if (NextStar(WorldHelper.GetCurrentWorld(scene))?.GetComponent<ProducerView>() is not { } bed) return;
        scene.GetComponent<UIComponent>().UncoverFarm();
        Lead(UIHelper.Get<UIMain>()!.View.ESQuestBar, bed.flyTransform);
    }

    static BeginnerGuideFingerView Point(ESQuestBar strip, EBeginnerGuideFingerType type, Node at)
    {
        var finger = strip.AddChild<BeginnerGuideFingerView>();
        finger.Load(type, at).Forget();
        return finger;
    }

    /// <summary>A plot with the fruit that has to be harvested, the ripest if there are several.</summary>
    static Producer? ToHarvest(EntityScene scene, Quest quest) => quest.DocData!.Type != QuestType.HarvestFruit ? null : WorldHelper.GetCurrentWorld(scene)
        .GetComponent<ProductionLineComponent>().producerDic.Values.Where(plot => plot.IsManualAvailable() && plot.DocItem?.Id == quest.param).MaxBy(plot => plot.plantLevel);

    static Producer? Weed(World farm, bool inFlower = false) =>
        farm.GetComponent<ProductionLineComponent>().producerDic.Values.FirstOrDefault(plot => plot.haveWeed && (plot.weedBeFlowers || !inFlower));

    /// <summary>On the main screen.</summary>
    static Node? Button(QuestType type)
    {
        var main = UIHelper.Get<UIMain>()!.View;
        var place = type switch
        {
            QuestType.Research => main.ESResearchBtn.View.EG_Guide,
            QuestType.Employee => main.ESEmployee.View.EG_Guide,
            QuestType.ShopBuy or QuestType.BuyBlindBox => main.ESSeedStore.View.EG_Guide,
            QuestType.UnlockIllustrated => main.ESIllustrated.View.EG_Guide,
            QuestType.FinishWeekQuest => main.ESDailyQuestBtn.View.EG_Guide,
            _ => null,
        };
        return place is { Shown: true } ? place : null;
    }

    /// <summary>In the farm.</summary>
    static Node? Place(EntityScene scene, Quest quest)
    {
        var farm = WorldHelper.GetCurrentWorld(scene);
        return quest.DocData!.Type switch
        {
            QuestType.Upgrade or QuestType.Unlock => quest.GetBed()?.GetComponent<ProducerView>().flyTransform,
            QuestType.UpgradeSprinkle or QuestType.UpgradeHarvest => farm.GetComponent<RotaryStickComponent>().GetComponent<RotaryStickComponentView>().upgradeGuild,
            QuestType.Market => MarketHelper.GetComponent(scene).GetComponent<MarketComponentView>()?.openGuild,
            QuestType.Package => BusinessmanHelper.GetComponent(scene).GetComponent<BusinessComponentView>()?.Place(),
            QuestType.Train => farm.GetComponent<TrainComponent>().GetComponent<TrainComponentView>()?.upgradeGuildTransform,
            QuestType.Income => CashierCounterViewHelper.GetCurCashierCountView(scene)?.cashierBtnTransform,
            QuestType.HarvestGrass => Weed(farm)?.GetComponent<ProducerView>().flyTransform,
            QuestType.Flower => Weed(farm, inFlower: true)?.GetComponent<ProducerView>().flyTransform,
            QuestType.GetStar => NextStar(farm)?.GetComponent<ProducerView>().flyTransform,
            _ => null,
        };
    }

    /// <summary>The plot whose next star brings most of those that can be paid now, or else the cheapest.</summary>
    public static Producer? NextStar(World farm)
    {
        double money = farm.DomainScene().GetComponent<PlayerInfoComponent>().Money;
        return farm.GetComponent<ProductionLineComponent>().producerDic.Values.Where(static plot => plot.IsManualAvailable() && plot.GetNextStarLevel() != null)
            .MinBy(plot => plot.GetStarCost() is var cost && cost > money ? (1, cost) : (0, -NumericalCalculationComponent.Instance.GetStarGain(plot)));
    }
}
