namespace Zephyrine;

/// <summary>How a video that pays the player ended.</summary>
public enum VideoResult
{
    Succeeded,
    Failed,
    Dismissed,
}

/// <summary>Videos that a player may watch for a reward.</summary>
public interface IRewardedVideos
{
    /// <summary>Whether a video can begin at this place of the game now.</summary>
    bool IsAvailable(string location);

    /// <summary>Shows a video over everything.</summary>
    /// <param name="finished">Called once, in a later tick, whatever happens.</param>
    void Watch(string location, Action<VideoResult> finished);

    /// <summary>Tells the player that a video could not be shown.</summary>
    void TellFailure(Action? closed = null) { }

    /// <summary>Shows a video for a reward. If that fails, the player is told.</summary>
    /// <param name="earned">Called only when the player has seen the video to its end. The game is saved right after it.</param>
    void WatchForReward(string location, Action earned) => Watch(location, result =>
        {
            if (result == VideoResult.Failed)
                TellFailure();
            if (result != VideoResult.Succeeded)
                return;
            earned();
            ZPPersistentData.Instance.SetPendingSerialize();
        });
}
