namespace Zephyrine;

/// <summary>Marks on the first piece of a track where the runner, or its chaser, begins.</summary>
public sealed class SpawnPoint : Component
{
    public bool IsPlayerStart;
}
