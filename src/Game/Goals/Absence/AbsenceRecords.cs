namespace Varnholt;

class OfflineRevenueConfig : ConfigRecord
{
    [Positive] public readonly int OfflineRevenueCalDuration; // s; only whole periods pay
    [Positive] public readonly int OfflineRevenueMaxDuration; // s
    [Positive] public readonly int OfflineRevenueMul; // seconds of income for each period
    [Within(1)] public readonly int OfflineRevenueAdMul;
}
sealed class TbOfflineRevenueConfig : OfflineRevenueConfig;
