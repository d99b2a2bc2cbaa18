namespace Varnholt.Desktop;

/// <summary>
/// How long each frame lasts for the game. Pictures appear at the screen's steady beat, but the program notices each a
/// little early or late; movements that followed those moments would tremble.
/// </summary>
sealed class Pace(int picturesPerSecond)
{
    const double Frame = 1 / 60.0;

    readonly double shortest = .75 / picturesPerSecond;
    double last = -1, beat = 1.0 / picturesPerSecond, debt;
    int hurried;

    /// <summary>Seconds for the next frame, from the seconds that a clock shows.</summary>
    public float Next(double now)
    {
        double passed = last < 0 ? Frame : now - last;
        last = now;
        if (Math.Abs(passed - beat) < beat * .25) beat += (passed - beat) * .02;
        double beats = Math.Round(passed / beat);
        double steady = beats is >= 1 and <= 3 && Math.Abs(passed - beats * beat) < beat * .4 ? beats * beat : passed;
        debt += passed - steady;
        double back = Math.Clamp(debt * .05, -.0005, .0005);      // no second is lost or won in the long run
        debt -= back;
        return (float)(steady + back);
    }

    /// <summary>
    /// Seconds to wait before the next frame. The screen itself holds the program back; where it does not (no such screen,
    /// or a driver told otherwise), frames would come by the thousand.
    /// </summary>
    public double Rest(double now)
    {
        double passed = now - last;
        if (hurried < 10) hurried = passed < shortest ? hurried + 1 : 0;
        return hurried < 10 ? 0 : Frame - passed;
    }
}
