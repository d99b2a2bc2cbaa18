namespace Varnholt;

/// <summary>The buttons that are there share the width, in the middle. Their board comes with the first one.</summary>
sealed class ShelfLayout(Node board, Node[] buttons) : LayoutGroup
{
    const float MostWidth = 216;


    protected override void Arrange()
    {
        int count = buttons.Count(button => button.Active), place = 0;
        board.Active = count > 0;
        float width = Math.Min(MostWidth, Node.Box!.Extent.X / Math.Max(count, 1));
        foreach (var button in buttons)
        {
            if (!button.Active) continue;
            button.Box!.Size = button.Box.Size with { X = width };
            button.Position = button.Position with { X = (place++ - (count - 1) / 2f) * width };
        }
    }
}
