namespace Varnholt;

static class Views
{
    /// <summary>Gives a model its view. If that cannot be shown the model goes without one, and refreshes pass it over.</summary>
    public static async Task Add<V>(Entity model, Func<V, Task> load) where V : Entity, IAwake
    {
        var view = model.AddComponent<V>();
        try { await load(view); }
        catch (Exception e)
        {
            LogPrinter.Error(e);
            view.Dispose();
        }
    }
}
