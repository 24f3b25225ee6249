namespace Zephyrine;

/// <summary>Decides what lies on the track beside coins, and makes it a little at a time.</summary>
public sealed class PickupManager : Component
{
    static readonly PerGame<PickupManager?> _instance = new();
    public static PickupManager? Instance => _instance.Value;

    protected override void Created() => _instance.Value = this;

    /// <summary>A track begins.</summary>
    public void Initialize() { }
    /// <summary>A run begins on it.</summary>
    public void PrepareForRun() { }
    public void UpdateProbabilities(float seconds, float metres) { }
    public void OnItemPickedUp(BonusItemType type, int countThisRun) { }
    public void OnGameOver() { }
    public void Shutdown() { }
}
