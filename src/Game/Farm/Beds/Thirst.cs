namespace Varnholt;

/// <summary>
/// What the beds along the track really drink. Much of what falls on them is lost: a plant takes no more than its next step
/// needs, and none while it is ripe. More water does not bring as much more fruit; how much it brings is measured.
/// </summary>
sealed class Thirst
{
    /// <summary>Seconds after which a third still counts.</summary>
    const float Memory = 300;

    /// <summary>What is usual, as good as so many falls that were seen: a start does not begin from nothing.</summary>
    const double Known = 50, Water = 40;
    public const double Drunk = .75, Wanted = .58;

    double offered, drunk, falls, wanted, since;

    /// <summary>The part of all water that is drunk.</summary>
    public double Drinks => (drunk + Known * Water * Drunk) / (offered + Known * Water);
    /// <summary>The part of the beds that would drink more if more fell at once; the others have had enough.</summary>
    public double Wants => (wanted + Known * Wanted) / (falls + Known);

    /// <summary>So much fell on a bed, and so much it took.</summary>
    public void Fall(int water, int taken)
    {
        (offered, drunk, since) = (offered + water, drunk + taken, since + taken);
        falls++;
        if (taken == water) wanted++;
    }

    /// <summary>What a bed with one fruit drinks in a second, on the average of the last minutes.</summary>
    /// <param name="before">What that was until now.</param>
    /// <param name="beds">As how many of these all count.</param>
    public double Pass(double before, float seconds, float beds)
    {
        float left = MathF.Exp(-seconds / Memory);
        double now = beds > 0 ? before + (1 - left) * (since / seconds / beds - before) : before;
        (offered, drunk, falls, wanted, since) = (offered * left, drunk * left, falls * left, wanted * left, 0);
        return now;
    }
}
