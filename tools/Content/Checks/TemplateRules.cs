using Varnholt.Engine;

namespace Varnholt.Content;

static class TemplateRules
{
    public static void AllCanBeMade(AssetStore assets, Mistakes mistakes)
    {
        foreach (string error in new TemplateCheck(assets).Unreadable()) mistakes.Add("templates", error);
    }
}
