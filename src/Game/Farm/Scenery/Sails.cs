namespace Varnholt;

/// <summary>The windmill's sails: they turn before its cap, unhurried.</summary>
sealed class Sails : Component, IUpdate
{
    /// <summary>Their axis above the mill's foot, and how far they turn in a second.</summary>
    const float High = 4.5f, Pace = 14;

    public static void Put(Node mill, AssetStore assets)
    {
        var sails = new Node("sails", mill) { Position = new(0, High) };
        sails.Add(new SpriteView { Sprite = assets.Sprite(PictureKey.WindmillSails), SortLayer = SortLayers.Plants,
            Order = DepthOrder.Of(mill.WorldPosition.Y), Casts = false });
        sails.Add(new Sails());
    }

    public void Update(float seconds) => Node.Rotation = (Node.Rotation + Pace * seconds) % 360;
}
