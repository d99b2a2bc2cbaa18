namespace Varnholt;

/// <summary>Of all that lies about or reminds of something only the oldest is seen; the next one waits until that is gone. Two would hide the barn.</summary>
sealed class OneBubble : Component, ILateUpdate
{
    Node? seen;

    public void LateUpdate(float seconds)
    {
        Node? oldest = null;
        foreach (var bubble in Node.Children) if (bubble.Active) oldest = bubble;
        foreach (var bubble in Node.Children) bubble.Scale = bubble == oldest ? Vector2.One : Vector2.Zero;
        if (oldest == seen) return;
        seen = oldest;
        seen?.GetBelow<Button>()?.Rest(WindowTurns.Surprise);      // a press now is meant for the one before
    }
}
