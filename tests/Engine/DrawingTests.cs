/*
 * Checks what the painter makes of a stage: which pictures are drawn, in what order, where their
 * corners lie, and what a frame costs. The tests build nodes with Thing or with boxes on a screen,
 * paint, and then read the painter's lists of runs, quads and vertices. Those lists tell of the
 * latest painting, so a change to a node shows in them only after painting again, which Seen does
 * before it answers.
 */
namespace Varnholt.Engine.Tests;

public class DrawingTests
{
    readonly AssetStore assets = new();
    readonly Stage stage;

    public DrawingTests()
    {
        // Each on a page of its own, so that the runs of a frame tell the order.
        for (int page = 0; page < 9; page++)
            assets.Add(new Sprite { Key = $"{page}", Page = page, Uv = Area.Unit, Place = Area.Around(default, new(100)),
                Slice = page == 8 ? new(40, 40, 40, 40) : default });
        stage = new Stage(assets);
    }

    /// <summary>
    /// The node is named after its page, so a test can find it by that number later. A higher order
    /// is drawn later, and so on top.
    /// </summary>
    Node Thing(int page, int order, string layer = SortLayers.Objects, Node? parent = null)
    {
        var node = new Node($"{page}", parent ?? stage.Root);
        node.Add(new SpriteView { Sprite = assets.Sprite($"{page}"), Order = order, SortLayer = layer });
        return node;
    }

    /// <summary>
    /// Gives the pages in the order they are drawn, the ground's runs before those in front, so
    /// "021" means page 0 lies lowest. An empty string means that nothing was drawn.
    /// </summary>
    string Seen()
    {
        stage.Painter.Paint();
        return string.Concat(stage.Painter.Ground.Runs.Concat(stage.Painter.Front.Runs).Select(run => run.Page));
    }

    [Fact]
    public void Where_the_farm_can_be_pressed_is_outlined_for_whoever_asks()
    {
        var lines = Boxes.Screen(stage).Box("lines", default, new(100))
            .Add(new MathDebugger { Rectangle = Corners.Of(new(0, 0, 2, 2), Affine.Identity) });
        var canvas = new Node("canvas", stage.Root);
        canvas.Add(new Canvas());
        canvas.Box("button", default, new(100)).Add(new Button());
        var pond = new Node("pond", stage.Root);
        pond.Add(new CircleCollider());
        pond.Add(new Cover());
        Assert.Equal("", Seen());
        lines.Show = true;
        // Called only for its painting, since the quads counted next are those of the last frame.
        Seen();
        // The button and the pond have no picture, so the twelve quads are nothing but outlines:
        // three of them, with four sides each.
        Assert.Equal(3 * 4, stage.Painter.Front.Quads);
    }

    [Fact]
    public void The_farm_is_drawn_by_layer_and_order_and_the_screen_over_it()
    {
        var screen = Boxes.Screen(stage);
        screen.Box("picture", default, new(100)).Add(new Image { Sprite = assets.Sprite("7") });
        var canvas = new Node("canvas", stage.Root);
        canvas.Add(new Canvas());
        canvas.Box("bar", default, new(100)).Add(new Image { Sprite = assets.Sprite("6") });
        var worker = Thing(1, 5);
        Thing(2, 3);
        Thing(3, 0, SortLayers.Effects);
        Thing(0, 9, SortLayers.Ground);
        // The layer counts before the order: 0 lies lowest in spite of its 9, and 3 comes after 1
        // in spite of its 0. Then follows the canvas on the farm, and last the screen, though it
        // was made first.
        Assert.Equal("021367", Seen());

        worker.Get<SpriteView>()!.Order = 1;
        Assert.Equal("012367", Seen());

        var cart = new Node("cart", stage.Root);
        // The group is sorted as one thing with order 2, between the worker's 1 and the 3 of page
        // 2. The orders 50 and -50 count only within the cart.
        cart.Add(new SortingGroup { Order = 2 });
        Thing(4, 50, parent: cart);
        Thing(5, -50, parent: cart);
        Assert.Equal("01542367", Seen());

        worker.SetParent(cart);      // aboard it is sorted among the cart's own parts
        Assert.Equal("05142367", Seen());
        // Far out of the window the worker is left out of the runs, just as the switched-off part
        // is.
        worker.Position = new(100, 0);
        cart.Find("5")!.Active = false;
        Assert.Equal("042367", Seen());
    }

