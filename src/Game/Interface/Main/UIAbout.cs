namespace Varnholt;

sealed class UIAboutViewComponent : ViewComponent { [Bind("E_Words")] public Label E_Words; }

/// <summary>A small label beside the thing under the mouse: what it is and what it is for.</summary>
sealed class UIAbout : WindowModel<UIAboutViewComponent>
{
    /// <summary>What is told about, and where it was then.</summary>
    public (Node Node, Area Area)? thing;
    /// <summary>Seconds that it stays.</summary>
    public float left;
    /// <summary>This rest of the mouse has had its answer.</summary>
    public bool looked;
    /// <summary>The first press here met nothing that could be pressed: it is a question.</summary>
    public bool asks;
    /// <summary>Whoever was at work here knows what it is, and has no question until he has gone elsewhere.</summary>
    public Vector2? pressed;
}

[AUIEvent(typeof(UIAbout), "UI_About")]
sealed class UIAboutEventHandler : AUIEventHandler<UIAbout>
{
    public override UIWindowType WindowType => UIWindowType.Normal;
}

static class UIAboutSystem
{
    /// <summary>Seconds until a mouse that rests asks.</summary>
    const float Asks = .6f;
    /// <summary>Seconds after which the few words have been read, and whoever still rests there looks at the thing.</summary>
    const float Stays = 6;
    /// <summary>
    /// In units of the screen: the edge round the words, the way from the thing to its label, what still counts as the same place,
    /// and how far a hand that was at work has to go until it rests elsewhere.
    /// </summary>
    const float Edge = 18, Gap = 10, Near = 40, Away = 250;

    [FarmShown(19)] public static void Prepare(World farm) => farm.DomainScene().GetComponent<UIComponent>().Prepare(typeof(UIAbout));

    /// <summary>A quick press has begun and ended before anybody looks at the fingers.</summary>
    [Event]
    public static void TouchFingerUpEventAboutWait(EntityScene scene, TouchFingerUpEvent a)
    {
        if (UIHelper.Get<UIAbout>() is not { } self) return;
        self.End();
        self.asks = !self.IsAtPress(a.screenPosition) && a.obj is { Index: 0, Drags: false, IsIdle: false } && Global.Instance.Stage.Pointer.Selected == null && !scene.GetComponent<UIComponent>().IsFarmCovered();
        self.pressed = a.screenPosition;
    }

    [Update]
    public static void UIAboutUpdateSystem(UIAbout self)
    {
        var (stage, scene) = (Global.Instance.Stage, self.DomainScene());
        var pointer = stage.Pointer;
        bool asks = self.asks;
        self.asks = false;
        if (pointer.Fingers.Count > 0 || pointer.Mouse is not { } mouse || scene.GetComponent<UIComponent>().IsFarmCovered() || !scene.GetComponent<GuideComponent>().IsFinish())
        {
            self.End();
            return;
        }
        if (self.thing is { } thing && ((self.left -= stage.RealFrameSeconds) <= 0 || !IsStillThere(thing.Node, thing.Area, stage.View.CanvasToWindow.Inverse().Map(mouse)) && !self.IsAtPress(mouse))) self.End();
        if (self.thing != null && self.IsCovered())
        {
            self.End();
            asks = true;      // beside it there may be room
        }
        if (self.pressed is { } there && Vector2.Distance(there, mouse) > Away * stage.View.CanvasScale) self.pressed = null;
        if (pointer.Rested < Asks) self.looked = false;
        else if (!self.looked && self.thing == null && self.pressed == null) self.looked = asks = true;
        if (asks) self.Tell(new Glance(stage, mouse));
    }

    /// <summary>The hand has pressed right there. Whoever it asked about may walk on meanwhile: the answer stays to be read.</summary>
    static bool IsAtPress(this UIAbout self, Vector2 hand) => self.pressed is { } there && Vector2.Distance(there, hand) <= Near * Global.Instance.Stage.View.CanvasScale;

