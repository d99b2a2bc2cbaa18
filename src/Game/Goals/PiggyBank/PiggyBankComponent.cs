namespace Varnholt;

/// <summary>Collects the stars that plots and sprinklers earn. Full, it pays some minutes of income.</summary>
[SaveTag(5002), PartOf<Save>(15)]
sealed class PiggyBankComponent : Entity, IAwake, ISerializeToEntity
{
    /// <summary>Those that come while it is full are for the next time.</summary>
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

    [Gate(9)] public static void PiggyBankFeatureActivate(FeatureOffer offer) => offer.Scene.GetComponent<PiggyBankComponent>().Activate(offer.Line, offer.Level);

    public static void Activate(this PiggyBankComponent self, int id, int value)
    {
        if (self.GetComponent<WrapFeatureComponent>().Activate(id, value)) self.Publish(new PiggyBankActive { data = self });
    }

    /// <param name="transform">Where the star flies from.</param>
    public static void AddStar(this PiggyBankComponent self, Node transform)
    {
        if (!self.IsActivate()) return;
        self.nowStarCount++;
        self.Publish(new PiggyBankAddStar { data = self, transform = transform });
    }

    public static int GetMaxStarCount(this PiggyBankComponent self) => Config.PiggyBankNeedStarCount;

    /// <summary>The very last stars fill it, however few they are: they would lie in it for ever.</summary>
    public static bool IsMaxStar(this PiggyBankComponent self) => self.nowStarCount >= Config.PiggyBankNeedStarCount || self.nowStarCount > 0 && !self.AwaitsStars();
    public static float GetFillAmount(this PiggyBankComponent self) => self.IsMaxStar() ? 1 : self.nowStarCount / (float)Config.PiggyBankNeedStarCount;

    /// <summary>What the next star puts into it; empty if there is none yet.</summary>
    public static string GetShare(this PiggyBankComponent self) =>
        self.IsActivate() ? L10NHelper.Text("piggy/share", $"{100f / Config.PiggyBankNeedStarCount:0}") : "";

    /// <summary>Some plot or the sprinkler has yet to earn one.</summary>
    static bool AwaitsStars(this PiggyBankComponent self) =>
        ProducerHelper.CanGetStar(self.DomainScene()) || !WorldHelper.GetCurrentWorld(self.DomainScene()).GetComponent<RotaryStickComponent>().IsMaxSprinkleLevel();

    /// <summary>The words that a full one has; null as long as stars are missing.</summary>
    public static string? GetFullWords(this PiggyBankComponent self) => !self.IsMaxStar() ? null : self.AwaitsStars() ? "piggy/full" : "piggy/last";

    /// <summary>It holds something, or will.</summary>
    public static bool IsOfUse(this PiggyBankComponent self) => self.IsActivate() && (self.nowStarCount > 0 || self.AwaitsStars());

    /// <summary>Whoever has no advertisements any more gets at once what others get for one.</summary>
    static int PlainTimes => AdComponent.Instance.IsRewardAdEnable() ? 1 : Config.RewardValue;

    public static CurrencyInfo GetValue(this PiggyBankComponent self) => self.GetValue(PlainTimes);
    public static CurrencyInfo GetAdValue(this PiggyBankComponent self) => self.GetValue(Config.RewardValue);

    /// <summary>While stars are missing it promises something for later.</summary>
    static CurrencyInfo GetValue(this PiggyBankComponent self, int times) =>
        CurrencyInfo.OfIncome(times * Config.Value);

    /// <summary>It pays what the farm earns in so many minutes, and so more with every star.</summary>
    public static string GetMinutes(this PiggyBankComponent self) => TimeFormat.MinFormat(PlainTimes * Config.Value);

    /// <summary>Takes out the stars that it pays for. The money comes from the window that shows it.</summary>
    public static void TakeOutMoney(this PiggyBankComponent self)
    {
        self.nowStarCount = Math.Max(0, self.nowStarCount - Config.PiggyBankNeedStarCount);
        self.Publish(new PiggyBankClearStar { data = self });
    }
}
