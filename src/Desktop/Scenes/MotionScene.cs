namespace Varnholt.Desktop;

/// <summary>
/// All that moves, in the farm: arms that touch beds, plants that hop, a worker who pushes another one, crows, carts, the van,
/// and one effect after the other. Where the pointer is, plants are harvested.
/// </summary>
static class MotionScene
{
    const int Arm = 1;
    static readonly string[] crops = ["carrot", "cabbage", "corn", "tomato", "pumpkin", "eggplant", "strawberry", "blueberry", "pineapple",
        "grape"];
    static readonly string[] effects = [EffectKey.烟雾, EffectKey.升级特效, EffectKey.选择特效, EffectKey.选中特效,
        EffectKey.钱特效, EffectKey.FxHarvest, EffectKey.FxGrow];

    public static void Build(Stage stage)
    {
        FarmScene.Build(stage);
        stage.View.Position = new(0, 1.5f);
        stage.View.Size = 13.5f;
        for (int bed = 0; bed < 30; bed++) Bed(stage, bed % 10, bed / 10);
        Put(stage, PictureKey.SprinklerHub, new(0, 5), 900);
        for (int arm = 0; arm < 2; arm++) WaterArm(stage, arm * 180);
        Harvester(stage);
        Visitors(stage);
        Effects(stage);
    }

    static SpriteView Put(Stage stage, string sprite, Vector2 place, int? order = null, float width = 0)
    {
        var view = new Node(sprite, stage.Root) { Position = place }.Add(new SpriteView { Sprite = stage.Assets.Sprite(sprite),
            Order = order ?? -(int)(place.Y * 10) });
        if (width > 0) view.Node.Scale = new(width * 100 / view.Sprite!.Size.X);
        return view;
    }

    static void Bed(Stage stage, int line, int ring)
    {
        float angle = MathHelper.ToRadians(-117 - 34 * line), width = ring switch { 0 => 1.28f, 1 => 2.04f, _ => 2.36f };
        var place = new Vector2(MathF.Cos(angle), MathF.Sin(angle)) * (ring switch { 0 => 2.3f, 1 => 4.25f, _ => 6.75f })
            + new Vector2(0, 5);
        Put(stage, PictureKey.PlotDry, place, -500, width);
        var plant = Put(stage, $"crop_{crops[line]}_{2 + ring * 2}", place, null, width * .95f);
        var hop = plant.Node.Add(new Animator { Clips = ClipKey.Plant });
        var bed = new Node("bed", stage.Root) { Position = place, Layer = "Trigger2D" }.Add(new CircleCollider { Radius = ring == 0
            ? .55f
            : .95f, Notices = Arm });
        bed.Touched += other =>
        {
            hop.Play(StateKey.Hop);
            Effect.Burst(other.Node.Name == "harvester" ? EffectKey.FxHarvest : EffectKey.FxGrow, stage.Root, place);
        };
    }

    static void WaterArm(Stage stage, float angle)
    {
        var hub = new Node("arm", stage.Root) { Position = new(0, 5), Rotation = angle };
        new Node("piece", hub) { Scale = new(.58f) }
            .Add(new SpriteView { Sprite = stage.Assets.Sprite(PictureKey.RotorWater), Order = 800 });
        hub.Add(new BoxCollider { Kinds = Arm, Offset = new(4.5f, 0), Size = new(7, .5f) });
        hub.Add(new Effect { Kind = EffectKey.洒水特效, Width = 800, SortLayer = SortLayers.Objects, Order = 700 });
        hub.TurnTo(angle - 360, 14, Ease.Linear).Loop();
    }

    /// <summary>Follows a finger and leaves ghosts on its way.</summary>
    static void Harvester(Stage stage)
    {
        var harvester = Put(stage, PictureKey.Harvester, new(0, -.6f), 950).Node;
        harvester.Name = "harvester";
        harvester.Add(new CircleCollider { Kinds = Arm, Radius = .9f });
        var ghosts = harvester.Add(new SpriteGhostTail { SpawnDuration = .05f, FadeDuration = .3f, Enabled = false });
        stage.Pointer.FingerDown += _ => ghosts.Enabled = true;
        stage.Pointer.FingerUp += _ => ghosts.Enabled = false;
        harvester.TurnTo(-360, .6f, Ease.Linear).Loop();
        stage.Pointer.FingerMoved += finger => harvester.Position = stage.View.WindowToFarm(finger.Position);
    }

