namespace Varnholt.Tests;

public class UnitTests
{
    static readonly DocUnit Walker = new();

    [Fact]
    public void A_unit_walks_to_a_place_and_its_picture_goes_along()
    {
        using var farm = new PlayedFarm();
        using var row = new Tuned().Set(Walker, ("Id", 1), ("PrefabPath", "员工"));
        Config.TbUnit.Fill(new[] { Walker });
        try
        {
            var unit = UnitHelper.CreateUnit(farm.Scene, new(1, UnitType.Employee));
            unit.AddComponent<NumericComponent>().Set(NumericType.MoveSpeed, 2.5f);
            var (legs, view) = (unit.AddComponent<MoveComponent>(), unit.AddComponent<UnitView>());
            view.Load(farm.Game.Stage.Root).Forget();
            var start = unit.position;

            legs.MoveDirection(new(.05f, 0, 0)).Forget();
            Assert.Equal(start, unit.position);

            var way = legs.MoveToPos(start + new Vector3(3, 4, 0));
            farm.Wait(1.9);
            Assert.False(way.IsCompleted);
            farm.Wait(.3);
            Assert.True(way.IsCompletedSuccessfully);
            Assert.Equal(start + new Vector3(3, 4, 0), unit.position);
            Assert.Equal(new(3, 4), view.templateTransform!.WorldPosition);

            UnitHelper.Remove(farm.Scene, unit.Id);
            Assert.Null(UnitHelper.Get(farm.Scene, unit.Id));
            Assert.False(view.templateTransform.Shown);
        }
        finally { Config.TbUnit.Fill(Array.Empty<DocUnit>()); }
    }

    [Fact]
    public void A_unit_looks_ahead_with_its_head_up()
    {
        var unit = new Unit { Forward = new(5, 0, 0) };
        Assert.True(Vector3.Distance(Vector3.UnitX, unit.Forward) < 1e-5f);
        Assert.True(Vector3.Distance(Vector3.UnitY, unit.Up) < 1e-5f);
        Assert.True(Vector3.Distance(-Vector3.UnitZ, unit.Right) < 1e-5f);
    }
}
