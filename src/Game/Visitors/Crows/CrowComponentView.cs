namespace Varnholt;

/// <summary>Where crows come from, where they land and where they go.</summary>
sealed class CrowComponentView : Entity, IAwake
{
    public CrowComponent data;
    [Bind("出生点")] public Node spawnPoint;
    [Bind("落地点")] public Node getPoint;
    [Bind("离开点")] public Node levelPoint;
}

static class CrowComponentViewSystem
{
    /// <summary>Around the finger, in units of the farm.</summary>
    const float Reach = .5f;

    [Load] public static void Load(this CrowComponentView self, Node place) => self.data = self.GetParent<CrowComponent>();

    static async Task Spawn(this CrowComponentView self)
    {
        foreach (var crow in self.data.list.ToArray()) await crow.AddComponent<CrowView>().Load(self);
        self.RefreshGuide();
    }

    /// <summary>Until the player has chased one away, a finger points to the first.</summary>
    static void RefreshGuide(this CrowComponentView self)
    {
        if (self.data.list.FirstOrDefault() is { isLevel: false } first && !self.DomainScene().GetComponent<GameStatsComponent>().GetBool(GameStatsType.HasClickCrow))
            first.GetComponent<CrowView>()?.ShowGuild();
    }

    [Event]
    public static async Task CrowComponentSpawnEventViewRefresh(EntityScene scene, CrowComponentSpawnEvent a)
    {
        a.data.GetComponent<CrowComponentView>()?.Spawn().Forget();
        scene.GetComponent<AudioPlayerViewComponent>()?.PlaySound("s_crow");
        if (a.data.count == 1) await scene.GetComponent<UIComponent>().ShowOnce<UICrow>(GameStatsType.HasSeenCrows);
    }

    static readonly Collider[] stroked = new Collider[10];

    /// <summary>A finger that strokes over crows scares them; a window over the farm shields them.</summary>
    [Event]
    public static void TouchFingerMoveEventCrowViewAction(EntityScene scene, TouchFingerMoveEvent a)
    {
        var stage = Global.Instance.Stage;
        int found = stage.Physics.Overlap(stage.View.WindowToFarm(a.screenPosition), Reach, LayerName.fingerMove, stroked);
        if (found == 0 || scene.GetComponent<UIComponent>().IsFarmCovered()) return;
        for (int i = 0; i < found; i++)
            if (SceneObjectEntityIdComponent.EntityOf(stroked[i].Node) is Crow crow) crow.GetComponent<CrowView>()?.OnClick();
    }
}
