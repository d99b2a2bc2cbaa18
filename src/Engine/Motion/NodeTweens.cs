namespace Varnholt.Engine;

/// <summary>The tweens that the game is made of: places, angles, sizes, colours and bars.</summary>
public static class NodeTweens
{
    public static Tween MoveTo(this Node node, Vector2 world, float seconds, Ease ease = Ease.OutQuad)
    {
        var from = node.WorldPosition;
        return node.Stage.Tweens.Start(node, seconds, t => node.WorldPosition = Vector2.Lerp(from, world, t), ease);
    }

    public static Tween MoveLocalTo(this Node node, Vector2 position, float seconds, Ease ease = Ease.OutQuad)
    {
        var from = node.Position;
        return node.Stage.Tweens.Start(node, seconds, t => node.Position = Vector2.Lerp(from, position, t), ease);
    }

    /// <summary>Through all the points in a smooth bend, from where it is now, in its parent's units.</summary>
    public static Tween MoveAlong(this Node node, ReadOnlySpan<Vector2> points, float seconds, Ease ease = Ease.OutQuad)
    {
        var route = new Route([node.Position, .. points]);
        return node.Stage.Tweens.Start(node, seconds, t => node.Position = route.At(t), ease);
    }

    public static Tween ScaleTo(this Node node, Vector2 scale, float seconds, Ease ease = Ease.OutQuad)
    {
        var from = node.Scale;
        return node.Stage.Tweens.Start(node, seconds, t => node.Scale = Vector2.Lerp(from, scale, t), ease);
    }

    /// <summary>Turns to an absolute angle, which may lie beyond a full turn.</summary>
    public static Tween TurnTo(this Node node, float degrees, float seconds, Ease ease = Ease.OutQuad)
    {
        float from = node.Rotation;
        return node.Stage.Tweens.Start(node, seconds, t => node.Rotation = from + (degrees - from) * t, ease);
    }

    /// <summary>A sprite, picture or text alone.</summary>
    public static Tween FadeTo(this Drawable drawable, float alpha, float seconds, Ease ease = Ease.OutQuad)
    {
        float from = drawable.Alpha;
        return drawable.Stage.Tweens.Start(drawable.Node, seconds, t => drawable.Alpha = from + (alpha - from) * t, ease);
    }

    public static Tween FillTo(this Image image, float fill, float seconds, Ease ease = Ease.OutQuad)
    {
        float from = image.Fill;
        return image.Stage.Tweens.Start(image.Node, seconds, t => image.Fill = from + (fill - from) * t, ease);
    }
}
