/*
 * Links a timer to its handler: the number given as type to NewOnceTimer, NewRepeatedTimer or
 * NewFrameTimer is kept in the TimerAction, and when that falls due TimerQueue passes it with the
 * owner to EntityEventSystem.Invoke. The numbers are constants because an attribute argument must
 * be known at compile time.
 */
namespace Varnholt;

/// <summary>
/// The numbers of the timers that call a handler: <c>[Invoke(TimerInvokeType.SaveFile)] static void
/// SaveFileTimer(SaveIOComponent self)</c>.
/// </summary>
static class TimerInvokeType
{
    /// <summary>
    /// A wait is queued with type 0, but it ends its task instead of calling a handler.
    /// </summary>
    public const int SaveFile = 100;
    public const int DailyMidnightCycle = 200;
    public const int AdInterstitialLoopSpawn = 1001;
    public const int AdInterstitialLoopSpeedUp = 1002;
    public const int CoolDown = 1229;
    public const int SideBarAdStart = 1232;
    public const int SideBarAdReappear = 1233;
    public const int SideBarInformationSpawn = 1234;
    public const int FlyingObjectStart = 1235;
    public const int FlyingObjectReappear = 1236;
    public const int ProducerAvailable = 1239;
    public const int ProductionLineAvailable = 1240;
    public const int SpecialAdStart = 1252;
    public const int SpecialAdReappear = 1253;
    public const int ESTurntableTipTimer = 1258;
    public const int ESResearchTipTimer = 1259;
    public const int SprinkleUpgradeAd = 1260;
    public const int BusinessComponentReappear = 1261;
    public const int SeedMonsterComponentReappear = 1262;
    public const int TrainComponentAvailable = 1263;
    public const int CrowComponentTimer = 1264;
    public const int PassingCarTimer = 1265;
    public const int ElectricalBoxTimer = 1266;
    public const int GoldenDot = 1269;
}