    static void Visitors(Stage stage)
    {
        Figure Walker(string kind, string state, Vector2 from, Vector2 way, float seconds)
        {
            var figure = Figure.Make(kind, stage.Root);
            (figure.Node.Position, figure.Order, figure.FlipX) = (from, -(int)(from.Y * 10), kind == ClipKey.Crow && way.X < 0);
            figure.Play(state);
            if (way != Vector2.Zero) figure.Node.MoveLocalTo(from + way, seconds, Ease.Linear).Loop();
            return figure;
        }
        Walker(ClipKey.Crow, StateKey.Fly, new(-9, 9), new(18, 4), 5);
        Walker(ClipKey.Crow, StateKey.Peck, new(3.5f, .5f), default, 0);
        Walker(ClipKey.Drone, StateKey.Fly, new(-5, 13), new(9, -3), 4);
        var cart = Walker(ClipKey.Cart, StateKey.Walk, new(12, -6.3f), new(-24, 0), 8);
        for (int i = 1; i <= 17; i++) cart.Put($"{i}", stage.Assets.Sprite($"fruit_{crops[i % 5]}"));
        Walker(ClipKey.Van, StateKey.Driving, new(-13, -10.5f), new(26, 0), 7);
        Walker(ClipKey.Employee, StateKey.Walk, new(-6, -8.2f), default, 0).Node.Add(new Pusher());
        Walker(ClipKey.Employee, StateKey.Take, new(-2, -8.1f), default, 0);
        foreach (var employee in stage.Root.Children.Where(node => node.Name == "employee").ToArray())
        {
            employee.Add(new CircleCollider { Radius = .4f, Solid = true });
            employee.GetOrAdd<Body>().Drag = 6;
        }
    }

    /// <summary>Walks to the right and back, whoever stands in the way.</summary>
    sealed class Pusher : Component, IFixedStep
    {
        float way = 2;

        public void FixedStep(float seconds)
        {
            var at = Node.Position;
            if (MathF.Abs(at.X) > 6) way = -MathF.CopySign(2, at.X);
            Node.Get<Body>()?.MoveTo(at + new Vector2(way * seconds, 0));
        }
    }

    static void Effects(Stage stage)
    {
        int next = 0;
        void Show()
        {
            Effect.Burst(effects[next % effects.Length], stage.Root, new(-5.5f + next % 3 * 5.5f, -3.6f));
            next++;
            stage.Tweens.Start(stage.Root, .35f, _ => { }).Then(Show);
        }
        Show();
        var canvas = new Node("3DCanvas", stage.Root);
        canvas.Add(new Canvas());
        void Tell()
        {
            var text = stage.Assets.Templates.Make(TemplateKey.弹钱文本信息, canvas);
            text.WorldPosition = new(0, -3.5f);
            text.GetBelow<Label>()!.Text = "<sprite name=coin>+12.5K";
            stage.Tweens.Start(text, 1, _ => { }).Then(() => { text.Destroy(); Tell(); });
        }
        Tell();
        stage.Assets.Templates.Make(TemplateKey.漂浮花瓣, stage.Root).Position = new(-3, 3);
        stage.Assets.Templates.Make(TemplateKey.漂浮花, stage.Root).Position = new(3, 3);
        var star = stage.Assets.Templates.Make(TemplateKey.外观升级光效, stage.Root);
        star.Position = new(0, 9.4f);
        void Upgrade()
        {
            star.Get<Animator>()!.Play(StateKey.Upgrade);
            stage.Tweens.Start(star, 2, _ => { }).Then(Upgrade);
        }
        Upgrade();
        new Node("smoke", stage.Root) { Position = new(6, -2) }.Add(new Effect { Kind = EffectKey.FxSmoke });
        new Node("rain", stage.Root) { Position = new(-6.5f, 0) }.Add(new Effect { Kind = EffectKey.FxFertilizer });
        new Node("spray", stage.Root) { Position = new(5.5f, 13.5f), Rotation = 140 }
            .Add(new Effect { Kind = EffectKey.Spray })["drops"].For = float.PositiveInfinity;
    }
}
