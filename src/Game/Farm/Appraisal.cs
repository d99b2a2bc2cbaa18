namespace Varnholt;

/// <summary>One look at all that the farm offers: which of it had better be bought next.</summary>
sealed class Appraisal
{
    /// <summary>
    /// To wait a second is as bad as to have the price back so many seconds later: who can buy something good need not save. With
    /// much more the farm grows more slowly, for the best ideas are dear.
    /// </summary>
    const double Patience = 2.5;
    /// <summary>
    /// So many times as good is worth moving the mark: signs must not jump about. With much more it would stay where whoever
    /// compares the prices finds better ones.
    /// </summary>
    const double Better = 1.1;
    /// <summary>
    /// What brings the quest on as well bears the mark even if something else is so many times as good: two signs that send the
    /// player to two places are worse.
    /// </summary>
    const double Nearly = 1.25;
    /// <summary>So many times as good is worth another currency, or a sign of its own.</summary>
    public const double Clearly = 1.5;
    /// <summary>Gems come slowly: they are not called for if they add less than this part of the income. Nor is an advertisement for less than the second.</summary>
    public const double Worthwhile = .01, WorthWatching = .03;
    /// <summary>Who has so many times the gems or coins that something costs hardly misses them.</summary>
    const double Plenty = 8;
    /// <summary>Who has so many times the coins need not save them, if they come back within so many seconds.</summary>
    const double Rich = 3, Back = 7200;
    /// <summary>What the farm earns in so many seconds is no price at all: of such purchases the greatest step comes first.</summary>
    const double Trifle = 10;
    /// <summary>What adds such a part of the income is a great step. An idea that does is worth it to be saved for during so many seconds.</summary>
    const double Great = .1, Far = 1200;
    /// <summary>
    /// What adds less than this part of the income is a small step: who earns the rest of a great step's price within so many
    /// seconds had better save for that.
    /// </summary>
    const double Slight = .05, Soon = 600;
    /// <summary>What is so many times worse than the best is no bargain at all.</summary>
    public const double Poor = 3;

    /// <summary>
    /// What costs no more than the farm earns in a second is a present if it has that back within so many, or before the coins for something better
    /// are there, unless it adds less than such a part of the income. Only a great step comes before it: whoever came across one later would ask why
    /// nobody told him.
    /// </summary>
    const double AtOnce = 10;
    public const double Welcome = .002;

    readonly double money, gems, income;
    readonly Quest? quest;
    readonly Producer? star;
    readonly Purchase last;
    readonly bool keep;
    readonly List<Purchase> offers, payable, presents;

    /// <param name="money">The coins that can be spent.</param>
    /// <param name="last">What bore the mark until now.</param>
    /// <param name="keep">It does so still unless something is clearly better.</param>
    public Appraisal(World farm, double money, double income, Purchase last, bool keep)
    {
        (this.money, gems, this.income, this.last, this.keep) = (money, farm.DomainScene().GetComponent<PlayerInfoComponent>().Gem, income, last, keep);
        quest = QuestHelper.GetCurQuest(farm.DomainScene());
        star = quest?.DocData!.Type == QuestType.GetStar ? QuestWay.NextStar(farm) : null;
        offers = [.. Purchase.All(farm).Where(static offer => offer.Worth > 0)];
        presents = offers.FindAll(offer => offer.Coins && offer.Price <= Math.Min(money, income) && offer.Gain >= Welcome * income);
        if (offers.Exists(offer => offer.Coins && IsNear(offer, Slight))) offers.RemoveAll(IsUnnoticed);
        payable = [.. offers.Where(offer => offer.Coins && offer.Price <= money)];
    }

    /// <summary>What the best that can be paid adds for each coin.</summary>
    public double Worth => payable.Select(static offer => offer.Worth).DefaultIfEmpty().Max();