    /// <summary>A note has come that lies over it.</summary>
    static bool IsCovered(this UIAbout self) => UIHelper.Visible<UINote>() is { } note && Glance.AreaOf(note.View.E_Button.Node).Overlaps(Glance.AreaOf(self.View.E_Words.Node));

    static bool IsStillThere(Node node, Area before, Vector2 mouse) =>
        node.Shown && Glance.AreaOf(node) is var area && area.Contains(mouse) && Vector2.Distance(area.Centre, before.Centre) < Near;

    static void Tell(this UIAbout self, Glance glance)
    {
        if (glance.Thing is not { } thing) return;
        var label = self.View.E_Words;
        label.Text = thing.Words;
        label.Node.Box!.Size = Widest;
        var size = label.TextSize + 2 * new Vector2(Edge, Edge / 2);
        var window = label.Stage.View.CanvasSize;
        var (free, close) = (FindPlace(thing.Area, size, window, [.. glance.Taken, .. glance.Others]), FindPlace(thing.Area, size, window, glance.Taken));
        if ((free.Place != null && free.Far <= close.Far + Spares ? free : close).Place is not { } place) return;
        (label.Node.Box.Size, label.Node.Box.Offset) = (size, place);
        (self.thing, self.left) = ((thing.Node, thing.Area), Stays);
        UIHelper.Show<UIAbout>();
    }

    static readonly Vector2 Widest = new(430, 160);

    /// <summary>Above, below, right, left.</summary>
    static readonly Vector2[] ways = [new(0, 1), new(0, -1), new(1, 0), new(-1, 0)];
    /// <summary>So far from the thing nobody would see what the label belongs to.</summary>
    const float Furthest = 320;
    /// <summary>It goes so much further to cover nothing that has words of its own.</summary>
    const float Spares = 100;

    /// <summary>Close beside the thing where nothing else is to be read: above it if possible, or level with a button at the window's side. Null if there is no such place.</summary>
    static (Vector2? Place, float Far) FindPlace(in Area thing, Vector2 size, Vector2 window, List<Area> taken)
    {
        var (away, room) = ((thing.Size + size) / 2 + new Vector2(Gap), (window - size) / 2 - new Vector2(Gap));
        bool atSide = MathF.Abs(thing.Centre.X) + thing.Width > window.X / 2;
        var (best, shortest) = ((Vector2?)null, Furthest);
        foreach (var way in ways)
            foreach (float aside in (float[])[0, -.5f, .5f])
            {
                var start = Vector2.Clamp(thing.Centre + way * away + new Vector2(way.Y, way.X) * aside * size, -room, room);
                float cost = MathF.Abs(aside) * size.Y + (atSide == (way.X == 0) ? Near : 0);
                if (Beyond(taken, Area.Around(start, size), way) is not { } further || cost + further >= shortest) continue;
                var place = start + way * further;
                if (place != Vector2.Clamp(place, -room, room) || Area.Around(place, size).Overlaps(thing)) continue;
                (best, shortest) = (place, cost + further);
            }
        return (best, shortest);
    }

    /// <summary>How far a label has to go on until it covers nothing; null if that is too far.</summary>
    static float? Beyond(List<Area> taken, Area label, Vector2 way)
    {
        float gone = 0;
        while (gone < Furthest)
        {
            var now = Area.Around(label.Centre + way * gone, label.Size);
            int other = taken.FindIndex(area => area.Overlaps(now));
            if (other < 0) return gone;
            var apart = (taken[other].Size + label.Size) / 2 + new Vector2(Gap) + way * (taken[other].Centre - now.Centre);
            gone += Vector2.Dot(apart, way * way);
        }
        return null;
    }

    static void End(this UIAbout self)
    {
        if (self.thing == null) return;
        self.thing = null;
        UIHelper.Hide<UIAbout>();
    }
}
