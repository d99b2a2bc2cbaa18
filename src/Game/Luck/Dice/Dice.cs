namespace Varnholt;

/// <summary>A token that goes round the ten lines of the dice ground. Where it comes to rest a bed is won, or a slide over it.</summary>
[SaveTag(7035), PartOf<World>(21), ShownBy<DiceComponentView>(10, "骰子")]
sealed class DiceComponent : Entity, IAwake, ISerializeToEntity
{
    [SaveMember(0)] public bool hasUseFree;
    /// <summary>The tile under the token: 1 to 10.</summary>
    [SaveMember(1), Within(1, DiceComponentSystem.Tiles)] public int preSelect = 1;
    /// <summary>Beds won so far.</summary>
    [SaveMember] public int unlockCount;
    /// <summary>
    /// What the dice of a throw show that has not won anything yet, and the money that it cost. A game may end before they lie still.
    /// </summary>
    [SaveMember, Within(0, 2 * DiceComponentSystem.Faces)] public int owedSteps;
    [SaveMember] public double owedMoney;
    /// <summary>The dice are in the air, or the token is on its way.</summary>
    public bool isSelecting;
    /// <summary>What the dice of this throw show, the tile from which the token sets out.</summary>
    public (int One, int Other) faces;
    public int from;
    /// <summary>What was paid back for this throw.</summary>
    public CurrencyInfo? back;
    /// <summary>What the last throw cost; null if it was free.</summary>
    public CurrencyInfo? paid;

    /// <summary>Throws paid for with money: each makes the next one dearer.</summary>
    public WrapLevelComponent MoneyThrows => GetComponent<WrapLevelComponent>();
}

struct DiceUnlockEvent { public DiceComponent data; }
struct DiceRollStartEvent { public DiceComponent data; }
/// <summary>Both dice lie still.</summary>
struct DiceRollEvent { public DiceComponent data; }
/// <summary>The token has arrived, and the next throw can begin.</summary>
struct DiceRollEndEvent { public DiceComponent data; }

static class DiceHelper
{
    public static DiceComponent GetComponent(EntityScene scene) => WorldHelper.GetCurrentWorld(scene).GetComponent<DiceComponent>();
}

static class DiceComponentSystem
{
    public const int Tiles = 10;
    public const int Faces = 6;
    const int LineBeforeFirst = 20, FirstWonBed = 51;

    [Awake]
    public static void DiceComponentAwakeSystem(DiceComponent self)
    {
        self.AddComponent<WrapLevelComponent>().level = 0;
        WrapFeatureComponentFactory.NewComponent(self, Config.TbDiceConfig.DiceFeatureId);
    }

    [Gate(20)]
    public static void DiceFeatureActivate(FeatureOffer offer)
    {
        var self = offer.World.GetComponent<DiceComponent>();
        if (self.GetComponent<WrapFeatureComponent>().Activate(offer.World.DocData.Id, offer.Region))
            self.Publish(new DiceUnlockEvent { data = self });
    }

    public static bool IsActivate(this DiceComponent self) => self.GetComponent<WrapFeatureComponent>().active;
    public static bool CanThrow(this DiceComponent self) => self.IsActivate() && !self.isSelecting;

    /// <summary>Once everything is won, a throw would only give its price back.</summary>
    public static bool HasPrizes(this DiceComponent self) => Enumerable.Range(1, Tiles).Select(self.Bed).Any(static bed =>
        bed?.IsUnlock() == false || bed?.GetComponent<SprinkleSliderComponent>() is { } slides
            && (!slides.IsMax() || slides.list.Exists(static slide => !slide.IsMax())));

    // ---------- the price

    public static CurrencyInfo GetGemCost(this DiceComponent self) => CurrencyInfo.Gem(Config.TbDiceConfig.DiceGemCost);
    public static CurrencyInfo GetMoneyCost(this DiceComponent self) =>
        CurrencyInfo.Money(Config.TbDiceConfig.BaseDiceMoneyCost * Math.Pow(Config.TbDiceConfig.DiceMoneyCostMul, self.MoneyThrows.level));

    /// <summary>Pays for a throw and begins it.</summary>
    public static bool Throw(this DiceComponent self, CurrencyInfo price)
    {
        if (self.isSelecting || !NumericHelper.CostCurrency(price)) return false;
        self.paid = price;
        self.StartSelect();
        return true;
    }

    /// <summary>Begins a throw that is paid for. The first one is free.</summary>
    public static void StartSelect(this DiceComponent self)
    {
        if (self.isSelecting) return;
        if (!self.hasUseFree) self.hasUseFree = true;
        else if (self.paid?.type == CurrencyType.Money) self.MoneyThrows.LevelUp();
        (self.isSelecting, self.back, self.from) = (true, null, self.preSelect);
        self.faces = (RandomGenerator.RandomNumber(1, Faces + 1), RandomGenerator.RandomNumber(1, Faces + 1));
        (self.owedSteps, self.owedMoney) = (self.Steps(), self.paid is { type: CurrencyType.Money } money ? money.doubleValue : 0);
        self.Publish(new DiceRollStartEvent { data = self });
    }

    public static void SelectFinish(this DiceComponent self) => self.Publish(new DiceRollEvent { data = self });

    // ---------- the way

    public static int Steps(this DiceComponent self) => self.faces.One + self.faces.Other;

    /// <summary>The tile so many steps on; after the last comes the first.</summary>
    public static int Ahead(this DiceComponent self, int steps) => (self.from + steps - 1) % Tiles + 1;

    /// <summary>The first bed of a tile's line.</summary>
    public static Producer? Bed(this DiceComponent self, int tile)
    {
        var lines = self.GetParent<World>().GetComponent<ProductionLineComponent>().worldProductionLines.GetValueOrDefault(FarmRegion.Dice);
        return lines?.GetValueOrDefault(LineBeforeFirst + tile)?.Plots().GetFirstChild();
    }

    /// <summary>
    /// The token has come to rest: the bed there is won, and one more slide or better ones. What has everything costs nothing.
    /// </summary>
    public static void Land(this DiceComponent self)
    {
        if (self.owedSteps == 0) return;
        self.owedSteps = 0;
        self.preSelect = self.Ahead(self.Steps());
        if (self.Bed(self.preSelect) is not { } bed) return;
        // Beds are priced in the order in which they are won, wherever the dice took the token.
        if (bed.UnlockFree(bed.GetProductionLine.Plots())) bed.configId = FirstWonBed + self.unlockCount++;
        if (bed.GetComponent<SprinkleSliderComponent>().AddSprinkleSlider()) return;
        // Not the next throw's price, which was higher: whoever has everything could live on dice.
        var price = self.paid ?? self.GetGemCost();
        self.back = price;
        NumericHelper.AddCurrency(price);
    }

    /// <summary>The dice were in the air when the game ended, however that was: they have landed meanwhile.</summary>
    [FarmShown(16)]
    public static void LandLate(World farm)
    {
        var self = farm.GetComponent<DiceComponent>();
        (self.from, self.faces) = (self.preSelect, (self.owedSteps, 0));
        self.paid = self.owedMoney > 0 ? CurrencyInfo.Money(self.owedMoney) : null;
        self.Land();
    }

    public static void EndSelect(this DiceComponent self)
    {
        self.isSelecting = false;
        self.Publish(new DiceRollEndEvent { data = self });
    }
}
