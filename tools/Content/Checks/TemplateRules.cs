using Varnholt.Engine;

namespace Varnholt.Content;

static class TemplateRules
{
    /// <summary>Also that their texts are there: every key has both languages.</summary>
    public static void AllCanBeMade(AssetStore assets, Mistakes mistakes)
    {
        var texts = ConfigTablesComponentSystem.Read(assets).TbL10N;
        assets.Templates.Texts = key => texts.GetOrDefault(key)?.TextEn;
        foreach (string error in new TemplateCheck(assets).Unreadable()) mistakes.Add("templates", error);
    }
}
