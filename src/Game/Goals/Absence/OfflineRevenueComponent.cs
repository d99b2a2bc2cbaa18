namespace Varnholt;

/// <summary>What the farm earned while the game did not run.</summary>
sealed class OfflineRevenueComponent : Entity, IAwake
{
    /// <summary>Money worked out and not yet claimed.</summary>
    public double cacheRewardValue;
    /// <summary>
    /// The absences that it is for, in seconds. A save counts them as not yet over: who is killed before he claims is
    /// offered them again.
    /// </summary>
    public long unpaid;
}

static class OfflineRevenueComponentSystem
{
    static TbOfflineRevenueConfig Config => ConfigTablesComponent.Instance.tables.TbOfflineRevenueConfig;

    public static double GetRewardValue(this OfflineRevenueComponent self)
    {
        if (self.cacheRewardValue <= 0) self.CalRewardValue();
        return self.cacheRewardValue;
    }

    public static void CalRewardValue(this OfflineRevenueComponent self)
    {
        long periods = self.GetPeriods();
        self.cacheRewardValue = self.GetOfflineRevenue() * periods;
        self.unpaid = self.cacheRewardValue > 0 ? periods * Config.OfflineRevenueCalDuration : 0;
    }

    /// <summary>For how many of them there is pay now.</summary>
    public static long GetPeriods(this OfflineRevenueComponent self)
    {
        long away = TimeHelper.ClientNowSeconds - self.DomainScene().GetComponent<RoleComponent>().lastLoginTime;
        // the clock may have been set back
        return Config.OfflineRevenueCalDuration is > 0 and var period ? Math.Clamp(away, 0, Config.OfflineRevenueMaxDuration) / period : 0;
    }

    /// <summary>Another one, before that for the last was claimed.</summary>
    public static void AddAbsence(this OfflineRevenueComponent self)
    {
        var (before, unpaid) = (self.cacheRewardValue, self.unpaid);
        self.CalRewardValue();
        self.cacheRewardValue += before;
        self.unpaid += unpaid;
    }

    /// <summary>What a whole period pays. A little sprinkler that still runs would count for the whole night.</summary>
    public static double GetOfflineRevenue(this OfflineRevenueComponent self) =>
        FarmBonus.Lasting(NumericalCalculationComponent.Instance.GetTotalIncomeInSecond) * Config.OfflineRevenueMul;

    public static double GetAdRewardValue(this OfflineRevenueComponent self) => self.cacheRewardValue * self.GetOfflineAdMul();
    public static void ClaimReward(this OfflineRevenueComponent self) => self.Claim(self.cacheRewardValue);
    public static void ClaimAdReward(this OfflineRevenueComponent self) => self.Claim(self.GetAdRewardValue());

    /// <summary>Who has bought himself free of advertisements gets what others get for one.</summary>
    public static void ClaimWithoutAd(this OfflineRevenueComponent self)
    {
        if (AdComponent.Instance.IsRewardAdEnable()) self.ClaimReward();
        else self.ClaimAdReward();
    }

    [Event(1)]
    public static void LeavingEventClaimOfflineRevenue(EntityScene scene, LeavingEvent a) =>
        scene.GetComponent<OfflineRevenueComponent>()?.ClaimWithoutAd();

    /// <summary>The absence is used up with it: the next look counts from now.</summary>
    static void Claim(this OfflineRevenueComponent self, double money)
    {
        NumericHelper.AddCurrency(CurrencyInfo.Money(money));
        (self.cacheRewardValue, self.unpaid) = (0, 0);
        self.DomainScene().GetComponent<RoleComponent>().RefreshLastLoginTime();
    }

    public static int GetOfflineRevenueMaxDuration(this OfflineRevenueComponent self) => Config.OfflineRevenueMaxDuration;
    public static int GetOfflineRevenueCalDuration(this OfflineRevenueComponent self) => Config.OfflineRevenueCalDuration;
    public static int GetOfflineAdMul(this OfflineRevenueComponent self) => Config.OfflineRevenueAdMul;
}
