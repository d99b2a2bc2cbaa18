namespace Varnholt.Engine;

/// <summary>Keeps its node the same way off its parent in the farm, however that turns: shadows all fall to one side.</summary>
public sealed class Shadow : Component, ILateUpdate
{
    /// <summary>To the right and up, in units of the farm.</summary>
    public Vector2 At { get; set; } = new(.1f, -.15f);

    void ILateUpdate.LateUpdate(float seconds) => Node.Position = Node.Parent!.World.Inverse().MapDirection(At);
}
