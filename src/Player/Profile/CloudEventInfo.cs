namespace Zephyrine;

/// <summary>The state of a download from the server or an upload to it.</summary>
public sealed class CloudEventInfo
{
    public bool Waiting,
        Result;

    /// <summary>The text that was sent or received.</summary>
    public string Results = "";

    public void ResetAsWaiting() => (Waiting, Result, Results) = (true, false, "");

    public void Reset() => (Waiting, Result, Results) = (false, false, "");
}
