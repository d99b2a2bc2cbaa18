namespace Varnholt;

/// <summary>A great moment: ring by ring the crops of the farm hop.</summary>
static class Cheer
{
    /// <summary>Milliseconds from one ring to the next, and how often the cheer goes round.</summary>
    const int Apart = 140, Times = 3;
    /// <summary>Seconds in which the camera draws back to all of the farm.</summary>
    const float DrawsBack = .6f;

    /// <summary>Nothing else catches the eye meanwhile, and the whole farm is in sight.</summary>
    /// <param name="stays">There is something new to look at, so it remains in sight.</param>
    public static Task Celebrate(WorldView farm, bool stays = false)
    {
        var scene = farm.DomainScene();
        return scene.GetComponent<WorldComponent>().GetComponent<WorldComponentView>().show.AddInTurn(scene, async show =>
        {
            farm.RefreshCameraMoveRange(isLoad: false, move: true);
            if (stays) show.StayHere();
            await FarmShow.Wait(DrawsBack);
            await Play(scene);
        });
    }

    public static async Task Play(EntityScene scene)
    {
        AudioHelper.Play(SoundKey.Win);
        var rings = WorldHelper.GetCurrentWorld(scene).GetComponent<ProductionLineComponent>().producerDic.Values
            .Where(static bed => bed.IsAvailable()).DistinctBy(Plant).GroupBy(static bed => bed.DocData.InLap)
            .OrderBy(static ring => ring.Key).ToList();
        for (int cheer = 0; cheer < Times; cheer++)
            foreach (var ring in rings)
            {
                // with few rings the next round would cut it short
                foreach (var plant in ring.Select(Plant)) if (!plant.Playing) plant.Play(StateKey.Hop);
                await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync(Apart);
                if (scene.IsDisposed) return;
            }
    }

    /// <summary>Where a giant grows, all beds of its line bear that.</summary>
    static Animator Plant(Producer bed) =>
        bed.GetProductionLine.IsUnlockBigFruit()
            ? bed.GetProductionLine.GetComponent<BigFruit>().GetComponent<BigFruitView>().tweenAnimation
            : bed.GetComponent<ProducerView>().tweenAnimation;
}
