namespace Varnholt;

/// <summary>Midnight takes what was done but not claimed. Who has something to claim in the evening is shown it, once.</summary>
static class DailyQuestEvening
{
    public static void Watch(DailyQuestComponent quests) => TimeScaleComponent.Instance.UnscaleTimerComponent.NewRepeatedTimer(TimeHelper.Minute, TimerInvokeType.DailyQuestEvening, quests);

    [Invoke(TimerInvokeType.DailyQuestEvening)]
    public static void DailyQuestEveningTimer(DailyQuestComponent self)
    {
        var now = TimeHelper.DateTimeNow;
        if (now.Hour >= Config.TbQuestConfig.DailyQuestEvening && self.reminded != now.Date && self.IsActive() && Endangered(self) != null) Show(self).Forget();
    }

    /// <summary>The set that begins anew tonight and holds something to claim.</summary>
    static DailyQuestType? Endangered(DailyQuestComponent quests)
    {
        if (quests.HasCanFinish(DailyQuestType.Daily)) return DailyQuestType.Daily;
        return TimeHelper.DateTimeNow.DayOfWeek == DayOfWeek.Sunday && quests.HasCanFinish(DailyQuestType.Weekly) ? DailyQuestType.Weekly : null;
    }

    static async Task Show(DailyQuestComponent quests)
    {
        quests.reminded = TimeHelper.DateTimeNow.Date;
        await quests.DomainScene().GetComponent<UIComponent>().ShowInTurn<UIDailyQuest>(wanted: () => Endangered(quests) != null);
        if (Endangered(quests) is { } set) UIHelper.Visible<UIDailyQuest>()?.Turn(set);
    }
}
