namespace Zephyrine;

/// <summary>How far an advertisement has come, from loading to its end.</summary>
public enum AdState
{
    WaitingForFetch,
    Fetching,
    Available,
    Unavailable,
    Showing,
    Showed_Complete,
    Showed_Incomplete,
    Show_Failed,
}
