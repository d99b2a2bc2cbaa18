namespace Varnholt.Desktop;

/// <summary>The meadow with all that stands in it, some beds and a worker who walks among them.</summary>
static class FarmScene
{
    public static void Build(Stage stage)
    {
        var farm = new Node("Farm", stage.Root);
        int order = 0;
        foreach (var row in Words.Lines("decor.txt", File.ReadAllText(stage.Assets.FileOf("farm", "decor"))))
        {
            if (row[0] is not ("ground" or "stand")) continue;      // the others tell how things look from afar or in shade
            bool lies = row[0] == "ground";
            var node = new Node(row[1], farm) { Position = new(row.Number(2), row.Number(3)) };
            var view = new SpriteView { Sprite = stage.Assets.Sprite(row[1]), SortLayer = lies ? SortLayers.Ground : SortLayers.Plants, Order = lies ? order++ : -(int)(node.Position.Y * 10) };
            for (int i = 4; i < row.Count; i++)
                switch (row[i])
                {
                    case "scale": node.Scale = new(row.Number(++i)); break;
                    case "turn": node.Rotation = row.Number(++i); break;
                    case "flip": view.FlipX = true; break;
                    case "tint": view.Color = row.Colour(row[++i]); break;
                    case "from": node.Active = false; break;
                    case "times":
                        float columns = row.Number(++i), copies = columns * row.Number(++i), step = row.Number(++i);
                        for (int copy = 1; copy < copies; copy++)
                            new Node(row[1], node) { Position = new Vector2(copy % columns, MathF.Floor(copy / columns)) * step }.Add(new SpriteView { Sprite = view.Sprite, SortLayer = view.SortLayer, Order = view.Order });
                        break;
                }
            node.Add(view);
        }
        stage.View.Position = new(0, 1);
        stage.View.Size = 16;
    }
}
