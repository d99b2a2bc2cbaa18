namespace Varnholt.Tests.Farm.Scenery;

public class FenceTests
{
    [Fact]
    public void The_grown_farms_fence_follows_the_plow_and_makes_room_for_the_field_of_the_dice()
    {
        using var farm = new PlayedFarm().Begin();
        var view = farm.World.GetComponent<RegionComponent>().GetComponent<RegionComponentView>();
        Assert.Empty(Pieces("World1-2", .6f));
        Assert.All(Pieces("World1-2", .8f), at => Assert.True(at.X > 0));
        var round = Pieces("region_2");
        Assert.Equal(round.Count(at => at.X < 0), round.Count(at => at.X > 0));
        var wide = Pieces("region_3");
        Assert.DoesNotContain(wide, at => round.Contains(at) && at.Y > view.hub.WorldPosition.Y + 1);

        List<Vector2> Pieces(string state, float part = 0)
        {
            view.animator.Play(state, part);
            return [.. Standing(view.scenery.Child("from")).Where(thing => thing.Name.StartsWith("fence_"))
                .Select(thing => thing.WorldPosition)];
        }

        static IEnumerable<Node> Standing(Node group) =>
            group.Children.Where(thing => thing.Active).SelectMany(thing => Standing(thing).Prepend(thing));
    }
}
