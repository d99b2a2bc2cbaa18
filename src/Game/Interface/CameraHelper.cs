namespace Varnholt;

/// <summary>The scene's camera.</summary>
sealed class CameraViewComponent : Entity, IAwake
{
    public FarmCamera camera;
    /// <summary>Nobody leads it just now.</summary>
    public bool free = true;
    /// <summary>How the farm is seen as a whole, and the window that it was last fitted to.</summary>
    public DocCamera? opening;
    public Point window;
    /// <summary>The size, and the upper edge of the quest's strip, at which the cart has been looked after.</summary>
    public (float Size, float Edge) cleared;
    /// <summary>How the player had the farm before it was moved to show him something, how it lies for that, and since when.</summary>
    public ((Vector2 Place, float Size) Home, (Vector2 Place, float Size) There, double Since)? led;
    /// <summary>When a window was last open that he has opened there.</summary>
    public double? followed;
}

static class CameraViewComponentSystem
{
    [Awake] public static void CameraViewComponentAwakeSystem(CameraViewComponent self) => self.camera = new Node("Camera", Global.Instance.Node).Add<FarmCamera>();

    [Update]
    public static void CameraViewComponentUpdateSystem(CameraViewComponent self)
    {
        self.FollowWindow();
        self.ClearCart();
        self.Return();
    }

    /// <summary>
    /// What the farm was moved for has been done, or nobody cares: it glides back; soon after a window has closed that he has opened there, even if the mouse
    /// moves. Who moves it himself meanwhile has it where he wants it.
    /// </summary>
    static void Return(this CameraViewComponent self)
    {
        const float done = 6, ignored = 15;      // seconds without a hand, after a press there and without one
        const float seen = 2;      // seconds without a press: he looks at what has become of it
        if (self.led is not { } led) return;
        var (pointer, scene) = (self.camera.Stage.Pointer, self.DomainScene());
        bool pressed = pointer.Now - pointer.Unpressed > led.Since;
        if (scene.GetComponent<UIComponent>().IsFarmCovered()) self.followed = pressed ? pointer.Now : null;      // that of the train moves the farm, and brings it back
        else if ((self.camera.Target, self.camera.TargetSize) != led.There) self.led = null;
        else if (self.free && !self.camera.Held && scene.UpgradePanel()?.lastProducer == null
            && (Math.Min(pointer.Unpressed, pointer.Now - self.followed ?? 0) > seen || Math.Min(pointer.Rested, pointer.Now - led.Since) > (pressed ? done : ignored)))
        {
            self.Glide(led.Home);
            self.led = null;
        }
    }

    /// <summary>Shows something, and later glides back to where the player had the farm.</summary>
    public static void Lead(this CameraViewComponent self, Vector2 place, float size)
    {
        var home = self.TakeHome();
        self.Glide((place, size));
        self.led = (home, (place, size), self.camera.Stage.Pointer.Now);
        self.followed = null;
    }

    /// <summary>How the player had the farm himself, though it may still lie elsewhere to show him something. Whoever asks brings it back from now on.</summary>
    public static (Vector2 Place, float Size) TakeHome(this CameraViewComponent self)
    {
        var now = (self.camera.Target, self.camera.TargetSize);
        var home = self.led is { } led && led.There == now ? led.Home : now;
        self.led = null;
        return home;
    }

    public static void Glide(this CameraViewComponent self, (Vector2 Place, float Size) to)
    {
        self.camera.MoveTo(to.Place);
        if (to.Size != self.camera.TargetSize) self.camera.MoveToSize(to.Size);
    }

