namespace Varnholt;

/// <summary>
/// What the beds along the track really drink. Much of what falls on them is lost: a plant takes no more than its next step
/// needs, and none while it is ripe. More water does not bring as much more fruit; how much it brings is measured.
/// </summary>
sealed class Thirst
{
    /// <summary>Seconds after which a third still counts.</summary>
    const float Memory = 300;

    double offered, drunk, falls, wanted, since;

    /// <summary>The part of all water that is drunk.</summary>
    public double Drinks => offered > 0 ? drunk / offered : 1;
    /// <summary>The part of the beds that would drink more if more fell at once; the others have had enough.</summary>
    public double Wants => falls > 0 ? wanted / falls : 1;

    /// <summary>So much fell on a bed, and so much it took.</summary>
    public void Fall(int water, int taken)
    {
        (offered, drunk, since) = (offered + water, drunk + taken, since + taken);
        falls++;
        if (taken == water) wanted++;
    }

    /// <summary>What a bed drinks in a second, on the average of the last minutes.</summary>
    /// <param name="before">What that was until now.</param>
    public double Pass(double before, float seconds, int beds)
    {
        float left = MathF.Exp(-seconds / Memory);
        double now = beds > 0 ? before + (1 - left) * (since / seconds / beds - before) : before;
        (offered, drunk, falls, wanted, since) = (offered * left, drunk * left, falls * left, wanted * left, 0);
        return now;
    }
}
