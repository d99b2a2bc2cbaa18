namespace Varnholt;

/// <summary>
/// A new ring of beds is the greatest reward of the first hours, so it is shown: the camera draws back to the whole wheel, the fence
/// widens over the meadow, the beds rise one after the other, and the arms of the sprinkler reach out for them.
/// </summary>
static class NewRing
{
    /// <summary>Seconds: the camera's way, from one bed to the next, of each bed, and of the arms.</summary>
    const float DrawsBack = .6f, Apart = .07f, Rises = .4f, ReachesOut = .4f;
    /// <summary>Each bed sounds a step higher than the one before; in semitones.</summary>
    static readonly int[] steps = [-12, -10, -8, -5, -3, 0, 2, 4, 7, 9];

    [Event(6)]
    public static async Task ProductionLineAddLapShowRing(EntityScene scene, ProductionLineAddLap a)
    {
        var (world, ring) = (a.data.GetParent<World>(), a.data.nowUnlockLaps);
        var farm = world.GetComponent<WorldView>();
        var carts = world.GetComponent<CashierCounterComponent>().GetComponent<CashierCounterComponentView>();
        if (farm.templateObjTransform!.Find($"环境/from/ring_{ring}") == null)      // further out the plow brings them
        {
            carts?.RefreshSheds();
            return;
        }
        var beds = a.data.producerDic.Values.Where(bed => bed.DocData.InLap == ring).Select(bed => bed.GetComponent<ProducerView>())
            .ToList();
        var arms = world.GetComponent<RotaryStickComponent>().rotaryStickSprinkle.Select(arm => arm.GetComponent<RotaryStickView>().root)
            .ToList();
        float inner = RotaryStickViewSystem.Reach(ring - 1) / RotaryStickViewSystem.Reach(ring);
        var fence = farm.templateObjTransform.Child("环境/栅栏").Get<Fence>()!;
        fence.Enclose(ring - 1);
        var meadow = new[] { "环境/until", "环境/fenced/until" }.Select(place => farm.templateObjTransform.Find($"{place}/ring_{ring}"))
            .OfType<Node>().ToList();
        foreach (var group in meadow) group.Active = true;
        foreach (var bed in beds) bed.Bury();
        foreach (var arm in arms) arm.Scale = new(inner, 1);

        await scene.GetComponent<WorldComponent>().GetComponent<WorldComponentView>().show.AddInTurn(scene, Play);

        async Task Play(FarmShow show)
        {
            farm.RefreshCameraMoveRange(isLoad: false, move: true);
            show.StayHere();
            foreach (var plant in meadow.SelectMany(group => group.Children)) plant.ScaleTo(Vector2.Zero, DrawsBack);
            fence.Enclose(ring, DrawsBack + Rises);
            carts?.RefreshSheds();
            await FarmShow.Wait(DrawsBack);
            foreach (var group in meadow) group.Active = false;
            for (int i = 0; i < beds.Count; i++)
            {
                beds[i].Rise(Rises);
                scene.GetComponent<AudioPlayerViewComponent>().PlaySound(SoundKey.Grow, pitch: steps[i % steps.Length] / 12f);
                await FarmShow.Wait(Apart);
            }
            await FarmShow.Wait(Rises);
            AudioHelper.Play(SoundKey.Win);
            foreach (var arm in arms) arm.ScaleTo(Vector2.One, ReachesOut, Ease.OutBack);
            await FarmShow.Wait(ReachesOut);
        }
    }
}
