namespace Varnholt;

/// <summary>Answers in one sentence what would raise the income, and leads there. It never says anything else than the arrow does, unless new land is what the farm needs most, gems can end a thirst that no coins can, a seed brings more that gems buy or that waits in the bag, the cart holds the coins for more, or a little sprinkler brings more or the piggy bank is filled cheaply while coins are saved.</summary>
static class Advice
{
    /// <summary>Seconds of income after which an award counts as near.</summary>
    const double Near = 1200;

    /// <summary>A part of the income. Where nothing adds more and every bed is planted, new land is what the farm needs.</summary>
    const double Little = .05;

    /// <summary>
    /// What coins should buy next, or the tower's next level while its lack of water holds the farm back; or a near award, a seed that waits in the bag, or one that gems can pay if nothing else is worth them more, where that brings more.
    /// While coins are saved, the player's own seed comes first that he can plant for nothing.
    /// </summary>
    public static Purchase OfIncome(EntityScene scene)
    {
        double income = NumericalCalculationComponent.Instance.GetLastingIncome();
        var best = WeakestLinkSystem.Of(scene)?.GetTowerLevel() is { Thing: not null } level && level.Gain > Appraisal.Worthwhile * income ? level : BargainsSystem.GetBest(scene);
        var wallet = scene.GetComponent<PlayerInfoComponent>();
        var (rival, own) = (BargainsSystem.GetJewel(scene).Worth, OfBag(scene));
        var offer = OfSeeds(scene).Where(seed => seed.Price <= wallet.Gem && seed.Worth >= rival).Prepend(best).Append(GetNearAward(scene)).Append(own).Append(OfCart(scene)).MaxBy(static offer => offer.Gain);
        bool waits = offer.Thing == null || offer.Coins && offer.Price > BargainsSystem.GetCoins(scene);
        if (waits && own is { Thing: not null, Ad: false }) return own;
        if (offer.Thing is { } thing && QuestHelper.IsAskedFor(thing)) return offer;      // arrow and quest point there: nobody else need speak
        if (offer.Gain < Little * income && OfLand(WorldHelper.GetCurrentWorld(scene)) is { Thing: not null } land) return land;
        if (waits && GetShower(scene) is var shower && shower.Gain > offer.Gain) return shower;
        return waits && OfPiggyBank(scene) is { Thing: not null } bank ? bank : offer;
    }

    /// <summary>The bed whose levels open it: they are bought for that, whatever they add.</summary>
    static Purchase OfLand(World farm) => FullLand.IsFull(farm) && FullLand.FindOpener(farm) is { } bed ? new(bed, 0, 0, Land) : default;

    /// <summary>Marks a bed that is named for the land.</summary>
    const int Land = 1;

    /// <summary>So many times its price a plant's next star has to be worth as a part of what the piggy bank pays: then filling that shortens the wait.</summary>
    const double Cheap = 2;

    static Purchase OfPiggyBank(EntityScene scene)
    {
        var bank = scene.GetComponent<PiggyBankComponent>();
        var farm = WorldHelper.GetCurrentWorld(scene);
        bool known = farm.GetComponent<ProductionLineComponent>().producerDic.Values.Any(static bed => bed.GetStar() > 0);      // the first star says what it is
        return known && bank.IsActivate() && !bank.IsMaxStar() && QuestWay.NearestStar(farm) is { } bed
            && Cheap * bed.GetStarCost() * bank.GetMaxStarCount() <= bank.GetValue().doubleValue ? new(bank, 0, 0) : default;
    }

    static Purchase OfCart(EntityScene scene) => BargainsSystem.GetBestWithCart(scene) is var offer && IsInCart(scene, offer) ? offer : default;

    /// <summary>The little sprinkler that bears a sign from afar. What it adds ends with its run, so that it is only named where nothing lasting can be bought.</summary>
    static Purchase GetShower(EntityScene scene) =>
        WorldHelper.GetCurrentWorld(scene).GetComponent<ProductionLineComponent>().AllLines().FirstOrDefault(static line => line.GetComponent<ProductionLineView>()?.esLittleSprinklerAdBtn.TellsAfar == true) is { } line
            ? line.OfferRun() : default;

