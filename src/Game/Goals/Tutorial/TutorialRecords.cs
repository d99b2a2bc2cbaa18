namespace Varnholt;

class DocGuideConfig : ConfigRecord
{
    [RefersTo<TbGuide>] public readonly int GuideFirstId;
}
sealed class TbGuideConfig : DocGuideConfig;

/// <summary>A step of the tutorial; the numbers have fixed meanings in code.</summary>
class DocGuide : ConfigRecord
{
    public readonly int Id;
    [Next] public readonly int NextId;
    [Text] public readonly string Desc;
    [RefersTo<TbGuide>] public readonly int LoadId; // where a restart goes on: what that step waits for must still be able to happen
    [Sprite] public readonly string Icon;
}
sealed class TbGuide : MapTable<int, DocGuide>;
