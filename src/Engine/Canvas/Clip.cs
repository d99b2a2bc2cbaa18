namespace Varnholt.Engine;

/// <summary>What lies below its node is seen and pressed only within the node's rectangle.</summary>
public sealed class Clip : Component;
