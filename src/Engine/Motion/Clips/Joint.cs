namespace Varnholt.Engine;

/// <summary>A node that a clip moves, and what it looked like before.</summary>
sealed class Joint(Node node)
{
    // As in drawings: 100 to a unit of the farm, 1 to a unit of a canvas. A figure is built in units of the farm wherever it stands.
    readonly float unit = node.GetAbove<Figure>() != null || node.GetAbove<Canvas>() == null ? .01f : 1;
    readonly Drawable? drawable = node.Get<Drawable>();
    readonly Fade? fade = node.Get<Fade>();
    Vector2 move, scale;
    float turn, alpha;
    bool moves, fades, shows, draws, active;
    Sprite? sprite;

    public void Uses(ClipLine line)
    {
        moves |= line.Channel is Channel.Move or Channel.Turn or Channel.Scale;
        fades |= line.Channel == Channel.Alpha;
        shows |= line.Channel == Channel.Show;
        draws |= line.Channel == Channel.Sprite;
        if (line.Channel == Channel.Alpha && fade == null && drawable == null)
            throw new ClipError(line.Where, $"{node} has nothing to fade: give it a picture or a <fade/>");
        if (line.Channel == Channel.Sprite && drawable is not (SpriteView or Image))
            throw new ClipError(line.Where, $"{node} shows no picture");
    }

    public void Remember() => (active, alpha, sprite) = (node.Active, Alpha, Sprite);

    public void Rest()
    {
        if (node.IsDestroyed) return;
        if (moves) node.Nudge = Affine.Identity;
        if (fades) Alpha = alpha;
        if (draws) Sprite = sprite;
        if (shows) node.Active = active;
    }

    public void Begin() => (move, turn, scale) = (Vector2.Zero, 0, Vector2.One);

    public void Set(ClipLine line, float time)
    {
        switch (line.Channel)
        {
            case Channel.Move: move += line.At(time); break;
            case Channel.Turn: turn += line.At(time).X; break;
            case Channel.Scale: scale *= line.At(time); break;
            case Channel.Alpha: Alpha = line.At(time).X; break;
            case Channel.Show: node.Active = line.ValueOf(line.KeyAt(time)).X > 0; break;
            case Channel.Sprite: Sprite = node.Stage.Assets.Sprite(line.WordOf(line.KeyAt(time)), line.Where); break;
        }
    }

    public void End()
    {
        if (!moves || node.IsDestroyed) return;
        var nudge = Affine.Of(InOwnAxes(move * unit), turn, scale);
        if (nudge != node.Nudge) node.Nudge = nudge;
    }

    /// <summary>Moves are told in the parent's axes, but a nudge counts in the node's own.</summary>
    Vector2 InOwnAxes(Vector2 way) =>
        way == Vector2.Zero || node.Rotation == 0 && node.Scale == Vector2.One
        ? way
        : Affine.Of(Vector2.Zero, node.Rotation, node.Scale).Inverse().Map(way);

    float Alpha
    {
        get => fade?.Alpha ?? drawable?.Alpha ?? 1;
        set
        {
            if (fade != null) fade.Alpha = value;
            else if (drawable != null) drawable.Alpha = value;
        }
    }

    Sprite? Sprite
    {
        get => (drawable as SpriteView)?.Sprite ?? (drawable as Image)?.Sprite;
        set
        {
            if (drawable is SpriteView view) view.Sprite = value;
            else if (drawable is Image image) image.Sprite = value;
        }
    }
}