    /// <summary>
    /// The quest's strip does not stay before half a cart. If another shape of the window has lifted it the cart comes out above; after the player has
    /// zoomed it may also go behind it, if that is nearer. It waits for a hand that is at work.
    /// </summary>
    static void ClearCart(this CameraViewComponent self)
    {
        const float rest = .4f, wheels = .5f, load = 2;      // seconds; units below and above the cart's place
        var (camera, view) = (self.camera, self.camera.Stage.View);
        if (camera.Stage.Pointer.Rested < rest || !self.free) return;
        if (UIHelper.Visible<UIMain>()?.View.ESQuestBar.View.uiTransform is not { Shown: true, Box: { } strip }) return;
        float fromTop = strip.MiddleInWindow.Y - strip.Extent.Y / 2 * view.CanvasScale;
        if (fromTop == self.cleared.Edge && (!camera.IsZoomed || camera.TargetSize == self.cleared.Size)) return;
        bool lifted = fromTop < self.cleared.Edge;
        self.cleared = (camera.TargetSize, fromTop);
        if (CashierCounterViewHelper.GetCurCashierCountView(self.DomainScene())?.templateObjTransform.WorldPosition.Y is not { } cart) return;
        float edge = camera.Target.Y + camera.TargetSize * (1 - 2 * fromTop / view.Window.Y), above = edge - (cart - wheels), behind = cart + load - edge;
        if (above <= 0 || behind <= 0) return;
        camera.MoveTo(camera.Target + new Vector2(0, lifted || above < behind ? -above : behind));
    }

    /// <summary>Who sees the whole farm goes on seeing it when the window gets another shape: it glides there. What he has moved himself stays.</summary>
    static void FollowWindow(this CameraViewComponent self)
    {
        var window = self.camera.Stage.View.Window;
        if (window == self.window || self.opening == null) return;
        var (before, now) = (self.opening.Opening(self.window), self.opening.Opening(window));
        (self.window, self.camera.Home) = (window, now.Place);
        if ((self.camera.Target, self.camera.TargetSize) != before) return;
        self.camera.MoveTo(now.Place);
        self.camera.MoveToSize(now.Size);
    }
}

/// <summary>Moves the picture of the farm, from anywhere.</summary>
static class CameraHelper
{
    public static FarmCamera Camera(EntityScene scene) => scene.GetComponent<CameraViewComponent>().camera;

    /// <summary>Whether the player may drag and zoom, as long as no window covers the farm.</summary>
    public static void CanMove(EntityScene scene, bool canMove)
    {
        scene.GetComponent<CameraViewComponent>().free = canMove;
        scene.GetComponent<UIComponent>().LockCamera();
    }

    /// <summary>The farm as a whole: at once, else it glides; without 'move' only the size changes.</summary>
    public static void Open(EntityScene scene, DocCamera row, bool atOnce, bool move)
    {
        var view = scene.GetComponent<CameraViewComponent>();
        (view.opening, view.window) = (row, view.camera.Stage.View.Window);
        var (place, size) = row.Opening(view.window);
        (view.camera.Home, view.camera.WholeSize) = (place, row.Size);
        if (atOnce) SetSize(scene, size);
        else MoveSize(scene, size);
        if (atOnce) SetPosition(scene, place);
        else if (move) MovePosition(scene, place);
    }

    public static void SetPosition(EntityScene scene, Vector2 position) => Camera(scene).Place(position);
    /// <summary>Glides there, also beyond the player's limits.</summary>
    public static void MovePosition(EntityScene scene, Vector2 position) => Camera(scene).MoveTo(position);

    /// <summary>Glides back to where the player had the farm: at once, or when he has done what he is doing there.</summary>
    /// <param name="there">Where it had been moved to. If he has moved it on he has it where he wants it.</param>
    public static void Return(EntityScene scene, (Vector2 Place, float Size) home, (Vector2 Place, float Size) there, bool later)
    {
        var self = scene.GetComponent<CameraViewComponent>();
        if (later) (self.led, self.followed) = ((home, there, self.camera.Stage.Pointer.Now), null);
        else self.Glide(home);
    }

    /// <summary>How far above, below and beside the middle of the window, where 1 is its edge, nothing lies over the farm.</summary>
    const float FreeAbove = .8f, FreeBelow = .68f, FreeBeside = .75f;

    /// <summary>
    /// Leads to a place of the farm that is out of sight, and no further than it has to: the hand still knows its way. The farm glides back later.
    /// While something else leads it stays: the player could not bring it back.
    /// </summary>
    /// <returns>True if the farm moves for it.</returns>
    public static bool LeadTo(EntityScene scene, Node place)
    {
        const float step = .5f;
        var self = scene.GetComponent<CameraViewComponent>();
        place = Whole(place);
        if (!self.free || IsInSight(place)) return false;
        var (camera, window) = (Camera(scene), place.Stage.View.Window);
        var area = place.Box?.Local.Through(place.World) ?? Area.Around(place.WorldPosition, Vector2.Zero);
        var (before, at, beside) = (camera.Target, area.Centre, FreeBeside * window.X / window.Y);
        foreach (float part in (float[])[1, .5f, 0])      // something else lies over it if that is not enough
        {
            Vector2 Room(float above) => Vector2.Max(Vector2.Zero, part * camera.TargetSize * new Vector2(beside, above) - area.Size / 2);
            var goal = Vector2.Clamp(before, at - Room(FreeAbove), at + Room(FreeBelow));
            if (Vector2.Distance(before, goal) <= step) continue;
            self.Lead(goal, camera.TargetSize);
            return true;
        }
        return false;
    }

