namespace Varnholt;

/// <summary>A round button that only leads to something on the farm: while that is in sight it is pressed itself, and the button rests.</summary>
interface IShortcut
{
    /// <summary>What it leads to, if there is anything to do now.</summary>
    Node? Place { get; }
    /// <summary>That is out of sight.</summary>
    bool IsNeeded { get; set; }
}

/// <summary>Calls such buttons when the player has dragged or zoomed away what they lead to. What the farm shows by itself does not: it comes back.</summary>
/// <param name="before">What lies over the lower edge of the farm for good: whoever stands behind it cannot be pressed.</param>
sealed class Shortcuts(Widget[] buttons, Node[] before) : Component, ILateUpdate
{
    /// <summary>Seconds until it counts: a farm that glides past calls nobody.</summary>
    const float Patience = .5f;
    /// <summary>And that one stays at least, while there is something to do: who has seen it come may be on his way there.</summary>
    const float Stays = 4;
    /// <summary>What the counters take of the screen's upper edge.</summary>
    const float Counters = 115;

    readonly float[] since = new float[buttons.Length], age = new float[buttons.Length];

    public void LateUpdate(float seconds)
    {
        if (WorldComponentViewSystem.IsStaged(buttons[0].DomainScene())) return;
        for (int i = 0; i < buttons.Length; i++)
        {
            var button = (IShortcut)buttons[i];
            age[i] = button.IsNeeded ? age[i] + seconds : 0;
            bool needed = button.Place is { } place && (!IsInSight(place) || button.IsNeeded && age[i] < Stays);
            since[i] = needed == button.IsNeeded ? 0 : since[i] + seconds;
            if (since[i] <= Patience) continue;
            button.IsNeeded = needed;
            EntityEventSystem.Instance.Redraw(buttons[i]);
        }
    }

    /// <summary>Its middle can be seen and pressed, whatever windows and cards come and go before it.</summary>
    bool IsInSight(Node place)
    {
        var (view, middle) = (Stage.View, place.Box is { Local: var area } ? place.World.Map(area.Centre) : place.WorldPosition);
        var (at, edge) = ((view.CanvasToWindow.Inverse() * view.FarmToWindow).Map(middle), view.CanvasSize / 2);
        if (MathF.Abs(at.X) > edge.X || at.Y < -edge.Y || at.Y > edge.Y - Counters) return false;
        foreach (var part in before) if (part is { Shown: true, Box: { } box } && box.Local.Through(part.World).Contains(at)) return false;
        return true;
    }
}