    /// <summary>Its price is what has yet to be collected.</summary>
    static Purchase GetNearAward(EntityScene scene) => AchievementHelper.GetComponent(scene) is var awards && awards.IsActivate()
        && awards.childList.Find(static award => !award.IsUnlock()) is { } next && next.GetRest() is var rest
        && rest <= Near * NumericalCalculationComponent.Instance.GetLastingIncome() ? new(next, rest, next.GetGain()) : default;

    /// <summary>The player's own seed that would add most. It costs nothing, or an advertisement.</summary>
    static Purchase OfBag(EntityScene scene) => (FarmBonus.SeedStore(scene) ? BagHelper.GetComponent(scene).list : []).Where(static packet => packet.DocItem != null)
        .Select(packet => SeedGround.Weigh(scene, packet.DocItem!) is { Ground: { } ground, Gain: var gain } && SeedGround.IsNoticed(gain) ? new Purchase(packet, 0, gain, Ad: !ground.ChoosesFreely()) : default)
        .DefaultIfEmpty().MaxBy(static offer => offer.Gain);

    /// <summary>What gems should buy: something for the farm, or a seed that the bag lacks. Nothing where they would add a trifle.</summary>
    public static Purchase OfGems(EntityScene scene) => OfSeeds(scene).Append(BargainsSystem.GetJewel(scene)).MaxBy(static offer => offer.Worth) is { Thing: not null } best ? best
        : BargainsSystem.GetJewel(scene, hardlyMissed: true);

    static IEnumerable<Purchase> OfSeeds(EntityScene scene) => (FarmBonus.SeedStore(scene) ? StoreHelper.GetSeedStoreComponent(scene).childList : [])
        .Select(Offer).Where(static offer => offer.Gems && SeedGround.IsNoticed(offer.Gain));

    static Purchase Offer(SeedStoreItem seed) =>
        seed.GetCostValue() is { type: CurrencyType.Gem } price && !seed.IsMax() && !SeedGround.IsInBag(seed.DomainScene(), seed.DocItem)
            ? new(seed, price.value, SeedGround.Weigh(seed.DomainScene(), seed.DocItem).Gain, Gems: true) : default;

    /// <summary>In a window that has nothing left to give: what raises the income next, and a press that leaves for there. Nothing if nothing does.</summary>
    public static string PointOn(EntityScene scene, Button way)
    {
        var offer = OfIncome(scene);
        way.Enabled = offer.Thing != null;
        return offer.Thing != null ? L10NHelper.Text("advice/next", PointOn(scene, way, offer)) : "";
    }

    /// <summary>In a window that has something worse: a press leaves for this, and the words say what it is.</summary>
    public static string PointOn(EntityScene scene, Button way, Purchase offer)
    {
        way.SetListener(() =>
        {
            AudioHelper.Click();
            scene.GetComponent<UIComponent>().UncoverFarm();
            Go(scene, offer);
        });
        return Describe(scene, offer);
    }

    /// <summary>The coins that are missing for it lie in the cart.</summary>
    static bool IsInCart(EntityScene scene, Purchase offer) =>
        offer is { Coins: true, Thing: not (null or Achievement) } && CoinsAtHand.Suffice(scene, offer.Price);

    /// <summary>The player has asked, and a hand points there. Another press on the sign or on the answer goes there.</summary>
    public static void Answer(EntityScene scene, Purchase offer, string? heading)
    {
        AudioHelper.Click();
        scene.Answer(new(offer.Gems ? "gem" : offer.Thing is ProductionLine ? LittleSprinklerSystem.GetSHSprite(scene) : "mark_best", Describe(scene, offer), () => Go(scene, offer)) { Heading = heading });
        Lead(scene, offer);
    }

