namespace Varnholt;

/// <summary>What the farm offers for an advertisement or a ticket. A press on it only asks: <see cref="UIBoost"/> says what it does and costs.</summary>
/// <param name="Name">Of its words and its picture.</param>
/// <param name="Start">The word on the button that begins it.</param>
/// <param name="Placement">One of <see cref="TbAdEventConfig"/>.</param>
/// <param name="Report">One of <see cref="TbDesignEventConfig"/>.</param>
sealed record Boost(string Name, string Start, string Placement, string Report, Action Take)
{
    /// <summary>Values in its words.</summary>
    public object[] Values { get; init; } = [];
    /// <summary>What it brings in until it ends, if that can be told.</summary>
    public double? Gain { get; init; }
    /// <summary>False once it has come by itself.</summary>
    public Func<bool> IsWanted { get; init; } = static () => true;

    const string Starts = "boost/start";

    public static string NameOf(DocSpecialAd row) => row.Type switch { ESpecialAdType.DoublingDown => "water", ESpecialAdType.AddSprinklers => "arm", _ => "fertilizer" };

    public static Boost Of(Entity thing)
    {
        var (placements, reports) = (Config.TbAdEventConfig, Config.TbDesignEventConfig);
        return thing switch
        {
            SideBarAd { DocData: var row } income => new("income", Starts, placements.SidebarAdDoubleIncomeReward, reports.SideBarAd, income.ClaimAdReward)
                { Values = [TimeFormat.MinFormat(row.RewardDuration), row.RewardValue], Gain = income.GetYield() },
            SpecialAd { DocData: var row } water => new(NameOf(row),
                Starts, water.AdRewardEvent(), reports.SpecialAd, water.ClaimReward) { Values = [TimeFormat.MinFormat(row.RewardDuration), row.RewardValue], Gain = water.GetYield() },
            BusinessComponent merchant => OfCall(merchant, merchant.GetWages()),
            TrainComponent train => new("track", "farm/track_hurry", placements.TrainTrackSpeedUpAdReward, reports.TrainTrackSpeedUpAd, train.SpeedUpAvailable)
                { Values = [1 + train.DocConfig.AvailableSpeedUp], IsWanted = () => !train.IsAvailable() && !train.isSpeedUpAvailable },
            _ => throw new ArgumentException($"{thing} is no boost"),
        };
    }

    /// <summary>He pays what is promised here, though a doubled income may end before he is called.</summary>
    static Boost OfCall(BusinessComponent merchant, CurrencyInfo[] wages) =>
        new("merchant", "merchant/call", Config.TbAdEventConfig.BusinessmanCooldownSkipAdReward, Config.TbDesignEventConfig.BusinessmanCooldownSkipAd, () => merchant.Call(wages))
            { Values = [.. wages.Select(static wage => RichTextHelper.Price(wage).Trim())], IsWanted = merchant.CanBeCalled };
}
