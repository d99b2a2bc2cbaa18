namespace Varnholt.Engine.Tests;

public class NodeTests
{
    readonly Stage stage = new(new AssetStore());

    [Fact]
    public void A_node_keeps_its_place_in_the_world_when_it_is_asked_to()
    {
        var turned = new Node("turned", stage.Root) { Position = new(3, 4), Rotation = 90, Scale = new(2) };
        var child = new Node("child", stage.Root) { Position = new(1, 1), Rotation = 30 };
        child.SetParent(turned, keepWorld: true);
        Assert.Equal(new Vector2(1, 1), Rounded(child.WorldPosition));
        Assert.Equal(30, child.WorldRotation, 3);
        Assert.Equal(new Vector2(-1.5f, 1), Rounded(child.Position));
    }

    [Fact]
    public void Components_wake_once_and_follow_every_switch_above_them()
    {
        var log = new List<string>();
        var top = new Node("top", stage.Root) { Active = false };
        var leaf = new Node("leaf", top);
        leaf.Add(new Talker(log));
        Assert.Empty(log);
        top.Active = true;
        top.Active = false;
        top.Active = true;
        top.Destroy();
        top.Destroy();
        Assert.Equal(["awake", "enable", "disable", "enable", "disable", "destroy"], log);
        Assert.False(leaf.IsLive());
    }

    [Fact]
    public void A_path_wins_over_a_deeper_name()
    {
        var a = new Node("a", stage.Root);
        var deep = new Node("x", new Node("b", a));
        Assert.Same(deep, a.FindDeep("x"));
        var near = new Node("x", a);
        Assert.Same(near, a.FindDeep("x"));
        Assert.Same(deep, a.FindDeep("b/x"));
        Assert.Null(a.Find("b/y"));
    }

    static Vector2 Rounded(Vector2 v) => new(MathF.Round(v.X, 3), MathF.Round(v.Y, 3));

    sealed class Talker(List<string> log) : Component
    {
        protected internal override void OnAwake() => log.Add("awake");
        protected internal override void OnEnable() => log.Add("enable");
        protected internal override void OnDisable() => log.Add("disable");
        protected internal override void OnDestroy() => log.Add("destroy");
    }
}
