namespace Varnholt;

static class NodeExtensions
{
    /// <summary>Shows or hides an object; nothing happens if it is gone.</summary>
    public static void SetActive(this Node? node, bool active)
    {
        if (node.IsLive()) node.Active = active;
    }

    public static void SetActive(this Component? component, bool active) => component?.Node.SetActive(active);

    /// <summary>Ends all that hangs below an object.</summary>
    public static void Clear(this Node node)
    {
        foreach (var child in node.Children.ToArray()) child.Destroy();
    }

    /// <summary>Comes nearer to a target that may move, the faster the farther it is. Called each frame.</summary>
    /// <param name="speed">The part of the way that it goes in a second, about.</param>
    public static void Follow(this Node node, Node target, float speed, float seconds) =>
        node.WorldPosition = Vector2.Lerp(node.WorldPosition, target.WorldPosition, Math.Clamp(speed * seconds, 0, 1));
}

/// <summary>Movements that can be awaited. They last as long in the game's time, and a cancelled one stops where it is.</summary>
static class TweenWrap
{
    public static async Task DoMoveWrap(Node node, Vector2 to, float seconds, Ease ease = Ease.OutQuad, CancellationToken token = default)
    {
        var tween = node.MoveTo(to, seconds, ease);
        await TimeScaleComponent.Instance.ScaleTimerComponent.WaitAsync(seconds * 1000, token);
        if (token.IsCancellationRequested) tween.Kill();
    }

    public static async Task DoFadeWrap(Fade fade, float to, float seconds, CancellationToken token = default)
    {
        float from = fade.Alpha;
        fade.Stage.Tweens.Start(fade.Node, seconds, t => fade.Alpha = from + (to - from) * t, Ease.Linear);
        await TimeScaleComponent.Instance.ScaleTimerComponent.WaitAsync(seconds * 1000, token);
    }
}
