namespace Varnholt;

/// <summary>A row of a list. It is bound to one cell for good and shows whatever place of the list that cell has come to.</summary>
abstract class ScrollItem : Entity
{
    public Node uiTransform;
    public int index;
}

/// <summary>Gives the cells of a list their rows.</summary>
static class ListRows
{
    /// <param name="register">Hooks the buttons of a new row, once.</param>
    /// <param name="refresh">Fills a row; its <see cref="ScrollItem.index"/> says with what.</param>
    public static void SetRows<T>(this ListView list, Entity owner, Action<T> register, Action<T> refresh) where T : ScrollItem, new()
    {
        var rows = new Dictionary<Node, T>();
        list.RenderCell = (index, cell) =>
        {
            if (!rows.TryGetValue(cell, out var row))
            {
                rows[cell] = row = new T { Id = IdGenerator.Instance.GenerateId(), uiTransform = cell };
                owner.AddChild(row);
                Binder.Bind(row, cell);
                register(row);
            }
            row.index = index;
            refresh(row);
        };
    }
}