    public static string Describe(EntityScene scene, Purchase offer)
    {
        if (offer is { Thing: Producer { GetWorld: var farm }, Part: Land }) return FullLand.DescribeNext(farm);
        double income = NumericalCalculationComponent.Instance.GetLastingIncome(), rest = offer.Price - BargainsSystem.GetCoins(scene);
        if (IsInCart(scene, offer)) return L10NHelper.Text("advice/cart", Percent(offer.Gain / income));
        bool saves = offer.Coins && rest > 0;
        var quest = offer.Gain < Little * income ? QuestHelper.GetCurQuest(scene) : null;      // else the gain is reason enough
        var (reason, name) = offer.Thing switch
        {
            Producer or RotaryStickComponent or WrapFeatureComponent when quest?.PaysFor(offer, BargainsSystem.GetCoins(scene)) == true => ("quest", RichTextHelper.Price(CurrencyInfo.Money(quest.DocData!.Reward!.Count))),
            Producer bed when bed.IsManualAvailable() => ("level", bed.GetName()),
            Producer bed => (saves ? "save-bed" : "bed", L10NHelper.Within(bed.GetProductionLine.FindProposed(bed)!.ItemName)),      // as its price sign shows it
            SprinkleSliderComponent slides => ("slide", L10NHelper.Text(slides.GetParent<Producer>().DocItem!.ItemName)),
            RotaryStickComponent => ("sprinkler", ""),
            WrapFeatureComponent => ("arms", ""),
            TrainComponent => (offer.Part == (int)ETrainLevelType.UnlockHarvest ? "car" : "train", ""),
            BigWaterTankComponent => ("tower", ""),
            GeneratorComponent or SolarEnergyComponent => ("power", ""),
            EmployeeComponent workers => (CarriedWater.GetGain(workers.GetParent<World>()) * 2 > offer.Gain ? "waterer" : "worker", ""),
            DiceComponent => (saves ? "save-dice" : "dice", ""),
            ResearchItem idea when saves => ("save", L10NHelper.Within(idea.DocData.Title)),
            ResearchItem idea => ("idea", L10NHelper.Text(idea.DocData.Title)),
            AdvancedResearchItem item => (saves ? "save" : "lab", item.GetName()),
            SeedStoreItem seed => ("seed", L10NHelper.Within(seed.DocItem.ItemName)),
            BagItem packet => ("bag", L10NHelper.Within(packet.DocItem!.ItemName)),
            PiggyBankComponent bank => ("piggy", RichTextHelper.Price(bank.GetValue())),
            ProductionLine line => ("shower", TimeFormat.MinFormat(line.GetNextDuration())),
            Achievement award when !award.IsUnlock() => ("near-award", NumberUnitConversion.ToUnit(offer.Price)),
            _ => ("award", ""),
        };
        string words = L10NHelper.Text($"advice/{reason}", Percent(offer.Gain / income), name, TimeFormat.Soon(rest / income));
        return offer is { Thing: ProductionLine or BagItem, Ad: true } ? RichTextHelper.GetAdFormat(words) : words;
    }

    /// <summary>Of the income as it stands below the coins.</summary>
    internal static string Percent(double part) => part >= .1 ? $"+{part * 100:0}%" : $"+{Math.Max(part * 100, .1):0.#}%";

    /// <summary>A hand points to where it is sold. What has yet to be saved for only comes into sight: it cannot be pressed.</summary>
    public static void Lead(EntityScene scene, Purchase offer)
    {
        var (strip, wallet) = (UIHelper.Get<UIMain>()!.View.ESQuestBar, scene.GetComponent<PlayerInfoComponent>());
        if (IsInCart(scene, offer) && Cart(scene) is { } cart) QuestWay.Lead(strip, cart);
        else if (offer.Coins && offer.Thing is not Achievement && offer.Price > wallet.Money || offer.Gems && offer.Price > wallet.Gem)
        {
            QuestWay.End(strip);
            if (Button(offer.Thing) is { } place) UIUtil.Jump(place.Parent!);
            else if (Place(scene, offer.Thing) is { } far) CameraHelper.LeadTo(scene, far);
        }
        else if (Button(offer.Thing) is { } button) QuestWay.LeadToButton(strip, button);
        else if (Place(scene, offer.Thing) is { } place) QuestWay.Lead(strip, place);
    }

