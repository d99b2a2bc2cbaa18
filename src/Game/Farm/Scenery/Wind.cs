namespace Varnholt;

/// <summary>
/// Bends plants round their feet, in waves that cross the farm. It only moves what is in sight, and nothing in the game
/// depends on it.
/// </summary>
sealed class Wind : Component, IUpdate
{
    /// <summary>As far as the tallest plant reaches into the picture from below, and the widest from the side.</summary>
    const float Margin = 4;

    readonly List<(Node Thing, Vector2 Foot, float Give)> things = [];

    /// <param name="give">How far the top of a thing as high as a unit of the farm goes at the most.</param>
    public void Blow(Node thing, float give) => things.Add((thing, thing.WorldPosition, give));

    public void Update(float seconds)
    {
        var sight = Stage.View.FarmInSight;
        float time = (float)(Stage.Seconds % 3600);
        foreach (var (thing, foot, give) in things)
        {
            if (!thing.Shown || foot.X < sight.Left - Margin || foot.X > sight.Right + Margin || foot.Y < sight.Bottom - Margin
                || foot.Y > sight.Top) continue;
            float lean = give * Strength(foot, time);
            thing.Nudge = new Affine(1, 0, lean, 1, 0, 0);
        }
    }

    /// <summary>From -1 to 1: a gust that runs over the farm, and leaves that never rest quite.</summary>
    static float Strength(Vector2 at, float time)
    {
        float gust = MathF.Sin(time * .9f - at.X * .22f + at.Y * .09f);
        return .25f * gust * (1 + gust) + .5f * MathF.Sin(time * 2.3f - at.X * .9f + at.Y * .7f) * (.45f + .55f * gust * gust);
    }
}
