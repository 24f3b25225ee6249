namespace Zephyrine;

/// <summary>The one who runs.</summary>
public sealed class ZPRunnerPawn : Component
{
}