    [Fact]
    public void A_farm_that_nobody_draws_does_not_grow()
    {
        Thing(1, 0);
        Seen();
        void Live(int gifts) { for (; gifts > 0; gifts--) Thing(2, 1).Destroy(); }
        // A first round lets lists and pools reach their size, so that the measured rounds see
        // only lasting growth.
        Live(5000);
        long Growth()
        {
            long before = GC.GetTotalMemory(forceFullCollection: true);
            Live(100_000);
            return GC.GetTotalMemory(forceFullCollection: true) - before;
        }
        // 100,000 nodes may leave fewer than 100,000 bytes, under one byte for a node, so even one
        // reference kept per node would fail. One good round out of five is enough.
        Assert.Contains(Enumerable.Range(0, 5), _ => Growth() < 100_000);      // other tests run meanwhile, and keep things of their own
        Assert.Equal("1", Seen());
    }

    [Fact]
    public void The_ground_is_painted_anew_only_when_it_or_the_camera_changed()
    {
        var field = Thing(0, 0, SortLayers.Ground);
        var worker = Thing(1, 0);
        // Painting comes first, because the version moves on only when a frame is painted.
        int Version() { stage.Painter.Paint(); return stage.Painter.GroundVersion; }

        int version = Version();
        worker.Position = new(1, 1);
        worker.Get<SpriteView>()!.Order = -3;
        Assert.Equal(version, Version());
        // The changes pile up on one stage, in this order. Hiding the field comes last, so the
        // earlier changes are made to a field that is still seen.
        Action[] changes =
        [
            () => field.Position = new(1, 0), () => field.Get<SpriteView>()!.Alpha = .5f, () => stage.View.Position = new(0, 1),
            () => stage.View.Window = new(900, 1600), () => Thing(2, 0, SortLayers.Ground), () => field.Active = false,
        ];
        foreach (var change in changes)
        {
            change();
            // One change moves the version by exactly one, and a second painting without a change
            // leaves it alone.
            Assert.Equal(++version, Version());
            Assert.Equal(version, Version());
        }
    }

    /// <summary>
    /// Casting follows from the layer and order unless Casts says otherwise. The tree casts by
    /// itself, page 5 because it is told to, and 6 and 7 because their group stands among the
    /// plants. The ground, the effects, the extreme orders -9000 and 9000 and those with Casts off
    /// give nothing.
    /// </summary>
    [Fact]
    public void What_stands_among_the_plants_casts_its_shape_to_the_right_of_its_foot()
    {
        var tree = Thing(1, -50, SortLayers.Plants);
        tree.Position = new(0, 5);
        Thing(0, 0, SortLayers.Ground);
        Thing(2, -9000, SortLayers.Plants);
        Thing(3, 9000, SortLayers.Plants);
        Thing(4, 0, SortLayers.Effects);
        Thing(8, 0, SortLayers.Plants).Get<SpriteView>()!.Casts = false;
        Thing(5, 0).Get<SpriteView>()!.Casts = true;
        Thing(8, 0, SortLayers.Plants).Get<SpriteView>()!.Casts = false;
        var worker = new Node("worker", stage.Root) { Position = new(-1, -4) };
        worker.Add(new SortingGroup { SortLayer = SortLayers.Plants, Order = 40 });
        Thing(6, 0, parent: worker);
        Thing(7, 0, parent: worker);

        Seen();
        // The pages are sorted before they are compared, so this tells who casts a shadow but not
        // in which order.
        Assert.Equal("1567", string.Concat(stage.Painter.Shadows.Runs.Select(run => run.Page).Order()));
        // The vertices are in window pixels. They are taken back to the farm and measured from the
        // middle of the tree, whose picture reaches .5 up and down.
        var shadow = stage.Painter.Shadows.Vertices.Take(4).Select(corner => stage.View.WindowToFarm(corner.Position) - tree.Position)
            .ToArray();
        // The first two corners of a quad are its upper ones and the last two its lower ones, so
        // the halves of their sums are the middles of the two edges.
        var (top, bottom) = ((shadow[0] + shadow[1]) / 2, (shadow[2] + shadow[3]) / 2);
        // The top of the shadow leans at least .1 to the right of its bottom and stays no higher
        // than the tree's own top.
        Assert.InRange(top.X, bottom.X + .1f, 1);
        Assert.InRange(top.Y, bottom.Y, .5f);
    }

