namespace Varnholt.Tests;

/// <summary>What the build made of the assets, for tests that start the game.</summary>
static class TestContent
{
    public static readonly AssetStore Assets = AssetStore.Load(AssetStore.FindFolder(), half: true);
}
