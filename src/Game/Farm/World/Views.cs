namespace Varnholt;

/// <summary>The template that a view on the farm is drawn as. With it the build checks that its bindings find their objects.</summary>
[AttributeUsage(AttributeTargets.Class)]
sealed class DrawnAsAttribute(string template) : Attribute
{
    public string Template => template;
}

static class Views
{
    /// <summary>
    /// Gives a model its view, tied to its place on the farm. If that cannot be shown the model goes without one, and refreshes
    /// pass it over.
    /// </summary>
    public static Task Add<V>(Entity model, Node place) where V : Entity, IAwake => Add(model, typeof(V), place);

    public static async Task Add(Entity model, Type type, Node place)
    {
        var view = model.AddComponent(type);
        try
        {
            Binder.Bind(view, place);
            await EntityEventSystem.Instance.Load(view, place);
        }
        catch (Exception e)
        {
            LogPrinter.Error(e);
            view.Dispose();
        }
    }
}
