namespace Varnholt;

/// <summary>Whoever has done all that was asked is thanked: ring by ring the crops of the farm hop, and Marta says so.</summary>
static class LastQuest
{
    /// <summary>Milliseconds from one ring to the next, and how often the cheer goes round.</summary>
    const int Apart = 140, Cheers = 3;

    [Event]
    public static async Task QuestFinishEventCheer(EntityScene scene, QuestFinishEvent a)
    {
        if (QuestHelper.GetCurQuest(scene) != null) return;
        scene.Answer(new("star", L10NHelper.Text("quest/all")) { FromMarta = true });
        AudioHelper.Play("s_win");
        var rings = WorldHelper.GetCurrentWorld(scene).GetComponent<ProductionLineComponent>().producerDic.Values
            .Where(static bed => bed.IsAvailable()).GroupBy(static bed => bed.DocData.InLap).OrderBy(static ring => ring.Key).ToList();
        for (int cheer = 0; cheer < Cheers; cheer++)
            foreach (var ring in rings)
            {
                foreach (var plant in ring.Select(Plant).Distinct()) plant.Play("hop");
                await TimeScaleComponent.Instance.UnscaleTimerComponent.WaitAsync(Apart);
                if (scene.IsDisposed) return;
            }
    }

    /// <summary>Where a giant grows, both beds of its line bear that.</summary>
    static Animator Plant(Producer bed) =>
        bed.GetProductionLine.IsUnlockBigFruit() ? bed.GetProductionLine.GetComponent<BigFruit>().GetComponent<BigFruitView>().tweenAnimation : bed.GetComponent<ProducerView>().tweenAnimation;
}