    [Fact]
    public void Shadows_lie_over_the_ground_and_under_all_that_stands()
    {
        Thing(0, 0, SortLayers.Ground);
        Thing(1, 7, SortLayers.Ground).Get<SpriteView>()!.Casts = true;
        Thing(2, 0, SortLayers.Plants);
        Thing(3, -9000, SortLayers.Plants);
        // The shades show up as runs with page numbers of their own. Page 1 lies on the ground and
        // has its shade beneath it but over page 0; the shade of page 2 comes after the whole
        // ground and before 3 and 2.
        Assert.Equal($"0{DrawList.StillShade}1{DrawList.Shade}32", Seen());
    }

    [Theory]
    [InlineData("in the middle", 500, 900, 60, 90)]
    [InlineData("as wide as the window", 0, 30, 1080, 10)]
    [InlineData("in the corner", 1070, 1910, 10, 10)]
    public void A_picture_of_the_whole_window_is_laid_only_where_something_is(string where, float x, float y, float width, float height)
    {
        DrawList shapes = new(), over = new();
        var window = new Point(1080, 1920);
        shapes.Begin(window);
        shapes.Add(DrawList.Plain, Affine.Identity, new(x, y, x + width, y + height), Area.Unit, Color.White);
        over.Begin(window);
        // Covers the window only near what the first list holds, instead of with one quad as large
        // as the window.
        over.AddWhere(shapes, 0, Color.White);
        over.End();
        var corners = over.Vertices.Take(over.Quads * 4).ToArray();
        var (least, most) = (corners.Select(c => c.Position).Aggregate(Vector2.Min),
            corners.Select(c => c.Position).Aggregate(Vector2.Max));
        Assert.True(least.X <= x && least.Y <= y && most.X >= x + width - .01f && most.Y >= y + height - .01f, where);
        // The cover may reach 17 pixels too far to each side and 30 up and down: for the shape of
        // 60 by 90, at most 94 by 150.
        Assert.True(most.X - least.X <= width + 2 * 17 && most.Y - least.Y <= height + 2 * 30, where);
        // A corner's Uv is its place as a share of the window, so the picture is neither moved nor
        // stretched by being laid in pieces.
        Assert.All(corners, corner => Assert.True(Vector2.Distance(corner.Position, corner.Uv * new Vector2(1080, 1920)) < .1f, where));
    }

    [Fact]
    public void Scroll_areas_cut_and_fades_hide_what_lies_in_them()
    {
        var screen = Boxes.Screen(stage);
        var list = screen.Box("list", default, new(400, 200));
        list.Add<Clip>();
        // The row's middle lies on the upper edge of the list, so half of it sticks out: it is
        // drawn, but cut. The box "far" begins 50 above that edge and is not drawn at all.
        var row = list.Box("row", new(0, 100), new(100));
        row.Add(new Image { Sprite = assets.Sprite("1") });
        list.Box("far", new(0, 200), new(100)).Add(new Image { Sprite = assets.Sprite("2") });
        Assert.Equal("1", Seen());
        // The list is in the middle of a window of 1080 by 1920: (1080 - 400) / 2 = 340 and (1920
        // - 200) / 2 = 860.
        Assert.Equal(new Rectangle(340, 860, 400, 200), stage.Painter.Front.Runs[0].Clip);

        screen.Add<Fade>().Alpha = .5f;
        row.Add<Fade>().Alpha = .5f;
        Seen();
        // Fades multiply down the tree: .5 * .5 * 255 is about 64. All four channels shrink, as
        // the colour is multiplied by its alpha.
        Assert.Equal(new Color(64, 64, 64, 64), stage.Painter.Front.Vertices[0].Color);
        screen.Get<Fade>()!.Alpha = 0;
        Assert.Equal("", Seen());
    }

    /// <summary>
    /// The bar is 400 by 200. A quarter of it is 100 wide; the sliced picture 8 then also comes
    /// down to a height of 100, since it would otherwise be narrower than high.
    /// </summary>
    [Theory]
    [InlineData("0", FillWay.Right, .25f, 100, 200)]      // cut
    [InlineData("8", FillWay.Right, .5f, 200, 200)]       // round ends stay whole
    [InlineData("8", FillWay.Right, .25f, 100, 100)]      // and begin as a dot
    [InlineData("0", FillWay.Up, .5f, 400, 100)]
    [InlineData("0", FillWay.Round, .125f, 200, 100)]     // an eighth of the pie lies in the upper right quarter
    public void A_partly_filled_image_covers_its_part(string sprite, FillWay way, float fill, float width, float height)
    {
        var image = Boxes.Screen(stage).Box("bar", default, new(400, 200))
            .Add(new Image { Sprite = assets.Sprite(sprite), Fill = fill, FillWay = way });
        Seen();
        var corners = stage.Painter.Front.Vertices.Take(stage.Painter.Front.Quads * 4).Select(v => v.Position).ToList();
        Assert.Equal((width, height), (corners.Max(c => c.X) - corners.Min(c => c.X), corners.Max(c => c.Y) - corners.Min(c => c.Y)));
        image.Fill = 0;
        Assert.Equal("", Seen());
    }

