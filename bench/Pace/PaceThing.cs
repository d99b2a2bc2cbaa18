namespace Varnholt.Bench;

/// <summary>A new kind of thing that a player meets.</summary>
/// <param name="Planned">The minute of play at which it should come.</param>
/// <param name="Gate">Its row of TbFeature, if it has one.</param>
/// <param name="Used">What the newcomer's diary says when it has been used.</param>
/// <param name="Least">With <paramref name="Most"/> the minutes between which the median must lie.</param>
/// <param name="After">Its minutes are counted from this on.</param>
sealed record PaceThing(string Name, double Planned, int Gate, string Used, double Least = 0, double Most = double.PositiveInfinity,
    string? After = null)
{
    public static readonly PaceThing[] All =
    [
        new("first star", 3, 0, "star"),
        new("a flower among the weeds", 4, 0, "flower"),
        new("harvest arm", 8, 18, "harvest arm 1", 6, 11),
        new("research", 10, 3, "UIResearch"),
        new("flying gift", 11, 9, "UIFlyingObjectGift"),
        new("second ring", 13, 0, "ring 2", 9, 17),
        new("longer harvest arm", 15, 19, "harvest arm 2"),
        new("longer harvest arm after the second ring", 2, 0, "harvest arm 2", 0, 6, After: "ring 2"),
        new("piggy bank", 17, 14, "UIPiggyBank"),
        new("daily quests", 19, 30, "UIDailyQuest"),
        new("merchant", 22, 23, "UIBusinessman"),
        new("double income", 24, 1, "double income"),
        new("lucky wheel", 27, 13, "UILuckyTurntable"),
        new("third ring", 30, 0, "ring 3", 20, 40),
        new("market", 34, 26, "UIMarket"),
        new("collection book", 38, 20, "UIIllustrated"),
        new("employee", 43, 24, "UIGetEmployee"),
        new("generator", 43, 24, "UIGetGenerator"),
        new("achievements", 46, 8, "UIAchievement"),
        new("crows", 49, 27, "UICrow"),
        new("advanced research", 51, 5, "UIAdvancedResearch"),
        new("shop with seeds", 51, 22, "UISeedStore"),
        new("plow", Day(2), 0, "UIGetPlowMachine"),
        new("new land", Day(2), 0, "ring 4"),
        new("water tower", Day(2), 0, "UIGetBigWaterTank"),
        new("track", Day(2), 0, "UITrainTrackComplete"),
        new("train", Day(3), 0, "UIGetTrainHead"),
        new("seed monster", Day(3), 25, "UISeedMonster"),
        new("sprinkler car", Day(3), 0, "UIGetSprinklerCar"),
        new("harvester car", Day(4), 0, "UIGetHarvesterCar"),
        new("power box", Day(5), 0, "UIElectricPower"),
        new("drone", Day(6), 0, "UIGetDrone"),
        new("giant crop", Day(8), 0, "UIGetBigFruit"),
        new("dice ground", Day(10), 28, "UILuckyDice"),
        new("all sixty beds", Day(14), 0, "60 beds"),
    ];

    public const int FirstDay = 60, LaterDay = 48;

    /// <summary>The middle of that day, in minutes of play.</summary>
    static double Day(int day) => FirstDay + (day - 1.5) * LaterDay;

    /// <summary>When it had been used; infinite if it has not.</summary>
    public double UsedBy(Story story) => Moment(story, Used) - (After == null ? 0 : Moment(story, After));
    public double OpenFor(Story story) => Moment(story, $"gate {Gate}");

    static double Moment(Story story, string what) => story.Moments.GetValueOrDefault(what, double.PositiveInfinity);
}
