namespace Varnholt;

sealed class WidgetShow3DViewComponent : ViewComponent { [Bind("3DObjPoint")] public Node modelPoint; }

/// <summary>A place in a window where somebody of the farm stands and moves as he does outside.</summary>
sealed class WidgetShow3D : Widget<WidgetShow3DViewComponent>;
