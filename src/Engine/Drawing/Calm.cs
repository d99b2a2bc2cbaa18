namespace Varnholt.Engine;

/// <summary>
/// What moves over the farm without end steps back the further away the camera is, for there the crops are small and it
/// would be all that one sees. Near by it is as lively as it was drawn. What is gone from afar, and what is seen in its place, change in
/// one moment, wherever that is: half of each would look like neither.
/// </summary>
public sealed class Calm : Component, ILateUpdate
{
    /// <summary>
    /// The sizes of the camera's picture between which it steps back, and the one beyond which the farm is seen from
    /// afar.
    /// </summary>
    const float Near = 12, Far = 18, Afar = 19;

    float left = 1;
    bool afar;

    /// <summary>What is left of its alpha from afar; 0 if it is not there.</summary>
    public float Strength { get; set; } = 1;
    /// <summary>
    /// So many times as large it is from afar: smaller where it would lie over its neighbours, larger where it would
    /// hardly be seen.
    /// </summary>
    public float Size { get; set; } = 1;
    /// <summary>So far from its place it is then: what is larger there would else reach over what lies behind it.</summary>
    public Vector2 At { get; set; }
    /// <summary>It is the plain picture that takes the place of a fine one from afar, and is not there near by.</summary>
    public bool Plain { get; set; }

    /// <summary>The farm is seen from so far away that many small things would only be a tangle.</summary>
    public static bool IsWanted(View view) => view.Size > Afar;

    protected internal override void OnEnable() => Fit();
    public void LateUpdate(float seconds) => Fit();

    void Fit()
    {
        bool wanted = IsWanted(Stage.View);
        float now = Plain
            ? wanted ? 1 : 0
            : Strength == 0 ? wanted ? 0 : 1 : 1 + (Strength - 1) * Math.Clamp((Stage.View.Size - Near) / (Far - Near), 0, 1);
        // else it is a thing of several parts, which only changes its size
        if (left != now && Node.Get<Drawable>() is { } drawn) drawn.Strength = left = now;
        if (afar == wanted) return;
        afar = wanted;
        Node.Scale *= afar ? Size : 1 / Size;
        Node.Position += afar ? At : -At;
    }
}
