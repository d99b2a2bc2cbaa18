namespace Varnholt;

/// <summary>
/// Saves know quests by their number alone. When the chain was given a new order, a number may ask for something else than it
/// did on an older farm: there it begins anew, and what had been finished is found again under its new number.
/// </summary>
static class QuestRenumbering
{
    /// <param name="chain">All quests of the table, in their order.</param>
    /// <returns>Whether there was anything to do.</returns>
    public static bool Follow(List<Quest> chain)
    {
        var changed = chain.Where(quest => quest.isStart && !quest.IsAbout(quest.param, quest.progress, quest.isFinish)).ToList();
        var finished = changed.Where(quest => quest.isFinish).Select(quest => (quest.param, quest.progress)).ToList();
        foreach (var quest in changed) (quest.isStart, quest.isFinish, quest.param, quest.progress) = (false, false, 0, 0);
        foreach (var quest in chain.Where(quest => !quest.isStart))
        {
            int found = finished.FindIndex(old => quest.IsAbout(old.param, old.progress, finished: true));
            if (found < 0) continue;
            quest.param = finished[found].param;
            quest.Finish();
            finished.RemoveAt(found);
        }
        return changed.Count > 0;
    }

    /// <summary>What a quest was about shows in the crop or bed that counted and, once it is finished, in how much was done.</summary>
    static bool IsAbout(this Quest self, int param, double progress, bool finished)
    {
        var row = self.DocData!;
        bool same = row.Type switch
        {
            QuestType.HarvestFruit when row.Param == 0 => param != 0,
            QuestType.HarvestFruit or QuestType.Upgrade or QuestType.Unlock => param == row.Param,
            _ => param == 0,
        };
        if (!finished) return same && progress <= row.Count;
        return same && (param == 0 ? progress == row.Count : progress >= row.Count);
    }

    static void Finish(this Quest self)
    {
        self.isStart = self.isFinish = true;
        self.progress = self.DocData!.Count;
    }

    /// <summary>Quests that were put in between, before the place that the farm has reached, do not ask for what it did long ago.</summary>
    public static void SkipDone(QuestComponent quests)
    {
        var chain = quests.InOrder();
        foreach (var quest in chain.Take(chain.FindLastIndex(quest => quest.isFinish) + 1))
            if (!quest.isFinish && quest.Done(quests.DomainScene()) >= quest.DocData!.Count && quests.availableList.Remove(quest)) quest.Finish();
    }
}
