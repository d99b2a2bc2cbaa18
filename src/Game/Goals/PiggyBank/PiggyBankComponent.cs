namespace Varnholt;

/// <summary>Collects the stars that plots and sprinklers earn. Full, it pays some minutes of income.</summary>
[SaveTag(5002), PartOf<Save>(15)]
sealed class PiggyBankComponent : Entity, IAwake, ISerializeToEntity
{
    [SaveMember(1)] public int nowStarCount;
}

struct PiggyBankActive { public PiggyBankComponent data; }
struct PiggyBankAddStar
{
    public PiggyBankComponent data;
    /// <summary>Where the star flies from.</summary>
    public Node transform;
}
struct PiggyBankClearStar { public PiggyBankComponent data; }

static class PiggyBankComponentSystem
{
    [Awake]
    public static void PiggyBankComponentAwakeSystem(PiggyBankComponent self) =>
        WrapFeatureComponentFactory.NewComponent(self, Config.PiggyBankFeatureId);

    internal static TbPiggyBankConfig Config => ConfigTablesComponent.Instance.tables.TbPiggyBankConfig;

    public static bool IsActivate(this PiggyBankComponent self) => self.GetComponent<WrapFeatureComponent>().active;

    [Gate(9)]
    public static void PiggyBankFeatureActivate(FeatureOffer offer) =>
        offer.Scene.GetComponent<PiggyBankComponent>().Activate(offer.Line, offer.Level);

    public static void Activate(this PiggyBankComponent self, int id, int value)
    {
        if (self.GetComponent<WrapFeatureComponent>().Activate(id, value)) self.Publish(new PiggyBankActive { data = self });
    }

    /// <summary>A full one takes none.</summary>
    /// <param name="transform">Where the star flies from.</param>
    public static void AddStar(this PiggyBankComponent self, Node transform)
    {
        if (!self.IsActivate() || self.IsMaxStar()) return;
        self.nowStarCount++;
        self.Publish(new PiggyBankAddStar { data = self, transform = transform });
    }

    public static int GetMaxStarCount(this PiggyBankComponent self) => Config.PiggyBankNeedStarCount;

    public static bool IsMaxStar(this PiggyBankComponent self) => self.nowStarCount >= Config.PiggyBankNeedStarCount;
    public static float GetFillAmount(this PiggyBankComponent self) =>
        Math.Min(1, self.nowStarCount / (float)Config.PiggyBankNeedStarCount);

    public static CurrencyInfo GetValue(this PiggyBankComponent self) => CurrencyInfo.OfIncome(Config.Value);
    /// <summary>What it pays after an advertisement.</summary>
    public static CurrencyInfo GetAdValue(this PiggyBankComponent self) => CurrencyInfo.OfIncome(Config.Value * Config.RewardValue);

    /// <summary>Empties it. The money comes from the window that shows it.</summary>
    public static void TakeOutMoney(this PiggyBankComponent self)
    {
        self.nowStarCount = 0;
        self.Publish(new PiggyBankClearStar { data = self });
    }
}
