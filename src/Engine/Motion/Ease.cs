/*
 * Turns the elapsed share of a movement, 0 to 1, into the share of the way covered; each curve
 * starts at 0 and ends at 1.
 */
namespace Varnholt.Engine;

/// <summary>How a movement starts and ends. Without a wish it is <see cref="OutQuad"/>.</summary>
public enum Ease { OutQuad, Linear, InQuad, InOutQuad, InOutSine, OutCirc, OutBack, InBack, OutBounce }

public static class Easing
{
    /// <summary>
    /// OutBack rises above 1 and InBack dips below 0 on the way, so results are not bound to that
    /// range.
    /// </summary>
    public static float Of(Ease ease, float t) => ease switch
    {
        Ease.Linear => t,
        Ease.InQuad => t * t,
        Ease.InOutQuad => t < .5f ? 2 * t * t : 1 - 2 * (1 - t) * (1 - t),
        Ease.InOutSine => .5f - .5f * MathF.Cos(MathF.PI * t),
        Ease.OutCirc => MathF.Sqrt(1 - (t - 1) * (t - 1)),
        Ease.OutBack => 1 + 2.70158f * Cube(t - 1) + 1.70158f * (t - 1) * (t - 1),
        Ease.InBack => 2.70158f * Cube(t) - 1.70158f * t * t,
        Ease.OutBounce => Bounce(t),
        _ => 1 - (1 - t) * (1 - t),
    };

    static float Cube(float t) => t * t * t;

    /// <summary>
    /// The later arms shift t to the middle of their parabola before squaring: at 2 / 2.75 the
    /// third gives 7.5625 * .00826 + .9375 = 1.
    /// </summary>
    static float Bounce(float t) => t switch
    {
        < 1 / 2.75f => 7.5625f * t * t,
        < 2 / 2.75f => 7.5625f * (t -= 1.5f / 2.75f) * t + .75f,
        < 2.5f / 2.75f => 7.5625f * (t -= 2.25f / 2.75f) * t + .9375f,
        _ => 7.5625f * (t -= 2.625f / 2.75f) * t + .984375f,
    };
}
