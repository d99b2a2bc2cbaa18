namespace Varnholt;

/// <summary>
/// Saves know quests by their number alone. When the chain was given a new order, a number may ask for something else than it
/// did on an older farm: there it begins anew, and what had been finished or begun is found again under its new number.
/// </summary>
static class QuestRenumbering
{
    /// <summary>Once the whole farm has been loaded: several quests look alike in a save, and what the farm has tells them apart.</summary>
    public static void Follow(QuestComponent quests)
    {
        var (scene, chain) = (quests.DomainScene(), quests.InOrder());
        var changed = chain.Where(static quest => quest.isStart && !quest.IsAbout(quest.param, quest.progress, quest.isFinish)).ToList();
        // It asks for less now. Where those beside it are what they were it has not moved: else a later one that looks like it would be taken for it, and all in between for done.
        foreach (var quest in changed.Where(quest => quest.HasDoneMore() && !changed.Exists(other => Math.Abs(other.configId - quest.configId) == 1)).ToList())
        {
            quest.progress = quest.DocData!.Count;
            changed.Remove(quest);
        }
        if (changed.Count == 0) return;
        changed.AddRange(chain.Where(quest => quest.isStart && !quest.isFinish && (quest.progress == 0 || quest.param == 0) && !changed.Contains(quest)));      // without a crop or bed a number alone does not tell what it was about
        var finished = changed.Where(quest => quest.isFinish).Select(quest => (quest.param, quest.progress)).ToList();
        var begun = changed.Where(quest => !quest.isFinish && quest.progress > 0).Select(quest => (quest.param, quest.progress)).ToList();
        foreach (var quest in changed) (quest.isStart, quest.isFinish, quest.param, quest.progress) = (false, false, 0, 0);
        // Those that asked for just as much come first.
        foreach (bool exactly in (bool[])[true, false])
            foreach (var quest in chain.Where(quest => !quest.isStart))
            {
                int found = finished.FindIndex(old => quest.IsAbout(old.param, old.progress, finished: true) && (!exactly || old.progress == quest.DocData!.Count));
                if (found < 0) continue;
                (quest.param, quest.progress) = finished[found];
                if (quest.IsDone(scene)) { quest.Finish(); finished.RemoveAt(found); }
                else (quest.param, quest.progress) = (0, 0);
            }
        // What was put in between, before the place that the farm has reached, does not ask for what it did long ago: nor for a few hundred carrots on a grown farm.
        foreach (var quest in chain.Take(chain.FindLastIndex(quest => quest.isFinish) + 1))
            if (!quest.isStart && (quest.CountsFromItsTurn() || quest.IsDone(scene))) quest.Finish();
        quests.ListAvailable();
        foreach (var (param, progress) in begun)
            if (quests.availableList.Find(quest => !quest.isStart && quest.IsAbout(param, progress, finished: false)) is { } same) same.progress = progress;
    }

    static bool HasDoneMore(this Quest self) => self.param == 0 && self.DocData!.Param == 0 && self.progress > self.DocData.Count;

    static bool CountsFromItsTurn(this Quest self) => self.DocData!.Type is QuestType.HarvestFruit or QuestType.Market or QuestType.GetStar or QuestType.Package or QuestType.Research or QuestType.Income;

    static bool IsDone(this Quest self, EntityScene scene) => self.Done(scene) >= self.DocData!.Count;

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
        var row = self.DocData!;
        self.isStart = self.isFinish = true;
        self.progress = row.Count;
        if (row.Param != 0) self.param = row.Param;      // else the next start would take it for another one
    }
}
