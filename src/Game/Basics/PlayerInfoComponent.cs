namespace Varnholt;

/// <summary>
/// The wallet. Money, gems and tickets change through its properties alone, which round, keep them from falling below zero,
/// note that the player has had some, and tell everyone who shows them.
/// </summary>
[SaveTag(9006), PartOf<Save>(5)]
sealed class PlayerInfoComponent : Entity, IAwake, ISerializeToEntity
{
    [SaveMember] public double money;
    [SaveMember] public int gem;
    [SaveMember] public int languageType;
    [SaveMember] public long lastLoginTime;
    [SaveMember] public bool hasRate;
    // Settings and profile have taken these over; they only fill their places in the save.
    [SaveMember] public bool musicOn = true;
    [SaveMember] public bool soundOn = true;
    [SaveMember] public bool vibrationOn = true;
    [SaveMember] public int adCount;
    [SaveMember] public int greenhouseCoin;

    public double Money
    {
        get => money;
        set
        {
            if (!double.IsFinite(value)) { LogPrinter.Error($"the wallet refuses {value} money"); return; }
            double rounded = Math.Round(value, MidpointRounding.ToEven);
            money = Math.Max(0, rounded);
            Note(GameStatsType.HasGotMoney, money);
            this.Publish(new MoneyRefreshEvent { newData = rounded });
        }
    }

    public int Gem
    {
        get => gem;
        set
        {
            gem = Math.Max(0, value);
            Note(GameStatsType.HasGotGem, gem);
            this.Publish(new GemRefreshEvent { newData = value });
        }
    }

    /// <summary>Tickets that stand in for watching an advertisement.</summary>
    public int AdCount
    {
        get => adCount;
        set
        {
            adCount = Math.Max(0, value);
            Note(GameStatsType.HasGotAd, adCount);
            this.Publish(new AdCountRefreshEvent { newData = value });
        }
    }

    void Note(GameStatsType had, double amount) => this.DomainScene().GetComponent<GameStatsComponent>().CheckValue(had, amount);
}

// newData is the amount before it was kept from falling below zero; the wallet holds what the player has.
struct MoneyRefreshEvent { public double newData; }
struct GemRefreshEvent { public int newData; }
struct AdCountRefreshEvent { public int newData; }

static class PlayerInfoComponentSystem
{
    [Awake]
    public static void PlayerInfoComponentAwakeSystem(PlayerInfoComponent self)
    {
        self.money = ConfigTablesComponent.Instance.tables.TbCommonConfig.OriginMoney;
        self.languageType = (int)LanguageType.En;
        self.lastLoginTime = TimeHelper.ClientNowSeconds;
    }

    public static bool AddCurrency(this PlayerInfoComponent self, CurrencyInfo info)
    {
        switch (info.type)
        {
            case CurrencyType.Money: self.Money += info.doubleValue; return true;
            case CurrencyType.Gem: self.Gem = Sum(self.gem, info.value); return true;
            case CurrencyType.Ad: self.AdCount = Sum(self.adCount, info.value); return true;
            default: return false;
        }
    }

    static int Sum(int a, int b) => (int)Math.Min(int.MaxValue, (long)a + b);

    /// <summary>Whether <see cref="Cost"/> would pay. Dollar prices are paid elsewhere and always look affordable.</summary>
    public static bool CanCost(this PlayerInfoComponent self, CurrencyInfo info) => info.type switch
    {
        CurrencyType.Money => self.money >= info.doubleValue,
        CurrencyType.Gem or CurrencyType.GemOrAd => self.gem >= info.value,
        CurrencyType.Ad => self.adCount >= Math.Max(1, info.value),
        _ => true,
    };

    /// <summary>Pays, and tells truly whether it did: nothing is handed over for a price that was not paid.</summary>
    public static bool Cost(this PlayerInfoComponent self, CurrencyInfo info)
    {
        if (info.type == CurrencyType.Dollar || !self.CanCost(info)) return false;
        switch (info.type)
        {
            case CurrencyType.Money: self.Money -= info.doubleValue; break;
            case CurrencyType.Gem or CurrencyType.GemOrAd: self.Gem -= info.value; break;
            case CurrencyType.Ad: self.AdCount -= info.value; break;
        }
        return true;
    }
}

/// <summary>The one wallet, from anywhere.</summary>
static class NumericHelper
{
    static PlayerInfoComponent Wallet => Root.Instance.EntityScene.GetComponent<PlayerInfoComponent>();

    public static void AddCurrency(CurrencyInfo info) => Wallet.AddCurrency(info);
    public static bool CostCurrency(CurrencyInfo info) => Wallet.Cost(info);
    public static bool CanCurrencyCost(CurrencyInfo info) => Wallet.CanCost(info);
    public static double GetMoney() => Wallet.money;
    public static int GetGem() => Wallet.gem;
    public static int GetAd() => Wallet.adCount;
    public static bool HasAd() => GetAd() > 0;
}