    [Fact]
    public void A_steady_frame_leaves_no_garbage()
    {
        TextScene.Build(stage);
        for (int i = 0; i < 10; i++) Thing(i % 8, i).Add<Wanderer>();
        // These frames let buffers grow to their final size; the hundred measured after them may
        // allocate nothing at all.
        for (int i = 0; i < 100; i++) Frame();
        Assert.Equal(0, Garbage.Of(() => { for (int i = 0; i < 100; i++) Frame(); }));

        void Frame()
        {
            stage.Advance(1 / 60f);
            stage.Painter.Paint();
        }
    }

    /// <summary>Walks about, in front of others and behind them.</summary>
    sealed class Wanderer : Component, IUpdate
    {
        public void Update(float seconds)
        {
            // Goes by the stage's clock, with the node's Id as a shift, so the wanderers are at
            // different heights and keep changing their order.
            Node.Position = new(Node.Position.X, 5 * MathF.Sin((float)Stage.Seconds * 3 + Node.Id));
            // Whoever stands lower is in front: a height of -2 gives order 20, a height of 2 gives
            // -20.
            Node.Get<SpriteView>()!.Order = -(int)(Node.Position.Y * 10);
        }
    }

    public static TheoryData<string, Action<Image>> WaysToShowAPicture => new()
    {
        { "whole", _ => { } },
        { "filled upwards", image => (image.FillWay, image.Fill) = (FillWay.Up, .6f) },
        { "filled to the right", image => (image.FillWay, image.Fill) = (FillWay.Right, .6f) },
        { "with corners that keep their size", image => image.Sprite = Picture(slice: new(30, 30, 30, 30)) },
        { "with a middle of no pixels", image => image.Sprite = Picture(slice: new(50, 50, 50, 50)) },
    };

    /// <summary>
    /// The picture takes up only .2 to .6 of its page both ways, so a corner that strays from its
    /// part of the page shows in the Uv. The second number is the bottom and the fourth the top.
    /// </summary>
    static Sprite Picture(Area slice) =>
        new() { Key = "apple", Page = 0, Uv = new(.2f, .6f, .6f, .2f), Place = Area.Around(default, new(100)), Slice = slice };

    /// <summary>Other pictures lie there on the page.</summary>
    [Theory, MemberData(nameof(WaysToShowAPicture))]
    public void What_is_empty_round_a_picture_is_left_out_and_the_rest_stays_where_it_was(string way, Action<Image> show)
    {
        var image = Boxes.Screen(stage).Box(way, default, new(300, 200)).Add(new Image { Sprite = Picture(slice: default) });
        show(image);
        // The pairs are copied into a list at once, before the next painting can change the
        // vertices.
        List<(Vertex UpperLeft, Vertex LowerRight)> Quads()
        {
            stage.Painter.Paint();
            var front = stage.Painter.Front;
            return [.. Enumerable.Range(0, front.Quads).Select(quad => (front.Vertices[quad * 4], front.Vertices[quad * 4 + 3]))];
        }
        var whole = Quads();
        // Set only after the first painting and on the sprite the image has by now, since show may
        // have exchanged it.
        var kept = image.Sprite!.Kept = new(.25f, .5f, .55f, .3f);
        var drawn = Quads();

        Assert.NotEmpty(drawn);
        foreach (var corner in drawn.SelectMany(quad => (Vertex[])[quad.UpperLeft, quad.LowerRight]))
        {
            Assert.InRange(corner.Uv.X, kept.Left, kept.Right);
            Assert.InRange(corner.Uv.Y, kept.Top, kept.Bottom);
            Assert.Contains(whole, quad =>
            {
                // Where the corner lies within the old quad, from 0 to 1 both ways. The old Uv at
                // that spot must be the corner's own, or the picture has shifted. A quad without
                // width gives no number in this range and so never matches.
                var part = (corner.Position - quad.UpperLeft.Position) / (quad.LowerRight.Position - quad.UpperLeft.Position);
                return part is { X: > -.001f and < 1.001f, Y: > -.001f and < 1.001f }
                    && (quad.UpperLeft.Uv + part * (quad.LowerRight.Uv - quad.UpperLeft.Uv) - corner.Uv).Length() < .001f;
            });
        }
    }
}
