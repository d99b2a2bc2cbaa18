namespace Varnholt.Engine;

/// <summary>Leaves copies of its node's sprite behind, which fade where they are. It is switched on while the node is fast.</summary>
public sealed class SpriteGhostTail : Component, IUpdate
{
    const float Paleness = .5f;

    float wait;

    /// <summary>Seconds from one ghost to the next.</summary>
    public float SpawnDuration { get; set; } = 1;
    /// <summary>Seconds until a ghost is gone.</summary>
    public float FadeDuration { get; set; } = .5f;

    protected internal override void OnAwake() => wait = SpawnDuration;
    protected internal override void OnDisable() => wait = 0;

    void IUpdate.Update(float seconds)
    {
        if ((wait -= seconds) > 0 || Node.Get<SpriteView>() is not { } own) return;
        wait = SpawnDuration;
        var ghost = new Node("ghost", Stage.Root) { Position = Node.WorldPosition, Rotation = Node.WorldRotation,
            Scale = Node.World.Scale };
        ghost.Add(new SpriteView { Sprite = own.Sprite, FlipX = own.FlipX, SortLayer = own.SortLayer, Order = own.Order - 1,
            Alpha = Paleness })
            .FadeTo(0, FadeDuration, Ease.Linear).Then(ghost.Destroy);
    }
}