    /// <summary>The great idea that is worth saving for. None while another can be paid that has its price back far sooner: whoever compares them would doubt the button.</summary>
    public Purchase FindAim(Purchase last) => MostGain(last, offer =>
        offer.Thing is ResearchItem && offer.Gain >= Great * income && offer.Price <= Math.Min(money + Far * income, offer.Gain * Back)
        && !payable.Exists(other => other.Thing is ResearchItem && other.Gain > Worthwhile * income && Clearly * other.Price / other.Gain < offer.Price / offer.Gain));

    public Purchase FindSlide(Purchase last) => MostGain(last, offer => offer.Thing is SprinkleSliderComponent && offer.Gain > Worthwhile * income);

    Purchase MostGain(Purchase last, Func<Purchase, bool> wanted) =>
        offers.Where(wanted).DefaultIfEmpty().MaxBy(offer => offer.Gain * (offer.IsSameAs(last) ? Clearly : 1));

    /// <param name="aim">It is the best once it can be paid and nothing else appeals as much.</param>
    /// <param name="goal">What the mark has made the player save for. It keeps the mark until he has bought it, unless something else does not delay that.</param>
    public Purchase FindBest(Purchase aim, Purchase goal)
    {
        var wanted = offers.Where(offer => offer.Coins || offer.Ad && offer.Gain >= WorthWatching * income).ToList();
        var best = wanted.Append(default).MaxBy(Held);
        if (payable.Find(offer => quest?.PaysFor(offer, money) == true) is { Thing: not null } gift) best = gift;
        else
        {
            if (IsReached(aim)) best = aim;
            else if (IsEasy(best)) best = FindEasy(wanted);
            best = wanted.Where(offer => IsGreat(offer) && IsBefore(offer, best)).DefaultIfEmpty(best).MaxBy(Held);
        }
        if (offers.Find(offer => offer.IsSameAs(goal) && offer.Price == goal.Price) is { Thing: not null } promised && Delays(best, promised)) best = promised;
        best = FindJewel(best) ?? (best.Price <= money && IsGreat(best) ? best
            : presents.Where(offer => offer.Price <= Math.Max(AtOnce, GetWait(best)) * offer.Gain).DefaultIfEmpty(best).MaxBy(offer => offer.Gain * Stay(offer)));
        return best.IsSameAs(goal) ? best : FindSoonest(best);
    }

    /// <summary>
    /// Ideas lie side by side in their window, each with what it costs and brings, and so do the upgrades of the train and what the lab has.
    /// Of those that can be paid the one that pays off soonest comes first: whoever compares them would doubt the arrow. One that nobody would
    /// notice does so only if there are coins for the best as well.
    /// </summary>
    Purchase FindSoonest(Purchase best) => best.Thing is not (ResearchItem or TrainComponent or AdvancedResearchItem) ? best
        : payable.Where(offer => offer.Thing!.GetType() == best.Thing.GetType() && (offer.Gain > Worthwhile * income ? best.Price : offer.Price + best.Price) <= money)
            .Append(best).MinBy(static offer => offer.Price / offer.Gain);

    /// <summary>
    /// Trifles have their price back soonest, but to the rich that no longer matters. Yet nothing comes before what adds more and has its
    /// price back sooner as well, even if that takes all the coins: it might be out of reach again.
    /// </summary>
    Purchase FindEasy(List<Purchase> wanted)
    {
        var easy = wanted.Where(IsEasy).MaxBy(Appeals);
        return payable.Where(offer => offer.Gain > easy.Gain && Held(offer) > Held(easy)).DefaultIfEmpty(easy).MaxBy(Held);
    }

    /// <summary>What gems buy, if that is clearly better. They are kept while coins buy something that adds more, be it dearer.</summary>
    Purchase? FindJewel(Purchase best)
    {
        var jewel = offers.Where(offer => offer.Gems && offer.Price <= gems).Append(default).MaxBy(Held);
        double rival = IsTrifle(jewel, gems) && best.Price <= money ? best.Gain / 2 : payable.Select(static offer => offer.Gain).DefaultIfEmpty().Max();
        return jewel.Gain > (IsTrifle(jewel, gems) ? Welcome : Worthwhile) * income && jewel.Gain > rival * (jewel.IsSameAs(last) ? 1 : Clearly) ? jewel : null;
    }

