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
    [RefersTo<TbGuide>(orNone: true)] public readonly int LoadId; // where a restart goes on; 0: the tutorial is over then
    [Sprite] public readonly string Icon;
}
sealed class TbGuide : MapTable<int, DocGuide>;
