namespace Varnholt.Player;

/// <summary>What became of a quest. Times are minutes of play.</summary>
sealed record QuestEntry(int Id, string Text, double Asked)
{
    /// <summary>How long ago it had been done when it was asked; less than nothing if it had not.</summary>
    public double DoneBefore { get; init; } = -1;
    /// <summary>Done and claimed.</summary>
    public double? Claimed { get; set; }
    /// <summary>For how long nothing that the player could do would have brought it further.</summary>
    public double Hopeless { get; set; }
}

/// <summary>Follows the main quests.</summary>
sealed class QuestDiary
{
    readonly Dictionary<int, double> doneSince = [];
    double lastLook;

    public readonly List<QuestEntry> Entries = [];

    public void Look(EntityScene scene, double minute)
    {
        foreach (var quest in scene.GetComponent<QuestComponent>().availableList)
            if (quest.Done() >= quest.DocData!.Count) doneSince.TryAdd(quest.configId, minute);
        var current = QuestHelper.GetCurQuest(scene);
        if (Entries is [.., { Claimed: null } last] && last.Id != current?.configId) last.Claimed = minute;
        if (current != null && Entries.All(entry => entry.Id != current.configId))
            Entries.Add(new(current.configId, L10NHelper.Text(current.DocData!.Info), minute)
            {
                DoneBefore = current.IsMax() && doneSince.TryGetValue(current.configId, out double since) ? minute - since : -1
            });
        if (current != null && !current.IsMax() && !CanBeDone(current, scene)) Entries[^1].Hopeless += minute - lastLook;
        lastLook = minute;
    }

    static bool CanBeDone(Quest quest, EntityScene scene)
    {
        var (farm, row) = (WorldHelper.GetCurrentWorld(scene), quest.DocData!);
        var (lines, hub) = (farm.GetComponent<ProductionLineComponent>(), farm.GetComponent<RotaryStickComponent>());
        return row.Type switch
        {
            QuestType.Unlock => lines.GetProducer(quest.param)!.IsInLap(),
            QuestType.Upgrade => lines.GetProducer(quest.param) is { } bed && bed.IsUnlock() && row.Count <= lines.GetNowMaxLevel(),
            QuestType.HarvestFruit => lines.producerDic.Values.Any(bed => bed.IsManualAvailable() && bed.DocItem?.Id == quest.param),
            // Weeds find only ground that is open and not in use.
            QuestType.HarvestGrass => lines.producerDic.Values.Any(bed => bed.IsInLap() && !bed.IsAvailable()),
            QuestType.UpgradeHarvest => hub.CanAddHarvestLength(),
            _ => Config.TbFeature.GetOrDefault(QuestOrder.Gate(Config, row)) is not { } gate
                || lines.producerDic.Values.Any(bed => bed.IsManualAvailable()
                && gate.Opens(bed.GetProductionLine.DocData.Id, bed.GetLevel())),
        };
    }
}
