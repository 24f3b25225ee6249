namespace Zephyrine;

/// <summary>How an exchange with the server stands.</summary>
public sealed class CloudEventInfo
{
    public bool Waiting,
        Result;

    /// <summary>The text that came or went.</summary>
    public string Results = "";

    public void ResetAsWaiting() => (Waiting, Result, Results) = (true, false, "");

    public void Reset() => (Waiting, Result, Results) = (false, false, "");
}
