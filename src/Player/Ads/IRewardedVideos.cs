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
    /// <summary>One could begin at this place of the game now.</summary>
    bool IsAvailable(string location);

    /// <summary>Covers everything until it ends: nothing else has to be blocked.</summary>
    /// <param name="finished">Called once, in a later tick, whatever happens.</param>
    void Watch(string location, Action<VideoResult> finished);

    /// <summary>Watches one for a reward. When none could be shown, the player hears so.</summary>
    /// <param name="earned">Called only when he has seen the end. What it gives him is saved at once.</param>
    void WatchForReward(string location, Action earned) => Watch(location, result =>
        {
            if (result == VideoResult.Failed)
                AdManager_Reward.TellFailure();
            if (result != VideoResult.Succeeded)
                return;
            earned();
            ZPPersistentData.Instance.SetPendingSerialize();
        });
}