    /// <summary>There are so many gems that also a small step is better than a heap which nobody touches.</summary>
    public static bool IsTrifle(Purchase jewel, double gems) => jewel.Price * Plenty <= gems;

    bool IsReached(Purchase aim) => aim.Thing != null && aim.Price <= money && payable.All(offer => Clearly * Appeals(aim) >= GetAppeal(offer, income, money));
    bool IsEasy(Purchase offer) => offer.Thing != null && offer.Price * Rich <= money && offer.Price <= offer.Gain * Back;
    bool IsSlight(Purchase offer) => offer.Gain < Slight * income && quest?.GetCoinsFor(offer.Thing) is null or 0;
    /// <summary>However cheap it is, nobody is sent for it while something better is near.</summary>
    bool IsUnnoticed(Purchase offer) => offer.Gain < Worthwhile * income && quest?.PaysFor(offer, money) != true;
    bool IsGreat(Purchase offer) => IsNear(offer, Great);
    /// <param name="part">Of the income, which it adds.</param>
    bool IsNear(Purchase offer, double part) => offer.Gain >= part * income && offer.Price <= money + Soon * income && offer.Price <= offer.Gain * Back;

    /// <summary>
    /// A great step that can be paid comes before a slight one if it appeals more. One is saved for if it has its price back sooner: whoever
    /// compares the prices would find anything else strange.
    /// </summary>
    bool IsBefore(Purchase offer, Purchase best) => offer.Price <= money ? IsSlight(best) && Appeals(offer) > GetAppeal(best, income, money)
        : offer.Worth > Better * best.Worth;

    /// <summary>
    /// The goal comes later if this is bought first: it does not bring in its price before. Yet who has not saved half of it turns to what costs less and
    /// brings more, and what is saved goes on to a dearer one that brings more and has its price back sooner: also when the goal can be paid, and nobody has bought it.
    /// </summary>
    bool Delays(Purchase first, Purchase goal)
    {
        if (first.Gain >= goal.Gain && (first.Price > goal.Price ? first.Worth > Better * goal.Worth : money * 2 < goal.Price)) return false;
        double left = Math.Max(0, money - first.Price) + GetReward(first);
        return GetWait(first) + Math.Max(0, goal.Price - left) / (income + first.Gain) > GetWait(goal);
    }

    double Held(Purchase offer) => Value(offer) * Stay(offer) * Serve(offer);
    double Appeals(Purchase offer) => GetAppeal(offer, income, money) * Stay(offer) * Serve(offer);
    double Stay(Purchase offer) => keep && offer.Thing != null && offer.IsSameAs(last) ? Better : 1;
    double Serve(Purchase offer) => quest?.IsServedBy(offer, star) == true ? Nearly : 1;

    double Value(Purchase offer)
    {
        if (offer.Gems || offer.Worth <= 0) return offer.Worth;
        return 1 / (1 / offer.Worth - GetReward(offer) / offer.Gain + Patience * GetWait(offer));
    }

    /// <summary>What the quest pays back of the price at once.</summary>
    double GetReward(Purchase offer) => Math.Min(offer.Price, quest?.GetCoinsFor(offer.Thing) ?? 0);

    /// <summary>Seconds in which the farm earns what is missing of the price.</summary>
    double GetWait(Purchase offer) => Math.Max(0, offer.Price - money) / Math.Max(income, double.Epsilon);

    /// <summary>How good it looks to somebody who has the coins and compares what they bring. Among prices that he hardly feels it is only the gain that counts.</summary>
    public static double GetAppeal(Purchase offer, double income, double money) => offer.Gain / (offer.Cost + Trifle * income + money / Plenty + double.Epsilon);
}
