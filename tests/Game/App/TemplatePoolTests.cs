namespace Varnholt.Tests.App;

public class TemplatePoolTests
{
    [Fact]
    public void An_instance_has_one_user_at_a_time()
    {
        var assets = new AssetStore();
        assets.Templates.Add("Coin", "Coin.xml", """<box at="3 4" size="10 10"/>""");
        using var host = new GameHost(new() { Assets = assets });
        var pools = host.Scene.GetComponent<TemplatePoolContainer>();
        var purse = Global.Instance.uiOtherRoot;
        Node Fetch() => pools.FetchAsync("Coin", purse).Result;

        var coin = Fetch();
        Assert.Equal(Vector2.Zero, coin.Position);
        pools.Recycle(coin);
        pools.Recycle(coin);
        Assert.False(coin.Shown);

        var (first, second) = (Fetch(), Fetch());
        Assert.Same(coin, first);
        Assert.NotSame(first, second);
        Assert.True(first.Shown && first.Parent == purse);

        pools.Recycle(second);
        second.Destroy();
        Assert.False(Fetch().IsDestroyed);
    }
}
