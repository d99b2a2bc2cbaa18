namespace Varnholt;

/// <summary>Brings the player to where the current quest is done: a hand points there until the next press.</summary>
static class QuestWay
{
    public static void Show(ESQuestBar strip)
    {
        var (quest, farm) = (strip.quest!, WorldHelper.GetCurrentWorld(strip.DomainScene()));
        var kind = QuestKind.Of(quest.DocData!.Type);
        if (kind.Button?.Invoke(UIHelper.Get<UIMain>()!.View) is { Shown: true } button) Point(strip, EBeginnerGuideFingerType.UI, button);
        else if (kind.Place?.Invoke(farm, quest.param) is { Shown: true } place) Lead(strip, place);
        else UIUtil.Jump(strip.View.ESProgressBar.View.uiTransform);
    }

    static void Lead(ESQuestBar strip, Node place)
    {
        CameraHelper.MoveTo(strip.DomainScene(), place);
        Point(strip, EBeginnerGuideFingerType.UI3D, place);
    }

    static void Point(ESQuestBar strip, EBeginnerGuideFingerType type, Node place)
    {
        End(strip);
        GuideFinger.Show(strip, ref strip.way, wanted: true, type, place);
    }

    static void End(ESQuestBar strip)
    {
        strip.way?.Dispose();
        strip.way = null;
    }

    [Event(4)]
    public static void TouchFingerDownEventQuestWayEnd(EntityScene scene, TouchFingerDownEvent a)
    {
        if (UIHelper.Get<UIMain>() is { } main) End(main.View.ESQuestBar);
    }

    /// <summary>The plot with the cheapest level on the way to a star. None while all wait for another ring.</summary>
    public static Producer? NextStar(World farm) => farm.GetComponent<ProductionLineComponent>().producerDic.Values
        .Where(static bed => bed.IsManualAvailable() && bed.CanReachStar()).MinBy(static bed => bed.GetLevelUpCost().doubleValue);
}