    /// <summary>Of the picture in which a single bed and its price are large, and of that from which on prices fade away.</summary>
    const float Close = 11, Far = 17;

    /// <summary>
    /// Takes the player there: he has asked for it, and from afar, where all is in sight, nothing would seem to happen. The farm glides back later.
    /// Where he can read the price anyway it stays, and the cart with it.
    /// </summary>
    public static void Approach(EntityScene scene, Node place)
    {
        var self = scene.GetComponent<CameraViewComponent>();
        if (self.free && self.camera.TargetSize >= Far) self.Lead(self.camera.Within(place.WorldPosition, Close), Close);
    }

    /// <summary>Where a hand is to point stands for the sign that it lies in.</summary>
    static Node Whole(Node place)
    {
        const float point = 10;
        for (var at = place; at is { Box: { } box } && at.Get<Canvas>() == null; at = at.Parent!) if (box.Size.X > point) return at;
        return place;
    }

    /// <summary>Its middle is neither out of the picture nor behind anything that lies over the farm: it can be pressed where it is.</summary>
    static bool IsInSight(Node place)
    {
        var view = place.Stage.View;
        var pixel = view.FarmToWindow.Map(place.Box is { Local: var area } ? place.World.Map(area.Centre) : place.WorldPosition);
        return pixel.X > 0 && pixel.X < view.Window.X && pixel.Y > 0 && pixel.Y < view.Window.Y && !IsCovered(place.Stage.Pointer, pixel);
    }

    /// <summary>A window that is just leaving will be gone when the player looks.</summary>
    static bool IsCovered(Pointer pointer, Vector2 pixel)
    {
        if (!pointer.IsCovered(pixel)) return false;
        for (var at = pointer.NodeAt(pixel); at != null; at = at.Parent) if (at.Get<Fade>() is { Interactable: false }) return false;
        return true;
    }

    /// <summary>
    /// Glides until a place is seen so far below the middle of the window, where 1 is its lower edge. To the side it goes no
    /// further than it has to.
    /// </summary>
    public static void MoveAbove(EntityScene scene, Vector2 place, float below)
    {
        var (camera, view) = (Camera(scene), Camera(scene).Stage.View);
        float height = camera.TargetSize, beside = height * view.Window.X / view.Window.Y / 2;
        camera.MoveTo(new(Math.Clamp(camera.Position.X, place.X - beside, place.X + beside), place.Y + below * height));
    }

    /// <summary>Is there in half a second, however far it is.</summary>
    public static Task SetPositionWithTime(EntityScene scene, Vector2 position)
    {
        const float seconds = .5f;
        var camera = Camera(scene);
        var from = camera.Position;
        camera.Stage.Tweens.Start(camera.Node, seconds, t => camera.Place(Vector2.Lerp(from, position, t)), Ease.Linear);
        return TimeScaleComponent.Instance.ScaleTimerComponent.WaitAsync(seconds * 1000);
    }

    public static void SetSize(EntityScene scene, float size) => Camera(scene).PlaceSize(size);
    public static void MoveSize(EntityScene scene, float size) => Camera(scene).MoveToSize(size);
    public static void MoveMaxSize(EntityScene scene) => MoveSize(scene, Camera(scene).LargestSize);
    public static float GetCurSize(EntityScene scene) => Camera(scene).Stage.View.Size;
    public static Vector2 GetCurrentPosition(EntityScene scene) => Camera(scene).Position;

    public static void RefreshRange(EntityScene scene, Area range, float minSize, float maxSize)
    {
        var camera = Camera(scene);
        (camera.Range, camera.SmallestSize, camera.LargestSize) = (range, minSize, maxSize);
    }
}
