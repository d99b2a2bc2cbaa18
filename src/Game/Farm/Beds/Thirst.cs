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

    double offered, drunk, falls, wanted;

    /// <summary>The part of all water that is drunk.</summary>
    public double Drinks => (drunk + Known * Water * Drunk) / (offered + Known * Water);
    /// <summary>The part of the beds that would drink more if more fell at once; the others have had enough.</summary>
    public double Wants => (wanted + Known * Wanted) / (falls + Known);

    /// <summary>So much fell on a bed, and so much it took.</summary>
    public void Fall(int water, int taken)
    {
        (offered, drunk) = (offered + water, drunk + taken);
        falls++;
        if (taken == water) wanted++;
    }

    public void Pass(float seconds)
    {
        float left = MathF.Exp(-seconds / Memory);
        (offered, drunk, falls, wanted) = (offered * left, drunk * left, falls * left, wanted * left);
    }
}
