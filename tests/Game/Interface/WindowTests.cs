namespace Varnholt.Tests.Interface;

public sealed class WindowTests : IDisposable
{
    readonly PlayedFarm farm = new();
    public void Dispose() => farm.Dispose();

    [Fact]
    public void Every_window_finds_what_it_binds_and_can_be_closed()
    {
        var windows = farm.Scene.GetComponent<UIComponent>();
        foreach (var (id, key) in windows.windowIdPaths)
        {
            var error = Record.Exception(() => windows.Prepare(id));
            Assert.True(error == null, $"{key}: {error?.Message}");
            Assert.False(windows.GetWindow(id)!.UITransform!.FindDeep("E_CloseButton")?.Get<Button>() is { IsHeard: false },
                $"{key}: nobody hears its close button");
        }
    }

    [Fact]
    public void A_window_closed_for_good_is_made_anew_when_it_is_wanted_again()
    {
        var windows = farm.Scene.GetComponent<UIComponent>();
        UIHelper.Show<UISetting>();
        farm.Wait(1);
        var before = UIHelper.Visible<UISetting>()!.Window.UITransform!;
        windows.CloseWindow(typeof(UISetting));
        Assert.True(before.IsDestroyed);
        Assert.False(windows.IsFarmCovered());
        UIHelper.Show<UISetting>();
        farm.Wait(1);
        farm.Click(UIHelper.Visible<UISetting>()!.View.ESCloseBtn.View.E_CloseButton);
        Assert.Null(UIHelper.Visible<UISetting>());
    }
}
