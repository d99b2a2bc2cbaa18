namespace Varnholt;

/// <summary>The layer on which a window lies; later ones lie further in front.</summary>
enum UIWindowType { Under, Normal, Fixed, PopUp, Other }

/// <summary>One window: its template, and as component the model that its class describes.</summary>
sealed class UIWindow : Entity, IAwake
{
    /// <summary>The type of the window's model, by which it is known.</summary>
    public Type WindowId;
    public Node? UISceneObject;
    public UIWindowType WindowType;
    public bool IsLoading;
    /// <summary>
    /// Counts shows, hides and new terms, so that what would close it later knows whether the window was wanted again
    /// meanwhile.
    /// </summary>
    public int changes;

    public Node? UITransform => UISceneObject;
    public bool IsLoad => UISceneObject != null;
}

/// <summary>What a window is about. It hangs on its <see cref="UIWindow"/>.</summary>
abstract class WindowModel : Entity
{
    public UIWindow Window => GetParent<UIWindow>();
    internal abstract void BindTo(Node node);
}

abstract class WindowModel<TView> : WindowModel where TView : ViewComponent, new()
{
    public TView View { get; private set; }

    internal override void BindTo(Node node)
    {
        View = new TView();
        AddComponent(View);
        Binder.Bind(View, node);
    }
}

/// <summary>Registers the handler of a window, with the key of its template.</summary>
[AttributeUsage(AttributeTargets.Class)]
sealed class AUIEventAttribute(Type windowId, string windowPath) : BaseAttribute
{
    public Type WindowID => windowId;
    public string WindowPath => windowPath;
    public override object Slot => windowId;
}

/// <summary>The stations of a window's life.</summary>
interface IAUIEventHandler
{
    UIWindowType WindowType { get; }
    /// <summary>While it is shown the farm behind it can be neither dragged nor zoomed.</summary>
    bool CoversFarm { get; }
    /// <inheritdoc cref="PictureWait"/>
    bool WaitsForPictures { get; }
    void OnInitComponent(UIWindow window);
    void OnRegisterUIEvent(UIWindow window);
    Task OnShowWindowAsync(UIWindow window, Entity? contextData);
    void OnHideWindow(UIWindow window);
}

/// <summary>A handler without state: one object serves every show of its window.</summary>
[FoundBy(typeof(AUIEventAttribute))]
abstract class AUIEventHandler<T> : IAUIEventHandler where T : WindowModel, new()
{
    public virtual UIWindowType WindowType => UIWindowType.PopUp;
    public virtual bool CoversFarm => WindowType != UIWindowType.Normal;
    public virtual bool WaitsForPictures => true;

    public void OnInitComponent(UIWindow window)
    {
        var model = new T();
        window.AddComponent(model);
        model.BindTo(window.UISceneObject!);
    }

    public void OnRegisterUIEvent(UIWindow window) => RegisterUIEvent(window.GetComponent<T>());
    public Task OnShowWindowAsync(UIWindow window, Entity? contextData) => ShowWindow(window.GetComponent<T>(), contextData);
    public void OnHideWindow(UIWindow window) => HideWindow(window.GetComponent<T>());

    /// <summary>Hooks buttons and widgets, once.</summary>
    protected virtual void RegisterUIEvent(T self) { }
    /// <summary>Fills the window each time it is shown.</summary>
    protected virtual void Show(T self, Entity? contextData) { }
    /// <summary>The same for a window that has to wait for something; whoever opens it waits as well.</summary>
    protected virtual Task ShowWindow(T self, Entity? contextData)
    {
        Show(self, contextData);
        return Task.CompletedTask;
    }
    protected virtual void HideWindow(T self) { }
}

struct ShowWindowEvent { public UIWindow data; }
struct HideWindowEvent { public UIWindow data; }
