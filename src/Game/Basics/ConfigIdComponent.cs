namespace Varnholt;

/// <summary>Says which row of a config table its owner stands for, and which rows come before and after it in a chain.</summary>
[SaveTag(1010)]
sealed class ConfigIdComponent : Entity, IAwake<int>, ISerializeToEntity
{
    [SaveMember(1)] public int configId;
    [SaveMember] public int preConfigId;
    [SaveMember] public int nextConfigId;
}

static class ConfigIdComponentSystem
{
    [Awake] public static void ConfigIdComponentAwakeSystem(ConfigIdComponent self, int configId) => self.configId = configId;

    public static void SetPreConfigId(this ConfigIdComponent self, int id) => self.preConfigId = id;
    public static void SetNextConfigId(this ConfigIdComponent self, int id) => self.nextConfigId = id;
    public static int GetConfigId(this Entity owner) => owner.GetComponent<ConfigIdComponent>().configId;
}
