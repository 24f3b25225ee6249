namespace Zephyrine;

/// <summary>Makes the coins of the track, a few each frame, and moves them all.</summary>
public sealed class CoinManager : Component
{
    static readonly PerGame<CoinManager?> _instance = new();
    public static CoinManager? Instance => _instance.Value;

    protected override void Created() => _instance.Value = this;

    /// <summary>A track begins.</summary>
    public void Initialize() { }
    public void Shutdown() { }
    /// <summary>Drops the coins that a magnet is pulling, as after a revival.</summary>
    public void RemoveMagnetizedCoins() { }
}
