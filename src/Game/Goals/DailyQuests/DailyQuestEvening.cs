namespace Varnholt;

/// <summary>Midnight takes what was done but not claimed. Who has something to claim in the evening is told, once: a window would come between a button and the hand.</summary>
static class DailyQuestEvening
{
    public static void Watch(DailyQuestComponent quests) => TimeScaleComponent.Instance.UnscaleTimerComponent.NewRepeatedTimer(TimeHelper.Minute, TimerInvokeType.DailyQuestEvening, quests);

    [Invoke(TimerInvokeType.DailyQuestEvening)]
    public static void DailyQuestEveningTimer(DailyQuestComponent self)
    {
        var now = TimeHelper.DateTimeNow;
        if (now.Hour >= Config.TbQuestConfig.DailyQuestEvening && self.reminded != now.Date && self.IsActive() && Endangered(self)) Remind(self);
    }

    /// <summary>A set that begins anew tonight holds something to claim.</summary>
    static bool Endangered(DailyQuestComponent quests) =>
        quests.HasCanFinish(DailyQuestType.Daily) || TimeHelper.DateTimeNow.DayOfWeek == DayOfWeek.Sunday && quests.HasCanFinish(DailyQuestType.Weekly);

    static void Remind(DailyQuestComponent quests)
    {
        quests.reminded = TimeHelper.DateTimeNow.Date;
        quests.DomainScene().Tell(new("icon_quests", L10NHelper.Text("daily/evening"), static () => UIHelper.Show<UIDailyQuest>(), () => Endangered(quests)));
    }
}
