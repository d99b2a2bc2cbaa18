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
}

static class CameraViewComponentSystem
{
    [Awake]
    public static void CameraViewComponentAwakeSystem(CameraViewComponent self) =>
        self.camera = new Node("Camera", Global.Instance.Node).Add<FarmCamera>();

    /// <summary>
    /// Who sees the whole farm goes on seeing it when the window gets another shape: it glides there. What he has moved
    /// himself stays.
    /// </summary>
    [Update]
    public static void FollowWindow(this CameraViewComponent self)
    {
        var window = self.camera.Stage.View.Window;
        if (window == self.window || self.opening == null) return;
        var (before, now) = (self.opening.Opening(self.window), self.opening.Opening(window));
        (self.window, self.camera.Home) = (window, now.Place);
        if ((self.camera.Target, self.camera.TargetSize) != before) return;
        self.camera.MoveTo(now.Place, now.Size);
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

    /// <summary>Half the height of a picture in which single beds and their prices are large.</summary>
    const float Near = 14;

    /// <summary>
    /// Shows a place of the farm: the camera glides there, near enough to see it well, and stays. An open card would cover
    /// the place and closes. While something else leads the camera nothing happens.
    /// </summary>
    public static void MoveTo(EntityScene scene, Node place)
    {
        if (!scene.GetComponent<CameraViewComponent>().free) return;
        var camera = Camera(scene);
        var middle = place.Box is { } box ? place.World.Map(box.Local.Centre) : place.WorldPosition;
        float size = MathF.Min(camera.TargetSize, Near);
        camera.MoveTo(camera.Facing(middle, size), size);
        scene.UpgradePanel()?.Hide();
    }

    /// <summary>The same for a place that is seen from afar.</summary>
    /// <returns>False if the camera is near already.</returns>
    public static bool Approach(EntityScene scene, Node place)
    {
        if (Camera(scene).TargetSize <= Near) return false;
        MoveTo(scene, place);
        return true;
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
