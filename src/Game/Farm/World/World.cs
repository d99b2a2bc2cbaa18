namespace Varnholt;

/// <summary>A farm with everything on it.</summary>
[SaveTag(6002), RefersTo<TbWorld>, Holds(typeof(WrapUnlockComponent), typeof(WrapResetComponent))]
sealed class World : Entity, IAwake<int>, IDeserialize, ISerializeToEntity
{
    public bool isShow;
    public DocWorld DocData => Config.TbWorld.Get(this.GetConfigId());
}

struct WorldUnlockEvent { public World data; }
struct ShowWorldEvent { public World data; }
struct HideWorldEvent { public World data; }

static class WorldSystem
{
    [Awake]
    public static void WorldAwakeSystem(World self, int configId)
    {
        var id = self.AddComponent<ConfigIdComponent, int>(configId);
        id.SetPreConfigId(self.DocData.PreId);
        id.SetNextConfigId(self.DocData.NextId);
        self.AddComponent<WrapUnlockComponent>();
        self.AddComponent<WrapResetComponent>();
        Parts.AddMissing(self);
    }

    [Deserialize] public static void WorldDeserializeSystem(World self) => Parts.AddMissing(self);

    public static bool IsUnlock(this World self) => self.GetComponent<WrapUnlockComponent>().isUnlock;

    public static CurrencyInfo GetUnlockCost(this World self) =>
        CurrencyInfo.Money(Math.Round(Math.Pow(10, self.DocData.UnlockCostUnit) * self.DocData.UnlockCost, MidpointRounding.ToEven));

    public static bool Unlock(this World self, WorldComponent worlds)
    {
        if (!self.GetComponent<WrapUnlockComponent>().Unlock(worlds, self.GetUnlockCost())) return false;
        self.Publish(new WorldUnlockEvent { data = self });
        return true;
    }

    /// <summary>Multiplies the prices and incomes of later worlds.</summary>
    public static double GetMulValue(this World self)
    {
        var rules = Config.TbWorldConfig;
        return Math.Pow(10,
            rules.WorldBaseMul
            * (rules.WorldIdMul * (self.GetConfigId() - 1) + rules.WorldResetMul * self.GetComponent<WrapResetComponent>().reset));
    }

    public static void UnlockFirstChild(this World self) => self.GetComponent<ProductionLineComponent>().UnlockFirstChild();

    public static void UnlockAllProductionLine(this World self)
    {
        var lines = self.GetComponent<ProductionLineComponent>();
        foreach (var line in lines.AllLines()) line.DoUnlock(lines);
    }

    /// <summary>The farm comes on screen: what stood still goes on.</summary>
    public static void Show(this World self)
    {
        self.isShow = true;
        Registry.OfGame.Run<FarmShownAttribute, World>(self);
    }

    [FarmShown(4)] public static void Announce(World farm) => farm.Publish(new ShowWorldEvent { data = farm });

    public static void Hide(this World self)
    {
        self.isShow = false;
        self.Publish(new HideWorldEvent { data = self });
    }
}

/// <summary>
/// Something on the farm goes on when it comes on screen, in the order of the numbers: the first plot 1, little sprinklers 2,
/// gifts 3, the news of it 4, the train 5, electricity 6, the water tank 7, employees 8, drones 9, the market 10, the tutorial
/// 11 and 12, what all that draws from the generator 13, the quests of day and week 14, cards that still have to come 15,
/// the throw and the spin that the end of the last game cut short 16 and 17, Marta's wave 18, giants that the collection book has
/// missed 19.
/// </summary>
sealed class FarmShownAttribute(int order) : StepAttribute(order);

static class WorldHelper
{
    public static World GetCurrentWorld(EntityScene scene) => scene.GetComponent<WorldComponent>().GetCurrent()!;
    public static void AddLap(EntityScene scene) => GetCurrentWorld(scene).GetComponent<ProductionLineComponent>().AddLap();
}
