namespace Varnholt.Engine.Tests;

public class TurnedTests
{
    readonly Stage stage = new(new AssetStore());

    static Vector2 Seen(double heading) =>
        new((float)Math.Cos(heading * Math.PI / 180), Turned.Depth * (float)Math.Sin(heading * Math.PI / 180));

    /// <summary>The drawings head from away over the left to the viewer; what has no front needs only the first half.</summary>
    [Theory]
    [InlineData("a locomotive", 2), InlineData("a car", 1)]
    public void What_turns_stands_upright_and_lies_along_its_rails(string thing, int quarters)
    {
        for (int i = 0; i <= quarters * (Turned.Quarter - 1); i++)
            stage.Assets.Add(new Sprite { Key = $"{thing}_{i}", Page = 0, Uv = Area.Unit, Place = Area.Around(default, new(100)) });
        var ring = new Node("ring", stage.Root);
        var model = new Node("model", ring);
        var skin = new Node("skin", model).Add(new SpriteView());
        model.Add(new Turned { Pictures = thing });
        for (int degrees = 0; degrees <= 720; degrees++)
        {
            ring.Rotation = degrees;
            stage.Advance(1 / 60f);
            var drawn = Seen(90 + Turned.TurnOf(int.Parse(skin.Sprite!.Key.Split('_')[^1])));
            var ahead = skin.Node.World.MapDirection(skin.FlipX ? drawn with { X = -drawn.X } : drawn);
            var way = new Vector2(MathF.Cos(MathHelper.ToRadians(degrees + 180)), MathF.Sin(MathHelper.ToRadians(degrees + 180)));
            if (quarters == 1 && Vector2.Dot(ahead, way) < 0) way = -way;
            Assert.InRange(Vector2.Distance(ahead, way * ahead.Length()), 0, .06f);      // a pixel on a phone
            Assert.InRange(MathF.Abs(skin.Node.World.MapDirection(Vector2.UnitY).X), 0, .2f);
        }
    }
}
