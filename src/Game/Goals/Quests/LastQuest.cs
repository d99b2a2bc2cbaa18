namespace Varnholt;

/// <summary>Whoever has done all that was asked is thanked: the farm cheers, and Marta says so.</summary>
static class LastQuest
{
    [Event]
    public static async Task QuestFinishEventCheer(EntityScene scene, QuestFinishEvent a)
    {
        if (QuestHelper.GetCurQuest(scene) != null) return;
        scene.Answer(new("star", L10NHelper.Text("quest/all")) { FromMarta = true });
        await Cheer.Play(scene);
    }
}
