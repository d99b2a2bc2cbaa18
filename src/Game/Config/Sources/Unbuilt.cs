namespace Varnholt;

/// <summary>
/// assets/config/Unbuilt.tsv names the features that cannot be played yet. Until their lines are gone, their gates stay shut and
/// quests of their kinds are left out, so that no player is sent where nothing is.
/// </summary>
sealed class Unbuilt
{
    readonly HashSet<int> gates = [];
    readonly HashSet<QuestType> quests = [];

    /// <summary>Templates that come with these features.</summary>
    public HashSet<string> Templates { get; } = [];

    public Unbuilt(string file)
    {
        foreach (var row in SourceTable.Read(file))
        {
            gates.UnionWith(RecordSource.Items(row["Gates"].Text).Select(int.Parse));
            quests.UnionWith(RecordSource.Items(row["Quests"].Text).Select(Enum.Parse<QuestType>));
            Templates.UnionWith(RecordSource.Items(row["Templates"].Text));
        }
    }

    public void LeaveOut(ConfigSources sources)
    {
        foreach (var gate in sources["TbFeature"].Cast<DocFeature>())
            if (gates.Contains(gate.Id)) Set(gate, nameof(DocFeature.ActiveValue), int.MaxValue);
        sources["TbDailyQuest"].RemoveAll(quest => quests.Contains(((DocDailyQuest)quest).Type));

        // The chain closes over the gaps.
        var chain = sources["TbQuest"];
        var next = chain.Cast<DocQuest>().ToDictionary(quest => quest.Id);
        int Playable(int id) => next.TryGetValue(id, out var quest) && quests.Contains(quest.Type) ? Playable(quest.NextId) : id;
        foreach (var quest in next.Values) Set(quest, nameof(DocQuest.NextId), Playable(quest.NextId));
        var config = (TbQuestConfig)sources["TbQuestConfig"][0];
        Set(config, nameof(config.FirstQuest), Playable(config.FirstQuest));
        chain.RemoveAll(quest => quests.Contains(((DocQuest)quest).Type));
    }

    static void Set(ConfigRecord record, string field, object value) => record.GetType().GetField(field)!.SetValue(record, value);
}
