namespace Varnholt;

/// <summary>Midnight takes what was done but not claimed. Who has something to claim in the evening is shown it, once.</summary>
static class DailyQuestEvening
{
    public static void Watch(DailyQuestComponent quests) => TimeScaleComponent.Instance.UnscaleTimerComponent.NewRepeatedTimer(TimeHelper.Minute, TimerInvokeType.DailyQuestEvening, quests);

    [Invoke(TimerInvokeType.DailyQuestEvening)]
    public static void DailyQuestEveningTimer(DailyQuestComponent self)
    {
        var now = TimeHelper.DateTimeNow;
        if (now.Hour >= Config.TbQuestConfig.DailyQuestEvening && self.reminded != now.Date && self.IsActive() && Endangered(self)) Show(self).Forget();
    }

    /// <summary>A set that begins anew tonight holds something to claim.</summary>
    static bool Endangered(DailyQuestComponent quests) =>
        quests.HasCanFinish(DailyQuestType.Daily) || TimeHelper.DateTimeNow.DayOfWeek == DayOfWeek.Sunday && quests.HasCanFinish(DailyQuestType.Weekly);

    static Task Show(DailyQuestComponent quests)
    {
        quests.reminded = TimeHelper.DateTimeNow.Date;
        return quests.DomainScene().GetComponent<UIComponent>().ShowInTurn<UIDailyQuest>(wanted: () => Endangered(quests));
    }
}
