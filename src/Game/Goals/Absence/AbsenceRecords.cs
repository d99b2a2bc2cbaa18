namespace Varnholt;

class OfflineRevenueConfig : ConfigRecord
{
    public readonly int OfflineRevenueCalDuration; // s; only whole periods pay, and 0 none
    public readonly int OfflineRevenueMaxDuration; // s
    public readonly int OfflineRevenueMul; // seconds of income for each period
    [Within(1)] public readonly int OfflineRevenueAdMul;
}
sealed class TbOfflineRevenueConfig : OfflineRevenueConfig;
