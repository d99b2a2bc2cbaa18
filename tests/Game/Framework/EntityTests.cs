namespace Varnholt.Tests.Framework;

public class EntityTests
{
    static readonly List<string> Story = [];

    sealed class Shed : Entity, IAwake, IDeserialize, IDestroy, ISerializeToEntity { public string Name = "shed"; }
    sealed class Door : Entity, IAwake, IDeserialize, IDestroy, ISerializeToEntity;
    sealed class Tool : Entity, IAwake<string>, IAwake<int>, IDeserialize, IDestroy, ISerializeToEntity { public string Name = "tool"; }

    static class Systems
    {
        [Awake] public static void ShedAwake(Shed self) => Story.Add("shed awake");
        [Awake] public static void ToolAwake(Tool self, string a) => Story.Add((self.Name = a) + " awake");
        [Deserialize]
        public static void ShedLoaded(Shed self)
        {
            Story.Add($"{self.Name} loaded");
            self.GetParent<Shed>()?.AddChild<Tool, string>("rake");      // a sibling that comes while the tree is walked
        }
        [Deserialize] public static void DoorLoaded(Door self) => Story.Add("door loaded");
        [Deserialize] public static void ToolLoaded(Tool self) => Story.Add($"{self.Name} loaded");
        [Destroy]
        public static void ShedGone(Shed self)
        {
            Story.Add($"{self.Name} gone, {self.Children.Count + self.Components.Count} members left, "
                + (self.Parent == null ? "no parent" : "parent known"));
            self.AddChild<Tool, string>("late tool");
        }
        [Destroy] public static void DoorGone(Door self) => Story.Add("door gone");
        [Destroy] public static void ToolGone(Tool self) => Story.Add($"{self.Name} gone");
    }

    static BareFramework Start()
    {
        Story.Clear();
        return new(typeof(Systems));
    }

    [Fact]
    public void A_tree_ends_from_the_bottom_up_and_takes_nothing_new_meanwhile()
    {
        using var framework = Start();
        var shed = framework.Scene.AddChild<Shed>();
        shed.AddComponent<Door>();
        shed.AddChild<Tool, string>("spade");
        long number = shed.InstanceId;
        Assert.Same(shed, Root.Instance.Get(number));

        shed.Dispose();
        shed.Dispose();

        Assert.Equal(["shed awake", "spade awake", "door gone", "spade gone", "shed gone, 0 members left, parent known"], Story);
        Assert.Contains("cant set parent because parent domain is null: Tool Shed", Assert.Single(framework.Errors));
        Assert.Null(Root.Instance.Get(number));
        Assert.Empty(framework.Scene.Children);
    }

    sealed class Fence : Entity, IAwake<string, int, bool, float> { public string Told = ""; }

    static class FenceSystem
    {
        [Awake]
        public static void FenceAwake(Fence self, string a, int b, bool c, float d) =>
            self.Told = FormattableString.Invariant($"{a} {b} {c} {d}");
    }

    [Fact]
    public void Four_arguments_reach_a_new_child_and_a_scene_below_it_keeps_its_own()
    {
        using var framework = new BareFramework(typeof(FenceSystem));
        var fence = framework.Scene.AddChild<Fence, string, int, bool, float>("oak", 3, true, .5f);
        Assert.Equal("oak 3 True 0.5", fence.Told);

        var inner = new EntityScene("Yard", fence);
        var member = inner.AddChild<Fence, string, int, bool, float>("ash", 1, false, 2);
        Assert.Equal((inner, framework.Scene), (member.DomainScene(), fence.DomainScene()));
        Assert.Same(inner, fence.GetChild<EntityScene>(inner.Id));
        new EntityScene("Field", framework.Scene).AddChild(fence);      // moves everything but the scene below
        Assert.Equal((inner, "Field"), (member.DomainScene(), fence.DomainScene().SceneName));
        fence.Dispose();
        Assert.True(member.IsDisposed);
    }

    [Fact]
    public void A_loaded_tree_wakes_once_from_the_bottom_up()
    {
        using var framework = Start();
        var inner = new Shed { Id = 5, Name = "inner", componentsDB = [new Door()] };
        var outer = new Shed { Name = "outer", componentsDB = [new Door()], childrenDB = [new Tool { Id = 3 }, inner] };

        framework.Scene.AddComponent(outer);

        Assert.Equal(["tool loaded", "door loaded", "inner loaded", "rake awake", "door loaded", "outer loaded"], Story);
        Assert.Same(inner, outer.GetChild<Shed>(5));
        Assert.Same(inner, inner.GetComponent<Door>().Parent);

        Story.Clear();
        framework.Scene.AddChild<Shed>().AddChild(inner);      // moving is no loading
        Assert.Equal(["shed awake"], Story);
        Assert.Null(outer.GetChild<Shed>(5));
        Assert.DoesNotContain(inner, outer.childrenDB);
    }

    [Fact]
    public void Saved_members_keep_their_order_in_containers_that_were_used_before()
    {
        using var framework = Start();
        var first = framework.Scene.AddComponent<Shed>();
        var tools = Enumerable.Range(0, 4).Select(i => first.AddChild<Tool, string>("old")).ToList();
        tools.ForEach(t => t.Dispose());

        var second = framework.Scene.AddChild<Shed>();
        foreach (string name in new[] { "a", "b", "c", "d" }) second.AddChild<Tool, string>(name);

        Assert.Equal(["a", "b", "c", "d"], second.childrenDB.Select(t => ((Tool)t).Name));
        Assert.Equal(["a", "b", "c", "d"], second.Children.Values.Select(t => ((Tool)t).Name));
    }

    [Fact]
    public void A_second_component_and_arguments_that_nobody_takes_are_refused()
    {
        using var framework = Start();
        var door = framework.Scene.AddComponent<Door>();
        var twice = Assert.Throws<InvalidOperationException>(() => framework.Scene.AddComponent<Door>());
        Assert.StartsWith("entity already has component: ", twice.Message);
        Assert.Same(door, framework.Scene.GetComponent<Door>());

        var unheard = Assert.Throws<InvalidOperationException>(() => framework.Scene.AddChild<Tool, int>(7));
        Assert.Contains("(Tool, Int32)", unheard.Message);
    }

    sealed class Bird : Entity, IAwake { public int Beats; }
    static class BirdSystem { [Update] public static void Beat(Bird self) => self.Beats++; }

    [Fact]
    public void Ten_thousand_entities_are_updated_without_an_allocation()
    {
        using var framework = new BareFramework(typeof(BirdSystem));
        var birds = Enumerable.Range(0, 10_000).Select(_ => framework.Scene.AddChild<Bird>()).ToList();
        framework.Frame();
        birds[0].Dispose();

        int frames = 1;
        Assert.Equal(0, Engine.Tests.Garbage.Of(() => { framework.Frame(); frames++; }));
        Assert.Equal((1, frames, frames), (birds[0].Beats, birds[1].Beats, birds[^1].Beats));
    }
}
