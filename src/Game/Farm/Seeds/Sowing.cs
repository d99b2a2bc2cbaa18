namespace Varnholt;

/// <summary>A seed has been chosen: it leaves the window and lands on the beds. Large enough to be seen from high above the farm.</summary>
static class Sowing
{
    const int Packets = 5;
    /// <summary>Seconds until the first and the last packet land.</summary>
    static readonly Span flight = new(.5f, .8f);

    /// <param name="from">Where the seed lay, on the screen.</param>
    public static void Show(IEnumerable<Producer> beds, Vector2 from)
    {
        AudioHelper.Play(SoundKey.Seed);
        foreach (var plot in beds.ToList())
        {
            if (plot.GetComponent<ProducerView>() is { } bed) Land(bed, from).Forget();
        }
    }

    static async Task Land(ProducerView bed, Vector2 from)
    {
        var layer = UIComponentSystem.GetTargetRoot(UIWindowType.PopUp);
        var place = new Node("landing", layer) { WorldPosition = UIUtil.BeforeFarm(bed.flyTransform.WorldPosition) };
        await UIUtil.ShowParticle(bed.DomainScene(), typeof(UISeedSelect), from, place, Packets, PictureKey.IconSeed, flight);
        Effect.Burst(EffectKey.升级特效, layer, place.WorldPosition);
        place.Destroy();
        if (!bed.IsDisposed) bed.tweenAnimation.Play(StateKey.Hop);
    }
}
