namespace Zephyrine;

/// <summary>How a video that pays the player ended.</summary>
public enum VideoResult { Succeeded, Failed, Dismissed }

/// <summary>Videos that a player may watch for a reward.</summary>
public interface IRewardedVideos
{
    /// <summary>One could begin at this place of the game now.</summary>
    bool IsAvailable(string location) => false;

    /// <param name="finished">Called once, perhaps within this call.</param>
    void Watch(string location, Action<VideoResult> finished) => finished(VideoResult.Failed);
}
