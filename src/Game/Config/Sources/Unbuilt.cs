namespace Varnholt;

/// <summary>A feature that cannot be played yet.</summary>
sealed class UnbuiltFeature : ConfigRecord
{
    public readonly string Feature;
    public readonly int[] Gates; // rows of TbFeature
    public readonly QuestType[] Quests;
    public readonly string[] Templates; // those that come with it
}

/// <summary>
/// assets/config/Unbuilt.tsv names the features that cannot be played yet. Until their lines are gone, their gates stay shut and
/// quests of their kinds are left out, so that no player is sent where nothing is.
/// </summary>
sealed class Unbuilt(string file)
{
    readonly UnbuiltFeature[] features = [.. SourceTable.Read(file).Select(row => (UnbuiltFeature)RecordSource.Record(typeof(UnbuiltFeature), row))];

    public HashSet<string> Templates => [.. features.SelectMany(feature => feature.Templates)];

    public void LeaveOut(ConfigSources sources)
    {
        var gates = sources["TbFeature"].Cast<DocFeature>().ToDictionary(gate => gate.Id);
        foreach (int gate in features.SelectMany(feature => feature.Gates))
            Set(gates.GetValueOrDefault(gate) ?? throw new ConfigSourceError(file, 1, $"TbFeature has no gate {gate}"), nameof(DocFeature.ActiveValue), int.MaxValue);

        var quests = features.SelectMany(feature => feature.Quests).ToHashSet();
        sources["TbDailyQuest"].RemoveAll(quest => quests.Contains(((DocDailyQuest)quest).Type));
        // The chain closes over the gaps.
        var chain = sources["TbQuest"].Cast<DocQuest>().ToDictionary(quest => quest.Id);
        int Playable(int id) => chain.TryGetValue(id, out var quest) && quests.Contains(quest.Type) ? Playable(quest.NextId) : id;
        foreach (var quest in chain.Values) Set(quest, nameof(DocQuest.NextId), Playable(quest.NextId));
        var config = (TbQuestConfig)sources["TbQuestConfig"][0];
        Set(config, nameof(config.FirstQuest), Playable(config.FirstQuest));
        sources["TbQuest"].RemoveAll(quest => quests.Contains(((DocQuest)quest).Type));
    }

    static void Set(ConfigRecord record, string field, object value) => record.GetType().GetField(field)!.SetValue(record, value);
}
