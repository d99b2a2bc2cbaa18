namespace Varnholt;

// What is new on the railway.

sealed class UITrainTrackStart : NoticeCard;

[AUIEvent(typeof(UITrainTrackStart), "UI_TrainTrackStart")]
sealed class UITrainTrackStartEventHandler : NoticeCardEventHandler<UITrainTrackStart>;

sealed class UITrainTrackComplete : NoticeCard;

[AUIEvent(typeof(UITrainTrackComplete), "UI_TrainTrackComplete")]
sealed class UITrainTrackCompleteEventHandler : NoticeCardEventHandler<UITrainTrackComplete>;

sealed class UIGetTrainHead : NoticeCard;

[AUIEvent(typeof(UIGetTrainHead), "UI_GetTrainHead")]
sealed class UIGetTrainHeadEventHandler : NoticeCardEventHandler<UIGetTrainHead>;

sealed class UIGetSprinklerCar : NoticeCard;

[AUIEvent(typeof(UIGetSprinklerCar), "UI_GetSprinklerCar")]
sealed class UIGetSprinklerCarEventHandler : NoticeCardEventHandler<UIGetSprinklerCar>;

sealed class UIGetHarvesterCar : NoticeCard;

[AUIEvent(typeof(UIGetHarvesterCar), "UI_GetHarvesterCar")]
sealed class UIGetHarvesterCarEventHandler : NoticeCardEventHandler<UIGetHarvesterCar>;

static class TrainCardEvents
{
    [Event]
    public static Task TrainComponentUnlockTrainTrackEventShowGetUI(EntityScene scene, TrainComponentUnlockTrainTrackEvent a) =>
        scene.GetComponent<UIComponent>().ShowWindow<UITrainTrackStart>();

    [Event(2)]
    public static Task TrainComponentFinishAvailableEventUITrainTrackCompleteShow(EntityScene scene, TrainComponentFinishAvailableEvent a)
    {
        a.data.GetComponent<TrainComponentView>()?.Refresh();
        return scene.GetComponent<UIComponent>().ShowOnce<UITrainTrackComplete>(GameStatsType.HasSeenTrack);
    }
}
