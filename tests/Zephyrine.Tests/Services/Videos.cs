namespace Zephyrine.Tests;

/// <summary>There is always a video, and it ends as a test wants.</summary>
/// <param name="plays">Happens while it runs.</param>
sealed class Videos(VideoResult result = VideoResult.Succeeded, Action? plays = null) : IRewardedVideos
{
    public int Watched { get; private set; }

    public bool IsAvailable(string location) => true;

    public void Watch(string location, Action<VideoResult> finished)
    {
        Watched++;
        plays?.Invoke();
        finished(result);
    }
}