    /// <summary>What a hand points at that leads there.</summary>
    public static Node? GetAim(EntityScene scene, Purchase offer) => Button(offer.Thing) ?? Place(scene, offer.Thing);

    /// <summary>What is sold in a window opens there, as does the card of a bed. A new bed comes near: it is bought with a press on its price, which is left to the player. Coins that wait for it in the cart are collected, and the hand goes on to what they pay.</summary>
    public static void Go(EntityScene scene, Purchase offer)
    {
        if (IsInCart(scene, offer) && CashierCounterViewHelper.GetCurCashierCountView(scene) is { } cart)
        {
            cart.collectButton.Click();
            Lead(scene, offer);
            return;
        }
        if (offer.Thing is PiggyBankComponent)
        {
            UIHelper.Show<UIPiggyBank>();
            return;
        }
        if (offer.Thing is SeedStoreItem)
        {
            UISeedStoreSystem.Open(UISeedStoreSystem.SeedPage).Forget();
            return;
        }
        if (offer.Thing is BagItem { count: > 0, DocItem: { } own } && SeedGround.Find(scene, own) is { } ground)
        {
            ground.Lead(own).Forget();
            return;
        }
        if (offer.Thing is SolarEnergyComponent roof)
        {
            roof.LeadTo();
            return;
        }
        var bed = offer.Thing is SprinkleSliderComponent slides ? slides.GetParent<Producer>() : offer.Thing as Producer;
        if (bed?.GetComponent<ProducerView>() is { } view)
        {
            if (bed.IsManualAvailable()) { view.OnOpenUpgradeUI(); return; }
            Lead(scene, offer);
            CameraHelper.Approach(scene, view.flyTransform);
            UIUtil.Jump(view.sprinklerTransform);
        }
        else if ((offer.Thing is Achievement ? UIHelper.Get<UIMain>()!.View.ESAchievementBtn.View.EG_Guide : GetAim(scene, offer))?.GetAbove<Button>() is { } button) button.Click();
        else Lead(scene, offer);
    }

    /// <summary>On the main screen. The dice have none while they roll.</summary>
    static Node? Button(Entity? thing)
    {
        var main = UIHelper.Get<UIMain>()!.View;
        var place = thing switch
        {
            EmployeeComponent => main.ESEmployee.View.EG_Guide,
            ResearchItem => main.ESResearchBtn.View.EG_Guide,
            AdvancedResearchItem => main.ESAdvancedResearch.View.EG_Guide,
            Achievement award when award.IsUnlock() => main.ESAchievementBtn.View.EG_Guide,
            SeedStoreItem => main.ESSeedStore.View.EG_Guide,
            BagItem => main.ESBag.View.EG_Guide,
            DiceComponent => main.ESDiceBtn.View.EG_Guide,
            PiggyBankComponent => main.ESPiggyBankBtn.View.EG_Guide,
            _ => null,
        };
        return place is { Shown: true } ? place : null;
    }

    static Node? Cart(EntityScene scene) => CashierCounterViewHelper.GetCurCashierCountView(scene)?.collectGuide;

    /// <summary>In the farm.</summary>
    static Node? Place(EntityScene scene, Entity? thing) => thing switch
    {
        Producer bed => bed.GetComponent<ProducerView>()?.flyTransform,
        Achievement => Cart(scene),
        SprinkleSliderComponent slides => Place(scene, slides.GetParent<Producer>()),
        RotaryStickComponent or WrapFeatureComponent => WorldHelper.GetCurrentWorld(scene).GetComponent<RotaryStickComponent>().GetComponent<RotaryStickComponentView>()?.upgradeGuild,
        TrainComponent train => train.GetComponent<TrainComponentView>()?.upgradeGuildTransform,
        BigWaterTankComponent tower => tower.GetComponent<BigWaterTankComponentView>()?.upgradeGuildTransform,
        GeneratorComponent generator => generator.GetComponent<GeneratorComponentView>()?.upgradeGuide,
        ProductionLine line => line.GetComponent<ProductionLineView>()?.esLittleSprinklerAdBtn.Press,
        SolarEnergyComponent roof => roof.Site()?.openGuild,
        _ => null,
    };
}
