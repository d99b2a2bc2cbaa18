namespace Varnholt.Tests.Interface;

public sealed class SceneObjectTests : IDisposable
{
    readonly PlayedFarm farm = new();
    public void Dispose() => farm.Dispose();

    [Theory]
    [InlineData("ResPool", false)]
    [InlineData("StorePool", false)]
    [InlineData("Ref", true)]
    [InlineData("Res", true)]
    [InlineData("Store", true)]
    public void An_object_is_made_once_and_goes_the_way_it_came(string by, bool ends)
    {
        var mode = Enum.Parse<SceneObjectLoadMode>(by);
        var place = new Node("place", farm.Game.Stage.Root);
        place.Add(new TemplateRefContainer { childDict = { ["员工"] = new("员工") } });
        var shown = farm.Scene.AddChild<SceneObjectComponent>();
        var loader = shown.AddComponent<SceneObjectLoadComponent>();
        loader.Load("员工", place, mode).Forget();
        loader.Load("员工", place, mode).Forget();
        var made = Assert.Single(place.Children);
        Assert.Same(made, shown.SceneObject);
        shown.Dispose();
        Assert.Empty(place.Children);
        Assert.Equal(ends, made.IsDestroyed);
    }

    [Fact]
    public void A_finger_finds_what_lies_open_in_the_farm()
    {
        var stage = farm.Game.Stage;
        var node = new Node("sign", stage.Root) { Layer = LayerName.raycastInteractive, Position = stage.View.Position };
        node.Add(new CircleCollider());
        SceneObjectEntityIdComponent.Set(node, farm.World);
        var pixel = stage.View.FarmToWindow.Map(node.Position);
        Assert.Same(farm.World, PhysicsViewComponentSystem.RayDetect(pixel));
        Assert.Null(PhysicsViewComponentSystem.RayDetect(pixel + new Vector2(300, 0)));
        UIHelper.Show<UISetting>();
        farm.Wait(1);
        Assert.Null(PhysicsViewComponentSystem.RayDetect(pixel));
    }
}
