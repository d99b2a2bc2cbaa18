using System.Reflection;
using Varnholt.Engine;

namespace Varnholt.Content;

static class CodeRules
{
    /// <summary>Still to be written; a line goes when its thing comes.</summary>
    static readonly HashSet<string> Owed =
    [
        "GuideUI", "GuideUIThreeD", "GuideArrow", "3DCanvas", "洒水车厢", "收割车厢",
        "通用/广告票按钮", "通用/免费",
    ];

    /// <summary>The constants of ResourcesPathWrap name pictures, templates, clips and sounds alike.</summary>
    public static void KeysInCodeAreThere(AssetStore assets, Mistakes mistakes)
    {
        foreach (var constant in typeof(ResourcesPathWrap).GetFields(BindingFlags.Public | BindingFlags.Static))
        {
            string key = (string)constant.GetRawConstantValue()!;
            if (Owed.Contains(key) || assets.HasSprite(key) || assets.Templates.Has(key) || assets.Keys("clips").Any(file => assets.Clips.Get(file).Has(key)) || assets.HasFile("audio", key)) continue;
            mistakes.Add($"{nameof(ResourcesPathWrap)}.{constant.Name}: error VC2: no picture, template, clip or sound has the key '{key}'");
        }
    }
}
