namespace Varnholt;

/// <summary>
/// Puts a whole farm together: a line and a bed for each row of the tables, scenery, and a named place for every machine and
/// visitor. Views find their things by these names; nothing here knows what happens on the farm. It comes hidden.
/// </summary>
sealed class FarmBuilder
{
    /// <summary>How wide the pictures of beds are drawn. Other beds get theirs scaled.</summary>
    const float DrawnWidth = 2.44f, DrawnGiant = 4;

    static readonly string[] sized = ["地块/地块状态", "植物/可用等待中", "植物/杂草", "植物/花丛", "植物/已解锁", "地块/Wet", "地块/Top", "地块/Next"];

    readonly AssetStore assets;
    readonly Tables tables;
    readonly FarmPlan plan;
    readonly Wind wind = new();

    FarmBuilder(AssetStore assets, Tables tables) => (this.assets, this.tables, plan) = (assets, tables, FarmPlan.Read(assets));

    public static Node Build(AssetStore assets, Tables tables, DocWorld world, Node parent) =>
        new FarmBuilder(assets, tables).Build(world, parent);

    Node Build(DocWorld world, Node parent)
    {
        var farm = assets.Templates.Make(world.PrefabPath, parent);
        farm.Active = false;      // thousands of things would come to life one by one
        farm.Add(wind);
        Scenery.Build(assets, farm.Child("环境"), wind);
        var lines = new Node("生产线", farm);
        var rows = tables.TbProductionLine;
        for (var line = rows.Get(world.ProductionLineId); line != null; line = rows.GetOrDefault(line.NextId)) BuildLine(line, lines);
        foreach (var place in plan.Places) Put(place, farm);
        return farm;
    }

    void BuildLine(DocProductionLine line, Node lines)
    {
        var places = plan.LineOf(line.Id);
        var made = assets.Templates.Make(TemplateKey.FarmLine, lines);
        made.Name = $"ShengChanXian{line.Id}";
        made.Child("已解锁/洒水器").Position = places.LittleSprinkler;
        LaySoil(made.Child("已解锁/Soil"), places);
        BuildGiant(made.Child("已解锁/巨大果实"), places);
        made.Child("3DCanvas/SelectBtn").WorldPosition = places.SeedButton;
        var plots = made.Child("已解锁/生产者");
        for (var plot = tables.TbProducer.Get(line.FirstChildId); plot != null; plot = tables.TbProducer.GetOrDefault(plot.NextId))
            BuildPlot(plan.BedOf(plot.Id), plots, plot.Id, line.Region);
    }

    void LaySoil(Node soil, in FarmPlan.Line places)
    {
        (soil.WorldPosition, soil.Rotation) = (places.Soil.At, places.Soil.Turn);
        foreach (var picture in (Node[])[soil, soil.Child("Front")]) picture.Get<SpriteView>()!.Sprite = assets.Sprite(places.Soil.Picture);
    }

    static void BuildGiant(Node giant, in FarmPlan.Line places)
    {
        giant.Position = places.GiantCrop;
        float size = places.GiantWidth / DrawnGiant;
        var plant = giant.Child("已解锁/巨大植物");
        plant.Child("地块检测").Get<CircleCollider>()!.Radius *= size;
        plant.Child("已解锁").Scale *= size;
        Resize(plant.Child("3DCanvas"), size);
    }

    void BuildPlot(in FarmPlan.Bed bed, Node plots, int id, int region)
    {
        var plot = assets.Templates.Make(region == FarmRegion.Dice ? TemplateKey.FarmPlotWithSlides : TemplateKey.FarmPlot, plots);
        plot.Name = $"ShengChanZhe{id}";
        plot.Position = bed.At;
        var afar = plot.Child("Afar");
        (afar.Position, afar.Scale) = (bed.Afar.At - bed.At, new(bed.Afar.Size));
        foreach (var ground in plot.Child("地块/地块状态").Children) ground.Get<SpriteView>()!.Order = DepthOrder.OnGround(bed.At.Y);
        foreach (string feeler in (string[])["植物/地块检测", "植物/Reach"]) plot.Child(feeler).Get<CircleCollider>()!.Radius = bed.Touch;
        float size = bed.Width / DrawnWidth;
        foreach (string part in sized) plot.Child(part).Scale *= size;
        Resize(plot.Child("植物/3DCanvas"), size);
        // One like the other would look printed.
        var (fruit, meadow) = (plot.Child("植物/已解锁/OneFruit").Get<SpriteView>()!, plot.Child("地块/地块状态/未激活").Get<SpriteView>()!);
        fruit.FlipX = meadow.FlipX = id % 3 == 1;
        meadow.Node.Scale = new(.7f + .15f * (id * 5 % 4));
        foreach (var picture in plot.Child("植物/已解锁").Children) if (picture.Get<SpriteView>() != null) wind.Blow(picture, .11f);
        wind.Blow(plot.Child("植物/杂草").Children[0], .15f);
        wind.Blow(plot.Child("植物/花丛").Children[0], .1f);
    }

    /// <summary>
    /// Canvases in the farm all have one scale, so that what moves from one to another keeps its size: what lies on them is
    /// sized thing by thing.
    /// </summary>
    static void Resize(Node canvas, float size)
    {
        foreach (var thing in canvas.Children)
        {
            if (thing.Name == "已解锁") { Resize(thing, size); continue; }
            thing.Position *= size;
            thing.Scale *= size;
        }
    }

    /// <summary>Makes the place and, as empty objects, whatever of its path is not there yet.</summary>
    void Put(in FarmPlan.Place place, Node farm)
    {
        var at = farm;
        string[] names = place.Path.Split('/');
        for (int i = 0; i < names.Length; i++)
        {
            bool last = i == names.Length - 1;
            at = at.Find(names[i]) ?? Make(names[i], last ? place.Template : null, at);
            if (last) at.WorldPosition = place.At;
        }
    }

    Node Make(string name, string? template, Node parent)
    {
        if (template != null)
        {
            var made = assets.Templates.Make(template, parent);
            made.Name = name;
            return made;
        }
        var node = new Node(name, parent);
        if (name == "3DCanvas") node.Add(new Canvas());
        return node;
    }
}
