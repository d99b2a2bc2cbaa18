using Varnholt.Desktop;

namespace Varnholt.Tests;

public class ScenePageTests
{
    /// <summary>They fill in widgets by the names of their objects, which change.</summary>
    [Fact]
    public void Every_page_that_shows_widgets_with_contents_can_be_opened()
    {
        var assets = AssetStore.Load(AssetStore.FindFolder(), half: true);      // of its own: the pages are added to its templates
        var faults = WidgetScene.Pages.Select(page => Record.Exception(() => WidgetScene.Build(page, new Stage(assets)))?.Message)
            .OfType<string>().ToList();
        Assert.True(faults.Count == 0, string.Join("\n", faults));
    }
}
