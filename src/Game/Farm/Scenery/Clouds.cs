namespace Varnholt;

/// <summary>Shadows of clouds that drift over the farm, from the left to the right without end.</summary>
sealed class Clouds : Component, IUpdate
{
    const float Speed = .45f;
    /// <summary>Half the way from where a cloud comes to where it goes; both lie out of sight.</summary>
    const float Reach = 100;

    static readonly Color shade = new(0x1F, 0x4A, 0x2C, 0x1A);
    /// <summary>Where the clouds begin, and their size.</summary>
    static readonly (float X, float Y, float Size)[] sky = [
        (-93, 4, 1), (-80, 27, 1.2f), (-66, -9, .9f), (-51, 12, 1.1f), (-34, 15, 1.1f), (-15, -4, .9f), (-3, 24, 1.2f),
        (9, 6, 1), (25, -13, 1.1f), (33, 20, .9f), (47, -2, 1.2f), (60, 25, 1), (73, 8, .9f), (88, -11, 1.1f)];
    /// <summary>The puffs that a cloud is made of.</summary>
    static readonly (Vector2 At, Vector2 Size)[] puffs = [(new(-3, -.3f), new(8, 4.2f)), (new(.6f, .7f), new(9, 6)),
        (new(4, -.4f), new(7.5f, 4))];

    readonly List<Node> clouds = [];

    protected override void OnAdded()
    {
        var disc = Stage.Assets.Sprite(PictureKey.SoftDisc);
        foreach (var (x, y, size) in sky)
        {
            var cloud = new Node("cloud", Node) { Position = new(x, y), Scale = new(size) };
            clouds.Add(cloud);
            foreach (var puff in puffs)
            {
                var node = new Node("puff", cloud) { Position = puff.At };
                node.Add(new SpriteView { Sprite = disc, Size = puff.Size, Color = shade, SortLayer = SortLayers.Effects, Order = -1000 });
            }
        }
    }

    public void Update(float seconds)
    {
        foreach (var cloud in clouds)
        {
            float x = cloud.Position.X + Speed * seconds;
            cloud.Position = new(x > Reach ? x - 2 * Reach : x, cloud.Position.Y);
        }
    }
}
