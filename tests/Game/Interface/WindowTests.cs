namespace Varnholt.Tests;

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
            Assert.False(windows.GetWindow(id)!.UITransform!.FindDeep("E_CloseButton")?.Get<Button>() is { IsHeard: false }, $"{key}: nobody hears its close button");
        }
    }
}
